using System.Numerics;
using Engine.Assets.Templates;
using Engine.Graphics;
using SkiaSharp;

namespace Tools.Compile.Bodies;

/// <summary>
/// Colours for clothes. Each line of a .dyes file becomes a small texture beside it: white, and a patch for each colour. A shape
/// of the colour Dye1, Dye2 or Dye3 is white itself and looks at its patch, so it takes the colour of whatever texture
/// it is given.
/// </summary>
sealed class DyeCompiler : ICompiler
{
    const string Ending = ".dyes";
    const int PatchPixels = 4;

    public static readonly string[] Names = ["Dye1", "Dye2", "Dye3"];

    /// <param name="dye">From 1; 0 for what keeps its own colour.</param>
    public static Vector2 PlaceOf(int dye) => new((dye + 0.5f) / (Names.Length + 1), 0.5f);

    public string? PieceOf(string source) => source.EndsWith(Ending, StringComparison.Ordinal) ? source : null;

    public void Compile(Piece piece)
    {
        foreach (var node in Node.Read(piece.Inputs.Single(), piece.Name).Children)
        {
            var sheet = new Sheet(node);
            var name = sheet.Needed("name");
            var colors = sheet.Read<Color[]>("colors",
                text => [.. Values.Split(text).Select(c => (Color)Values.Read(typeof(Color), c, TemplateFile.Theme)!)], []);
            sheet.End();
            if (colors.Length != Names.Length)
                throw node.Error($"{name} needs {Names.Length} colors, for {string.Join(", ", Names)}");
            piece.Write($"{Path.GetDirectoryName(piece.Name)}/{name}.png", Paint([Color.White, .. colors]));
        }
    }

    static byte[] Paint(Color[] patches)
    {
        using var bitmap = new SKBitmap(patches.Length * PatchPixels, PatchPixels);
        for (var i = 0; i < patches.Length; i++)
            bitmap.Erase((SKColor)new SKColorF(patches[i].R, patches[i].G, patches[i].B),
                SKRectI.Create(i * PatchPixels, 0, PatchPixels, PatchPixels));
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }
}
