using System.Numerics;
using Engine.Core;
using Engine.Input;
using Engine.UI;

namespace Engine.Tests;

/// <summary>
/// A canvas without a window, with a hand to use it. Places count in units of the canvas, from its lower left corner.
/// </summary>
sealed class Page : IDisposable
{
    public readonly World World = new();
    public readonly Canvas Canvas = RectTransform.Create("Canvas").GameObject.Add<Canvas>();
    public readonly Hand Hand = new();

    public RectTransform Root => (RectTransform)Canvas.Transform;

    /// <summary>Puts something with a plain image on the canvas, or on something else.</summary>
    public T Put<T>(float x, float y, float width, float height, Transform? on = null) where T : Component, new()
    {
        var image = new GameObject(typeof(T).Name, on ?? Root).Add<Image>();
        image.Rect.AnchorMin = image.Rect.AnchorMax = image.Rect.Pivot = default;
        image.Rect.AnchoredPosition = new(x, y);
        image.Rect.SizeDelta = new(width, height);
        return image as T ?? image.GameObject.Add<T>();
    }

    /// <summary>Runs frames until the game has seen all that the hand did.</summary>
    public void Play()
    {
        do
            World.Step(1 / 30f);
        while (!Hand.IsDone);
    }

    public void Click(float x, float y)
    {
        Hand.Click(new(x, y));
        Play();
    }

    /// <summary>Draws a finger along in steps, and leaves it down.</summary>
    public void Drag(Vector2 from, Vector2 to, int finger = 0)
    {
        Hand.Down(from, finger);
        for (var i = 1; i <= 5; i++)
        {
            Hand.Move(Vector2.Lerp(from, to, i / 5f), finger);
            Play();
        }
    }

    public void Dispose() => World.Dispose();
}
