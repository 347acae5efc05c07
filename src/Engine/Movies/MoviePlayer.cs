using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.UI;

namespace Engine.Movies;

/// <summary>
/// Plays movies, over the whole window or into a picture for any surface. Whatever becomes of a movie,
/// <see cref="Ended"/> is raised once: at its end, when it is skipped, and when there is none.
/// </summary>
public sealed class MoviePlayer : Component
{
    public const string Folder = "Video/";

    // Far from everything else, so that no other camera sees it.
    static readonly Vector3 place = new(3000, 0, 0);

    const int AboveAll = 1000;

    GameObject? shown;
    float left;
    bool isWaiting;

    /// <summary>The movie's name. Of an address, only the name of the file counts.</summary>
    public string File = "";

    /// <summary>Begins anew at its end, until it is stopped.</summary>
    public bool Loops;

    /// <summary>Films into <see cref="Picture"/> instead of the window.</summary>
    public bool HasPicture;

    /// <summary>Shows the movie in the UI instead of the window. It is there only while one plays.</summary>
    public RawImage? Surface;

    public readonly Signal Ended = new();

    /// <summary>What a surface can show while a movie plays.</summary>
    public RenderTexture? Picture { get; private set; }

    public bool IsPlaying => isWaiting;

    /// <summary>Plays from the beginning. A movie that does not exist is over in the next frame.</summary>
    public void Play()
    {
        Stop();
        isWaiting = true;
        Show();
    }

    /// <summary>Goes to the end at once.</summary>
    public void Skip()
    {
        if (!isWaiting)
            return;
        Stop();
        Ended.Raise();
    }

    /// <summary>Takes the movie away, as if it had never begun.</summary>
    public void Stop()
    {
        isWaiting = false;
        DestroyNow(shown);
        DestroyNow(Picture);
        shown = null;
        Picture = null;
        left = 0;
        if (Surface)
            Surface.GameObject.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (!isWaiting)
            return;
        left -= Time.UnscaledDelta;
        if (left > 0)
            return;
        if (!Loops || !shown)
        {
            Skip();
            return;
        }
        DestroyNow(shown);
        Show();
    }

    protected override void OnDisable() => Stop();

    void Show()
    {
        var name = Path.GetFileNameWithoutExtension(File);
        if (name == ""
            || !Content.Exists<GameObject>(Folder + name)
            || Content.Load<GameObject>(Folder + name) is not { } template)
            return;
        shown = Instantiate(template, place, Quaternion.Identity);
        left = shown.Get<Movie>()?.Length ?? 0;
        if (shown.GetBelow<Camera>() is not { } camera)
            return;
        camera.Order = AboveAll;
        camera.HasPlainSky = true;
        if ((HasPicture || Surface) && !Picture) // surfaces keep it while the movie goes round
        {
            var size = Vector2.Max(Surface ? PixelsOf(Surface.Rect) : Screen.Size, Vector2.One);
            Picture = new((int)size.X, (int)size.Y);
        }
        camera.Target = Picture;
        if (!Surface)
            return;
        Surface.Texture = Picture;
        Surface.GameObject.SetActive(true);
    }

    static Vector2 PixelsOf(RectTransform rect)
    {
        var (min, max) = rect.WorldCorners;
        return rect.GameObject.GetAbove<Canvas>()?.Root is { } canvas
            ? canvas.WorldToScreen(max) - canvas.WorldToScreen(min)
            : rect.Size;
    }
}
