/*
 * Compiles table sources and help articles as one piece: rows are read, clips and references
 * handled, marks checked, articles filled in and binary tables written. The steps share one
 * TableSet, and later ones rely on what earlier ones left in it. Mistakes are gathered in the
 * piece instead of stopping the run, so one run can report many.
 */
using System.Text;
using Engine.Assets.Templates;
using Engine.UI.Writing;
using Game.Stage;
using Rules.Tables;

namespace Tools.Compile.Tables;

/// <summary>
/// Data tables. All of them are one piece, since they name each other's rows, and so are the articles that name their
/// figures.
/// </summary>
sealed class TableCompiler : ICompiler
{
    /// <summary>Bodies and their clips come first: they bring rows of their own.</summary>
    public int Order => 50;

    public IEnumerable<string> Code => ["src/Tools/Compile/Tables", "src/Rules/Tables"];

    /// <summary>
    /// The shared name puts all accepted sources into one piece; null leaves a source out.
    /// </summary>
    public string? PieceOf(string source) =>
        Takes(source) && Path.GetExtension(source) is (".tsv" or ".txt") ? TableSet.Folder : null;

    public static bool Takes(string source) =>
        source.StartsWith(TableSet.Folder, StringComparison.Ordinal) || IsArticle(source);

    static bool IsArticle(string source) => source.StartsWith(TableSet.Articles, StringComparison.Ordinal);

    public void Compile(Piece piece)
    {
        var tables = new TableSet(piece.Mistakes.Add);
        tables.Read(
            from source in piece.Sources
            where source.EndsWith(".tsv", StringComparison.Ordinal)
            select (source, Encoding.UTF8.GetString(piece.Read(source))));
        // Comes before the check and the writer, so that both see the tables as it leaves them.
        new ClipRows(piece, tables).Read();
        new ReferenceCheck(tables, piece.Mistakes.Add).Run();
        piece.Has(Theme.FileName); // marks name its colours
        foreach (var source in piece.Sources)
            CheckMarks(piece, source);
        foreach (var article in piece.Sources.Where(IsArticle))
        {
            // Fill looks names up in what the last pass of Read left, so Read has to come first. A
            // line whose formula fails stays as it stands and is recorded as a mistake.
            var text = tables.Fill(article, Encoding.UTF8.GetString(piece.Read(article)));
            piece.Write(article, Encoding.UTF8.GetBytes(text));
        }
        Write(piece, tables);
        if (piece.Mistakes.Count == 0) // it relies on all of them
            ChancesPage.Write(piece, tables);
    }

    /// <summary>Keys, colours and sizes that texts name.</summary>
    static void CheckMarks(Piece piece, string source)
    {
        // A line gives one mistake at most: its marks are looked at only when it has no unknown
        // key.
        foreach (var (i, line) in Encoding.UTF8.GetString(piece.Read(source)).Split('\n').Index())
        {
            var place = new Place(source, i + 1);
            if (BattleKeys.FindUnknown(line) is { } name)
                piece.Mistakes.Add(place.Error($"no key is called {name}{Nearest.Hint(name, BattleKeys.Names)}"));
            else if (Marks.FindUnknown(line) is { } mark)
                piece.Mistakes.Add(place.Error($"players would read {mark}: there is no such color or size"));
        }
    }

    static void Write(Piece piece, TableSet tables)
    {
        var writer = new TableWriter(piece.Mistakes.Add);
        // A table without rows gets a mistake and no file. Texts give one file per language, all
        // from the same rows.
        foreach (var part in tables.Parts)
            if (part.Rows.Count == 0)
                piece.Mistakes.Add(
                    new Place(TableSet.Folder, 1).Error($"there is no row of [{part.Name}], and the game needs one"));
            else if (part.Table is StringTemplate)
                foreach (var (language, file) in TableSet.Languages)
                    piece.Write($"{TableSet.Folder}{file}.bytes", writer.WriteTexts(part.Rows, language));
            else
                piece.Write($"{TableSet.Folder}{part.File}.bytes", writer.Write(part));
    }
}
