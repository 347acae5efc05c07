using System.Text.RegularExpressions;
using Rules.Tables;

namespace Tools.Compile.Tables;

/// <summary>
/// Reads a file of tables; content/README.md explains the form. <paramref name="columns"/> answers the columns of a table,
/// or null if there is no such table, and <paramref name="add"/> gets the rows.
/// </summary>
sealed partial class SourceFile(
    string path,
    Names common,
    Func<string, IReadOnlySet<string>?> columns,
    Action<string, SourceRow> add,
    Action<ContentException> mistake,
    IEnumerable<string> tables)
{
    const int MostTurns = 10_000;

    readonly Names file = new(common, isFile: true);
    string? table;
    IReadOnlySet<string> known = new HashSet<string>();
    Names section = new(common);
    Dictionary<string, int> named = []; // in this table's settings and headers, with their lines
    readonly HashSet<string> ofRow = []; // columns that a row fills itself
    readonly HashSet<string> faulty = []; // columns whose setting can't be worked out
    OrderedDictionary<string, string> each = [];
    string[]? header;
    bool isOpen; // settings have been written for rows that are still to come
    bool isUnknown; // there is no such table, and its rows are passed over
    int line;

    Place Here => new(path, line);

    /// <summary>Names that stand before the first table are for the whole file, and those of Common.tsv for all files.</summary>
    public void Read(string text)
    {
        foreach (var written in text.TrimStart('\ufeff').Split('\n')) // some editors put a mark before it
        {
            line++;
            var content = written.TrimEnd('\r', '\t', ' ');
            if (content == "" || content[0] == '#')
                continue;
            Try(() =>
            {
                if (content.Contains('\ufffd'))
                    throw new FormatException("this is not written in UTF-8");
                Read(content, written);
                if (KoreanParticles.MistakeIn(content) is { } particle)
                    throw new FormatException(particle);
            });
        }
        Try(EndSection);
        foreach (var name in file.Own)
            if (!file.IsAsked(name))
                mistake(new Place(path, 1).Error($"nothing in this file uses {name}"));
    }

    void Try(Action read)
    {
        try
        {
            read();
        }
        catch (FormatException e)
        {
            mistake(Here.Error(e.Message));
        }
    }

    void Read(string content, string written)
    {
        if (Section().Match(content) is { Success: true } begin)
            BeginSection(begin.Groups[1].Value);
        else if (isUnknown)
            return;
        else if (Setting().Match(content) is { Success: true } setting)
            Set(setting);
        else if (table == null)
            throw new FormatException("rows need a [Table] before them");
        else if (isOpen)
            ReadHeader(content.Split('\t'));
        else
            AddRows(written.TrimEnd('\r').Split('\t'));
    }

    void BeginSection(string name)
    {
        EndSection();
        table = null;
        isUnknown = columns(name) == null;
        known = columns(name) ?? throw new FormatException($"there is no table {name}{Nearest.Hint(name, tables)}");
        table = name;
        section = new(file);
        named = [];
        each = [];
        header = null;
        isOpen = true;
        faulty.Clear();
    }

    /// <summary>A table of settings alone has a row for each turn of its each.</summary>
    void EndSection()
    {
        if (table == null)
            return;
        if (header == null && each.Count > 0)
            Try(() => AddRows([]));
        foreach (var (name, at) in named)
            if (!known.Contains(name) && !file.IsAsked(name))
                mistake(new Place(path, at).Error(
                    $"{table} has no column {name}{Nearest.Hint(name, known)}, and no formula uses it"));
    }

    void Set(Match setting)
    {
        var name = setting.Groups["name"].Value;
        var value = setting.Groups["value"].Value;
        var given = setting.Groups["given"];
        if (table != null)
            named.TryAdd(name, line);
        if (setting.Groups["each"].Success)
            each[name] = value;
        else if (given.Success)
            Around.Set(name, value, given.Value.Split(',', StringSplitOptions.TrimEntries));
        else
            Around.Set(name, value == "-" ? Nothing(name) : value);
        isOpen = true;
    }

    /// <summary>Where a name is known that is written here.</summary>
    Names Around
    {
        get
        {
            if (table != null)
                return section;
            return Path.GetFileName(path) == "Common.tsv" ? common : file;
        }
    }

    void ReadHeader(string[] names)
    {
        header = [.. names.Select(n => n.Trim())];
        isOpen = false;
        foreach (var name in header)
            named.TryAdd(name, line);
    }

    void AddRows(string[] cells)
    {
        if (cells.Length > (header?.Length ?? 0))
            throw new FormatException($"a row of {cells.Length} values under a header of {header?.Length ?? 0}");
        var row = new Names(section);
        ofRow.Clear();
        for (var i = 0; i < cells.Length; i++)
            if (cells[i].Trim() is not "" and var cell)
            {
                row.Set(header![i], cell == "-" ? Nothing(header[i]) : cell);
                ofRow.Add(header[i]);
            }
        var turns = TurnsOf(row, 0).Take(MostTurns + 1).ToList();
        var areTooMany = turns.Count > MostTurns;
        foreach (var turn in areTooMany ? turns[..1] : turns) // one shows what else is wrong
            add(table!, new(Here, Work(turn)));
        if (areTooMany)
            throw new FormatException($"that makes more than {MostTurns:n0} rows of a line");
    }

    /// <summary>
    /// What - stands for. Only the table's own columns can be empty: in a name for formulas, a minus was meant, and a
    /// text would lose it.
    /// </summary>
    string Nothing(string column) => table == null || known.Contains(column)
        ? ""
        : throw new FormatException(
            $"- means nothing, and {column} is only a name for formulas: a minus is {{'-'}}, and no word {{''}}");

    IEnumerable<Names> TurnsOf(Names row, int depth)
    {
        if (depth == each.Count)
            return [row];
        var (name, values) = each.GetAt(depth);
        return Turns(Formula.Text(row.Fill(values))).SelectMany(value =>
        {
            var turn = new Names(row);
            turn.Set(name, value);
            return TurnsOf(turn, depth + 1);
        });
    }

    static IEnumerable<object> Turns(string values)
    {
        if (Range().Match(values) is not { Success: true } range)
            return values.Split('|', StringSplitOptions.TrimEntries);
        var first = int.Parse(range.Groups[1].Value);
        var last = int.Parse(range.Groups[2].Value);
        return Enumerable.Range(first, Math.Max(0, last - first + 1)).Select(number => (object)(double)number);
    }

    Dictionary<string, string> Work(Names row)
    {
        var values = new Dictionary<string, string>();
        foreach (var column in known)
            if (row.Find(column) is { } value)
                try
                {
                    values[column] = Formula.Text(value is string text ? row.Fill(text) : value);
                }
                catch (FormatException e)
                {
                    if (ofRow.Contains(column) || !named.TryGetValue(column, out var at))
                        throw new FormatException($"{column}: {e.Message}");
                    if (faulty.Add(column)) // for all its rows
                        mistake(new Place(path, at).Error($"{column}: {e.Message}"));
                }
        return values;
    }

    [GeneratedRegex(@"^\[(\w+)\]$")]
    private static partial Regex Section();

    [GeneratedRegex(@"^(?<each>each\s+)?(?<name>[A-Za-z_]\w*)(?:\((?<given>[^()]*)\))?\s*=\s*(?<value>[^\t]*)$")]
    private static partial Regex Setting();

    [GeneratedRegex(@"^\s*(-?\d+)\s*\.\.\s*(-?\d+)\s*$")]
    private static partial Regex Range();
}
