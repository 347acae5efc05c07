using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.UI.Pointing;
using Engine.UI.Writing;

namespace Engine.UI.Painting;

/// <summary>Arranges and draws the UI, behind everything else that happens in a frame.</summary>
public sealed class Canvases : WorldService
{
    // Sizes that follow from each other in a circle would go on for ever.
    const int MostRounds = 10_000;

    sealed class Entry
    {
        public Canvas? Canvas;
        public Renderer? Guest;
        public int Layer, Order;

        public Transform Transform => Canvas is { } canvas ? canvas.Transform : Guest!.Transform;
    }

    static readonly Comparison<Entry> backToFront = static (a, b) =>
    {
        if (a.Layer != b.Layer)
            return a.Layer - b.Layer;
        if (a.Order != b.Order)
            return a.Order - b.Order;
        var isGuest = a.Canvas == null;
        if (isGuest != (b.Canvas == null))
            return isGuest ? 1 : -1;
        return TreeOrder.Compare(a.Transform, b.Transform);
    };

    readonly List<Canvas> all = [];
    readonly List<Canvas> leaving = []; // switched off, but still fading
    readonly GuestPainter guestPainter = new();
    readonly PriorityQueue<IArranged, int> unarranged = new();
    readonly HashSet<IArranged> isWaiting = [];
    readonly List<Entry> entries = [];
    int entryCount;
    bool isOrderStale = true;
    UiCard? card;

    public override Phase Phase => Phase.Draw;
    public override int Order => 50;

    /// <summary>How often the graphics card was told to draw in the last frame.</summary>
    public int DrawCalls => card?.DrawCalls ?? 0;

    /// <summary>A canvas has another place among them.</summary>
    internal void MarkOrder() => isOrderStale = true;

    internal IReadOnlyList<Canvas> All => all;

    internal UiCard? Card => card;

    internal void Add(Canvas canvas)
    {
        all.Add(canvas);
        if (!leaving.Remove(canvas))
            canvas.Presence = 0;
        Canvas.Above(canvas.Transform.Parent)?.MarkStale();
        MarkOrder();
    }

    internal void Remove(Canvas canvas)
    {
        all.Remove(canvas);
        if (Window.IsShown && PresenceOf(canvas) > 0 && Fades(canvas))
            leaving.Add(canvas);
        Canvas.Above(canvas.Transform.Parent)?.MarkStale();
        MarkOrder();
    }

    /// <summary>All canvases that show something at a place of the tree or below it are painted anew.</summary>
    internal void MarkStale(Transform at)
    {
        Canvas.Above(at)?.MarkStale();
        foreach (var canvas in all)
            for (var above = canvas.Transform; above is not null; above = above.Parent)
                if (above == at)
                {
                    canvas.MarkStale();
                    break;
                }
    }

    /// <summary>The topmost object at a pixel that stops the pointer.</summary>
    /// <param name="isNew">No click has begun yet.</param>
    internal GameObject? Find(Vector2 pixel, bool isNew = true)
    {
        Sort();
        for (var i = entryCount - 1; i >= 0; i--)
            if (entries[i].Canvas is { IsActive: true } canvas && PointerSight.Find(canvas, pixel, isNew) is { } found)
                return found;
        return null;
    }

    internal void FitToScreen()
    {
        foreach (var canvas in all)
            canvas.FitToScreen();
    }

    /// <summary>Has something arranged before the next picture.</summary>
    internal void Arrange(IArranged stale)
    {
        if (isWaiting.Add(stale))
            unarranged.Enqueue(stale, -TreeOrder.DepthOf(stale.Transform));
    }

    /// <summary>From the leaves of the tree upwards, since sizes follow from what is inside.</summary>
    void ArrangeAll()
    {
        for (var round = 0; round < MostRounds && unarranged.TryDequeue(out var next, out _); round++)
        {
            isWaiting.Remove(next);
            if (!next.IsGone)
                next.Arrange();
        }
        unarranged.Clear();
        isWaiting.Clear();
    }

    protected override void Step()
    {
        FitToScreen();
        ArrangeAll();
        FadeAll();
        if (!Window.IsShown || all.Count == 0)
            return;
        card ??= new();
        card.DrawCalls = 0;
        card.Painter.KeepsPicturesApart = Window.DrawsByProcessor
            && World.Current.Service<Drawing>().Quality.Preset == 0;
        Glyphs.Tidy();
        Sort();
        for (var i = FindFirstSeen(); i < entryCount; i++)
            if (Canvas.Above(entries[i].Transform) is { } ground)
                Draw(entries[i], ground.Root);
        card.End();
    }

    protected override void OnEnd() => card?.Free();

    /// <summary>
    /// The first entry that is seen: the one on which the foremost cover stands, since all before it lie behind that.
    /// </summary>
    int FindFirstSeen()
    {
        var covers = World.Current.Service<Drawing>().Covers;
        for (var i = covers.Count > 0 ? entryCount - 1 : 0; i > 0; i--)
            if (entries[i].Canvas is { } canvas)
                foreach (var cover in covers)
                    if (Ground(cover.Transform) == canvas && cover.HidesAll)
                        return i;
        return 0;
    }

    void FadeAll()
    {
        foreach (var canvas in all)
            canvas.Presence = canvas.FadeSeconds > 0
                ? Math.Min(1, canvas.Presence + Time.UnscaledDelta / canvas.FadeSeconds)
                : 1;
        foreach (var canvas in leaving)
            if (canvas && canvas.FadeSeconds > 0)
                canvas.Presence -= Time.UnscaledDelta / canvas.FadeSeconds;
        if (leaving.RemoveAll(static c => !c || PresenceOf(c) <= 0 || !Fades(c)) > 0)
            MarkOrder();
    }

    /// <summary>How much of a canvas has appeared, from 0 to 1, with all that are around it.</summary>
    internal static float PresenceOf(Canvas canvas)
    {
        var presence = 1f;
        for (var at = canvas; at is not null; at = Canvas.Above(at.Transform.Parent))
            presence *= Math.Max(at.Presence, 0);
        return presence;
    }

    /// <summary>Whether it goes slowly: by itself, or with one around it that was switched off, too.</summary>
    static bool Fades(Canvas canvas)
    {
        for (var at = canvas; at is not null; at = Canvas.Above(at.Transform.Parent))
            if (at.FadeSeconds > 0 && !at.IsActive)
                return true;
        return false;
    }

    void Draw(Entry entry, Canvas root)
    {
        if (entry.Canvas is { } canvas)
        {
            var camera = root.Camera;
            card!.Begin(camera.View * camera.Projection, root, PresenceOf(canvas));
            if (canvas.IsActive)
                canvas.Mesh.Draw(card);
            else
                canvas.Mesh.DrawLast(card);
            return;
        }
        card!.End();
        card.Mask(RectMask.Above(entry.Transform));
        card.DrawCalls += guestPainter.Draw(entry.Guest!, root);
        card.Mask(null);
    }

    /// <summary>Lists what is drawn, from back to front, if that may have changed.</summary>
    void Sort()
    {
        if (!isOrderStale)
            return;
        // What cameras see of the world doesn't concern the UI, and the other way round.
        var hasGuests = false;
        var renderers = World.Current.Service<Drawing>().Renderers;
        for (var i = 0; i < renderers.Count && !hasGuests; i++)
            hasGuests = renderers[i].GameObject.Layer == Layers.UI;
        isOrderStale = hasGuests; // they move among the canvases without a word
        entryCount = 0;
        NextAll(all);
        NextAll(leaving);
        if (hasGuests)
            foreach (var renderer in renderers)
                if (renderer.GameObject.Layer == Layers.UI)
                    Next(renderer);
        entries.RemoveRange(entryCount, entries.Count - entryCount);
        entries.Sort(backToFront);
    }

    void NextAll(List<Canvas> canvases)
    {
        foreach (var canvas in canvases)
            if (canvas.OverrideSorting || canvas.IsRoot)
                Next(canvas, null, SortingLayers.Find(canvas.SortingLayer), canvas.SortingOrder);
    }

    /// <summary>A guest without a layer of its own counts from the canvas that it stands on.</summary>
    void Next(Renderer guest)
    {
        var layer = SortingLayers.Find(guest.SortingLayer);
        var order = guest.Order;
        var ground = guest.SortingLayer == "" ? Ground(guest.Transform) : null;
        if (ground)
        {
            layer = SortingLayers.Find(ground.SortingLayer);
            order += ground.SortingOrder;
        }
        Next(null, guest, layer, order);
    }

    /// <summary>The canvas with which something is drawn, be it that of one around its own.</summary>
    static Canvas? Ground(Transform at)
    {
        var ground = Canvas.Above(at);
        while (ground && !ground.OverrideSorting && !ground.IsRoot)
            ground = Canvas.Above(ground.Transform.Parent);
        return ground;
    }

    void Next(Canvas? canvas, Renderer? guest, int layer, int order)
    {
        if (entryCount == entries.Count)
            entries.Add(new());
        var entry = entries[entryCount++];
        entry.Canvas = canvas;
        entry.Guest = guest;
        entry.Layer = layer;
        entry.Order = order;
    }
}
