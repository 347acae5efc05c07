using System.Globalization;
using System.Text;
using Rules.Tables;
using Tools.Compile.Tables;

namespace Tools.Check;

/// <summary>Tells where the rows of data tables stand in their sources.</summary>
sealed class TablePlaces
{
    readonly Dictionary<(Type, string), Place> places = [];

    public TableSet Tables { get; } = new(_ => { }); // the compiler has named all mistakes

    public TablePlaces(Project project)
    {
        Tables.Read(
            from file in Directory.GetFiles(Path.Combine(project.Sources, TableSet.Folder), "*.tsv", SearchOption.AllDirectories)
                .Order(StringComparer.Ordinal)
            select (Path.GetRelativePath(project.Sources, file), File.ReadAllText(file, Encoding.UTF8)));
        // Files come in ordinal order and TryAdd keeps the first, so a repeated key leads to its
        // first row.
        foreach (var part in Tables.Parts)
            foreach (var row in part.Rows)
                places.TryAdd((part.Table.RowType, row[part.Key]), row.Place);
    }

    public Place Of(eTemplateType table) => Tables[table].Rows.FirstOrDefault()?.Place ?? new(TableSet.Folder, 1);

    public Place Of(object row)
    {
        var type = row.GetType();
        // The invariant culture keeps a number in the same form on any machine, as the lookup
        // compares text.
        var key = Convert.ToString(type.GetField(KeyOf(row))?.GetValue(row), CultureInfo.InvariantCulture) ?? "";
        return places.GetValueOrDefault((type, key), new(TableSet.Folder, 1));
    }

    string KeyOf(object row) => Tables.Parts.FirstOrDefault(part => part.Table.RowType == row.GetType())?.Key ?? "";
}
