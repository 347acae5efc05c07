using Engine.Core;
using Engine.Graphics;
using Engine.Space;
using Engine.UI;

namespace Engine.Tests;

public class PointerTests
{
    sealed class Listener : Component, IPointerDown, IPointerUp, IPointerClick
    {
        public string Heard = "";

        public void OnPointerDown(PointerEvent e) => Heard += "down ";
        public void OnPointerUp(PointerEvent e) => Heard += "up ";
        public void OnPointerClick(PointerEvent e) => Heard += $"click {e.Hit!.Name} ";
    }

    [Fact]
    public void The_topmost_object_is_hit_and_the_nearest_around_it_that_cares_hears_of_it()
    {
        using var page = new Page();
        var under = page.Put<Listener>(0, 0, 200, 200);
        var row = page.Put<Listener>(100, 0, 200, 200);
        var icon = page.Put<Image>(20, 20, 50, 50, row.Transform);
        icon.GameObject.Name = "Icon";

        page.Click(130, 30);
        page.Click(50, 50);
        row.Transform.SiblingIndex = 0;
        page.Click(130, 30);

        Assert.Equal("down up click Icon ", row.Heard);
        Assert.Equal("down up click Listener down up click Listener ", under.Heard);
    }

    [Theory]
    [InlineData("a double click", 1, 0, "")]
    [InlineData("two clicks", 1, 15, "click Listener ")]
    [InlineData("one of several quick ones", 2, 6, "")]
    public void A_quick_click_is_not_meant_for_what_the_one_before_has_brought_there(
        string what, int clicksOnWindow, int framesBetween, string heard)
    {
        using var page = new Page();
        var below = page.Put<Listener>(0, 0, 200, 200);
        var window = page.Put<Button>(0, 0, 200, 200);
        window.Click.Add(() => window.GameObject.SetActive(--clicksOnWindow > 0));

        for (var left = clicksOnWindow; left >= 0; left--)
        {
            page.Click(50, 50);
            for (var i = 0; i < framesBetween; i++)
                page.Play();
        }

        Assert.True(below.Heard == "down up " + heard, $"{what}: {below.Heard}");
    }

    [Fact]
    public void What_goes_with_a_click_comes_back_as_something_new()
    {
        using var page = new Page();
        var notice = page.Put<Button>(0, 0, 200, 200);
        var read = 0;
        notice.Click.Add(() => notice.GameObject.SetActive(++read > 1));

        page.Click(50, 50);
        notice.GameObject.SetActive(true);
        page.Click(50, 50);

        Assert.Equal(1, read);
    }

    [Fact]
    public void However_long_its_outcome_takes_a_click_brings_nothing_below_the_next_one()
    {
        using var page = new Page();
        var window = page.Put<Button>(0, 0, 200, 200);
        var outcome = page.Put<Listener>(0, 0, 200, 200);
        var screenLock = page.Put<Image>(0, 0, 200, 200);
        screenLock.CatchesOnlyNew = true;
        outcome.GameObject.SetActive(false);
        screenLock.GameObject.SetActive(false);
        window.Click.Add(() => screenLock.GameObject.SetActive(true));

        page.Click(50, 50);
        for (var i = 0; i < 60; i++)
            page.Play();
        screenLock.GameObject.SetActive(false);
        outcome.GameObject.SetActive(true);
        page.World.Step(1); // the outcome has much to load
        page.Click(50, 50);
        Assert.Equal("down up ", outcome.Heard);

        for (var i = 0; i < 15; i++)
            page.Play();
        page.Click(50, 50);
        Assert.Equal("down up down up click Listener ", outcome.Heard);
    }

    [Theory]
    [InlineData("open", true)]
    [InlineData("group lets through", false)]
    [InlineData("group is faded", false)]
    [InlineData("outside the mask", false)]
    [InlineData("image lets through", false)]
    [InlineData("image is clear", true)]
    [InlineData("inactive", false)]
    public void What_a_player_does_not_see_is_not_hit(string how, bool isHit)
    {
        using var page = new Page();
        var panel = page.Put<Image>(0, 0, 100, 100);
        panel.CatchesPointer = false;
        var target = page.Put<Listener>(50, 50, 200, 200, panel.Transform);
        var image = target.Get<Image>()!;
        switch (how)
        {
            case "group lets through": panel.GameObject.Add<CanvasGroup>().CatchesPointer = false; break;
            case "group is faded": panel.GameObject.Add<CanvasGroup>().Alpha = 0; break;
            case "outside the mask": panel.GameObject.Add<RectMask>(); break;
            case "image lets through": image.CatchesPointer = false; break;
            case "image is clear": image.Color = image.Color with { A = 0 }; break;
            case "inactive": target.GameObject.SetActive(false); break;
        }
        page.Click(200, 200);
        Assert.Equal(isHit, target.Heard != "");
    }

    [Fact]
    public void Layers_and_orders_of_canvases_decide_before_the_tree()
    {
        using var page = new Page();
        var popup = page.Put<Listener>(0, 0, 100, 100);
        var canvas = popup.GameObject.Add<Canvas>();
        var later = page.Put<Listener>(0, 0, 100, 100);

        page.Click(50, 50);
        canvas.OverrideSorting = true;
        canvas.SortingOrder = 100;
        page.Click(20, 20);
        var high = later.GameObject.Add<Canvas>();
        high.OverrideSorting = true;
        high.SortingLayer = "High";
        page.Click(80, 80);

        Assert.Equal(2, later.Heard.Split("click").Length - 1);
        Assert.Equal(1, popup.Heard.Split("click").Length - 1);
    }

    [Fact]
    public void A_button_out_of_use_does_nothing_and_keeps_others_from_being_hit()
    {
        using var page = new Page();
        var behind = page.Put<Listener>(0, 0, 100, 100);
        var button = page.Put<Button>(0, 0, 100, 100, behind.Transform);
        var clicks = 0;
        button.Click.Add(() => clicks++);

        page.Click(50, 50);
        button.Interactable = false;
        page.Click(50, 50);
        button.Interactable = true;
        behind.GameObject.Add<CanvasGroup>().Interactable = false;
        page.Click(50, 50);

        Assert.Equal(1, clicks);
        Assert.Equal("", behind.Heard.Replace("up ", "").Replace("down ", ""));
    }

    [Fact]
    public void Whoever_got_the_down_gets_the_up_whatever_happens_between()
    {
        using var page = new Page();
        var first = page.Put<Listener>(0, 0, 100, 100);
        page.Hand.Down(new(50, 50));
        page.Play();
        page.Put<Image>(0, 0, 500, 500);
        first.GameObject.SetActive(false);
        page.Hand.Move(new(400, 400));
        page.Hand.Up();
        page.Play();
        Assert.Equal("down up ", first.Heard);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_click_that_had_begun_goes_through_a_cover_that_catches_only_new_ones(bool catchesOnlyNew, int clicks)
    {
        using var page = new Page();
        var button = page.Put<Listener>(0, 0, 100, 100);
        page.Hand.Down(new(50, 50));
        page.Play();
        var cover = page.Put<Image>(0, 0, 500, 500);
        cover.CatchesOnlyNew = catchesOnlyNew;
        page.Put<Image>(0, 0, 100, 100, cover.Transform);
        page.Hand.Up();
        page.Play();
        page.Click(50, 50);
        Assert.Equal(clicks, button.Heard.Split("click").Length - 1);
    }

    [Fact]
    public void A_button_that_shrinks_under_a_finger_is_clicked_at_its_edge_too()
    {
        using var page = new Page();
        var button = page.Put<Button>(0, 0, 400, 100);
        var clicks = 0;
        button.Click.Add(() => clicks++);
        page.Hand.Down(new(1, 1));
        page.World.Play(0.5f);
        page.Hand.Up();
        page.Play();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Bodies_of_the_world_are_hit_where_no_UI_is_in_the_way()
    {
        using var page = new Page();
        var camera = new GameObject("Camera").Add<Camera>();
        camera.Transform.Position = new(0, 0, -10);
        new GameObject("Trigger").Add<BoxCollider>().Transform.Position = new(0, 0, -5); // nothing to press
        var hero = new GameObject("Hero").Add<Listener>();
        new GameObject("Body", hero.Transform).Add<BoxCollider>();

        page.Click(640, 360);
        page.Put<Image>(600, 300, 100, 100);
        page.Click(640, 360);

        Assert.Equal("down up click Body ", hero.Heard);
    }

    [Fact]
    public void Two_fingers_at_once()
    {
        using var page = new Page();
        var pad = page.Put<Slider>(0, 0, 100, 100);
        var skill = page.Put<Button>(500, 0, 100, 100);
        var clicks = 0;
        skill.Click.Add(() => clicks++);

        page.Drag(new(10, 50), new(60, 50), finger: 1);
        page.Hand.Click(new(550, 50), finger: 2);
        page.Play();
        page.Hand.Move(new(80, 300), finger: 1);
        page.Play();

        Assert.Equal(1, clicks);
        Assert.Equal(0.8f, pad.Value, 0.01f);
    }
}
