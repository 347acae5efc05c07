using Engine.Input;
using Engine.UI;

namespace Engine.Tests.UI;

public sealed class KoreanTests : IDisposable
{
    readonly Page page = new();
    readonly InputField field;

    public KoreanTests()
    {
        field = ControlTests.MakeField(page, 40);
        InputField.WritesKorean = true;
        page.Click(10, 20);
    }

    public void Dispose()
    {
        InputField.WritesKorean = false;
        page.Dispose();
    }

    /// <summary>
    /// Strikes keys as they stand on an English keyboard. ← is Backspace, &lt; the arrow to the left, « the same with
    /// Shift, ⇄ the change of the script.
    /// </summary>
    void Strike(string keys)
    {
        foreach (var key in keys)
            switch (key)
            {
                case '←': page.Hand.Press(Key.Backspace); break;
                case '<': page.Hand.Press(Key.Left); break;
                case '«':
                    page.Hand.Hold(Key.Shift);
                    page.Hand.Press(Key.Left);
                    page.Hand.Release(Key.Shift);
                    break;
                case '⇄': page.Hand.ChangeScript(); break;
                default: page.Hand.Strike($"{key}"); break;
            }
        page.Play();
    }

    [Theory]
    [InlineData("dkssud", "안녕")]
    [InlineData("dkssudgktpdy!", "안녕하세요!")]
    [InlineData("ekfr dl", "닭 이")]
    [InlineData("ekfrdl", "닭이")]
    [InlineData("ekfrl", "달기")] // the last consonant goes on when a vowel follows
    [InlineData("dlTdj", "있어")]
    [InlineData("dlTj", "이써")]
    [InlineData("rhkswl", "관지")]
    [InlineData("dhofh", "왜로")]
    [InlineData("dmlwk", "의자")]
    [InlineData("Qkffl", "빨리")]
    [InlineData("dOP", "얘ㅖ")] // no vowel joins another one that it can't
    [InlineData("anjfqhkTdj", "뭘봤어")]
    [InlineData("djqTdl", "업ㅆ이")]
    [InlineData("djqtdl", "없이")]
    [InlineData("zzzz", "ㅋㅋㅋㅋ")]
    [InlineData("rt", "ㄱㅅ")]
    [InlineData("hkd", "ㅘㅇ")]
    [InlineData("ekE", "다ㄸ")] // which never closes a syllable
    [InlineData("ekfr←", "달")]
    [InlineData("ekfr←←", "다")]
    [InlineData("ekfr←←←", "ㄷ")]
    [InlineData("ekfr←←←←", "")]
    [InlineData("dkssud←←←", "안")]
    [InlineData("dkssud←←←←", "")] // a settled syllable goes whole
    [InlineData("rhk←←", "ㄱ")]
    [InlineData("rks<k", "ㅏ간")]
    [InlineData("rk<←", "가")]
    [InlineData("rk⇄ok⇄sk", "가ok나")]
    [InlineData("r⇄⇄k", "ㄱㅏ")]
    [InlineData("rk1sk", "가1나")]
    [InlineData("rksk«⇄ok", "가ok")] // what is selected gives way to either script
    public void Syllables_are_composed_as_they_are_typed(string keys, string text)
    {
        Strike(keys);
        Assert.Equal(text, field.Value);
    }

    [Fact]
    public void The_open_syllable_counts_and_nothing_of_it_is_lost_or_doubled()
    {
        field.Limit = 2;
        var seen = new List<string>();
        field.Changed.Add(seen.Add);
        Strike("rksk"); // 간 gives its end away
        Strike("skr"); // there is room for what joins the last syllable, and for nothing else
        Assert.Equal("가난", field.Value);
        Assert.Equal(["ㄱ", "가", "간", "가나", "가난"], seen);

        // Who sends a line at once finds the next letters in the next one.
        field.Limit = 0;
        field.Value = "";
        var sent = new List<string>();
        field.Ended.Add(text =>
        {
            sent.Add(text);
            field.Value = "";
            field.Focus();
        });
        page.Hand.Strike("dkssud");
        page.Hand.Press(Key.Enter);
        page.Hand.Strike("sp");
        page.Play();
        Assert.Equal(["안녕"], sent);
        Assert.Equal("네", field.Value);

        Clipboard.Text = "팀";
        page.Hand.Hold(Key.Control);
        page.Hand.Press(Key.V);
        page.Hand.Release(Key.Control);
        page.Hand.Strike("rk");
        page.Hand.Click(new(310, 20));
        page.Play();
        Assert.Equal("네팀가", sent[^1]);
    }

    [Fact]
    public void Numbers_and_codes_are_written_in_latin_letters()
    {
        field.Kind = Engine.UI.InputKind.Latin;
        Strike("rk⇄1");
        Assert.Equal("rk 1", field.Value);
        Assert.True(InputField.WritesKorean);
    }
}
