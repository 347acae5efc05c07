/*
 * Runs the window forward in fixed steps of a sixtieth of a second, photographs the frame at each
 * moment, and pastes the pictures into a grid of three columns. Time only goes forward, so the
 * moments must ascend.
 */
using Engine.Device;
using Engine.Graphics;
using Raylib_cs;
using Color = Raylib_cs.Color;

namespace Tools.View;

/// <summary>Several moments in one picture, from left to right and from above.</summary>
static class Strip
{
    const float Frame = 1 / 60f;
    const int Columns = 3;

    /// <param name="moments">Seconds from now, in their order.</param>
    public static void Write(Window window, string file, float[] moments, int width, int height)
    {
        // The width that gives the screen's full height the shape of a cell; the sides beyond it
        // are cropped equally.
        var cut = Screen.Size.Y * width / height;
        var whole = Raylib.GenImageColor(width * Columns, height * ((moments.Length + Columns - 1) / Columns), Color.Black);
        var part = Path.GetTempFileName() + ".png";
        var time = 0f;
        for (var i = 0; i < moments.Length; i++)
        {
            // Nobody looks in between.
            var camera = Camera.Main;
            if (camera)
                camera.Enabled = false;
            // Stops one frame short, as the photographed step is the last: for 0.04 two steps pass
            // unseen, and the picture shows 0.05.
            for (; time + Frame < moments[i]; time += Frame)
                window.Step(Frame);
            if (camera)
                camera.Enabled = true;
            time += Frame;
            window.Step(Frame, part);
            var picture = Raylib.LoadImage(part);
            Raylib.ImageCrop(ref picture, new((picture.Width - cut) / 2, 0, cut, picture.Height));
            Raylib.ImageResize(ref picture, width, height);
            Raylib.ImageDraw(ref whole, picture, new(0, 0, width, height),
                new(i % Columns * width, i / Columns * height, width, height), Color.White);
            Raylib.UnloadImage(picture);
        }
        File.Delete(part);
        Raylib.ExportImage(whole, file);
        Raylib.UnloadImage(whole);
    }
}
