using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.Input;
using Engine.UI;
using Engine.UI.Painting;
using Engine.UI.Writing;

namespace Engine.Tests;

/// <summary>Draws small screens and looks at what came out.</summary>
[Trait("needs", "screen")]
public sealed class CanvasPictureTests : IDisposable
{
    static readonly Color red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1), black = new(0, 0, 0);

    readonly Photographer photographer = new();
    readonly Transform canvas = RectTransform.Create("Canvas");

    public CanvasPictureTests() => canvas.GameObject.Add<Canvas>();

    public void Dispose() => photographer.Dispose();

    Image Put(float x, float y, float size, Color color, Transform? on = null)
    {
        var image = new GameObject("Image", on ?? canvas).Add<Image>();
        image.Rect.AnchorMin = image.Rect.AnchorMax = image.Rect.Pivot = default;
        image.Rect.AnchoredPosition = new(x, y);
        image.Rect.SizeDelta = new(size);
        image.Color = color;
        return image;
    }

    void See(Color expected, float x, float y)
    {
        var actual = photographer.At(new(x, y));
        var isSame = Vector4.Distance(expected.AsVector, actual.AsVector) < 0.02f;
        Assert.True(isSame, $"expected {expected} at {x} {y}, got {actual}");
    }

    [Fact]
    public void A_picture_on_the_object_of_an_inner_canvas_is_drawn_by_that_alone()
    {
        Put(0, 0, 400, red);
        var window = Put(100, 100, 200, green);
        window.GameObject.Add<Canvas>().OverrideSorting = true;
        photographer.Shoot();
        See(green, 150, 150);

        window.Rect.SizeDelta = new(100);
        photographer.Shoot();
        See(green, 150, 150);
        See(red, 250, 250);
    }

    [Fact]
    public void What_changes_is_painted_again_in_its_place()
    {
        var back = Put(0, 0, 400, red);
        var panel = Put(100, 100, 200, green);
        var mask = panel.GameObject.Add<RectMask>();
        var inside = Put(100, 0, 200, blue, panel.Transform);
        var group = panel.GameObject.Add<CanvasGroup>();
        photographer.Shoot();
        See(red, 50, 50);
        See(green, 150, 150);
        See(blue, 250, 150);
        See(red, 350, 150); // beyond the mask

        panel.Transform.LocalPosition += new Vector3(50, 0, 0);
        inside.Color = black;
        photographer.Shoot();
        See(red, 120, 150);
        See(black, 300, 150);

        group.Alpha = 0.5f;
        photographer.Shoot();
        See(new(0.5f, 0.5f, 0), 180, 150);

        mask.Enabled = false;
        group.Alpha = 1;
        back.Gray = 1;
        photographer.Shoot();
        See(black, 430, 150);
        Assert.Equal(photographer.At(new(50, 50)).R, photographer.At(new(50, 50)).G, 0.1f);

        panel.Transform.SiblingIndex = 0;
        photographer.Shoot();
        Assert.NotEqual(black, photographer.At(new(300, 150)));
        panel.GameObject.SetActive(false);
        photographer.Shoot();
        See(black, 430, 150 + 300);
    }

    [Fact]
    public void Canvases_lie_over_each_other_by_layer_and_order()
    {
        var high = Put(0, 0, 100, red).GameObject.Add<Canvas>();
        var second = Put(0, 0, 200, green).GameObject.Add<Canvas>();
        var first = Put(0, 0, 300, blue).GameObject.Add<Canvas>();
        Put(0, 0, 400, black); // later in the tree, but on the ground of them all
        high.OverrideSorting = true;
        high.SortingLayer = "High";
        second.OverrideSorting = true;
        second.SortingLayer = "Dynamic";
        second.SortingOrder = 200;
        first.OverrideSorting = true;
        first.SortingLayer = "Dynamic";
        first.SortingOrder = 100;
        photographer.Shoot();
        See(red, 50, 50);
        See(green, 150, 150);
        See(blue, 250, 250);
        See(black, 350, 350);

        second.SortingOrder = 50;
        high.OverrideSorting = false;
        photographer.Shoot();
        See(blue, 50, 50);
    }

    [Fact]
    public void A_canvas_goes_at_once_when_only_the_one_around_it_fades()
    {
        canvas.Get<Canvas>()!.FadeSeconds = 0.1f;
        var inner = Put(0, 0, 100, red).GameObject.Add<Canvas>();
        inner.OverrideSorting = true;
        inner.SortingLayer = "High";
        photographer.Shoot();
        See(red, 50, 50);
        inner.GameObject.SetActive(false);
        photographer.Shoot();
        See(black, 50, 50);
    }

    [Fact]
    public void What_covers_the_window_lets_all_behind_it_rest_until_it_goes()
    {
        var camera = new GameObject("Camera").Add<Camera>();
        camera.Clear = ClearMode.Color;
        camera.Background = green;
        var behind = Screen(blue);
        behind.Rect.SizeDelta = new(100);
        var lower = Screen(red);
        var upper = Screen(black);
        photographer.Shoot();
        photographer.Shoot(); // from now on they are known to be there wholly
        Assert.Equal((0, 1), DrawCalls());
        Assert.Equal(0, Garbage.Of(() => photographer.Window.Step(0.1f)));
        See(black, 50, 50);

        upper.GameObject.SetActive(false);
        photographer.Shoot();
        See(red, 50, 50);
        Assert.Equal((0, 1), DrawCalls());

        lower.Alpha = 0.5f;
        photographer.Shoot();
        See(new(0.5f, 0, 0.5f), 50, 50);
        lower.Alpha = 1;
        lower.Rect.AnchoredPosition = new(200, 0);
        photographer.Shoot();
        See(green, 150, 150);
        lower.GameObject.SetActive(false);
        photographer.Shoot();
        See(green, 250, 150);
        See(blue, 50, 50);

        Image Screen(Color color)
        {
            var image = Put(0, 0, 1280, color);
            image.GameObject.Add<Canvas>().OverrideSorting = true;
            image.GameObject.Add<Cover>();
            return image;
        }

        (int World, int UI) DrawCalls() =>
            (photographer.World.Service<Drawing>().DrawCalls, photographer.World.Service<Canvases>().DrawCalls);
    }

    [Fact]
    public void What_comes_from_a_hidden_canvas_still_shows_its_changes()
    {
        var hidden = RectTransform.Create("Hidden");
        hidden.GameObject.Add<Canvas>();
        var image = Put(0, 0, 100, red, hidden);
        photographer.Shoot();
        image.Color = green;
        hidden.GameObject.SetActive(false);
        image.Transform.SetParent(canvas, keepWorld: false);
        photographer.Shoot();
        See(green, 50, 50);
        image.Color = blue;
        photographer.Shoot();
        See(blue, 50, 50);
    }

    [Fact]
    public void A_steady_screen_allocates_nothing_and_takes_few_draw_calls()
    {
        for (var i = 0; i < 300; i++)
        {
            var row = Put(i % 30 * 40, i / 30 * 60, 30, blue);
            var text = new GameObject("Text", row.Transform).Add<Text>();
            text.Value = $"글자 {i}";
        }
        for (var i = 0; i < 5; i++)
            photographer.Window.Step(0.1f);
        for (var i = 0; i < 20; i++)
            Assert.Equal(0, Garbage.Of(() => photographer.Window.Step(0.1f)));
        Assert.Equal(1, photographer.World.Service<Canvases>().DrawCalls);
    }

    [Fact]
    public void Many_large_letters_are_made_once_and_not_in_each_frame()
    {
        var text = Put(0, 0, 1280, black).GameObject.Add<Text>();
        text.Size = 66; // as on a screen with 2160 lines
        text.Value = string.Concat(Enumerable.Range(0, 1200).Select(i => (char)('가' + i * 7)));
        photographer.Window.Step(0.1f);
        photographer.Window.Step(0.1f);
        var before = Glyphs.Generation;
        for (var i = 0; i < 5; i++)
            photographer.Window.Step(0.1f);
        Assert.Equal(before, Glyphs.Generation);
    }

    /// <summary>Eight rows that stand for many: whichever are in sight.</summary>
    sealed class LongList : Component
    {
        public const int Count = 10_000, Height = 100;

        public ScrollView View = null!;
        public readonly List<Text> Rows = [];
        int shown = -1;

        protected override void OnLateFrame()
        {
            var first = Math.Clamp((int)(View.Content.AnchoredPosition.Y / Height), 0, Count - Rows.Count);
            if (first == shown)
                return;
            shown = first;
            for (var i = first; i < first + Rows.Count; i++)
            {
                var row = Rows[i % Rows.Count];
                row.Value = $"record {i}";
                row.Rect.AnchoredPosition = new(0, -i * Height);
            }
        }
    }

    [Fact]
    public void Ten_thousand_records_are_flung_while_another_finger_presses_and_the_window_changes()
    {
        var view = Put(100, 0, 600, new(0.1f, 0.1f, 0.2f)).GameObject.Add<ScrollView>();
        view.GameObject.Add<RectMask>();
        view.Content = (RectTransform)new GameObject("Content", view.Transform).Transform;
        view.Content.AnchorMin = new(0, 1);
        view.Content.AnchorMax = new(1, 1);
        view.Content.Pivot = new(0, 1);
        view.Content.SizeDelta = new(0, LongList.Count * LongList.Height);
        var list = view.GameObject.Add<LongList>();
        list.View = view;
        for (var i = 0; i < 8; i++)
        {
            var row = new GameObject("Row", view.Content).Add<Text>();
            row.Rect.AnchorMin = new(0, 1);
            row.Rect.AnchorMax = new(1, 1);
            row.Rect.Pivot = new(0, 1);
            row.Rect.SizeDelta = new(0, LongList.Height);
            list.Rows.Add(row);
        }
        var button = Put(900, 100, 200, blue).GameObject.Add<Button>();
        var clicks = 0;
        button.Click.Add(() => clicks++);
        var hand = new Hand();
        for (var fling = 0; fling < 3; fling++)
        {
            var place = canvas.Get<Canvas>()!.WorldToScreen(button.Transform.Position) + new Vector2(50);
            hand.Down(new(300, 100), finger: 1);
            for (var y = 100; y <= 700; y += 100)
            {
                hand.Move(new(300, y), finger: 1);
                if (y == 300)
                    hand.Click(place, finger: 2);
                photographer.Window.Step(1 / 30f);
            }
            hand.Up(finger: 1);
            Raylib_cs.Raylib.SetWindowSize(1280 + 200 * fling, 720 + 100 * fling);
            for (var i = 0; i < 10; i++)
                photographer.Window.Step(1 / 30f);
        }
        photographer.Shoot();

        Assert.Equal(3, clicks);
        var top = view.Content.AnchoredPosition.Y;
        Assert.InRange(top, 3000, 100_000);
        Assert.All(list.Rows, row => Assert.InRange(-row.Rect.AnchoredPosition.Y - top, -100, 700));
        Assert.Equal(new(1680, 920), Screen.Size);
    }
}
