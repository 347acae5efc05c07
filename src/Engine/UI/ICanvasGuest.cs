using System.Numerics;
using Engine.Core;

namespace Engine.UI;

/// <summary>
/// What is no graphic and yet drawn among the canvases: particles, trails and models inside the UI. Between canvases, its
/// sorting layer and order decide; over a canvas with the same ones, it comes in front.
/// </summary>
public interface ICanvasGuest
{
    Transform Transform { get; }

    int SortingLayer { get; }

    int SortingOrder { get; }

    /// <summary>Draws, and leaves the card's settings as it found them.</summary>
    /// <param name="toPicture">From the world to the axes of OpenGL.</param>
    void Draw(in Matrix4x4 toPicture);
}
