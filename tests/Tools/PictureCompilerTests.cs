/*
 * Compiles small picture projects into sprite pages and checks chosen pixels, or the exact text of
 * the mistake. Each test starts from the sources in the project field, writes more files where it
 * needs them, and calls Compile before it reads any output. ColorOf relies on Page, which looks up
 * where a sprite lies on its page and decodes that page. The tests dispose of the project
 * themselves, through a using block around the body.
 */
using SkiaSharp;

namespace Tools.Tests;

public class PictureCompilerTests
{
    /// <summary>
    /// The {0} is filled in by Replace with the name of a colour variable. The red after the comma
    /// is the fallback, seen only when nothing gives that variable a value.
    /// </summary>
    const string Square = """
        <svg xmlns="http://www.w3.org/2000/svg" width="20" height="20" data-border="4">
          <rect width="20" height="20" fill="var(--{0}, #ff0000)"/>
        </svg>
        """;

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each one gets a folder of its
    /// own and may overwrite these files freely.
    /// </summary>
    readonly ProjectFolder project = new(
        ("Theme.xml", """<Theme><Color name="Gold" value="#f2c14e"/></Theme>"""),
        ("UI/Parts/Square.svg", Square.Replace("{0}", "main")),
        ("UI/Coin.svg", Square.Replace("{0}", "Gold")),
        ("UI/Items.pictures", """
            <Pictures>
              <Colors name="Iron" main="#102030"/>
              <Colors name="Rich" main="Gold"/>
              <Picture name="Bar_{colors}" layers="Parts/Square" colors="Iron, Rich"/>
              <Picture name="Plain" layers="Parts/Square"/>
            </Pictures>
            """));

    [Fact]
    public void Pictures_share_a_page_in_the_colours_of_the_theme_and_of_their_variants()
    {
        using (project)
        {
            Assert.Equal("", project.Compile().Mistakes);
            // SKColor writes itself as #aarrggbb, so the theme's #f2c14e comes back with ff for
            // full opacity in front.
            Assert.Equal("#fff2c14e", ColorOf("UI/Coin"));
            Assert.Equal("#ff102030", ColorOf("UI/Bar_Iron"));
            // Rich gives main the name Gold instead of a number, so the value has to pass through
            // the theme: main, then Gold, then #f2c14e.
            Assert.Equal("#fff2c14e", ColorOf("UI/Bar_Rich"));
            // Plain names no colours and the theme has no main, which leaves the red fallback of
            // the drawing.
            Assert.Equal("#ffff0000", ColorOf("UI/Plain"));

            // Only the layer changes, not the .pictures file that uses it. The second Compile must
            // still draw Plain again, or the old red would stay.
            project.Write("UI/Parts/Square.svg", Square.Replace("{0}", "main").Replace("#ff0000", "#00ff00"));
            project.Compile();
            Assert.Equal("#ff00ff00", ColorOf("UI/Plain"));
        }
    }

    [Fact]
    public void A_portrait_shows_a_model_with_an_outline()
    {
        using (project)
        {
            project.Write("Ball.xml", "<Shape Kind='Sphere' Color='#ff0000'/>");
            project.Write("UI/Faces.pictures", """
                <Pictures>
                  <Portrait name="Ball" model="Ball" width="20" tall="20" height="2"/>
                </Pictures>
                """);
            Assert.Equal("", project.Compile().Mistakes);

            using var picture = Page("UI/Ball", out var left, out var top);
            // The corner of the sprite must stay clear, as the ball doesn't reach it.
            Assert.Equal(0, picture.GetPixel(left, top).Alpha);
            Assert.True(picture.GetPixel(left + 20, top + 20) is { Red: > 120, Green: < 60 });
            // Eleven pixels above the middle lies the outline: nearly opaque, but dark where the
            // ball itself is red.
            Assert.True(picture.GetPixel(left + 20, top + 9) is { Alpha: > 200, Red: < 60 });
        }
    }

    [Fact]
    public void A_portrait_shows_one_part_in_each_of_its_dyes()
    {
        using (project)
        {
            project.Write("Player/Texture/All.dyes", """
                <Dyes>
                  <Dye name="Leaf" colors="#00ff00, #00ff00, #00ff00"/>
                  <Dye name="Sky" colors="#0000ff, #0000ff, #0000ff"/>
                </Dyes>
                """);
            // HEAD is a bigger black ball around the white HAT. If only="HAT" were ignored, the
            // middle would come out black, and without a dye it would be white; both fail the
            // checks below.
            project.Write("Hat.xml", """
                <Object>
                  <Shape name="HAT" Kind="Sphere" Color="#ffffff"/>
                  <Shape name="HEAD" Kind="Sphere" Color="#000000" scale="1.2"/>
                </Object>
                """);
            project.Write("UI/Hats.pictures", """
                <Pictures>
                  <Portrait name="Hat_{dye}" model="Hat" only="HAT" dyes="Leaf, Sky" width="20" tall="20" height="2"/>
                </Pictures>
                """);
            Assert.Equal("", project.Compile().Mistakes);
            Assert.EndsWith("ff00", ColorOf("UI/Hat_Leaf"));
            Assert.EndsWith("0000ff", ColorOf("UI/Hat_Sky"));
        }
    }

    /// <summary>
    /// The line under test stands second in its file, hence the :2. The third case clashes with the
    /// Coin.svg that the project field already holds, and the mistake is expected at that drawing.
    /// The texts are compared whole, so a second mistake would fail the test too.
    /// </summary>
    [Theory]
    [InlineData("""<Picture name="A" layers="Parts/Sqare"/>""", "UI/New.pictures:2: there is no drawing UI/Parts/Sqare.svg")]
    [InlineData("""<Picture name="A" layers="Parts/Square" colors="Irn"/>""", "UI/New.pictures:2: there are no colours Irn")]
    [InlineData("""<Picture name="Coin" layers="Parts/Square"/>""", "UI/Coin.svg:1: UI/Coin is drawn 2 times")]
    public void Mistakes_are_named(string line, string message)
    {
        using (project)
        {
            project.Write("UI/New.pictures", $"<Pictures>\n{line}\n</Pictures>");
            Assert.Equal(message, project.Compile().Mistakes);
        }
    }

    /// <summary>The colour in the middle of a sprite, where the game would read it.</summary>
    string ColorOf(string sprite)
    {
        // A sprite is 40 pixels wide and high, as Page asserts, so 20 from its corner is the
        // middle.
        using var page = Page(sprite, out var left, out var top);
        return page.GetPixel(left + 20, top + 20).ToString();
    }

    /// <summary>
    /// The caller owns the bitmap and has to dispose of it. The two out values are the sprite's
    /// corner within the page, to be added to any position inside the sprite.
    /// </summary>
    SKBitmap Page(string sprite, out int left, out int top)
    {
        // The compiled sprite is one line split at '|': the page's name, left, top, then the four
        // numbers checked below. A sprite that wasn't compiled gives null here, and the test fails
        // on this line.
        var values = project.Compiled(sprite + ".sprite")!.Split('|');
        Assert.Equal(["40", "40", "20", "20"], values[3..7]);
        left = int.Parse(values[1]);
        top = int.Parse(values[2]);
        return SKBitmap.Decode(project.CompiledBytes(values[0] + ".png"));
    }
}
