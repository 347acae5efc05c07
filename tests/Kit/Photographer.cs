using System.Numerics;
using Engine.Core;
using Engine.Device;
using Raylib_cs;
using Color = Engine.Graphics.Color;

namespace Tests;

/// <summary>
/// A window that nobody sees, and pictures of it. They are kept in the folder that SHOTS names, if it names one.
/// </summary>
public sealed class Photographer : IDisposable
{
    readonly string? kept = Environment.GetEnvironmentVariable("SHOTS");
    readonly string file;
    Image picture;

    public readonly World World = new();
    public readonly Window Window;

    public Photographer()
    {
        var screen = Environment.GetEnvironmentVariable("DISPLAY");
        Assert.SkipWhen(OperatingSystem.IsLinux() && string.IsNullOrEmpty(screen), "there is no screen");
        var folder = kept ?? Directory.CreateTempSubdirectory("shots-").FullName;
        file = Path.Combine(folder, $"{TestContext.Current.TestMethod!.MethodName}.png");
        Window = new(World, nameof(Photographer), hidden: true);
    }

    /// <summary>Runs a frame and takes its picture.</summary>
    public void Shoot()
    {
        Raylib.UnloadImage(picture);
        Window.Step(0.1f, file);
        picture = Raylib.LoadImage(file);
    }

    /// <summary>What was seen at a pixel, counted from the lower left corner.</summary>
    public Color At(Vector2 pixel)
    {
        var seen = Raylib.GetImageColor(picture, (int)pixel.X, picture.Height - 1 - (int)pixel.Y);
        return new(seen.R / 255f, seen.G / 255f, seen.B / 255f);
    }

    public void Dispose()
    {
        Raylib.UnloadImage(picture);
        Window.Dispose();
        if (kept == null)
            Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
    }
}
