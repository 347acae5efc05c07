using System.Numerics;
using Engine.Device;
using Engine.UI;

namespace Engine.Tests;

public class LayoutTests
{
    [Fact]
    public void Groups_place_their_active_children_and_take_their_size()
    {
        using var page = new Page();
        var column = page.Put<Column>(0, 0, 200, 10);
        column.Gap = 10;
        column.Padding = new(5, 6, 7, 8);
        column.Fit = Fit.Height;
        column.Stretches = true;
        var first = page.Put<Image>(0, 0, 30, 40, column.Transform);
        var second = page.Put<Image>(0, 0, 30, 50, column.Transform);
        var row = page.Put<Row>(0, 0, 30, 60, column.Transform);
        row.Gap = 8;
        row.Shares = true;
        var left = page.Put<Image>(0, 0, 1, 20, row.Transform);
        var right = page.Put<Image>(0, 0, 1, 20, row.Transform);

        page.Play();
        Assert.Equal(40 + 50 + 60 + 2 * 10 + 6 + 8, ((RectTransform)column.Transform).Size.Y);
        Assert.Equal((new(5, 136), new Vector2(188, 40)), PlaceOf(first));
        Assert.Equal((new(5, 76), new Vector2(188, 50)), PlaceOf(second));
        Assert.Equal((new(5 + 98, 6 + 20), new Vector2(90, 20)), PlaceOf(right));

        second.GameObject.SetActive(false);
        left.GameObject.SetActive(false);
        page.Play();
        Assert.Equal(40 + 60 + 10 + 6 + 8, ((RectTransform)column.Transform).Size.Y);
        Assert.Equal((new(5, 6 + 20), new Vector2(188, 20)), PlaceOf(right));

        (Vector2, Vector2) PlaceOf(Graphic graphic)
        {
            var corner = graphic.Rect.WorldCorners.Min - ((RectTransform)column.Transform).WorldCorners.Min;
            return (corner.AsVector2(), graphic.Rect.Size);
        }
    }

    [Fact]
    public void A_box_grows_with_its_text()
    {
        using var page = new Page();
        var box = page.Put<Column>(0, 0, 200, 10);
        box.Fit = Fit.Height;
        box.Stretches = true;
        var text = page.Put<Text>(0, 0, 10, 10, box.Transform);
        text.Size = 20;
        text.Fit = Fit.Height;
        text.Value = "one line";
        page.Play();
        Assert.Equal(25, ((RectTransform)box.Transform).Size.Y);
        text.Value = "words and words and words and more words than there is room for";
        page.Play();
        Assert.InRange(((RectTransform)box.Transform).Size.Y, 75, 125);
    }

    [Theory]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(2560, 1080, 1706.67f, 720)]
    [InlineData(1024, 768, 1280, 960)]
    public void The_canvas_shows_at_least_what_screens_are_made_for(
        float width, float height, float unitsWide, float unitsHigh)
    {
        using var page = new Page();
        Screen.Size = new(width, height);
        page.Play();
        Assert.Equal(unitsWide, page.Root.Size.X, 0.01f);
        Assert.Equal(unitsHigh, page.Root.Size.Y, 0.01f);
        var lowerRight = page.Canvas.WorldToScreen(page.Root.TransformPoint(new(unitsWide / 2, -unitsHigh / 2, 0)));
        Assert.Equal(0, Vector2.Distance(new(width, 0), lowerRight), 0.1f);
        Screen.Size = Screen.FirstSize;
    }
}
