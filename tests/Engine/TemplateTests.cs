using System.Numerics;
using Engine.Assets.Templates;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;

namespace Engine.Tests;

/// <summary>What a screen looks like to content: fields to wire, records, events.</summary>
sealed class ShopScreen : Component
{
    [Record]
    public class Price
    {
        public Label Text;
        public Label? Note;
        public int Digits;
    }

    public Label Title;
    public Label? Subtitle;
    public GameObject Icon;
    public List<RectTransform> Stars = [];
    public Price Total;
    public Price[] Prices = [];
    public Tap? Back;
    public readonly List<string> Calls = [];

    void OnBuy(int item) => Calls.Add($"buy {item}");
    void OnClose() => Calls.Add("close");
    void OnChange(float value) => Calls.Add($"change {value}");
}

sealed class Label : Component
{
    [Content] string text = "";

    public string Text { get => text; set => text = value; }
    public float Size;
    public Color Color;
    public ShopScreen? Owner;
}

sealed class Tap : Component
{
    public readonly Signal Click = new();
    public readonly Signal<float> Change = new();
}

public class TemplateTests
{
    static TemplateTests() => TypeNames.Add(typeof(TemplateTests).Assembly);

    [Fact]
    public void A_screen_comes_out_wired()
    {
        using var world = new World();
        using var content = new ContentFolder(
            ("Theme.xml", """
                <Theme>
                  <Color name="gold" value="#f2c14e"/>
                  <Style for="Label" Size="22"/>
                  <Style for="Label" name="Title" Size="36" Color="gold"/>
                </Theme>
                """),
            ("Cells/Button.xml", """
                <Cell text="" look="Title">
                  <Tap size="160 48">
                    <Label Text="{text}" style="{look}" fill="4"/>
                    <Slot/>
                  </Tap>
                </Cell>
                """),
            ("UI/Shop.xml", """
                <ShopScreen fill="0">
                  <Label wire="Title" top="80" style="Title" Text="Shop" Owner="..">
                    <With is="Label" wire="Subtitle" Text="all must go"/>
                  </Label>
                  <Use cell="Button" name="Buy" text="Buy" on.Click="OnBuy(3)">
                    <Object name="Inside"/>
                  </Use>
                  <Tap name="Close" on.Click="OnClose" on.Change="OnChange" wire="Back, ShopScreen.Icon"/>
                  <Object name="Star{i}" repeat="3" wire="Stars" at="tl {i*20-20} 10 {i} 40"/>
                  <Object record="Total" Digits="4">
                    <Label wire="Text"/>
                  </Object>
                  <Label record="Prices" wire="Text" Text="a"/>
                  <Label record="Prices" wire="Text" Text="b"/>
                </ShopScreen>
                """));

        var screen = EngineObject.Instantiate(Content.Load<GameObject>("UI/Shop")!).Get<ShopScreen>()!;
        var buy = screen.Transform.Find("Buy")!;

        Assert.Equal("Shop(Clone)", screen.Name);
        Assert.Equal(("Shop", screen), (screen.Title.Text, screen.Title.Owner));
        Assert.Equal((36f, "#f2c14eff"), (screen.Title.Size, screen.Title.Color.ToString()));
        Assert.Equal("all must go", screen.Subtitle!.Text);
        Assert.Equal(("Buy", 36f), (buy.GetChild(0).Get<Label>()!.Text, buy.GetChild(0).Get<Label>()!.Size));
        Assert.NotNull(buy.Find("Inside"));
        Assert.Equal((screen.Back!.GameObject, "Close"), (screen.Icon, screen.Icon.Name));
        Assert.Equal(["Star0", "Star1", "Star2"], screen.Stars.Select(s => s.Name));
        Assert.Equal((new(2, 40), new Vector2(20, -10)), (screen.Stars[2].Size, screen.Stars[2].AnchoredPosition));
        Assert.Equal((4, 22f), (screen.Total.Digits, screen.Total.Text.Size));
        Assert.Equal(["a", "b"], screen.Prices.Select(p => p.Text.Text));

        buy.Get<Tap>()!.Click.Raise();
        screen.Back.Click.Raise();
        screen.Back.Change.Raise(0.5f);
        Assert.Equal(["buy 3", "close", "change 0.5"], screen.Calls);
    }

    [Theory]
    [InlineData("fill='10'", 10, 10, 980, 480)]
    [InlineData("fill='10 20'", 10, 20, 980, 460)]
    [InlineData("fill='1 2 3 4'", 1, 2, 996, 494)]
    [InlineData("top='80'", 0, 420, 1000, 80)]
    [InlineData("bottom='90 20'", 20, 0, 960, 90)]
    [InlineData("left='100 0 10'", 10, 0, 100, 500)]
    [InlineData("center='600 400'", 200, 50, 600, 400)]
    [InlineData("at='tl 20 10 120 40'", 20, 450, 120, 40)]
    [InlineData("at='br 20 10 120 40'", 860, 10, 120, 40)]
    [InlineData("at='c 20 10 120 40'", 460, 240, 120, 40)]
    public void Words_place_a_rectangle(string place, float x, float y, float width, float height)
    {
        using var world = new World();
        using var content = new ContentFolder(("A.xml", $"<Object center='1000 500' pivot='0 0'><Object {place}/></Object>"));
        var rect = (RectTransform)Content.Load<GameObject>("A")!.Transform.GetChild(0);
        var corner = rect.Corner + new Vector2(rect.LocalPosition.X, rect.LocalPosition.Y);
        Assert.Equal((x, y, width, height), (corner.X, corner.Y, rect.Size.X, rect.Size.Y));
    }

    [Fact]
    public void Elements_of_the_UI_have_rectangles_and_its_layer_and_those_of_the_world_beside_them_do_not()
    {
        using var world = new World();
        using var content = new ContentFolder(("Scene/Both.xml", """
            <Scene>
              <Canvas><Object><Image/></Object></Canvas>
              <Object name="Hill"><Shape/></Object>
            </Scene>
            """));
        world.Scenes.Load("Both");
        world.Step(0);
        var image = GameObject.Find("Image")!;
        var shape = GameObject.Find("Shape")!;
        Assert.True(image is { Transform: RectTransform, Layer: Layers.UI, Transform.Parent: RectTransform });
        Assert.True(shape is { Transform: not RectTransform, Layer: 0, Transform.Parent: not RectTransform });
    }
}
