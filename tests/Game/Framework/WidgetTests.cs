/*
 * Checks UI components singly, without loading a scene. Each test builds its widget below one
 * canvas, fills the private fields that a template would fill, then moves the game on or calls the
 * pointer handlers itself, and looks at what the widget changed. The test framework makes a new
 * instance of the class for each test, so each has its own world and canvas.
 */
using System.Numerics;
using System.Reflection;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>The small pieces that screens can be made of, each by itself.</summary>
public sealed class WidgetTests : IDisposable
{
    readonly GameFixture game = new();
    readonly RectTransform canvas = RectTransform.Create("Canvas");

    public WidgetTests() => canvas.GameObject.Add<Canvas>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The object stays inactive until the fields are set, so that whatever a component does on
    /// becoming active already finds them filled.
    /// </summary>
    T Make<T>(params (string Field, object Value)[] wires) where T : Component, new()
    {
        var made = new GameObject(typeof(T).Name, canvas);
        made.SetActive(false);
        var widget = Wire(made.Add<T>(), wires);
        made.SetActive(true);
        return widget;
    }

    /// <summary>As a template would.</summary>
    static T Wire<T>(T widget, params (string Field, object Value)[] wires)
    {
        // Only non-public instance fields are found. A wrong or renamed field, or a private one of
        // a base class, gives null, and the test stops here with an exception.
        foreach (var (field, value) in wires)
            typeof(T).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(widget, value);
        return widget;
    }

    [Fact]
    public void Sprites_follow_each_other_round_and_round()
    {
        Sprite[] sprites = [.. ((string[])["Mail", "Clock", "Person"]).Select(icon => Content.Load<Sprite>("UI/Icon/" + icon)!)];
        var image = Make<Image>();
        Make<UIImageAnimationModule>(("m_spriteList", sprites), ("m_ImageView", image)).m_fFPS = 0; // counts as 8

        var shown = new List<int>();
        // At 8 pictures a second each lasts 0.125 s. Steps of 0.07 s reach 0.14 (picture 1), 0.28
        // (picture 2), then 0.42, which is past 0.375 and so picture 0 again.
        for (var frame = 0; frame < 8; frame++)
        {
            game.World.Step(0.07f);
            shown.Add(Array.IndexOf(sprites, image.Sprite));
        }

        Assert.Equal([0, 1, 1, 2, 2, 0, 0, 1], shown);
    }

    [Fact]
    public void A_clip_tells_its_listeners_once_when_it_begins_and_ends()
    {
        var player = Make<ClipPlayer>();
        player.AddClip(new("Open", 1, false, []));
        var module = player.GameObject.Add<UIAnimationModule>();
        var told = "";
        Action finish = () => told += "ended";
        module.AddStart(() => told += "begun ");
        module.AddFinish(finish);
        // The same delegate goes in twice, yet the expected text holds "ended" once: a repeated
        // listener must not be called again.
        module.AddFinish(finish);

        module.Play();
        game.World.Play(0.9f);
        Assert.Equal("begun ", told);
        game.World.Play(0.2f);
        Assert.Equal("begun ended", told);
    }

    [Fact]
    public void A_click_shows_something_for_a_while_even_in_a_pause()
    {
        var spark = new GameObject("Spark", canvas);
        var button = Make<UIClickEvent>(("m_goActiveTarget", spark), ("m_fDelay", 0.5f), ("m_fDuration", 1f));
        var down = button.GameObject.Add<DownTouchModule>();
        var presses = 0;
        down.m_OnClickDown.Add(() => presses++);
        // Scaled time now stands still, so the spark can only appear if the delay and duration run
        // on unscaled time.
        Time.Scale = 0;

        down.OnPointerDown(new());
        button.OnPointerClick(new());

        Assert.Equal(1, presses);
        // The spark should be seen from 0.5 s to 1.5 s after the click. The waits add up to 0.3,
        // 1.2 and 1.8 s: before, within and after.
        foreach (var (seconds, isSeen) in (ReadOnlySpan<(float, bool)>)[(0.3f, false), (0.9f, true), (0.6f, false)])
        {
            game.World.Play(seconds);
            Assert.Equal(isSeen, spark.ActiveSelf);
        }
    }

    [Fact]
    public void A_group_switches_on_the_toggle_of_its_number()
    {
        Toggle[] toggles = [Make<Toggle>(), Make<Toggle>(), Make<Toggle>()];
        toggles[0].IsOn = true;
        var group = Make<ToggleGroupModule>(("m_cToggleGroup", toggles));

        // The number counts from 0 and is set before Init, which applies it.
        group.SetInitIndex(2);
        group.Init();

        Assert.Equal([false, false, true], toggles.Select(toggle => toggle.IsOn));
    }

    [Fact]
    public void Labels_get_their_texts_and_keep_their_own_where_there_is_none()
    {
        game.ReadOwnTables(eTemplateType.eString);
        var known = Make<Text>();
        var unknown = Make<Text>();
        var dropped = Make<Text>();
        known.Value = unknown.Value = dropped.Value = "own";
        var labels = Make<LocalizeUI>();
        labels.Add(known, (int)Texts.Ok);
        // Number 0 has no text, so this label keeps its own; the dropped one does too, because it
        // is removed before the frame that writes the texts.
        labels.Add(unknown, 0);
        labels.Add(dropped, (int)Texts.Ok);
        labels.Remove(dropped);

        game.World.Step(0);

        Assert.Equal([TemplateExtension.GetText(Texts.Ok), "own", "own"], [known.Value, unknown.Value, dropped.Value]);
        Assert.Null(labels.GetElement(labels.GetElementCount()));
    }

    [Theory]
    [InlineData(25000, "25,000")]
    [InlineData(0, "")]
    public void A_reward_is_shown_with_its_amount(int amount, string words)
    {
        game.ReadOwnTables(eTemplateType.eMoney);
        var icon = Make<Image>();
        var label = Make<Text>();
        var module = Wire(new RewardIconModule(), ("m_imageIcon", icon), ("m_textValue", label));

        module.OnEnter(new RewardInfo(MoneyType.GOLD, amount));

        Assert.Equal((true, true, words), (module.IsModuleActive, (bool)icon.Sprite, label.Value));
    }

    [Fact]
    public void Effects_take_the_place_of_their_canvas_in_the_order_of_drawing()
    {
        var panel = Make<Canvas>();
        panel.OverrideSorting = true;
        panel.SortingLayer = "High";
        panel.SortingOrder = 200;
        // The renderer's own 5 is added to the canvas's 200, which gives the 205 expected.
        var spark = new GameObject("Spark", panel.Transform).Add<MeshRenderer>();
        spark.Order = 5;
        panel.GameObject.Add<UIParticleSorting>();

        game.World.Step(0);

        Assert.Equal(("High", 205), (spark.SortingLayer, spark.Order));
    }

    [Fact]
    public void A_camera_goes_to_the_helmet_and_back_and_the_hero_is_not_turned_meanwhile()
    {
        new GameObject("Bus").Add<VezProxyManager>();
        var hero = new GameObject("Hero").Transform;
        var camera = new GameObject("Camera").Transform;
        var isLocked = false;
        var follow = Make<FollowCam>();
        follow.LockAction = locks => isLocked = locks;
        follow.OnInit(CharacterConstant.SINA, hero, camera, LobbyModeType.MODE_PVP);
        var whole = camera.Position;

        VezProxyManager.GetGameProxy()!.InventoryCamTarget(ItemType.ITEM_HELMET);
        game.World.Play(4);
        Assert.True(isLocked);
        // The hero began without children, so the Helmet point is put below him later; within 4 s
        // the camera has to come to 0.01 of it.
        Assert.InRange(Vector3.Distance(hero.FindDescendant("Helmet")!.Position, camera.Position), 0, 0.01f);

        VezProxyManager.GetGameProxy()!.CamFreeTarget();
        game.World.Play(0.1f);
        Assert.Equal((false, whole), (isLocked, camera.Position));
    }
}
