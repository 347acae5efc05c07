using System.Collections.Concurrent;
using System.Reflection;
using Engine.Core;

namespace Engine.Assets.Templates;

/// <summary>
/// What holds fields and operations that an element can name: the components and records around it. No owner stands for
/// something that is not known, so that what seems to be missing may be there.
/// </summary>
sealed record Scope(object? Owner, Scope? Outer)
{
    public static readonly Scope Unknown = new(null, null);

    /// <summary>All around from the inside out, up to what is not known.</summary>
    public static IEnumerable<object> Owners(Scope? from)
    {
        for (; from is { Owner: { } owner }; from = from.Outer)
            yield return owner;
    }

    public static bool IsOpen(Scope? from) => from != null && (from.Owner == null || IsOpen(from.Outer));
}

/// <summary>Connects the objects of a tree with each other.</summary>
static class Wiring
{
    static readonly ConcurrentDictionary<Type, List<MethodInfo>> methods = [];

    /// <summary>Puts an object into the field of that name that is nearest around it.</summary>
    /// <param name="own">The component whose element says so: the object may have others of its kind.</param>
    public static void Wire(GameObject made, Component? own, Place place, string name, Scope? around)
    {
        if (FindField(place, name, around) is var (owner, member))
            Put(owner, member, made, place, own);
    }

    /// <summary>The nearest field "m_field" or "Owner.m_field"; null if it may be one of something unknown.</summary>
    static (object Owner, Member Field)? FindField(Place place, string name, Scope? around)
    {
        var dot = name.IndexOf('.');
        var (wanted, field) = dot < 0 ? (null, name) : (name[..dot], name[(dot + 1)..]);
        foreach (var owner in Scope.Owners(around))
            if ((wanted == null || owner.GetType().Name == wanted) && Member.Find(owner.GetType(), field) is { } member)
                return (owner, member);
        if (Scope.IsOpen(around))
            return null;
        var known = Scope.Owners(around)
            .SelectMany(o => Member.All(o.GetType()).Keys.Select(k => wanted == null ? k : $"{o.GetType().Name}.{k}"));
        throw place.Error($"nothing around has a field {name}{Nearest.Hint(name, known)}");
    }

    /// <summary>Puts the object, its transform or its component into a field, as the field's class says.</summary>
    public static void Put(object owner, Member member, GameObject target, Place place, Component? own = null)
    {
        var type = member.ElementType ?? member.Type;
        object?[] parts = [target, target.Transform, own, .. target.Components];
        var value = Array.Find(parts, type.IsInstanceOfType);
        if (value == null)
            throw place.Error($"{owner.GetType().Name}.{member.Name} wants a {type.Name}, and {target.Name} has none");
        if (member.ElementType != null)
            member.Append(owner, value);
        else
            member.Set(owner, value);
    }

    /// <summary>The record of a field around, made if need be; of a list, always its next one.</summary>
    public static object? OpenRecord(Place place, string name, Scope? around)
    {
        if (FindField(place, name, around) is not var (owner, member))
            return null;
        var type = member.ElementType ?? member.Type;
        if (!type.IsDefined(typeof(RecordAttribute), true))
            throw place.Error(
                $"{owner.GetType().Name}.{member.Name} holds no record; use wire for objects and components");
        if (member.ElementType == null && member.Get(owner) is { } open)
            return open;
        var record = Activator.CreateInstance(type)!;
        if (member.ElementType != null)
            member.Append(owner, record);
        else
            member.Set(owner, record);
        return record;
    }

    /// <summary>
    /// Binds an event of the object to an operation of the nearest component that has it: "OnClickBuy(3)".
    /// </summary>
    public static void Bind(GameObject made, Setting setting, Scope? inside, Theme theme)
    {
        var name = setting.Name["on.".Length..];
        var signals = made.Components.ToArray().SelectMany(c => SignalsOf(c)).ToList();
        if (signals.Find(s => s.Name == name).Signal is not { } signal)
        {
            var hint = Nearest.Hint(name, signals.Select(s => s.Name));
            throw setting.Place.Error($"{made.Name} has no event {name}{hint}");
        }
        var open = setting.Value.IndexOf('(');
        var operation = open < 0 ? setting.Value : setting.Value[..open];
        var constant = open < 0 ? "" : setting.Value[(open + 1)..].TrimEnd(')').Trim();
        foreach (var target in Scope.Owners(inside).OfType<Component>())
        {
            var fitting = MethodsOf(target.GetType()).FindAll(m => m.Name == operation);
            if (fitting.Count == 0)
                continue;
            if (constant != "")
            {
                var taking = fitting.Find(m => Taken(m) != null)
                    ?? throw Wrong($"{target.GetType().Name}.{operation} takes no value, so leave out ({constant})");
                signal.Bind(target, taking, Values.Read(Taken(taking)!, constant, theme), false);
            }
            else if (fitting.Find(m => Takes(m, signal.ValueType)) is { } withValue)
            {
                signal.Bind(target, withValue, null, true);
            }
            else
            {
                var plain = fitting.Find(m => Taken(m) == null)
                    ?? throw Wrong($"{target.GetType().Name}.{operation} takes {Values.NameOf(Taken(fitting[0])!)}; " +
                        $"write {operation}(VALUE)");
                signal.Bind(target, plain, null, false);
            }
            return;
        }
        if (Scope.IsOpen(inside))
            return;
        var known = Scope.Owners(inside)
            .OfType<Component>()
            .SelectMany(target => MethodsOf(target.GetType()))
            .Select(m => m.Name);
        throw Wrong($"nothing around has an operation {operation}{Nearest.Hint(operation, known)}");

        ContentException Wrong(string what) => setting.Place.Error($"{setting.Name}: {what}");
    }

    static bool Takes(MethodInfo operation, Type? value) =>
        value != null && Taken(operation)?.IsAssignableFrom(value) == true;

    /// <summary>The class of the one value that an operation takes.</summary>
    static Type? Taken(MethodInfo operation) => operation.GetParameters() is [var only] ? only.ParameterType : null;

    static IEnumerable<(string Name, IBindable Signal)> SignalsOf(Component component) =>
        CopyPlan.ContentFields(component.GetType(), typeof(Component))
            .Where(f => typeof(IBindable).IsAssignableFrom(f.FieldType))
            .Select(f => (f.Name, (IBindable)f.GetValue(component)!));

    static List<MethodInfo> MethodsOf(Type type) => methods.GetOrAdd(type, FindMethods);

    static List<MethodInfo> FindMethods(Type type)
    {
        const BindingFlags own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = new List<MethodInfo>();
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
            found.AddRange(at.GetMethods(own).Where(m => !m.IsSpecialName && m.GetParameters().Length <= 1));
        return found;
    }
}
