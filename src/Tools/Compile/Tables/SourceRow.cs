namespace Tools.Compile.Tables;

/// <summary>A row of a table, worked out: the value of each column that its source gives.</summary>
sealed record SourceRow(Place Place, Dictionary<string, string> Values)
{
    public string this[string column] => Values.GetValueOrDefault(column, "");
}
