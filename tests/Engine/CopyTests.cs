/*
 * Tests what Instantiate copies, what it shares and what it leaves out. Card has a member for each
 * case, and the first test fills them all, copies the tree and compares. The others look at the
 * order in which a copy comes to life and at rectangles.
 */
using System.Numerics;
using Engine.Core;
using Engine.UI;

namespace Engine.Tests;

public class CopyTests
{
    /// <summary>
    /// Copied along with its owner: the copy gets a Slot of its own, whose Owner points to the
    /// copied child.
    /// </summary>
    [Record]
    public class Slot
    {
        public Card? Owner;
        public int Count;
    }

    public interface IShown;

    public sealed class Card : Component, IShown
    {
        public int Price;
        public string? Title { get; set; }
        public Card? Next;
        public IShown? Shown;
        public GameObject? Outside;
        public GameObject?[] Icons = [];
        public List<Slot> Slots = [];
        public readonly List<Transform> Points = [];
        public readonly Signal<int> Bought = new();
        public Action? Callback;
        public byte[]? File;
        /// <summary>
        /// Private, but marked as content, so it is copied; guests below isn't marked and starts
        /// empty.
        /// </summary>
        [Content] int hidden;
        readonly HashSet<int> guests = [];
        bool isReady;

        /// <summary>
        /// Runs for the copy as well, which is why isReady is true there without having been
        /// copied.
        /// </summary>
        protected override void OnCreate() => isReady = true;

        public void Visit(int guest)
        {
            hidden = guest;
            guests.Add(guest);
        }

        public (int, int, bool) State => (hidden, guests.Count, isReady);
    }

    [Fact]
    public void A_copy_points_into_itself_and_shares_the_outside()
    {
        using var world = new World();
        var outside = new GameObject("outside");
        var root = new GameObject("root") { Tag = "Pc", Layer = 10 };
        root.Transform.Position = new(1, 2, 3);
        var child = new GameObject("child", root.Transform);
        child.SetActive(false);
        var first = root.Add<Card>();
        var second = child.Add<Card>();
        first.Enabled = false;
        first.Price = 5;
        first.Title = "sword";
        first.Next = second;
        first.Shown = second;
        first.Outside = outside;
        first.Icons = [child, outside, null];
        first.File = [1, 2];
        first.Slots.Add(new() { Owner = second, Count = 2 });
        first.Points.Add(child.Transform);
        first.Callback = () => { };
        // Throws if it is ever called, so the Raise at the end of the test proves that the copy
        // has no listeners.
        first.Bought.Add(_ => throw new InvalidOperationException("listeners stay with the original"));
        first.Visit(7);

        // Given a component, it copies the whole object with its children and returns the matching
        // component of the copy.
        var copy = EngineObject.Instantiate(first, outside.Transform);

        var twin = copy.Transform.Find("child")!.Get<Card>()!;
        Assert.Equal(("root(Clone)", "Pc", 10), (copy.Name, copy.GameObject.Tag, copy.GameObject.Layer));
        Assert.Equal((false, false), (copy.Enabled, twin.GameObject.ActiveSelf));
        Assert.Equal(new(1, 2, 3), copy.Transform.LocalPosition);
        Assert.NotSame(second, twin);
        // What pointed into the tree now points to the twin, and what pointed out of it still
        // means the same object.
        Assert.Equal((5, "sword", twin, twin, outside), (copy.Price, copy.Title, copy.Next, copy.Shown, copy.Outside));
        Assert.Equal([twin.GameObject, outside, null], copy.Icons);
        Assert.Equal((twin, 2), (copy.Slots[0].Owner, copy.Slots[0].Count));
        Assert.NotSame(first.Slots[0], copy.Slots[0]);
        Assert.Equal([twin.Transform], copy.Points);
        Assert.Equal((7, 0, true), copy.State); // its own life begins anew
        Assert.Null(copy.Callback);
        // Unlike the lists and Icons, a byte array is shared and not copied.
        Assert.Same(first.File, copy.File);
        copy.Bought.Raise(1);
    }

    [Fact]
    public void What_the_creator_sets_is_there_when_the_copy_starts()
    {
        using var world = new World();
        var template = new GameObject("template").Add<Witness>();
        // Seen is static, so what the template itself has reported must go first.
        Witness.Seen.Clear();
        var copy = EngineObject.Instantiate(template, new(1, 0, 0), Quaternion.Identity);
        Assert.Equal("create, enable", Witness.Take("template(Clone)"));
        // Between creation and the first step: start comes only with that step and so already sees
        // the new name.
        copy.Name = "named";
        world.Step(0.01f);
        Assert.Contains("named start", Witness.Take());
        Assert.Equal(new(1, 0, 0), copy.Transform.Position);
    }

    [Fact]
    public void A_rectangle_is_copied_with_its_anchors()
    {
        using var world = new World();
        var source = new GameObject(new RectTransform(), "panel");
        var rect = (RectTransform)source.Transform;
        // Four different numbers, so that sides which got mixed up would be noticed.
        rect.Fill(10, 20, 30, 40);
        var copy = (RectTransform)EngineObject.Instantiate(source).Transform;
        Assert.Equal((rect.AnchorMin, rect.AnchorMax), (copy.AnchorMin, copy.AnchorMax));
        Assert.Equal((rect.OffsetMin, rect.OffsetMax), (copy.OffsetMin, copy.OffsetMax));
    }
}
