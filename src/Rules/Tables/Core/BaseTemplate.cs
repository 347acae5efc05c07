using System.Globalization;
using System.Numerics;

namespace Rules.Tables;

/// <summary>A table of game rules or texts. Its rows only change when all tables are read again.</summary>
public abstract class BaseTemplate
{
    protected const string SameKeyError = "Same key has already been added ";

    /// <summary>The file that holds the rows, below "Template/".</summary>
    public virtual string FileName => GetType().Name;

    /// <summary>All files that the game may ask for: two of them, or one for each language, in a few cases.</summary>
    public virtual IReadOnlyList<string> FileNames => [FileName];

    /// <summary>The class whose fields are the columns of the file.</summary>
    public abstract Type RowType { get; }

    public abstract eTemplateType GetTemplateType();

    public abstract void Clear();

    public abstract bool IsEmpty();

    public void Load() => LoadBinFile();

    /// <summary>Reads the file, unless there are rows already.</summary>
    protected virtual void LoadBinFile()
    {
    }

    protected static IEnumerable<T> ReadRows<T>(byte[] bytes) where T : class, new()
    {
        var reader = new TableReader(bytes);
        while (!reader.IsAtEnd)
            yield return RowReader<T>.Read(reader);
    }

    protected static void AddByKey<T>(OrderedDictionary<uint, T> rows, uint id, T row)
    {
        if (!rows.TryAdd(id, row))
            throw new InvalidDataException(SameKeyError + id);
    }

    /// <summary>Up to four numbers between commas. What is no number counts 0, and so does a text without a comma.</summary>
    public static Vector4 ConvertStringToVector(string szValueString)
    {
        var vector = Vector4.Zero;
        if (!szValueString.Contains(','))
            return vector;
        var parts = szValueString.Split(',');
        for (var i = 0; i < Math.Min(parts.Length, 4); i++)
            vector[i] = float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
                ? value
                : 0;
        return vector;
    }

    public static Vector3 ConvertStringToVector3(string szValueString) =>
        ConvertStringToVector(szValueString).AsVector3();

    public static Vector4 ConvertStringToVectorColor(string szValueString) =>
        ConvertStringToVector(szValueString) / 255;

    /// <summary>The member of that exact name or number, or several between commas. Throws if there is none.</summary>
    public static T StringToEnum<T>(string szType) where T : struct, Enum
    {
        if (string.IsNullOrEmpty(szType))
            VezLogManager.Error("{0} EMPTY OR NULL{1}", typeof(T).FullName, szType);
        return Enum.Parse<T>(szType);
    }
}
