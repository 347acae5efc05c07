using Rules.Tables;

namespace Tools.Compile.Tables;

/// <summary>The rows of all tables, as the sources below content/Template have them.</summary>
sealed class TableSet
{
    public const string Folder = "Template/";

    /// <summary>What players read as help. It names figures of the tables.</summary>
    public const string Articles = "Pages/Articles/";

    /// <summary>Texts that were written in place of their ids get the numbers from here on.</summary>
    const int FirstOwnText = 1_000_000_000;

    /// <summary>The table that a [Name] in a source means, and the file that its rows go to.</summary>
    public sealed record Part(BaseTemplate Table, string File, IReadOnlySet<string> Columns)
    {
        /// <summary>As sources call it.</summary>
        public string Name => File[..^"Template".Length];

        /// <summary>The column by which rows are named.</summary>
        public string Key { get; } = Columns.FirstOrDefault(column => column is "m_uID" or "m_uiID", "");

        public List<SourceRow> Rows { get; } = [];
    }

    readonly Dictionary<string, Part> parts = [];
    readonly Dictionary<(string, string), string> ownTexts = [];
    readonly Action<ContentException> mistake;
    Names common = new();

    public TableSet(Action<ContentException> mistake)
    {
        this.mistake = mistake;
        foreach (var table in Tables)
            if (table is StringTemplate)
                Add(table, nameof(StringTemplate), ["m_uID", .. Languages.Keys]);
            else
                foreach (var file in table.FileNames)
                    Add(table, file, [.. Column.Of(table.RowType).Select(c => c.Name)]);

        void Add(BaseTemplate table, string file, HashSet<string> columns) =>
            parts.Add(file[..^"Template".Length], new(table, file, columns));
    }

    /// <summary>Languages by the names of their columns, with the files of their texts.</summary>
    public static IReadOnlyDictionary<string, string> Languages { get; } =
        new StringTemplate().FileNames.ToDictionary(file => file.Split('_')[1]);

    /// <summary>One of each table that there is.</summary>
    public static IEnumerable<BaseTemplate> Tables { get; } =
    [
        .. from type in typeof(BaseTemplate).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(BaseTemplate)) && !type.IsAbstract
           select (BaseTemplate)Activator.CreateInstance(type)!,
    ];

    public IReadOnlyCollection<Part> Parts => parts.Values;

    public Part this[string name] => parts[name];

    public Part this[eTemplateType table] => parts.Values.First(p => p.Table.GetTemplateType() == table);

    /// <summary>Reads the files in the order in which their rows shall stand.</summary>
    public void Read(IEnumerable<(string Path, string Text)> sources)
    {
        // Twice: what a row says of another is known from the first time.
        var files = sources.OrderBy(s => Path.GetFileName(s.Path) != "Common.tsv").ToList();
        Read(files, static (_, _, _) => 1.0, static _ => { });
        var rows = parts.Values.SelectMany(part => part.Rows, (part, row) => (Key: (part.Name, row[part.Key]), row))
            .DistinctBy(one => one.Key).ToDictionary(one => one.Key, one => one.row);
        foreach (var part in parts.Values)
            part.Rows.Clear();
        Read(files, Of, mistake);
        new Supply(this).Write();
        foreach (var part in parts.Values.ToList())
            if (part.Table is not StringTemplate)
                TakeTexts(part);

        object Of(string table, string id, string column) =>
            rows.GetValueOrDefault((table, id))?.Values.GetValueOrDefault(column)
            ?? throw new FormatException($"there is no {column} of {table} {id}");
    }

    void Read(List<(string Path, string Text)> files, Func<string, string, string, object> of, Action<ContentException> mistake)
    {
        common = new() { Of = of };
        foreach (var (path, text) in files)
            new SourceFile(path, common, ColumnsOf, Add, mistake, parts.Keys).Read(text);

        IReadOnlySet<string>? ColumnsOf(string table) => parts.GetValueOrDefault(table)?.Columns;
        void Add(string table, SourceRow row) => parts[table].Rows.Add(row);
    }

    /// <summary>An article, with what its formulas in braces make of the tables.</summary>
    public string Fill(string article, string text) => string.Join('\n', text.Split('\n').Select((line, i) =>
    {
        try
        {
            return Formula.Text(common.Fill(line));
        }
        catch (FormatException e)
        {
            mistake(new Place(article, i + 1).Error(e.Message));
            return line;
        }
    }));

    /// <summary>Words in place of a text id go to the texts: "English | Korean".</summary>
    void TakeTexts(Part part)
    {
        var columns = Column.Of(part.Table.RowType)
            .Where(c => Reference.Of(c)?.Table == eTemplateType.eString).ToList();
        foreach (var row in part.Rows)
            foreach (var column in columns)
            {
                var words = row[column.Name];
                var middle = words.IndexOf('|');
                if (middle > 0)
                    row.Values[column.Name] = IdOf(words[..middle].Trim(), words[(middle + 1)..].Trim(), row.Place);
            }
    }

    /// <summary>The id of a text that stands in a row of another table, which is added when it is met first.</summary>
    string IdOf(string english, string korean, Place place)
    {
        if (ownTexts.TryGetValue((english, korean), out var known))
            return known;
        var id = (FirstOwnText + ownTexts.Count).ToString();
        ownTexts.Add((english, korean), id);
        this[eTemplateType.eString].Rows.Add(new(place,
            new() { ["m_uID"] = id, ["English"] = english, ["Korean"] = korean }));
        return id;
    }
}
