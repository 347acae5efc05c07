namespace Tools.Compile.Pictures;

/// <summary>
/// Drawings (.svg) and lists of their variants (.pictures). All of a folder share pages, so a screen that shows them
/// needs few textures.
/// </summary>
sealed class PictureCompiler : ICompiler
{
    /// <summary>Drawings in such a folder are only parts of others.</summary>
    const string Parts = "/Parts/";

    /// <summary>Those in such a folder are for materials, which take a texture whole.</summary>
    const string Textures = "Textures";

    /// <summary>Portraits are painted from models.</summary>
    public int Order => 50;

    public string? PieceOf(string source)
    {
        var isDrawing = source.EndsWith(".svg", StringComparison.Ordinal);
        if (isDrawing && source.Contains(Parts, StringComparison.Ordinal))
            return "parts of pictures";
        if (isDrawing || source.EndsWith(PictureList.Ending, StringComparison.Ordinal))
            return $"{Path.GetDirectoryName(source)}/*.svg";
        return null;
    }

    public void Compile(Piece piece)
    {
        if (piece.Name == "parts of pictures")
            return;
        var folder = Path.GetDirectoryName(piece.Name)!;
        var colors = ThemeColors.Read(piece);
        var pictures = new List<Picture>();
        foreach (var source in piece.Sources)
            try
            {
                if (source.EndsWith(".svg", StringComparison.Ordinal))
                    pictures.Add(Picture.Draw(source[..^".svg".Length], [new(piece, source)], colors));
                else
                    pictures.AddRange(PictureList.Draw(piece, source, colors));
            }
            catch (ContentException e)
            {
                piece.Mistakes.Add(e);
            }
        foreach (var twice in pictures.GroupBy(p => p.Path).Where(p => p.Count() > 1))
            piece.Mistakes.Add(new Place(piece.Sources[0], 1).Error($"{twice.Key} is drawn {twice.Count()} times"));
        if (piece.Mistakes.Count == 0 && Path.GetFileName(folder) == Textures)
            pictures.ForEach(p => Pages.WriteAlone(piece, p));
        else if (piece.Mistakes.Count == 0)
            Pages.Write(piece, folder, pictures);
        pictures.ForEach(p => p.Dispose());
    }
}
