using System.Globalization;
using System.Reflection;
using Rules.Tables;

namespace Tools.Compile.Tables;

/// <summary>Finds ids that name nothing, and those that name two rows.</summary>
sealed class ReferenceCheck(TableSet tables, Action<ContentException> mistake)
{
    const uint FirstHero = 1, LastHero = 3;

    readonly Dictionary<Reference, HashSet<string>> known = [];

    public void Run()
    {
        foreach (var part in tables.Parts)
        {
            if (part.Table is not StringTemplate)
                foreach (var column in Column.Of(part.Table.RowType))
                    Check(part, column);
            if (part.Key != "")
                foreach (var rows in part.Rows.GroupBy(row => row[part.Key]).Where(rows => rows.Count() > 1))
                    mistake(rows.Last().Place.Error($"{part.Name} {rows.Key} stands at {rows.First().Place} already"));
        }
    }

    void Check(TableSet.Part part, Column column)
    {
        var except = column.Field.GetCustomAttribute<ToAttribute>()?.Except.ToString(CultureInfo.InvariantCulture);
        if (Reference.Of(column) is { } reference)
        {
            foreach (var row in part.Rows)
                if (row[column.Name] != except)
                    Check(row, column, row[column.Name], reference);
        }
        else if (column.Field.GetCustomAttribute<ByAttribute>() is { } by)
        {
            // Columns of an array have the number of their entry behind the name.
            var kind = Column.Of(part.Table.RowType)
                .First(c => c.Name == by.Kind + column.Name[column.Field.Name.Length..]);
            foreach (var row in part.Rows)
                if (Enum.TryParse(kind.Type, row[kind.Name], out var value)
                    && Reference.OfKind((Enum)value) is { } target)
                    Check(row, column, row[column.Name], target);
        }
        else if (column.Field.IsDefined(typeof(TalkAttribute)))
            foreach (var row in part.Rows)
                if (uint.TryParse(row[column.Name], out var talk) && talk != 0)
                    for (var hero = FirstHero; hero <= LastHero; hero++)
                    {
                        var group = row["m_eModeType"] == nameof(ModeType.TUTORIAL)
                            ? talk % ScriptTemplate.LessonsOfHero + hero * ScriptTemplate.LessonsOfHero
                            : talk + hero * ScriptTemplate.StoriesOfHero;
                        Check(row, column, group.ToString(CultureInfo.InvariantCulture),
                            new(eTemplateType.eScript, IsGroup: true));
                    }
    }

    void Check(SourceRow row, Column column, string id, Reference reference)
    {
        if (id is "" or "0" || Known(reference).Contains(id))
            return;
        var what = reference.Table == eTemplateType.eString ? "text" : tables[reference.Table].Name;
        if (reference.IsGroup)
            what += " group";
        mistake(row.Place.Error($"{column.Name}: there is no {what} {id}{Nearest.Hint(id, Known(reference))}"));
    }

    HashSet<string> Known(Reference reference)
    {
        if (known.TryGetValue(reference, out var ids))
            return ids;
        var part = tables[reference.Table];
        var column = part.Key == "" ? part.Columns.First() : part.Key;
        if (reference.IsGroup)
            column = part.Columns.FirstOrDefault(c => c.EndsWith("GroupID", StringComparison.Ordinal))
                ?? throw new InvalidOperationException($"{reference.Table} has no groups");
        return known[reference] = [.. part.Rows.Select(row => row[column])];
    }
}
