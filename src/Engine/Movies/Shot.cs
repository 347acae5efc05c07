using System.Numerics;
using Engine.Core;

namespace Engine.Movies;

/// <summary>
/// One take of a movie: the camera goes from one place to another, and looks from one thing to another.
/// </summary>
[Record]
public sealed class Shot
{
    public float Seconds = 4;

    /// <summary>Where the camera stands at the beginning, and at the end.</summary>
    public Vector3 From, To;

    /// <summary>The points that the camera looks at, at the beginning and at the end.</summary>
    public Vector3 LookFrom, LookTo;

    /// <summary>Seconds of darkness that lifts at the beginning, and that falls at the end; 0 for a hard cut.</summary>
    public float FadeIn, FadeOut;
}
