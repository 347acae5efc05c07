using System.Reflection;
using Engine.Core;
using Engine.UI;

namespace Engine.Assets.Templates;

/// <summary>
/// Makes the prototype of an object tree from its elements. Wires, references and event bindings come last, when every
/// object is there. With <see cref="Problems"/> set it goes on after a mistake and lists them all.
/// </summary>
sealed class TemplateBuilder(Theme theme)
{
    readonly List<Action> later = [];

    /// <summary>Filled instead of throwing at the first mistake.</summary>
    public List<ContentException>? Problems { get; init; }

    /// <summary>Every value that went into a property, for the check that copies inherit it.</summary>
    public List<(Component Owner, Member Property, Node Node)> Written { get; } = [];

    /// <summary>The components of the tree with the elements that they came from.</summary>
    public List<(Component Component, Node Node)> Made { get; } = [];

    public GameObject Build(Node root, string name)
    {
        var top = Make(root, null, null);
        if (root["name"] == null)
            top.Name = name;
        foreach (var step in later)
            step();
        return top;
    }

    GameObject Make(Node node, Transform? parent, Scope? around)
    {
        var type = node.Tag is "Object" or "Scene" ? null : FindType(node, node.Tag);
        var isRect = parent is RectTransform || type != null && type.IsDefined(typeof(UsesRectAttribute), true) || Placement.NeedsRect(node);
        var made = new GameObject(isRect ? new RectTransform() : new Transform(), node.Tag);
        if (parent)
        {
            made.Transform.Attach(parent);
            made.Layer = parent.GameObject.Layer;
        }

        var inside = around;
        if (type != null)
            inside = AddComponent(made, type, node, inside);
        foreach (var child in node.Children)
            if (child.Tag == "With" && Try(child, () => child["is"] ?? throw child.Error("With needs is=\"COMPONENT\"")) is { } added && FindType(child, added) is { } more)
                inside = AddComponent(made, more, child, inside);
        object? record = null;
        if (node["record"] is { } field)
            record = Try(node, () => Wiring.OpenRecord(node, field, around));
        var forWires = record == null ? around : new(record, around);
        if (record != null)
            inside = new(record, inside);

        foreach (var (name, value) in node.Attributes)
            Try(node, () => Apply(made, type == null ? null : made.Components[0], record, node, name, value, forWires, inside));
        foreach (var child in node.Children)
            if (child.Tag == "With")
                FillWith(made, child, inside);
            else
                Make(child, made.Transform, inside);
        return made;
    }

    Scope AddComponent(GameObject made, Type type, Node node, Scope? outer)
    {
        var component = made.Add(type);
        Made.Add((component, node));
        return new(component, outer);
    }

    void FillWith(GameObject made, Node with, Scope? inside)
    {
        if (Made.Find(m => m.Node == with).Component is not { } component)
            return;
        foreach (var (name, value) in with.Attributes)
            if (name != "is")
                Try(with, () => Apply(made, component, null, with, name, value, inside, inside));
        if (with.Children is [var inner, ..])
            Try(inner, () => throw inner.Error("nothing stands inside a With"));
    }

    void Apply(GameObject made, Component? component, object? record, Node node, string name, string value, Scope? forWires, Scope? inside)
    {
        switch (name)
        {
            case "name": made.Name = value; return;
            case "tag": made.Tag = value; return;
            case "layer":
                made.Layer = Layers.Find(value) is >= 0 and var layer ? layer : throw node.Error($"there is no layer {value}{Nearest.Hint(value, Layers.Names)}");
                return;
            case "active": made.SetActive(Read<bool>(node, name, value)); return;
            case "record": return;
            case "wire":
                foreach (var part in Values.Split(value))
                    later.Add(() => Try(node, () => Wiring.Wire(made, node, part, forWires)));
                return;
        }
        if (name.StartsWith("on.", StringComparison.Ordinal))
        {
            later.Add(() => Try(node, () => Wiring.Bind(made, node, name[3..], value, inside, theme)));
            return;
        }
        if (component is not null && Member.Find(component.GetType(), name) is { } member)
            Fill(made, component, member, node, value);
        else if (record != null && Member.Find(record.GetType(), name) is { } part)
            Fill(made, record, part, node, value);
        else if (!InPlace(made, node, name, value))
            throw node.Error($"{component?.GetType().Name ?? "an object"} has no {name}{Nearest.Hint(name, NamesFor(component, record))}");
    }

    static IEnumerable<string> NamesFor(params ReadOnlySpan<object?> owners)
    {
        List<string> names = ["name", "tag", "layer", "active", "wire", "record", .. Placement.Words];
        foreach (var owner in owners)
            if (owner != null)
                names.AddRange(Member.All(owner.GetType()).Keys);
        return names;
    }

    static bool InPlace(GameObject made, Node node, string name, string value)
    {
        try
        {
            return Placement.Apply(made.Transform, name, value);
        }
        catch (FormatException e)
        {
            throw node.Error($"{name}: {e.Message}");
        }
    }

    // ---- Values

    T Read<T>(Node node, string name, string value) => (T)ReadValue(node, name, typeof(T), value)!;

    object? ReadValue(Node node, string name, Type type, string value) => Wiring.ReadValue(node, name, type, value, theme);

    void Fill(GameObject made, object owner, Member member, Node node, string value)
    {
        var element = member.ElementType;
        var kind = element ?? member.Type;
        if (value.StartsWith('.') && (typeof(EngineObject).IsAssignableFrom(kind) || kind.IsInterface))
        {
            // A path in the tree; assets never begin with a dot.
            later.Add(() => Try(node, () => Point(made, owner, member, node, value)));
            return;
        }
        if (element == null)
        {
            member.Set(owner, ReadOne(node, member.Name, kind, value));
        }
        else
        {
            var items = Values.Split(value);
            var array = Array.CreateInstance(element, items.Length);
            for (var i = 0; i < items.Length; i++)
                array.SetValue(ReadOne(node, member.Name, element, items[i]), i);
            member.Set(owner, member.Type.IsArray ? array : Activator.CreateInstance(member.Type, array));
        }
        if (owner is Component component && member.IsProperty)
            Written.Add((component, member, node));
    }

    object? ReadOne(Node node, string name, Type type, string value)
    {
        if (!Content.IsKind(type) || type == typeof(string))
            return ReadValue(node, name, type, value);
        if (value.Length == 0)
            return null;
        // A missing picture or sound is shown by a stand-in; it must not cost the whole screen.
        if (Content.Find(type, value) == null)
            Report(node.Error($"{name}: there is no {type.Name} {value}"), isFatal: false);
        return Content.Load(type, value);
    }

    static void Point(GameObject made, object owner, Member member, Node node, string path)
    {
        var target = Walk(made.Transform, path) ?? throw node.Error($"{member.Name}: nothing stands at {path}");
        Wiring.Put(owner, member, target.GameObject, node);
    }

    static Transform? Walk(Transform from, string path)
    {
        Transform? at = from;
        foreach (var step in path.Split('/'))
        {
            if (at is null)
                return null;
            at = step switch { "." or "" => at, ".." => at.Parent, _ => at.Find(step) };
        }
        return at;
    }

    // ---- Mistakes

    Type? FindType(Node node, string name)
    {
        if (TypeNames.Find(name) is { } type)
            return type;
        Report(node.Error($"there is no component {name}{Nearest.Hint(name, TypeNames.All)}"), isFatal: true);
        return null;
    }

    void Report(ContentException problem, bool isFatal)
    {
        if (Problems != null)
            Problems.Add(problem);
        else if (isFatal)
            throw problem;
    }

    void Try(Node node, Action step) => Try(node, () => { step(); return 0; });

    T? Try<T>(Node node, Func<T> step)
    {
        try
        {
            return step();
        }
        catch (ContentException e) when (Problems != null)
        {
            Problems.Add(e);
            return default;
        }
        catch (Exception e) when (e is not ContentException)
        {
            // A property that refuses a value says why.
            var reason = e is TargetInvocationException { InnerException: { } inner } ? inner : e;
            Report(node.Error(reason.Message), isFatal: true);
            return default;
        }
    }
}
