using System.Collections;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Engine.UI.Painting;

namespace Engine.UI;

/// <summary>Something that a canvas draws. It is painted again only after it has changed or moved.</summary>
[UsesRect]
public abstract class Graphic : Component, IColored
{
    [Content] Color color = Color.White;
    [Content] float gray;
    float alpha = 1;
    Color tint = Color.White;
    Routine? fade;
    float fadeGoal;

    // Kept by the canvas's mesh.
    internal CanvasMesh? Mesh;
    internal Graphic? NextOnRect;
    internal int MeshVersion, FirstQuad, QuadCount, Batch;
    internal float GroupAlpha;
    internal bool IsChanged;

    /// <summary>Whether it stops the pointer, even where it is not to be seen.</summary>
    public bool CatchesPointer = true;

    /// <summary>Whether it, and all that is on it, lets clicks pass that had begun when it came.</summary>
    public bool CatchesOnlyNew;

    public RectTransform Rect => (RectTransform)Transform;

    public Color Color { get => color; set => Set(ref color, value); }

    /// <summary>How much of it is seen, from 0 to 1, whatever its colour says.</summary>
    public float Alpha { get => alpha; set => Set(ref alpha, value); }

    /// <summary>How far it has lost its colours, from 0 to 1.</summary>
    public float Gray { get => gray; set => Set(ref gray, value); }

    /// <summary>What the control that it belongs to lays over its colour to show its state.</summary>
    internal Color Tint { get => tint; set => Set(ref tint, value); }

    /// <summary>What its colours are multiplied with in the end.</summary>
    internal Vector4 Shade => (color.AsVector * tint.AsVector) with { W = color.A * tint.A * alpha * GroupAlpha };

    /// <summary>Goes to another <see cref="Alpha"/> in so many seconds of real time.</summary>
    public void FadeTo(float goal, float seconds)
    {
        if (goal == fadeGoal && fade is { IsDone: false })
            return;
        fadeGoal = goal;
        fade?.Stop();
        if (seconds > 0 && IsActive)
            fade = StartRoutine(Run());
        else
            Alpha = goal;

        IEnumerator Run()
        {
            var start = alpha;
            for (var t = 0f; t < 1; t += Time.UnscaledDelta / seconds)
            {
                Alpha = float.Lerp(start, goal, t);
                yield return Wait.Frame;
            }
            Alpha = goal;
        }
    }

    /// <summary>Has it painted again before the next picture.</summary>
    public void MarkChanged()
    {
        if (IsChanged || Mesh == null)
            return;
        IsChanged = true;
        Mesh.Changed.Add(this);
    }

    /// <summary>
    /// Paints in the coordinates of the object; <see cref="RectTransform.Corner"/> is the lower left corner.
    /// </summary>
    protected abstract void Paint(Painter painter);

    /// <summary>The rectangle may get another size.</summary>
    internal virtual void OnResizing() { }

    /// <summary>For how many quads to keep room, so that a few more don't need the whole canvas painted anew.</summary>
    internal virtual int RoomFor(int quads) => quads;

    internal void RunPaint(Painter painter) => Paint(painter);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkChanged();
    }

    protected override void OnCreate()
    {
        if (Transform is not RectTransform rect)
            throw new InvalidOperationException(
                $"a {GetType().Name} needs an object with a rectangle; RectTransform.Create makes one");
        NextOnRect = rect.Graphic;
        rect.Graphic = this;
    }

    protected override void OnEnable() => Canvas.Above(Transform)?.MarkStale();

    protected override void OnDisable()
    {
        if (fade is { IsDone: false })
            Alpha = fadeGoal; // its routine ends with the object, and would leave it half faded
        Mesh?.MarkStale();
        Mesh = null;
    }

    protected override void OnDestroy()
    {
        var rect = Rect;
        if (rect.Graphic == this)
        {
            rect.Graphic = NextOnRect;
            return;
        }
        for (var at = rect.Graphic; at is not null; at = at.NextOnRect)
            if (at.NextOnRect == this)
                at.NextOnRect = NextOnRect;
    }
}
