/*
 * Collects the names of all objects below the given folders, has Viewer photograph them one by one
 * into a single temporary file, and draws each picture into a cell of one large sheet. The size of
 * the sheet follows from the number of names, so they are all gathered before the first is shown.
 */
using Engine.Core;
using SkiaSharp;

namespace Tools.View;

/// <summary>Puts pictures of all assets below a folder side by side, each with its name.</summary>
static class SheetCommand
{
    const int Width = 480, Height = 270, Caption = 34, Gap = 10;
    static readonly SKColor ink = new(0x10, 0x16, 0x2a), text = new(0xee, 0xf2, 0xff);

    public static int Run(string[] arguments)
    {
        if (arguments is not [var folder, var file])
            throw new UsageException("./tool sheet FOLDER FILE, for example ./tool sheet Player heroes.png; "
                + "several folders have commas between them");
        Viewer.Prepare();
        // The slash at the end keeps "Player" from also matching a folder such as "PlayerOld".
        var folders = folder.Split(',').Select(f => Viewer.PathOf(f).TrimEnd('/') + "/").ToList();
        var paths = Content.NamesOf(typeof(GameObject))
            .Distinct()
            .Where(name => folders.Exists(f => name.StartsWith(f, StringComparison.Ordinal)))
            .Order(StringComparer.Ordinal).ToList();
        if (paths.Count == 0)
            throw new UsageException($"there is nothing to see below {folder}");

        // Roughly a square, but at most 8 wide: 10 assets give 4 columns and 3 rows, 100 give 8
        // columns and 13 rows.
        var columns = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(paths.Count)), 1, 8);
        var rows = (paths.Count + columns - 1) / columns;
        var size = new SKImageInfo(columns * (Width + Gap) + Gap, rows * (Height + Caption + Gap) + Gap);
        using var sheet = SKSurface.Create(size);
        sheet.Canvas.Clear(ink);
        using var font = new SKFont(SKTypeface.FromFamilyName("Noto Sans"), 20);
        using var paint = new SKPaint { Color = text, IsAntialias = true };
        var shot = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".png");
        for (var i = 0; i < paths.Count; i++)
        {
            var x = Gap + i % columns * (Width + Gap);
            var y = Gap + i / columns * (Height + Caption + Gap);
            // An asset that gives no picture leaves its cell empty, but its name is still written
            // below, so the gap can be explained.
            if (Viewer.Show(paths[i], new Dictionary<string, string>(), shot))
            {
                using var picture = SKImage.FromEncodedData(shot);
                sheet.Canvas.DrawImage(picture, new SKRect(x, y, x + Width, y + Height),
                    new SKSamplingOptions(SKCubicResampler.Mitchell));
            }
            sheet.Canvas.DrawText(paths[i][(paths[i].IndexOf('/') + 1)..], x + 4, y + Height + Caption - 11,
                SKTextAlign.Left, font, paint);
        }
        File.Delete(shot);
        using var image = sheet.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        // The full path is taken first because a bare file name has no folder part, and an empty
        // one can't be created.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, png.ToArray());
        Console.WriteLine($"{file}: {paths.Count} assets");
        return 0;
    }
}
