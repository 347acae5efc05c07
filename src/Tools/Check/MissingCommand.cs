/*
 * Compiles the project, then lists the names in table cells and in code for which no content
 * exists, with the place of each and a count at the end. Names are looked up in the opened
 * project, so a compile with breaches prints its report and ends the run there. Table names come
 * through TablePlaces, names in code from CodeNames. An optional first argument keeps only names
 * that begin with it.
 */
using System.Reflection;
using Engine.Audio;
using Rules.Tables;
using Tools.Compile;

namespace Tools.Check;

/// <summary>
/// Data tables may name a picture or a model before somebody has made it: the game shows nothing there until then. This is the
/// list of what is still to be made, and of what the code names in vain.
/// </summary>
static class MissingCommand
{
    public static int Run(string[] arguments)
    {
        var report = new ContentReport();
        new ContentCompiler(Project.Here).Run(report);
        if (report.Breaches.Count > 0)
            return Project.Print(report, "");
        Project.Here.Open();
        // Folder and variant are cut off: A/Hit~1 and A/Hit~2 both count as Hit.
        var sounds = Content.NamesOf(typeof(Sound)).Select(path => Path.GetFileName(path).Split('~')[0]).ToHashSet();
        // A cell may hold several names between commas; an empty one or 0 names nothing. A name is
        // missing only if none of its column's folders has it, and is then listed under the first:
        // x, sought in A/ and B/, becomes A/x.
        var missing = (from part in new TablePlaces(Project.Here).Tables.Parts
                       from column in Column.Of(part.Table.RowType)
                       where column.Stored == typeof(string) && !column.Type.IsEnum && !column.Field.IsDefined(typeof(OnScreenAttribute))
                       let isHeard = column.Field.IsDefined(typeof(HeardAttribute))
                       let folders = column.Field.GetCustomAttribute<InAttribute>()?.Folders ?? [""]
                       from row in part.Rows
                       from name in row[column.Name].Split(',')
                       where name is not ("" or "0") && (isHeard || folders[0] != "" || IsPath(name))
                       where !(isHeard ? sounds.Contains(name) : folders.Any(folder => Content.Exists(folder + name)))
                       group row.Place by folders[0] + name into places
                       where arguments is [] || places.Key.StartsWith(arguments[0], StringComparison.Ordinal)
                       orderby places.Key
                       select (places.Key, places.First())).ToList();
        foreach (var (name, place) in missing)
            Console.WriteLine($"{name,-50} content/{place}");
        var inCode = CodeNames.FindMissing(Project.Here).Where(one => arguments is [] || one.Name.StartsWith(arguments[0], StringComparison.Ordinal)).ToList();
        foreach (var (name, place) in inCode)
            Console.WriteLine($"{name,-50} {place}");
        Console.WriteLine($"{missing.Count + inCode.Count} to be made");
        return 0;
    }

    /// <summary>
    /// Columns without a folder may hold plain words, so only text such as A/b is taken for a name.
    /// </summary>
    static bool IsPath(string text) => text.Contains('/') && !text.Contains(' ');
}
