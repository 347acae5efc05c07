using System.Numerics;
using Engine.Core;
using Engine.UI;

namespace Engine.Tests;

public class TransformTests
{
    readonly World world = new();

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");

    [Theory]
    [InlineData(0, 90, 0, 1, 0, 0)]     // positive yaw turns z towards x
    [InlineData(90, 0, 0, 0, -1, 0)]    // positive pitch looks down
    [InlineData(-30, 90, 0, 0.866f, 0.5f, 0)]
    public void Angles_turn_the_forward_axis(float pitch, float yaw, float roll, float x, float y, float z)
    {
        var at = new GameObject().Transform;
        at.LocalAngles = new(pitch, yaw, roll);
        Near(new(x, y, z), at.Forward);
        Near(new(pitch, yaw, roll), at.LocalAngles);
        at.LookAt(at.Position + new Vector3(x, y, z));
        Near(new(x, y, z), at.Forward);
    }

    [Fact]
    public void Moving_to_another_parent_keeps_the_place_that_the_caller_names()
    {
        var parent = new GameObject("parent").Transform;
        var child = new GameObject("child").Transform;
        parent.Position = new(10, 0, 0);
        parent.LocalYaw = 90;
        parent.LocalScale = new(2);
        child.Position = new(1, 2, 3);

        child.SetParent(parent, keepWorld: true);
        Near(new(1, 2, 3), child.Position);
        Near(Vector3.One, child.Scale);
        Near(Vector3.UnitZ, child.Forward);
        parent.Position = default;
        Near(new(-9, 2, 3), child.Position);

        child.SetParent(null, keepWorld: true);
        child.SetParent(parent, keepWorld: false);
        Near(new(-9, 2, 3), child.LocalPosition);
        Near(parent.TransformPoint(new(-9, 2, 3)), child.Position);
        Assert.Throws<InvalidOperationException>(() => parent.SetParent(child, keepWorld: false));
    }

    [Fact]
    public void Children_are_found_by_path_inactive_ones_too()
    {
        var top = new GameObject("top").Transform;
        new GameObject("A", top);
        var a = new GameObject("A", top).Transform;
        var b = new GameObject("B", a).Transform;
        b.GameObject.SetActive(false);
        Assert.Equal((b, b, null), (top.Find("A/B"), top.FindDescendant("B"), top.Find("B")));
        Assert.Equal("top/A/B", b.Path);
        a.SiblingIndex = 0;
        Assert.Equal(a, top.GetChild(0));
        Assert.Null(GameObject.Find("B"));
    }

    [Fact]
    public void Rectangles_hang_on_their_parents()
    {
        RectTransform Make(Transform? parent = null)
        {
            var rect = new RectTransform();
            _ = new GameObject(rect, "rect");
            if (parent is not null)
                rect.Attach(parent);
            return rect;
        }
        var canvas = Make();
        canvas.SizeDelta = new(1000, 500);
        var panel = Make(canvas);
        panel.Fill(10, 20, 30, 40);
        Assert.Equal((new(960, 440), new Vector3(-10, -10, 0)), (panel.Size, panel.LocalPosition));
        var badge = Make(panel);
        badge.AnchorMin = badge.AnchorMax = badge.Pivot = Vector2.One;
        badge.SizeDelta = new(50, 50);
        badge.AnchoredPosition = new(-5, -5);
        Near(new(canvas.Position.X + 465, 205, 0), badge.Position);

        canvas.SizeDelta = new(2000, 500); // those below follow
        Near(new(canvas.Position.X + 965, 205, 0), badge.Position);
        badge.Position += new Vector3(5, 0, 0);
        Assert.Equal(new(0, -5), badge.AnchoredPosition);
    }
}
