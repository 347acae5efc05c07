using System.Numerics;
using Engine.Core;
using Engine.Input;
using Engine.UI;

namespace Engine.Tests;

public class ControlTests
{
    [Fact]
    public void One_toggle_of_a_group_is_on_and_the_others_hear_of_their_end_first()
    {
        using var page = new Page();
        var panel = page.Put<ToggleGroup>(0, 0, 300, 100);
        var heard = "";
        var toggles = new Toggle[3];
        for (var i = 0; i < 3; i++)
        {
            var name = "abc"[i];
            toggles[i] = page.Put<Toggle>(i * 100, 0, 100, 100, panel.Transform);
            toggles[i].Group = panel;
            toggles[i].Changed.Add(on => heard += on ? char.ToUpper(name) : name);
        }

        Act(() => toggles[0].IsOn = true, "A");
        Act(() => toggles[0].IsOn = true, "");
        Act(() => page.Click(150, 50), "aB");
        Act(() => page.Click(150, 50), "");              // a player can't leave it with none
        Act(() => toggles[1].IsOn = false, "b");         // code can
        Act(() => panel.GameObject.SetActive(false), "");
        Act(() => toggles[1].IsOn = true, "B");          // and all goes on while nobody sees it
        Act(() => toggles[2].IsOn = true, "bC");
        Act(panel.AllOff, "c");
        Act(() => panel.GameObject.SetActive(true), "");
        panel.AllowsNone = true;
        Act(() => page.Click(50, 50), "A");
        Act(() => page.Click(50, 50), "a");

        void Act(Action action, string expected)
        {
            heard = "";
            action();
            Assert.Equal(expected, heard);
        }
    }

    [Fact]
    public void A_slider_tells_when_its_value_becomes_another()
    {
        using var page = new Page();
        var slider = page.Put<Slider>(0, 0, 200, 20);
        var heard = new List<float>();
        slider.Max = 10;
        slider.Changed.Add(heard.Add);

        slider.Value = 4;
        slider.Value = 4;
        slider.WholeNumbers = true;
        slider.Value = 6.4f;
        slider.Max = 5;
        slider.Value = 99;
        page.Click(41, 10);

        Assert.Equal([4, 6, 5, 1], heard);
    }

    [Fact]
    public void A_drag_that_begins_on_a_button_scrolls_the_list_behind_it()
    {
        using var page = new Page();
        var (view, button) = MakeList(page, height: 1000);
        var clicks = 0;
        button.Click.Add(() => clicks++);

        page.Drag(new(50, 250), new(50, 290));
        Assert.Equal(24, view.Content.AnchoredPosition.Y, 1f); // 40, but for the slip that a click allows
        page.Hand.Up();
        page.World.Play(seconds: 3);

        Assert.Equal(0, clicks);
        Assert.InRange(view.Content.AnchoredPosition.Y, 30, 700); // it went on for a while
        var rest = view.Content.AnchoredPosition;
        page.World.Play(seconds: 1);
        Assert.Equal(rest, view.Content.AnchoredPosition);
    }

    [Theory]
    [InlineData(1000, 200, 0)]      // beyond its upper end
    [InlineData(1000, -2000, 700)]  // beyond its lower end
    [InlineData(200, -100, 0)]      // there is nothing to scroll
    public void A_list_swings_back_from_its_ends(float height, float drawn, float rest)
    {
        using var page = new Page();
        var (view, _) = MakeList(page, height);
        page.Drag(new(50, 150), new(50, 150 - drawn));
        var beyond = view.Content.AnchoredPosition.Y - rest;
        page.Hand.Up();
        page.World.Play(seconds: 2);
        Assert.InRange(Math.Abs(beyond), 10, 300); // it resists
        Assert.Equal(rest, view.Content.AnchoredPosition.Y, 0.6f);
    }

    [Theory]
    [InlineData(150, 1500)]  // it glides
    [InlineData(-150, 0)]    // it swings back
    public void A_press_on_anything_in_a_list_stops_it_there(float at, float speed)
    {
        using var page = new Page();
        var (view, _) = MakeList(page, height: 1000);
        var clicked = -1;
        for (var i = 0; i < 10; i++)
        {
            var row = i;
            page.Put<Button>(0, i * 100, 100, 100, view.Content).Click.Add(() => clicked = row);
        }
        view.Content.AnchoredPosition = new(0, at);
        view.Velocity = new(0, speed);
        page.Play();
        page.Hand.Down(new(50, 50));
        page.Play();
        var start = view.Content.AnchoredPosition.Y;
        var row50 = (int)((1000 - 300 - view.Content.AnchoredPosition.Y + 50) / 100);
        page.World.Play(seconds: 0.3f);
        Assert.Equal(start, view.Content.AnchoredPosition.Y);
        page.Hand.Up();
        page.Play();
        Assert.Equal(row50, clicked);
    }

    [Fact]
    public void A_press_beside_a_list_lets_it_glide_on()
    {
        using var page = new Page();
        var (view, _) = MakeList(page, height: 1000);
        page.Put<Button>(400, 0, 100, 100);
        page.Click(50, 50); // the same finger was on it before
        view.Velocity = new(0, 500);
        page.Hand.Down(new(450, 50));
        page.World.Play(seconds: 0.3f);
        Assert.InRange(view.Content.AnchoredPosition.Y, 50, 150);
    }

    [Fact]
    public void Code_may_place_the_content_under_the_finger()
    {
        using var page = new Page();
        var (view, _) = MakeList(page, height: 1000);
        page.Hand.Down(new(50, 50));
        for (var i = 1; i <= 10; i++)
        {
            page.Hand.Move(new(50, 50 + i * 10));
            page.Play();
            view.Content.AnchoredPosition = default;
        }
        page.Hand.Move(new(50, 160));
        page.Play();
        Assert.Equal(100, view.Content.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void The_wheel_scrolls_and_so_does_a_position_between_0_and_1()
    {
        using var page = new Page();
        var (view, _) = MakeList(page, height: 1000);
        page.Hand.Move(new(50, 50));
        page.Hand.Wheel(-2);
        page.Play();
        Assert.Equal(120, view.Content.AnchoredPosition.Y, 1f);
        view.NormalizedPosition = Vector2.Zero;
        Assert.Equal(700, view.Content.AnchoredPosition.Y, 1f);
        Assert.Equal(0, view.NormalizedPosition.Y, 0.01f);
    }

    /// <summary>A window of 100 by 300 onto a list, with a button at its top.</summary>
    static (ScrollView, Button) MakeList(Page page, float height)
    {
        var view = page.Put<ScrollView>(0, 0, 100, 300);
        view.Content = (RectTransform)new GameObject("Content", view.Transform).Transform;
        view.Content.AnchorMin = new(0, 1);
        view.Content.AnchorMax = new(1, 1);
        view.Content.Pivot = new(0, 1);
        view.Content.SizeDelta = new(0, height);
        return (view, page.Put<Button>(0, height - 100, 100, 100, view.Content));
    }

    [Fact]
    public void Writing_into_a_field()
    {
        using var page = new Page();
        var field = MakeField(page, 40);
        field.Limit = 7;
        var ended = "";
        field.Ended.Add(text => ended = text);

        page.Hand.Type("nobody listens");
        page.Click(10, 20);
        page.Hand.Type("은빛 <b>😀!!"); // the last two have no room
        page.Play();
        Assert.Equal("은빛 <b>😀", field.Value);
        Assert.Equal(field.Value, field.Label.Value);

        page.Hand.Press(Key.Backspace);
        page.Hand.Press(Key.Home);
        page.Hand.Press(Key.Delete);
        page.Hand.Type("금");
        page.Play();
        Assert.Equal("금빛 <b>", field.Value);

        page.Hand.Hold(Key.Control);
        page.Hand.Press(Key.A);
        page.Hand.Press(Key.X);
        page.Play();
        Assert.Equal(("", "금빛 <b>"), (field.Value, Clipboard.Text));
        Clipboard.Text = "two\nfour";
        page.Hand.Press(Key.V);
        page.Hand.Release(Key.Control);
        page.Hand.Press(Key.Enter);
        page.Play();
        Assert.Equal(("twofour", "twofour", false), (field.Value, ended, field.IsFocused));
    }

    [Fact]
    public void A_frame_that_fades_when_its_screen_goes_is_gone_when_that_comes_back()
    {
        using var page = new Page();
        var field = MakeField(page, 40);
        field.Frame = page.Put<Image>(0, 0, 300, 40, field.Transform);
        page.Click(10, 20);
        page.World.Play(seconds: 0.5f);
        Assert.Equal(1, field.Frame.Alpha);

        page.Click(10, 400);
        field.GameObject.SetActive(false);
        field.GameObject.SetActive(true);
        Assert.Equal(0, field.Frame.Alpha);
    }

    [Fact]
    public void A_letter_that_is_longer_than_its_field_moves_so_that_the_caret_is_seen()
    {
        using var page = new Page();
        var field = MakeField(page, 100, hasLines: true);
        page.Click(10, 50);
        page.Hand.Type(string.Join('\n', Enumerable.Range(1, 12)));
        page.Play();
        page.Click(290, 5);
        page.Hand.Type("!");
        page.Hand.Press(Key.Home);
        page.Play();
        page.Click(290, 95);
        page.Hand.Type("?");
        page.Play();
        page.Hand.Wheel(-20);
        page.Play();
        page.Click(290, 5);
        page.Hand.Type("!");
        page.Play();
        Assert.Equal("1?\n2\n3\n4\n5\n6\n7\n8\n9\n10\n11\n12!!", field.Value);

        field.Value = "short";
        page.Click(290, 95);
        page.Hand.Type("er");
        page.Play();
        Assert.Equal("shorter", field.Value);
    }

    internal static InputField MakeField(Page page, float height, bool hasLines = false)
    {
        var field = page.Put<InputField>(0, 0, 300, height, MakeOff(page));
        field.Label = page.Put<Text>(0, 0, 300, height, field.Transform);
        field.Label.Stand = Align.Start;
        field.HasLines = hasLines;
        field.Transform.Parent!.GameObject.SetActive(true);
        return field;
    }

    static Transform MakeOff(Page page)
    {
        var off = new GameObject("Off", page.Root);
        var rect = (RectTransform)off.Transform;
        rect.Fill();
        off.SetActive(false);
        return rect;
    }
}
