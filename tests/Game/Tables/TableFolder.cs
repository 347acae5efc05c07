using System.Text;
using Rules.Tables;

namespace Game.Tests;

/// <summary>Content with table files of a test's own.</summary>
sealed class TableFolder : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("tables-").FullName;

    public string Root => root;

    public TableFolder() => Directory.CreateDirectory(Path.Combine(root, "Template"));

    /// <summary>Writes a file from its columns: numbers, true and false, and texts.</summary>
    public TableFolder Write(string name, params ReadOnlySpan<object> columns)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        foreach (var column in columns)
            switch (column)
            {
                case uint number: writer.Write(number); break;
                case int number: writer.Write(number); break;
                case float number: writer.Write(number); break;
                case bool flag: writer.Write(flag); break;
                default: writer.Write(column.ToString()!); break;
            }
        return Write(name, stream.ToArray());
    }

    /// <summary>A file for every table that there is, each with one row of plain values.</summary>
    public TableFolder WriteAll()
    {
        Tables.CreateTemplate();
        for (var type = eTemplateType.eActiveOption; type < eTemplateType.eMax; type++)
        {
            var table = Tables.GetTemplate(type)!;
            foreach (var file in table.FileNames)
                Write(file, [.. Column.Of(table.RowType).Select(column => PlainValue(column.Stored))]);
        }
        Write("CommonEffectTemplate", "Tag", "Fx/Tag", 0f, 0f, 0, 0, "", "", "");
        return Write("BannedWordTemplate", "Normal", 1, "word", "Nickname", 0);
    }

    static object PlainValue(Type type)
    {
        if (type == typeof(string))
            return "x";
        return type.IsEnum ? Enum.GetNames(type)[0] : Activator.CreateInstance(type)!;
    }

    public TableFolder Write(string name, byte[] bytes)
    {
        File.WriteAllBytes(Path.Combine(root, "Template", name + ".bytes"), bytes);
        Content.Open(root); // forgets what it has read
        return this;
    }

    public void Dispose()
    {
        Content.Open();
        Directory.Delete(root, recursive: true);
    }
}
