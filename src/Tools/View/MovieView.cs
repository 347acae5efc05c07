using Engine.Core;
using Engine.Device;
using Engine.Movies;

namespace Tools.View;

/// <summary>Plays a movie over and over, or writes moments of it into a picture: twelve, if none are given.</summary>
static class MovieView
{
    const int Moments = 12, Width = 640, Height = 360;

    public static void Show(World world, Window window, string path, string? shot, float[]? moments)
    {
        var player = new GameObject("Player").Add<MoviePlayer>();
        player.File = path;
        player.Loops = true;
        player.Play();
        if (shot == null)
        {
            world.Service<Corner>().Window = window;
            window.Run();
            return;
        }
        var length = Content.Load<GameObject>(path)!.Get<Movie>()!.Length;
        Strip.Write(window, shot,
            moments ?? [.. Enumerable.Range(0, Moments).Select(i => (i + 0.5f) / Moments * length)], Width, Height);
    }
}
