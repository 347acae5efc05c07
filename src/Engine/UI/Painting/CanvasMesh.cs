/*
 * Turns the tree under a canvas into one array of quads, cut into batches by mask, pictures and
 * quad limit. Draw brings the array up to date, uploads the stretch that changed, then goes
 * through the batches in tree order. A full paint notes in the graphic its batch and its run of
 * quads, with the mesh and version they belong to. A later change is painted over that run, until
 * it doesn't fit and a full paint follows.
 */
using Engine.Core;
using Engine.UI.Writing;

namespace Engine.UI.Painting;

/// <summary>
/// All that a canvas draws, as it lies on the card. What changes or moves is painted again in its place; who comes,
/// goes or outgrows its place has the whole canvas painted anew.
/// </summary>
sealed class CanvasMesh(Canvas canvas)
{
    readonly List<UiBatch> batches = [];
    UiVertex[] vertices = [];
    /// <summary>
    /// The version goes up with each full paint, so that places noted by graphics in an earlier one
    /// are known to be out of date.
    /// </summary>
    int batchCount, quadCount, version;
    /// <summary>
    /// The quads to upload, counted without lastNew itself; there are none while firstNew isn't
    /// below lastNew.
    /// </summary>
    int firstNew = int.MaxValue, lastNew;
    float scale;
    int glyphs;
    bool isStale = true;
    UiBuffer? buffer;

    /// <summary>Graphics to paint again.</summary>
    public readonly List<Graphic> Changed = [];

    public void MarkStale() => isStale = true;

    public void Draw(UiCard card)
    {
        Refresh(card.Painter);
        buffer ??= new(card);
        if (lastNew > firstNew)
        {
            buffer.Write(vertices.AsSpan(0, quadCount * 4), firstNew * 4, lastNew * 4);
            firstNew = int.MaxValue;
            lastNew = 0;
        }
        for (var i = 0; i < batchCount; i++)
            if (batches[i] is { Inner: { } inner })
                inner.Mesh.Draw(card);
            else
                card.Draw(buffer, batches[i]);
    }

    /// <summary>What it showed before it was switched off.</summary>
    public void DrawLast(UiCard card)
    {
        // Nothing is painted again here, so the old quads can be shown only with the glyphs they
        // were made for.
        if (buffer == null || glyphs != Glyphs.Generation)
            return;
        for (var i = 0; i < batchCount; i++)
            if (batches[i] is { Inner: { } inner })
                inner.Mesh.DrawLast(card);
            else
                card.Draw(buffer, batches[i]);
    }

    public void Free()
    {
        buffer?.Free();
        buffer = null;
    }

    void Refresh(Painter painter)
    {
        // Letters are made for the size at which they are seen.
        if (isStale || scale != painter.PixelsPerUnit || glyphs != Glyphs.Generation)
        {
            PaintAll(painter);
            return;
        }
        if (Changed.Count == 0)
            return;
        foreach (var graphic in Changed)
        {
            graphic.IsChanged = false;
            // A graphic that went to another mesh, or that the last full paint didn't reach, has
            // numbers that mean nothing here. Once the mesh is stale, the loop merely clears the
            // flags.
            if (!isStale && graphic.Mesh == this && graphic.MeshVersion == version && !PaintAgain(graphic, painter))
                isStale = true;
        }
        Changed.Clear();
        if (isStale)
            PaintAll(painter);
    }

    /// <summary>Paints a graphic in its old place; false if it has outgrown that.</summary>
    bool PaintAgain(Graphic graphic, Painter painter)
    {
        painter.Pictures = batches[graphic.Batch].Pictures;
        var pictures = painter.Pictures.Count;
        painter.Begin(graphic);
        if (graphic.Shade.W > 0)
            graphic.RunPaint(painter);
        if (painter.HasOutgrown(pictures) || painter.Count > graphic.QuadCount)
            return false;
        var place = vertices.AsSpan(graphic.FirstQuad * 4, graphic.QuadCount * 4);
        painter.Vertices.CopyTo(place);
        // The run keeps its length: with room for 10 quads and 6 painted, vertices 24 to 39 become
        // zero and show nothing, and the graphic can still grow back to 10.
        place[(painter.Count * 4)..].Clear();
        firstNew = Math.Min(firstNew, graphic.FirstQuad);
        lastNew = Math.Max(lastNew, graphic.FirstQuad + graphic.QuadCount);
        return true;
    }

    void PaintAll(Painter painter)
    {
        // Reset before painting, so that a MarkStale that comes meanwhile holds for the next draw.
        isStale = false;
        scale = painter.PixelsPerUnit;
        glyphs = Glyphs.Generation;
        version++;
        foreach (var graphic in Changed)
            graphic.IsChanged = false;
        Changed.Clear();
        batchCount = quadCount = 0;
        // Starts at the parent, since PaintTree multiplies in the canvas's own alpha: 0.5 above
        // and 0.5 on the canvas give 0.25, not 0.125.
        var around = canvas.Transform.Parent;
        PaintTree(canvas.Transform, GroupAlphaAbove(around), RectMask.Above(around), painter);
        for (var i = batchCount; i < batches.Count; i++)
            batches[i].Clear(); // or it would hold what is gone
        firstNew = 0;
        lastNew = quadCount;
    }

    static float GroupAlphaAbove(Transform? at)
    {
        var alpha = 1f;
        for (; at is not null; at = at.Parent)
            alpha *= OwnAlpha(at.GameObject);
        return alpha;
    }

    static float OwnAlpha(GameObject at)
    {
        var alpha = 1f;
        foreach (var component in at.Components)
            if (component is CanvasGroup { Enabled: true } group)
                alpha *= group.Alpha;
        return alpha;
    }

    void PaintTree(Transform at, float alpha, RectMask? mask, Painter painter)
    {
        // A canvas inside this one draws what is on its own object, too.
        if (at != canvas.Transform && at.GameObject.Get<Canvas>() is { } inner)
        {
            // A batch without quads keeps the inner canvas's turn between the graphics before and
            // after it. One that overrides sorting is drawn by Canvases as an entry of its own.
            if (inner.IsActive && !inner.OverrideSorting)
                Begin(null).Inner = inner;
            return;
        }
        alpha *= OwnAlpha(at.GameObject);
        // A mask holds for the children; a graphic on the same object keeps the one from above,
        // whatever the order of the components.
        var inside = mask;
        foreach (var component in at.GameObject.Components)
            switch (component)
            {
                case Graphic { IsActive: true } graphic:
                    graphic.GroupAlpha = alpha;
                    Paint(graphic, mask, painter);
                    break;
                case RectMask { Enabled: true } own:
                    inside = own;
                    break;
            }
        for (var i = 0; i < at.ChildCount; i++)
            if (at.GetChild(i) is { GameObject.ActiveInHierarchy: true } child)
                PaintTree(child, alpha, inside, painter);
    }

    void Paint(Graphic graphic, RectMask? mask, Painter painter)
    {
        var batch = batchCount > 0 && batches[batchCount - 1] is { Inner: null } last && last.Mask == mask
            ? last
            : Begin(mask);
        var pictures = batch.Pictures.Count;
        PaintOn(batch);
        // Vertices hold places in their batch's picture list, so a move to a new batch means
        // painting again, after the old list has lost what was added.
        if (painter.HasOutgrown(pictures) && batch.Count > 0)
        {
            batch.Pictures.RemoveRange(pictures, batch.Pictures.Count - pictures);
            batch = Begin(mask);
            PaintOn(batch);
        }
        else if (quadCount + graphic.RoomFor(painter.Count) - batch.Base > UiBatch.MostQuads)
        {
            // With Base 0, 16380 quads so far and 10 more, 16390 exceeds 16384, so the new batch
            // counts from quad 16380.
            batch = Begin(mask);
            PaintOn(batch);
            batch.Base = quadCount;
        }

        graphic.Mesh = this;
        graphic.MeshVersion = version;
        graphic.Batch = batchCount - 1;
        graphic.IsChanged = false; // it may come from a canvas that is hidden, and never got to it
        graphic.FirstQuad = quadCount;
        // RoomFor must answer no less than was painted, or the copy below throws.
        graphic.QuadCount = graphic.RoomFor(painter.Count);
        var end = (quadCount + graphic.QuadCount) * 4;
        if (end > vertices.Length)
            Array.Resize(ref vertices, Math.Max(end, vertices.Length * 2));
        var place = vertices.AsSpan(quadCount * 4, graphic.QuadCount * 4);
        painter.Vertices.CopyTo(place);
        place[(painter.Count * 4)..].Clear();
        quadCount += graphic.QuadCount;
        batch.Count += graphic.QuadCount;

        void PaintOn(UiBatch on)
        {
            painter.Pictures = on.Pictures;
            painter.Begin(graphic);
            if (graphic.Shade.W > 0)
                graphic.RunPaint(painter);
        }
    }

    UiBatch Begin(RectMask? mask)
    {
        if (batchCount == batches.Count)
            batches.Add(new());
        var batch = batches[batchCount];
        batch.Clear();
        batch.Mask = mask;
        batch.First = quadCount;
        // A new mask or picture list doesn't use up the card's range, so counting goes on from the
        // same quad as before.
        batch.Base = batchCount > 0 ? batches[batchCount - 1].Base : 0;
        batchCount++;
        return batch;
    }
}
