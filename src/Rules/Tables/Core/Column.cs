using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Rules.Tables;

/// <summary>
/// A column of a table file. The fields of the row's class declare them: those of its base class first, then the others
/// as they stand there. Whoever reads, writes or checks a table goes by this list.
/// </summary>
public sealed class Column
{
    static readonly Dictionary<Type, IReadOnlyList<Column>> known = [];

    readonly Func<Expression, Expression, Expression> put;

    Column(FieldInfo field, Type type, string name, Func<Expression, Expression, Expression> put)
    {
        Name = name;
        Field = field;
        Type = type;
        this.put = put;
        Stored = type == typeof(Vector4) ? typeof(string) : type;
        if (field.IsDefined(typeof(WholeAttribute)))
            Stored = typeof(int);
    }

    /// <summary>As the header of the source calls it.</summary>
    public string Name { get; }

    /// <summary>Holds the value, alone or with those of other columns.</summary>
    public FieldInfo Field { get; }

    /// <summary>What the row holds.</summary>
    public Type Type { get; }

    /// <summary>What the file holds: int, uint, float, bool, string, or an enumeration whose names stand there.</summary>
    public Type Stored { get; }

    public static IReadOnlyList<Column> Of(Type row)
    {
        lock (known)
            return known.TryGetValue(row, out var columns) ? columns : known[row] = [.. Walk(row)];
    }

    /// <summary>Puts a value into a row.</summary>
    internal Expression Put(Expression row, Expression value) => put(row, value);

    static IEnumerable<Column> Walk(Type row)
    {
        var fields = new Queue<FieldInfo>(
            from field in row.GetFields(BindingFlags.Public | BindingFlags.Instance)
            where !field.IsDefined(typeof(ComputedAttribute))
            orderby field.DeclaringType == row, field.MetadataToken
            select field);
        while (fields.TryDequeue(out var field))
        {
            if (field.GetCustomAttribute<CountAttribute>() is not { } several)
            {
                foreach (var column in Single(field))
                    yield return column;
                continue;
            }
            List<FieldInfo> turns = [field];
            while (several.Together
                && fields.TryPeek(out var next)
                && next.GetCustomAttribute<CountAttribute>() is { Together: true })
                turns.Add(fields.Dequeue());
            for (var i = 0; i < several.Count; i++)
                foreach (var turn in turns)
                    foreach (var column in Entry(turn, i, several.From))
                        yield return column;
        }
    }

    static IEnumerable<Column> Single(FieldInfo field) => IsRecord(field.FieldType)
        ? Inside(field.FieldType, "", row => Expression.Field(row, field))
        : [new(field, field.FieldType, field.Name, (row, value) => Expression.Assign(Expression.Field(row, field), value))];

    /// <summary>The columns of one entry of an array, a list or a map.</summary>
    static IEnumerable<Column> Entry(FieldInfo field, int index, int firstKey)
    {
        var name = $"{field.Name}{index + 1}";
        var place = Expression.Constant(index);
        if (field.FieldType.IsArray)
            return [new(field, field.FieldType.GetElementType()!, name, (row, value) =>
                Expression.Assign(Expression.ArrayAccess(Expression.Field(row, field), place), value))];
        var inside = field.FieldType.GetGenericArguments();
        if (inside is [var keys, var values])
        {
            var key = Enum.GetValues(keys).GetValue(firstKey + index)!;
            return [new(field, values, key.ToString()!, (row, value) =>
                Expression.Call(Expression.Field(row, field), "Add", null, Expression.Constant(key), value))];
        }
        if (IsRecord(inside[0]))
            return Inside(inside[0], $"{index + 1}", row => Expression.Property(Expression.Field(row, field), "Item", place));
        return [new(field, inside[0], name, (row, value) => Expression.Call(Expression.Field(row, field), "Add", null, value))];
    }

    static bool IsRecord(Type type) => type.IsClass && type != typeof(string);

    /// <summary>The columns of a record that belongs to the row.</summary>
    static IEnumerable<Column> Inside(Type record, string ending, Func<Expression, Expression> find) =>
        from column in Of(record)
        select new Column(column.Field, column.Type, column.Name + ending, (row, value) => column.put(find(row), value));
}
