/*
 * Turns a tree of nodes into game objects with components and values. Make creates one object,
 * adds its components, fills them from the settings and then goes on to the children; Apply
 * decides where each setting goes. Wires, event bindings and paths in the tree wait in a list
 * until the whole tree stands, because they may name objects that are made later. Mistakes go to
 * the shared Problems, which either throws or lists them and lets the work go on, so the code must
 * cope with a null component or record.
 */
using Engine.Core;
using Engine.UI;

namespace Engine.Assets.Templates;

/// <summary>
/// Makes the prototype of an object tree from its elements. Wires, references and event bindings come last, when every
/// object is there.
/// </summary>
sealed class TemplateBuilder(Theme theme, Problems problems)
{
    /// <summary>
    /// What the settings of an element go to. No component although there should be one means
    /// that its class is not known.
    /// </summary>
    readonly record struct Target(
        GameObject Object, Component? Component, object? Record, bool IsPlain, Scope? Around, Scope? Inside);

    readonly List<Action> later = [];

    /// <summary>The components of the tree with the elements that they came from.</summary>
    public List<(Component Component, Node Node)> Made { get; } = [];

    /// <summary>Every value that went into a property, for the check that copies inherit it.</summary>
    public List<(Component Owner, Member Property, Setting Setting)> Written { get; } = [];

    /// <summary>The files of the assets that values named.</summary>
    public HashSet<string> Files { get; } = [];

    /// <summary>
    /// Makes the tree. <paramref name="around"/> is <see cref="Scope.Unknown"/> for a part that
    /// will stand in another tree.
    /// </summary>
    public GameObject Build(Node root, string name, Scope? around = null)
    {
        var top = Make(root, null, around);
        // A name setting on the root was already applied in Make and stays. Without one, the
        // object still has its tag as name and takes the given one.
        if (root["name"] == null)
            top.Name = name;
        // A step must not queue another one: adding to the list during this loop would make it
        // throw.
        foreach (var step in later)
            step();
        return top;
    }

    /// <summary>Adds a component to an object that was made otherwise, as an element With does.</summary>
    public void Extend(GameObject made, Node with)
    {
        // The scope holds just the new component and has nothing around it. If AddFurther reports
        // a mistake and returns null, no setting is read.
        if (AddFurther(made, with) is { } added)
            Fill(new(made, added, Record: null, IsPlain: false, Around: null, Inside: new(added, null)), with);
        foreach (var step in later)
            step();
        // Emptied so that the next call doesn't run these steps again.
        later.Clear();
    }

    GameObject Make(Node node, Transform? parent, Scope? around)
    {
        var isPlain = node.Tag is "Object" or "Scene";
        // An unknown class gives null, and when mistakes are listed the object is made all the
        // same, so that its children are checked too.
        var type = isPlain ? null : FindType(node.Place, node.Tag);
        // What holds a whole scene belongs to none of its parts.
        var isRect = node.Tag != "Scene" && (parent is RectTransform || IsOfUI(node) || node.Children.Exists(IsOfUI));
        var made = new GameObject(isRect ? new RectTransform() : new Transform(), node.Tag);
        if (parent)
        {
            // Attached and given the parent's layer before Fill, so that a layer setting of the
            // element has the last word.
            made.Transform.Attach(parent);
            made.Layer = parent.GameObject.Layer;
        }
        // Only the topmost rectangle gets the UI layer here; those below it inherit the layer of
        // their parent.
        if (isRect && parent is not RectTransform)
            made.Layer = Layers.UI;

        var component = Add(made, type, node);
        // A plain object opens no scope, so wires from its children go past it to the scope
        // around.
        var inside = isPlain ? around : new(component, around);
        var further = new List<(Component? Component, Node Node)>();
        // Each With is added before any setting is applied, so that the scope for the children
        // holds all components of this object.
        foreach (var with in node.Children.Where(c => c.Tag == "With"))
        {
            further.Add((AddFurther(made, with), with));
            inside = new(further[^1].Component, inside);
        }
        object? record = null;
        var outside = around;
        if (node.Find("record") is { } field)
        {
            // The record is opened in the scope around, not in the element's own. Then it goes in
            // front of both scopes, so that the element and its children see it first.
            record = problems.Try(() => Wiring.OpenRecord(field.Place, field.Value, around));
            outside = new(record, around);
            inside = new(record, inside);
        }

        Fill(new(made, component, record, isPlain, outside, inside), node);
        foreach (var (one, with) in further)
        {
            // A With gets the inner scope as its surroundings, where the element itself gets the
            // outer one.
            Fill(new(made, one, Record: null, IsPlain: false, inside, inside), with);
            if (with.Children is [var inner, ..])
                problems.Add(inner.Error("nothing stands inside a With"));
        }
        // Children come after the element is filled, so its queued steps also run before theirs.
        foreach (var child in node.Children)
            if (child.Tag != "With")
                Make(child, made.Transform, inside);
        return made;
    }

    /// <summary>
    /// A tag without a known class makes the comparison null == true, which is false.
    /// </summary>
    static bool IsOfUI(Node node) =>
        Placement.NeedsRect(node) || TypeNames.Find(node.Tag)?.IsDefined(typeof(UsesRectAttribute), true) == true;

    Component? Add(GameObject made, Type? type, Node node)
    {
        if (type == null)
            return null;
        var component = made.Add(type);
        Made.Add((component, node));
        return component;
    }

    Component? AddFurther(GameObject made, Node with)
    {
        if (with.Find("is") is { } name)
            return Add(made, FindType(name.Place, name.Value), with);
        problems.Add(with.Error("With needs is=\"COMPONENT\""));
        return null;
    }

    Type? FindType(Place place, string name)
    {
        if (TypeNames.Find(name) is { } type)
            return type;
        problems.Add(place.Error($"there is no component {name}{Nearest.Hint(name, TypeNames.All.Append("Object"))}"));
        return null;
    }

    // ---- Settings

    void Fill(Target target, Node node)
    {
        // Each setting has a Try of its own, so when mistakes are listed a bad value doesn't keep
        // the next from being read.
        foreach (var setting in node.Settings)
            if (!IsOfUnknownRecord(target, node, setting))
                problems.Try(setting, () => Apply(target, setting));
    }

    /// <summary>A cell by itself can't know the fields of a record that it opens in whoever uses it.</summary>
    static bool IsOfUnknownRecord(Target target, Node node, Setting setting) =>
        target.Record == null
            && node["record"] != null
            && !NamesFor(target).Contains(setting.Name)
            && !setting.Name.StartsWith("on.", StringComparison.Ordinal);

    /// <summary>
    /// The order decides who gets a name: fixed words, events, the component, its record, then
    /// placement. A component with a member called size therefore takes that setting from the
    /// rectangle. An unknown name is reported only if the class is known or the object plain;
    /// otherwise the missing class has already been reported.
    /// </summary>
    void Apply(Target target, Setting setting)
    {
        var (name, value, place) = setting;
        switch (name)
        {
            case "name":
                target.Object.Name = value;
                return;
            case "tag":
                target.Object.Tag = value;
                return;
            case "layer":
                var layer = Layers.Find(value);
                if (layer < 0)
                    throw place.Error($"there is no layer {value}{Nearest.Hint(value, Layers.Names)}");
                target.Object.Layer = layer;
                return;
            case "active":
                target.Object.SetActive((bool)Values.Read(typeof(bool), value, theme)!);
                return;
            case "wire":
                // One step for each name in the value, so that a wire that fails doesn't hide the
                // others when mistakes are listed.
                foreach (var field in Values.Split(value))
                    later.Add(() => problems.Try(setting,
                        () => Wiring.Wire(target.Object, target.Component, place, field, target.Around)));
                return;
            case "record" or "is": // read before the others, in Make
                return;
        }
        if (name.StartsWith("on.", StringComparison.Ordinal))
            later.Add(() => problems.Try(setting, () => Wiring.Bind(target.Object, setting, target.Inside, theme)));
        else if (Find(target.Component, name) is { } own)
            Write(target.Object, target.Component!, own, setting);
        else if (Find(target.Record, name) is { } part)
            Write(target.Object, target.Record!, part, setting);
        else if (!Placement.Apply(target.Object.Transform, name, value)
            && (target.IsPlain || target.Component is not null))
        {
            var owner = target.Component?.GetType().Name ?? "an object";
            throw place.Error($"{owner} has no {name}{Nearest.Hint(name, NamesFor(target))}");
        }
    }

    static Member? Find(object? owner, string name) => owner == null ? null : Member.Find(owner.GetType(), name);

    /// <summary>
    /// Serves the hints and also IsOfUnknownRecord. A new fixed word in Apply belongs here too, or
    /// it is silently skipped on an element whose record can't be opened.
    /// </summary>
    static IEnumerable<string> NamesFor(Target target)
    {
        List<string> names = ["name", "tag", "layer", "active", "wire", "record", .. Placement.Words];
        foreach (var owner in new[] { target.Component, target.Record })
            if (owner != null)
                names.AddRange(Member.All(owner.GetType()).Keys);
        return names;
    }

    // ---- Values

    void Write(GameObject made, object owner, Member member, Setting setting)
    {
        var element = member.ElementType;
        var kind = element ?? member.Type;
        if (setting.Value.StartsWith('.') && (typeof(EngineObject).IsAssignableFrom(kind) || kind.IsInterface))
        {
            // A path in the tree; assets never begin with a dot.
            later.Add(() => problems.Try(setting, () => Point(made, owner, member, setting)));
            return;
        }
        if (element == null)
        {
            member.Set(owner, ReadOne(setting, kind, setting.Value));
        }
        else
        {
            var items = Values.Split(setting.Value);
            var array = Array.CreateInstance(element, items.Length);
            for (var i = 0; i < items.Length; i++)
                array.SetValue(ReadOne(setting, element, items[i]), i);
            // The variable has the type Array, so it reaches the list's constructor as a single
            // argument; an object[] would be spread over several. The new list or array replaces
            // the old one.
            member.Set(owner, member.Type.IsArray ? array : Activator.CreateInstance(member.Type, array));
        }
        // Values written to fields or records are not noted, and paths in the tree have returned
        // above.
        if (owner is Component component && member.IsProperty)
            Written.Add((component, member, setting));
    }

    object? ReadOne(Setting setting, Type type, string value)
    {
        if (!Content.IsKind(type) || type == typeof(string))
            return Values.Read(type, value, theme);
        // An empty value means no asset and is no mistake.
        if (value.Length == 0)
            return null;
        if (Content.Find(type, value) is { } file)
            Files.Add(file.FullPath);
        else if (problems.AreListed) // the game shows a stand-in: a missing picture must not cost the whole screen
        {
            var hint = Nearest.Hint(value, Content.NamesOf(type));
            throw setting.Place.Error($"{setting.Name}: there is no {type.Name} {value}{hint}");
        }
        return Content.Load(type, value) ?? Content.StandIn(type);
    }

    static void Point(GameObject made, object owner, Member member, Setting path)
    {
        Transform? at = made.Transform;
        // "../Door/Handle" goes to the parent, then to Door, then to Handle. Once a step finds
        // nothing, the rest are passed over and the error below names the whole path.
        foreach (var step in path.Value.Split('/'))
            if (at)
                at = step switch { "." or "" => at, ".." => at.Parent, _ => at.Find(step) };
        if (!at)
            throw path.Place.Error($"{member.Name}: nothing stands at {path.Value}");
        Wiring.Put(owner, member, at.GameObject, path.Place);
    }
}
