/*
 * Builds, once for each row type, a compiled function that makes a row and fills its columns from
 * a TableReader. Build strings together one Put per column that Column.Of lists; Value picks the
 * read and the conversion for each by the column's stored type, field type and attributes. The
 * reader only moves forward, so the column order must be the order in the bytes.
 */
using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Rules.Tables;

/// <summary>Reads the columns of a class, with code that is put together once.</summary>
static class RowReader<T> where T : class, new()
{
    /// <summary>
    /// Runs Build when the class is first used for a T; a column that can't be built fails there,
    /// wrapped in a TypeInitializationException.
    /// </summary>
    public static readonly Func<TableReader, T> Read = Build();

    static Func<TableReader, T> Build()
    {
        var reader = Expression.Parameter(typeof(TableReader), "reader");
        var row = Expression.Variable(typeof(T), "row");
        // The bare row at the end is the value of the block, and so what the function returns.
        Expression[] steps =
        [
            Expression.Assign(row, Expression.New(typeof(T))),
            .. Column.Of(typeof(T)).Select(column => column.Put(row, Value(column, reader))),
            row,
        ];
        return Expression.Lambda<Func<TableReader, T>>(Expression.Block([row], steps), reader).Compile();
    }

    static Expression Value(Column column, Expression reader)
    {
        // Comes before the lookup by name, since the reader has one generic method for enums and
        // none named after each.
        if (column.Stored.IsEnum)
            return Expression.Call(reader, nameof(TableReader.ReadEnum), [column.Stored]);
        // The stored type's name picks the method: Single calls ReadSingle. A type with no such
        // method fails while building, not while reading.
        var value = Expression.Call(reader, "Read" + column.Stored.Name, null);
        if (column.Type == typeof(Vector4))
        {
            var converter = column.Field.IsDefined(typeof(ColourAttribute))
                ? nameof(BaseTemplate.ConvertStringToVectorColor)
                : nameof(BaseTemplate.ConvertStringToVector);
            return Expression.Call(typeof(BaseTemplate), converter, null, value);
        }
        if (column.Field.GetCustomAttribute<WholeAttribute>() is { } whole)
        {
            if (column.Type == typeof(bool))
                return Expression.NotEqual(value, Expression.Constant(0));
            // Multiply needs the same type on both sides, so the number becomes a float first: 250
            // with a Worth of 0.5 gives 125. Other types ignore Worth.
            var converted = Expression.Convert(value, column.Type);
            return column.Type == typeof(float) ? Expression.Multiply(converted, Expression.Constant(whole.Worth)) : converted;
        }
        // Turns frames into seconds at 30 a second: 45 becomes 1.5.
        return column.Field.IsDefined(typeof(FramesAttribute))
            ? Expression.Divide(value, Expression.Constant(30f))
            : value;
    }
}
