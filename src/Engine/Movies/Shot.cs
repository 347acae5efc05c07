using System.Numerics;
using Engine.Core;

namespace Engine.Movies;

/// <summary>One take of a movie: the camera goes from one place to another, and looks from one thing to another.</summary>
[Record]
public sealed class Shot
{
    public float Seconds = 4;

    public Vector3 From, To;

    /// <summary>The points that it looks at.</summary>
    public Vector3 LookFrom, LookTo;

    /// <summary>Seconds of darkness that lifts at its beginning and falls at its end; 0 for a hard cut.</summary>
    public float FadeIn, FadeOut;
}
