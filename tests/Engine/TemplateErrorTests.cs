using Engine.Assets.Templates;
using Engine.Core;

namespace Engine.Tests;

sealed class Dial : Component
{
    [Content] float value;
    int lost;

    public float Value
    {
        get => value;
        set => this.value = value is >= 0 and <= 10
            ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value, "a dial goes from 0 to 10");
    }

    public int Lost { get => lost; set => lost = value; }
    public byte Small;
    public LogLevel Level;
    public string? Note { get; set; }
    public byte[]? Data;
    public Dial? Next;
}

/// <summary>What the authors of content are told.</summary>
public class TemplateErrorTests
{
    static TemplateErrorTests() => TypeNames.Add(typeof(TemplateErrorTests).Assembly);

    static readonly (string, string)[] shared =
    [
        ("Theme.xml", "<Theme><Color name='gold' value='#f2c14e'/><Style for='Label' name='Title' Size='36'/></Theme>"),
        ("Cells/Button.xml", "<Cell size='18'>\n<Tap><Label Size='{size}'/></Tap></Cell>"),
        ("Cells/Twice.xml", "<Cell size='18'><Label Size='{size*2}'/></Cell>"),
        ("Cells/Round.xml", "<Cell>\n<Object><Use cell='Round'/></Object></Cell>"),
        ("Cells/Two.xml", "<Cell>\n<Tap/><Tap/></Cell>"),
        ("Sound/Click.bytes", ""),
    ];

    static string[] MistakesIn(string text)
    {
        using var content = new ContentFolder([.. shared, ("A.xml", text)]);
        return [.. new StrictTemplate("A").Mistakes.Select(m => m.Message)];
    }

    [Theory]
    [InlineData("<Dail/>", "there is no component Dail (did you mean Dial?)")]
    [InlineData("<Dial Vale='1'/>", "Dial has no Vale (did you mean Value?)")]
    [InlineData("<Object fil='1'/>", "an object has no fil (did you mean fill?)")]
    [InlineData("<Object><With is='Dail'/></Object>", "there is no component Dail (did you mean Dial?)")]
    [InlineData("<Object><With/></Object>", "With needs is=\"COMPONENT\"")]
    [InlineData("<Object layer='IU'/>", "there is no layer IU (did you mean UI?)")]
    // Cells, styles, colours
    [InlineData("<Use cell='Buton'/>", "there is no cell Buton (did you mean Button?)")]
    [InlineData("<Use/>", "Use needs cell=\"NAME\"")]
    [InlineData("<Use cell='Button' size='big'/>", "Size: \"big\" is not a number")]
    [InlineData("<Use cell='Round'/>", "cell Round uses itself", "Cells/Round.xml:2")]
    [InlineData("<Use cell='Two'/>", "the file of a cell is a Cell with its parameters, and one element in it", "Cells/Two.xml:1")]
    [InlineData("<Object name='{x}'/>", "name: there is no value {x} here")]
    [InlineData("<Label style='Titel'/>", "there is no style Titel for Label (did you mean Title?)")]
    [InlineData("<Label Color='glod'/>", "Color: \"glod\" is not a colour of the theme, nor one like #f2c14e (did you mean gold?)")]
    // Values
    [InlineData("<Dial Value='fast'/>", "Value: \"fast\" is not a number")]
    [InlineData("<Dial Value='0,5'/>", "Value: \"0,5\" is not a number")]
    [InlineData("<Dial Value='11'/>", "Value: a dial goes from 0 to 10")]
    [InlineData("<Dial Small='256'/>", "Small: \"256\" is not a whole number from 0 to 255")]
    [InlineData("<Dial Level='Eror'/>", "Level: \"Eror\" is not a LogLevel (did you mean Error?)")]
    [InlineData("<Dial active='yes'/>", "active: \"yes\" is not true or false")]
    [InlineData("<Object pos='1 2'/>", "pos: \"1 2\" is not 3 numbers")]
    [InlineData("<Object at='tk 1 2 3 4'/>", "at: \"tk\" is none of tl t tr l c r bl b br")]
    [InlineData("<Object><Object repeat='x'/></Object>", "repeat: \"x\" is not a number from 0 to 1000")]
    [InlineData("<Use cell='Twice' size='big'/>", "Size: \"big\" is not a number, so nothing can be worked out with it")]
    [InlineData("<Dial Data='Sound/Clik'/>", "Data: there is no Byte[] Sound/Clik (did you mean Sound/Click?)")]
    [InlineData("<Dial Next='../Gone'/>", "Next: nothing stands at ../Gone")]
    // Wires and events
    [InlineData("<ShopScreen><Label wire='Titel'/></ShopScreen>", "nothing around has a field Titel (did you mean Title?)")]
    [InlineData("<ShopScreen><Dial wire='Title'/></ShopScreen>", "ShopScreen.Title wants a Label, and Dial has none")]
    [InlineData("<ShopScreen><Label record='Title'/></ShopScreen>", "ShopScreen.Title holds no record; use wire for objects and components")]
    [InlineData("<Tap on.Clik='Go'/>", "Tap has no event Clik (did you mean Click?)")]
    [InlineData("<ShopScreen><Tap on.Click='OnByu(1)'/></ShopScreen>", "on.Click: nothing around has an operation OnByu (did you mean OnBuy?)")]
    [InlineData("<ShopScreen><Tap on.Click='OnBuy'/></ShopScreen>", "on.Click: ShopScreen.OnBuy takes a whole number; write OnBuy(VALUE)")]
    [InlineData("<ShopScreen><Tap on.Click='OnBuy(x)'/></ShopScreen>", "on.Click: \"x\" is not a whole number")]
    [InlineData("<ShopScreen><Tap on.Click='OnClose(1)'/></ShopScreen>", "on.Click: ShopScreen.OnClose takes no value, so leave out (1)")]
    // XML itself
    [InlineData("<Object><Dial></Object>", "The 'Dial' start tag on line 2 position 10 does not match the end tag of 'Object'")]
    [InlineData("<Object>text</Object>", "text has no place here: \"text\"")]
    public void A_mistake_is_named_with_its_place_and_the_way_out(string tree, string message, string place = "A.xml:2") =>
        Assert.Equal([$"{place}: {message}"], MistakesIn($"<!-- -->\n{tree}"));

    [Fact]
    public void All_mistakes_of_a_file_are_found_at_once_but_none_that_only_follow_from_others() => Assert.Equal(
    [
        "A.xml:2: there is no component ShopScren (did you mean ShopScreen?)",
        "A.xml:6: there is no cell Buton (did you mean Button?)",
        "A.xml:7: there is no style Titel for Label (did you mean Title?)",
        "A.xml:8: Size: \"large\" is not a number",
        "A.xml:9: nothing around has a field Titl (did you mean Title?)",
    ], MistakesIn("""
        <ShopScreen>
          <ShopScren Unknown="1">
            <Label wire="Unknown"/>
            <Tap on.Click="Unknown"/>
          </ShopScren>
          <Use cell="Buton" wire="Unknown"/>
          <Label style="Titel"
                 Size="large"
                 wire="Titl"/>
        </ShopScreen>
        """));

    [Fact]
    public void A_mistake_in_a_style_or_a_cell_is_named_where_it_was_made()
    {
        using var content = new ContentFolder(
            ("Theme.xml", "<Theme>\n<Style for='Label' Sise='1'/>\n<Colour/></Theme>"),
            ("Cells/Button.xml", "<Cell>\n<Tap>\n<Dial Value='x'/></Tap></Cell>"),
            ("A.xml", "<Object><Use cell='Button'/></Object>"));
        string[] MistakesOf(string path) => [.. new StrictTemplate(path).Mistakes.Select(m => m.Message)];
        const string sise = "Theme.xml:2: Label has no Sise (did you mean Size?)";
        const string colour = "Theme.xml:3: a theme holds Color and Style, not Colour";
        Assert.Equal([sise, colour], MistakesOf("Theme"));
        Assert.Equal([colour], MistakesOf("A"));
        content.Write("Theme.xml", "<Theme/>");
        Content.Open(content.Root);
        Assert.Equal(["Cells/Button.xml:3: Value: \"x\" is not a number"], MistakesOf("Cells/Button"));
        Assert.Equal(["Cells/Button.xml:3: Value: \"x\" is not a number"], MistakesOf("A"));
    }
}
