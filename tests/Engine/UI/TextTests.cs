using Engine.Graphics;
using Engine.UI;
using Engine.UI.Writing;

namespace Engine.Tests;

public class TextTests
{
    static TextLayout Shape(string text, bool readsMarks = true)
    {
        var layout = new TextLayout();
        layout.Shape(text, 20, FontStyle.Normal, readsMarks, 0);
        return layout;
    }

    /// <summary>What stands on the lines, with a stroke between them.</summary>
    static string Read(TextLayout layout, string text)
    {
        var letters = layout.Letters.ToArray();
        var lines =
            from line in layout.Lines
            select letters[line.First..line.End] into own
            select string.Concat(from letter in own where letter.Kind != LetterKind.End select text[letter.At]);
        return string.Join('|', lines);
    }

    [Theory]
    [InlineData("one two three", 85, "one two |three")]
    [InlineData("a\n\nb", 999, "a||b")]
    [InlineData("end\n", 999, "end|")]
    [InlineData("unbreakable", 66, "unbre|akable")]
    [InlineData("漢字、かな。", 45, "漢|字、|か|な。")]
    [InlineData("강화 하기", 60, "강화 |하기")]
    public void Lines_break_where_their_language_allows_it(string text, float width, string lines)
    {
        var layout = Shape(text);
        layout.Break(width, 1);
        Assert.Equal(lines, Read(layout, text));
    }

    [Fact]
    public void Marks_colour_and_size_what_they_enclose_and_nothing_else_is_one()
    {
        var letters = Shape("a<color=#ff0000>b<size=40>c</size></color>d <b> 1<2").Letters.ToArray();
        Assert.Equal("ad <b> 1<2".Length + 2, letters.Length);
        Color red = new(1, 0, 0);
        Assert.Equal([null, red, red, null], letters[..4].Select(letter => letter.Color));
        Assert.Equal([20, 20, 40, 20], letters[..4].Select(letter => letter.Size));

        const string name = "<size=900>me</size>";
        Assert.Equal(name.Length, Shape(name, readsMarks: false).Letters.Length);
        Assert.All(Shape(Text.Escape(name)).Letters.ToArray(), l => Assert.Equal(20, l.Size));
    }

    [Theory]
    [InlineData('한')]
    [InlineData('あ')]
    [InlineData('漢')]
    [InlineData('ก')]
    [InlineData('é')]
    public void Every_script_of_the_game_has_a_font(char letter) =>
        Assert.True(Shape(letter.ToString()).Letters[0].Glyph > 0);

    [Fact]
    public void A_text_says_how_much_room_it_wants()
    {
        using var page = new Page();
        var text = page.Put<Text>(0, 0, 115, 30);
        text.Value = "wide wide wide";
        var width = text.PreferredWidth;
        Assert.InRange(width, 120, 200);
        Assert.Equal(2 * 27.5f, text.PreferredHeight, 1f);
        text.Rect.SizeDelta = new(width, 30);
        Assert.Equal(27.5f, text.PreferredHeight, 1f);
    }
}
