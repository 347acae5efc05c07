/*
 * Looks up the names in the text columns of tables and reports those without content, grouped so
 * that each is told once, at its first row, with the nearest existing name as a hint. Clip rows
 * are read into play by the constructor, before FindAll goes through the tables. As those rows are
 * made by the compiler, InSources leads a fault in them back to the body or moves where somebody
 * can mend it.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Engine.Core;
using Engine.Graphics;
using Rules.Tables;
using Tools.Compile.Tables;

namespace Tools.Check;

/// <summary>
/// Finds the pictures, models, effects and sounds that tables and clips name although there are none: nothing would be
/// seen or heard there.
/// </summary>
sealed class Unmade
{
    readonly Project project;
    readonly TableSet tables;
    readonly HashSet<string> sounds = Unheard.Names();

    public Unmade(Project project, TableSet tables)
    {
        this.project = project;
        this.tables = tables;
        new ClipRows(new(project, "", []), tables).Read();
    }

    /// <summary>What is wrong, each name once.</summary>
    public IEnumerable<(Place Place, string Fault)> FindAll() =>
        from part in tables.Parts
        from column in Column.Of(part.Table.RowType)
        where column.Stored == typeof(string)
            && !column.Type.IsEnum
            && !column.Field.IsDefined(typeof(OnScreenAttribute))
        let isHeard = column.Field.IsDefined(typeof(HeardAttribute))
        let folders = column.Field.GetCustomAttribute<InAttribute>()?.Folders ?? [""]
        from row in part.Rows
        from name in row[column.Name].Split(',')
        where name is not ("" or "0") && (isHeard || folders[0] != "" || IsPath(name))
        where !(isHeard ? sounds.Contains(name) : folders.Any(folder => Content.Exists(folder + name)))
        group row.Place by (isHeard, Name: folders[0] + name) into places
        select (InSources(places.First(), places.Key.Name), places.Key.isHeard
            ? $"there is no sound {places.Key.Name}{Nearest.Hint(places.Key.Name, sounds)}"
            : $"there is no {places.Key.Name}{Nearest.Hint(places.Key.Name, Beside(places.Key.Name))}");

    static bool IsPath(string text) => text.Contains('/') && !text.Contains(' ');

    /// <summary>
    /// Hints come only from pictures and models in the same folder; a name without a folder gets
    /// none.
    /// </summary>
    static IEnumerable<string> Beside(string path)
    {
        var folder = Path.GetDirectoryName(path);
        return folder is null or ""
            ? []
            : Content.NamesOf(typeof(Sprite), folder).Concat(Content.NamesOf(typeof(GameObject), folder));
    }

    /// <summary>What clips ask for stands in their body, or in the moves that bodies share.</summary>
    Place InSources(Place place, string name)
    {
        // Rows of ordinary tables already stand in a source.
        if (!place.File.StartsWith(ClipRows.Folder, StringComparison.Ordinal))
            return place;
        // Only the last part of the name is sought, and as a whole word: for A/Hit, a line with
        // Hit matches, one with Hits doesn't.
        var word = new Regex($@"\b{Regex.Escape(Path.GetFileName(name))}\b");
        // A table of clip rows has the file name of its body, so X.rows leads to X.body. That body
        // must exist, as the fallback below takes the first one found.
        var body = Directory.GetFiles(project.Sources, Path.GetFileNameWithoutExtension(place.File) + ".body",
            SearchOption.AllDirectories);
        // The body is searched before the shared moves, so its own line wins. Index counts from 0,
        // lines from 1.
        return (from file in body.Concat(Directory.GetFiles(project.Sources, "*.moves", SearchOption.AllDirectories))
                from line in File.ReadLines(file).Index()
                where word.IsMatch(line.Item)
                select new Place(Path.GetRelativePath(project.Sources, file), line.Index + 1))
            .FirstOrDefault(new Place(Path.GetRelativePath(project.Sources, body[0]), 1)); // a sound of its voice is put together
    }
}
