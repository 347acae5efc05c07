using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Game.Tables;

/// <summary>
/// A column of a table file. The fields of the row's class declare them: those of its base class first, then the others
/// as they stand there. Whoever reads, writes or checks a table goes by this list.
/// </summary>
public sealed class Column
{
    /// <summary>As the header of the source calls it.</summary>
    public required string Name { get; init; }

    /// <summary>The field that holds the value, alone or with others.</summary>
    public required FieldInfo Field { get; init; }

    /// <summary>What the row holds.</summary>
    public required Type Type { get; init; }

    /// <summary>What the file holds: int, uint, float, bool, string or the enumeration whose names stand there.</summary>
    public required Type Stored { get; init; }

    /// <summary>Puts a value into a row.</summary>
    internal required Func<Expression, Expression, Expression> Put { get; init; }

    static readonly Dictionary<Type, IReadOnlyList<Column>> known = [];

    public static IReadOnlyList<Column> Of(Type row)
    {
        lock (known)
            return known.TryGetValue(row, out var columns) ? columns : known[row] = [.. Walk(row)];
    }

    static IEnumerable<Column> Walk(Type row)
    {
        var fields = row.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(f => !f.IsDefined(typeof(ComputedAttribute)))
            .OrderBy(f => f.DeclaringType == row).ThenBy(f => f.MetadataToken).ToList();
        for (var i = 0; i < fields.Count; i++)
        {
            var field = fields[i];
            if (field.GetCustomAttribute<CountAttribute>() is not { } several)
            {
                if (IsRecord(field.FieldType))
                    foreach (var column in Inside(field.FieldType, "", owner => Expression.Field(owner, field)))
                        yield return column;
                else
                    yield return One(field, field.FieldType, field.Name, (owner, value) => Expression.Assign(Expression.Field(owner, field), value));
                continue;
            }
            List<FieldInfo> turns = [field];
            while (several.Together && i + 1 < fields.Count && fields[i + 1].GetCustomAttribute<CountAttribute>() is { Together: true })
                turns.Add(fields[++i]);
            for (var n = 0; n < several.Count; n++)
                foreach (var turn in turns)
                    foreach (var column in Entry(turn, n, several))
                        yield return column;
        }
    }

    /// <summary>The columns of one entry of an array, a list or a map.</summary>
    static IEnumerable<Column> Entry(FieldInfo field, int index, CountAttribute several)
    {
        var type = field.FieldType;
        if (type.IsArray)
            return [One(field, type.GetElementType()!, $"{field.Name}{index + 1}", (owner, value) =>
                Expression.Assign(Expression.ArrayAccess(Expression.Field(owner, field), Expression.Constant(index)), value))];
        var inside = type.GetGenericArguments();
        var add = type.GetMethod("Add")!;
        if (inside is [var keys, var values])
        {
            var key = Enum.ToObject(keys, several.From + index);
            return [One(field, values, key.ToString()!, (owner, value) =>
                Expression.Call(Expression.Field(owner, field), add, Expression.Constant(key), value))];
        }
        if (!IsRecord(inside[0]))
            return [One(field, inside[0], $"{field.Name}{index + 1}", (owner, value) => Expression.Call(Expression.Field(owner, field), add, value))];
        return Inside(inside[0], $"{index + 1}", owner => Expression.Property(Expression.Field(owner, field), "Item", Expression.Constant(index)));
    }

    static bool IsRecord(Type type) => type.IsClass && type != typeof(string);

    /// <summary>The columns of a record that belongs to the row.</summary>
    static IEnumerable<Column> Inside(Type record, string ending, Func<Expression, Expression> find) =>
        from column in Of(record)
        select new Column
        {
            Name = column.Name + ending, Field = column.Field, Type = column.Type, Stored = column.Stored,
            Put = (owner, value) => column.Put(find(owner), value),
        };

    static Column One(FieldInfo field, Type type, string name, Func<Expression, Expression, Expression> put) => new()
    {
        Name = name, Field = field, Type = type, Put = put,
        Stored = field.IsDefined(typeof(WholeAttribute)) ? typeof(int) : type == typeof(Vector4) ? typeof(string) : type,
    };
}
