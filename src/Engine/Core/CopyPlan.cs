using System.Collections;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine.Core;

/// <summary>
/// Compiles, once for each class, how its values go into a copy: references into the copied tree are moved over, lists,
/// arrays and records become new ones, everything else is taken as it is.
/// </summary>
static class CopyPlan
{
    static readonly MethodInfo moveOver = typeof(Copier).GetMethod(nameof(Copier.MoveOver))!;

    /// <summary>The fields of a class, up to a base class, that belong to its content.</summary>
    public static IEnumerable<FieldInfo> ContentFields(Type type, Type? upTo)
    {
        const BindingFlags own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var at = type; at != null && at != upTo && at != typeof(object); at = at.BaseType)
            foreach (var field in at.GetFields(own))
                if (field.IsPublic || field.IsDefined(typeof(ContentAttribute)) || IsPublicProperty(at, field))
                    yield return field;
    }

    // The compiler calls the field behind "public int Count { get; set; }" "<Count>k__BackingField".
    static bool IsPublicProperty(Type type, FieldInfo field) =>
        field.IsDefined(typeof(CompilerGeneratedAttribute)) && field.Name.IndexOf('>') is > 0 and var end &&
        type.GetProperty(field.Name[1..end]) is { SetMethod.IsPublic: true, GetMethod.IsPublic: true };

    /// <summary>Copies all content fields of an object into another one of the same class.</summary>
    public static Action<object, object> Fields(Type type, Type? upTo)
    {
        ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object));
        ParameterExpression source = Expression.Variable(type), target = Expression.Variable(type);
        List<Expression> steps =
        [
            Expression.Assign(source, Expression.Convert(from, type)),
            Expression.Assign(target, Expression.Convert(to, type)),
        ];
        foreach (var field in ContentFields(type, upTo))
        {
            var value = Expression.Field(source, field);
            var place = Expression.Field(target, field);
            if (typeof(ICopied).IsAssignableFrom(field.FieldType))
                steps.Add(Expression.Call(typeof(CopyPlan), nameof(CopyInto), null, value, place));
            else if (field.IsInitOnly)
                AddReadOnly(field, value, place);
            else if (Value(field.FieldType, value) is { } copied)
                steps.Add(Expression.Assign(place, copied));
        }
        steps.Add(Expression.Empty());
        return Expression.Lambda<Action<object, object>>(Expression.Block([source, target], steps), from, to).Compile();

        // A list that can't be replaced is filled anew.
        void AddReadOnly(FieldInfo field, Expression value, Expression place)
        {
            if (!field.FieldType.IsArray && ElementOf(field.FieldType) is { } element)
                steps.Add(Expression.Call(typeof(CopyPlan), nameof(Refill), [element], value, place));
        }
    }

    /// <summary>An expression for the copy of a value; null for what a copy must not inherit.</summary>
    static Expression? Value(Type type, Expression value)
    {
        if (type.IsValueType || type == typeof(string) || type == typeof(byte[]))
            return value;
        if (typeof(Delegate).IsAssignableFrom(type) || type == typeof(Routine))
            return null;
        if (typeof(EngineObject).IsAssignableFrom(type)
            || type.IsInterface && !typeof(IEnumerable).IsAssignableFrom(type)
            || type == typeof(object))
            return Expression.Convert(Expression.Call(moveOver, value), type);
        if (ElementOf(type) is { } element)
        {
            var copy = type.IsArray ? nameof(CopyArray) : nameof(CopyList);
            return Expression.Call(typeof(CopyPlan), copy, [element], value);
        }
        if (type.IsDefined(typeof(RecordAttribute), inherit: true))
            return Expression.Call(typeof(CopyPlan), nameof(CopyRecord), [type], value);
        return typeof(IEnumerable).IsAssignableFrom(type) ? null : value;
    }

    /// <summary>What a list or an array holds; null for a single value, such as the bytes of a file.</summary>
    public static Type? ElementOf(Type type)
    {
        if (type == typeof(byte[]))
            return null;
        if (type.IsSZArray)
            return type.GetElementType();
        var isList = type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);
        return isList ? type.GetGenericArguments()[0] : null;
    }

    static void CopyInto(ICopied? from, ICopied? to)
    {
        if (from != null)
            to?.CopyFrom(from);
    }

    static T[]? CopyArray<T>(T[]? from)
    {
        if (from == null)
            return null;
        if (Element<T>.Copy is not { } copy)
            return (T[])from.Clone();
        var to = new T[from.Length];
        for (var i = 0; i < to.Length; i++)
            to[i] = copy(from[i]);
        return to;
    }

    static List<T>? CopyList<T>(List<T>? from)
    {
        if (from == null)
            return null;
        var to = new List<T>(from.Count);
        Refill(from, to);
        return to;
    }

    static void Refill<T>(List<T>? from, List<T>? to)
    {
        if (from == null || to == null)
            return;
        to.Clear();
        if (Element<T>.Copy is { } copy)
            foreach (var item in from)
                to.Add(copy(item));
        else
            to.AddRange(from);
    }

    static T? CopyRecord<T>(T? from) where T : class
    {
        if (from == null)
            return null;
        var record = RecordClass.Of(from.GetType());
        var to = record.New();
        record.Copy(from, to);
        return (T)to;
    }

    /// <summary>How one element of a list or an array is copied; null where it is taken as it is.</summary>
    static class Element<T>
    {
        public static readonly Func<T, T>? Copy = Make();

        static Func<T, T>? Make()
        {
            if (typeof(T).IsValueType || typeof(T) == typeof(string))
                return null;
            var item = Expression.Parameter(typeof(T));
            return Expression.Lambda<Func<T, T>>(Value(typeof(T), item) ?? item, item).Compile();
        }
    }

    sealed class RecordClass(Type type)
    {
        static readonly Dictionary<Type, RecordClass> known = [];

        public readonly Func<object> New = Expression.Lambda<Func<object>>(Expression.New(type)).Compile();
        public readonly Action<object, object> Copy = Fields(type, null);

        public static RecordClass Of(Type type)
        {
            if (!known.TryGetValue(type, out var found))
                known[type] = found = new(type);
            return found;
        }
    }
}

/// <summary>A value that a copy of its owner fills from the original's, instead of replacing it.</summary>
interface ICopied
{
    void CopyFrom(ICopied other);
}
