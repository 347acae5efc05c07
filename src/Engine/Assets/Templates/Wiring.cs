using System.Reflection;
using Engine.Core;

namespace Engine.Assets.Templates;

/// <summary>What holds fields and operations that an element can name: the components and records around it.</summary>
sealed record Scope(object Owner, Scope? Outer);

/// <summary>Connects the objects of a tree with each other.</summary>
static class Wiring
{
    /// <summary>Puts an object into the field of that name that is nearest around it.</summary>
    public static void Wire(GameObject made, Node node, string name, Scope? around)
    {
        var (owner, member) = FindField(node, name, around);
        Put(owner, member, made, node);
    }

    static (object Owner, Member Field) FindField(Node node, string name, Scope? around)
    {
        var dot = name.IndexOf('.');
        var (owner, field) = dot < 0 ? (null, name) : (name[..dot], name[(dot + 1)..]);
        for (var scope = around; scope != null; scope = scope.Outer)
            if ((owner == null || scope.Owner.GetType().Name == owner) && Member.Find(scope.Owner.GetType(), field) is { } member)
                return (scope.Owner, member);
        var known = new List<string>();
        for (var scope = around; scope != null; scope = scope.Outer)
            known.AddRange(Member.All(scope.Owner.GetType()).Keys.Select(k => owner == null ? k : $"{scope.Owner.GetType().Name}.{k}"));
        throw node.Error($"nothing around has a field {name}{Nearest.Hint(name, known)}");
    }

    /// <summary>Puts the object, its transform or its component into a field, as the field's class says.</summary>
    public static void Put(object owner, Member member, GameObject target, Node node)
    {
        var type = member.ElementType ?? member.Type;
        object? value = type == typeof(GameObject) ? target
            : type.IsInstanceOfType(target.Transform) ? target.Transform
            : target.Components.ToArray().FirstOrDefault(type.IsInstanceOfType);
        if (value == null)
            throw node.Error($"{owner.GetType().Name}.{member.Name} wants a {type.Name}, and {target.Name} has none");
        if (member.ElementType != null)
            member.Append(owner, value);
        else
            member.Set(owner, value);
    }

    /// <summary>The record of a field around, made if need be; of a list, always its next one.</summary>
    public static object OpenRecord(Node node, string name, Scope? around)
    {
        var (owner, member) = FindField(node, name, around);
        var type = member.ElementType ?? member.Type;
        if (!type.IsDefined(typeof(RecordAttribute), true))
            throw node.Error($"{owner.GetType().Name}.{member.Name} holds no record; use wire for objects and components");
        if (member.ElementType == null && member.Get(owner) is { } open)
            return open;
        var record = Activator.CreateInstance(type)!;
        if (member.ElementType != null)
            member.Append(owner, record);
        else
            member.Set(owner, record);
        return record;
    }

    /// <summary>Binds an event of the object to an operation of the nearest component: "OnClickBuy(3)".</summary>
    public static void Bind(GameObject made, Node node, string name, string call, Scope? inside, Theme theme)
    {
        var signals = made.Components.ToArray().SelectMany(c => SignalsOf(c)).ToList();
        if (signals.Find(s => s.Name == name).Signal is not { } signal)
            throw node.Error($"there is no event {name} here{Nearest.Hint(name, signals.Select(s => s.Name))}");
        var open = call.IndexOf('(');
        var operation = open < 0 ? call : call[..open];
        var constant = open < 0 ? null : call[(open + 1)..].TrimEnd(')').Trim();
        if (constant == "")
            constant = null;
        var known = new List<string>();
        for (var scope = inside; scope != null; scope = scope.Outer)
        {
            if (scope.Owner is not Component target)
                continue;
            var methods = MethodsOf(target.GetType());
            known.AddRange(methods.Select(m => m.Name));
            var fitting = methods.Where(m => m.Name == operation).ToList();
            if (fitting.Count == 0)
                continue;
            if (constant != null && fitting.Find(m => m.GetParameters().Length == 1) is { } withConstant)
                signal.Bind(target, withConstant, ReadValue(node, name, withConstant.GetParameters()[0].ParameterType, constant, theme), false);
            else if (constant == null && fitting.Find(m => m.GetParameters() is [var p] && signal.ValueType != null && p.ParameterType.IsAssignableFrom(signal.ValueType)) is { } withValue)
                signal.Bind(target, withValue, null, true);
            else if (constant == null && fitting.Find(m => m.GetParameters().Length == 0) is { } plain)
                signal.Bind(target, plain, null, false);
            else
                throw node.Error($"{target.GetType().Name}.{operation} does not take {(constant == null ? "what " + name + " gives" : $"one value ({constant})")}");
            return;
        }
        throw node.Error($"nothing around has an operation {operation}{Nearest.Hint(operation, known)}");
    }

    static IEnumerable<(string Name, IBindable Signal)> SignalsOf(Component component) =>
        CopyPlan.ContentFields(component.GetType(), typeof(Component))
            .Where(f => typeof(IBindable).IsAssignableFrom(f.FieldType))
            .Select(f => (f.Name, (IBindable)f.GetValue(component)!));

    static List<MethodInfo> MethodsOf(Type type)
    {
        var found = new List<MethodInfo>();
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
            found.AddRange(at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(m => !m.IsSpecialName && m.GetParameters().Length <= 1));
        return found;
    }

    public static object? ReadValue(Node node, string name, Type type, string value, Theme theme)
    {
        try
        {
            return Values.Read(type, value, theme);
        }
        catch (FormatException e)
        {
            throw node.Error($"{name}: {e.Message}");
        }
    }
}
