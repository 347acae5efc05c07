using Engine.Core;
using Engine.Graphics;

namespace Engine.Movies;

/// <summary>
/// The top of a movie: a small scene with its own camera, in which tweens, clips and sounds play
/// from the moment it appears.
/// </summary>
public sealed class Movie : Component
{
    /// <summary>Seconds until it is over.</summary>
    public float Length = 5;

    [ContentRule]
    static void HasCamera(Movie movie, ContentReport report)
    {
        if (movie.GetBelow<Camera>(inactive: true) == null)
            report.Add("a movie needs a Camera, or nobody sees it");
        if (movie.Length <= 0)
            report.Add("a movie needs a Length in seconds, or it is over at once");
    }
}
