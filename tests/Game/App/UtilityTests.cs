using System.Numerics;
using Game.App;
using Game.Net;
using Rules.Model;

namespace Game.Tests;

public sealed class UtilityTests
{
    enum Choice { First = 4, Second = 7 }

    [Fact]
    public void Texts_are_split_at_any_of_the_separators()
    {
        Assert.Equal(["a", "b", "", "c"], StringUtil.Split("a,b;;c", ",;", StringSplitOptions.None)!);
        var pieces = new List<string> { "x" };
        Assert.Equal(4, StringUtil.Explode("a,b;;c", ",;", pieces));
        Assert.Equal(0, StringUtil.Explode("a", "", pieces));
        Assert.Equal(["x", "a", "b", "c"], pieces);
    }

    [Theory]
    [InlineData("{0}%", null, "{0}%")]
    [InlineData("{0}%", 12, "12%")]
    public void Braces_are_letters_where_nothing_is_filled_in(string format, object? value, string text) =>
        Assert.Equal(text, value == null ? StringUtil.Format(format) : StringUtil.Format(format, value));

    [Theory]
    [InlineData(0, 0, 2, 2, 0, 2, 2, 0, true)]
    [InlineData(0, 0, 1, 0, 2, 0, 3, 0, false)]
    [InlineData(0, 0, 1, 1, 1, 1, 2, 0, true)]  // they share an end
    [InlineData(0, 0, 4, 4, 3, 0, 4, 1, false)] // only their boxes touch
    public void Lines_cross(float a, float b, float c, float d, float e, float f, float g, float h, bool cross) =>
        Assert.Equal(cross, Vector2Ex.IsIntersect(new(a, b), new(c, d), new(e, f), new(g, h)));

    [Fact]
    public void A_quarter_turn_takes_x_to_minus_z()
    {
        var turned = Vector3.UnitX.RotateY(MathF.PI / 2);
        Assert.True(Vector3.Distance(turned, -Vector3.UnitZ) < 1e-6f);
    }

    [Fact]
    public void Numbers_go_into_halves_and_bytes_and_back()
    {
        Assert.Equal((131073, (short)1, (short)2), (Macro.MAKELONG(1, 2), Macro.LOWORD(131073), Macro.HIWORD(131073)));
        Assert.Equal(unchecked((int)0xfffeffff), Macro.MAKELONG(-1, -2));
        var offset = 1;
        Assert.Equal((0x01020304, 5), (Util.ToInt32([9, 4, 3, 2, 1], ref offset), offset));
        Assert.Null(Util.xor([1, 2, 3, 4], [1, 2, 3]));
        Assert.Equal([1, 2], Util.xor(Util.xor([1, 2], [7, 9])!, [7, 9])!);
    }

    [Fact]
    public void A_value_with_a_key_that_is_taken_is_not_added()
    {
        var both = new MultiKeyDictionary<int, string, char>();
        both.Add(1, "one", 'a');
        both.Add(2, "one", 'b');
        Assert.Equal(('a', 'a'), (both.GetByKey(1), both.GetBySubKey("one")));
        Assert.Throws<KeyNotFoundException>(() => both.GetByKey(2));
    }

    [Fact]
    public void A_choice_is_kept_by_name()
    {
        var choice = new EnumToString(typeof(Choice));
        Assert.Equal(Choice.First, choice.GetEnum<Choice>());
        choice.SetEnum(Choice.Second);
        choice.SetEnum(DayOfWeek.Friday); // of another kind
        Assert.Equal(("Second", Choice.Second), (choice.Name, choice.GetEnum<Choice>()));
    }

    [Fact]
    public void What_a_key_hides_it_shows_again_and_no_other_does()
    {
        const string key = "sixteen letters!";
        var hidden = AES256Cipher.Encrypt("안녕", key)!;
        Assert.Equal("안녕", AES256Cipher.Decrypt(hidden.TrimEnd('=').Insert(4, "\n"), key));
        Assert.Null(AES256Cipher.Encrypt("x", "ten bytes!"));
        Assert.Null(AES256Cipher.Decrypt("AAAA", key));
    }

    [Fact]
    public void Values_are_written_as_json_and_read_back()
    {
        var inner = new JsonParam().AddParam("deep", true);
        var written = new JsonParam().AddParam("n", 1.5).AddParam("s", "x").AddParam("o", inner)
            .AddParam("gone", 1).RemoveParam("gone");
        var all = new JsonParam(written.ToString());
        Assert.Equal("""{"n":1.5,"s":"x","o":{"deep":true}}""", all.ToString());
        Assert.True(all.GetParam("n", out double number));
        Assert.True(all.GetParam("s", out string? text));
        Assert.True(all.GetParam("o", inner));
        Assert.Equal((1.5, "x"), (number, text));
        Assert.False(all.GetParam("gone", out double _) || all.GetParam("s", out bool _));
    }

    [Theory]
    [InlineData("QUJD", true)]
    [InlineData("QUI=", true)]
    [InlineData("QUJ", false)]
    [InlineData("QUJD====", false)]
    public void Base64_is_recognised(string text, bool isIt) => Assert.Equal(isIt, AES256Cipher.IsBase64String(text));

    [Fact]
    public void Seconds_are_counted_from_2012_and_digests_compared_without_case()
    {
        Assert.Equal(86400, NetUtil.SecondsAt(new(2012, 1, 2, 0, 0, 0, DateTimeKind.Utc)));
        Assert.True(MD5Hash.IsMd5Hash("", "D41D8CD98F00B204E9800998ECF8427E"));
    }
}
