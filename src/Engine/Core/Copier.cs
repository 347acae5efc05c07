using System.Numerics;

namespace Engine.Core;

/// <summary>Copies object trees. First all objects are made, then their values go over, then the copy wakes.</summary>
static class Copier
{
    // The copies of this run; each original knows the place of its own. Nothing is looked up.
    static readonly List<EngineObject> made = [];
    static int run;

    public static T Copy<T>(T original, Transform? parent, Vector3? position, Quaternion? rotation)
        where T : EngineObject
    {
        var source = original switch
        {
            GameObject o => o,
            Component c => c.GameObject,
            _ => throw new ArgumentException($"{original} is no object of a scene"),
        };
        if (source.IsDestroyed)
            throw new ArgumentException("a destroyed object can't be copied");
        var (root, counterpart) = CopyTree(source, original);
        root.Name = source.Name + "(Clone)";
        if (parent)
            root.Transform.Attach(parent);
        else
            World.Current.AddRoot(root);
        if (position is { } at)
            root.Transform.Position = at;
        if (rotation is { } turn)
            root.Transform.Rotation = turn;
        root.RefreshActive();
        return (T)counterpart;
    }

    /// <summary>A copy that is in no scene yet.</summary>
    public static (GameObject Root, EngineObject Counterpart) CopyTree(GameObject source, EngineObject wanted)
    {
        run++;
        var root = Make(source);
        Fill(source, root);
        var counterpart = MoveOver(wanted)!;
        made.Clear();
        run++;
        return (root, (EngineObject)counterpart);
    }

    static GameObject Make(GameObject source)
    {
        var copy = new GameObject(source.Transform.CopyAlone(), source.Name);
        Register(source, copy);
        Register(source.Transform, copy.Transform);
        var components = source.Components;
        copy.Reserve(components.Length);
        foreach (var component in components)
        {
            var twin = component.Class.New();
            copy.Append(twin);
            Register(component, twin);
        }
        var children = source.Transform.ChildCount;
        copy.Transform.ReserveChildren(children);
        for (var i = 0; i < children; i++)
            Make(source.Transform.GetChild(i).GameObject).Transform.Attach(copy.Transform);
        return copy;
    }

    static void Fill(GameObject source, GameObject copy)
    {
        copy.Tag = source.Tag;
        copy.Layer = source.Layer;
        copy.SetActive(source.ActiveSelf);
        var from = source.Components;
        var to = copy.Components;
        for (var i = 0; i < from.Length; i++)
        {
            to[i].Enabled = from[i].Enabled;
            from[i].Class.Copy(from[i], to[i]);
        }
        for (var i = 0; i < source.Transform.ChildCount; i++)
            Fill(source.Transform.GetChild(i).GameObject, copy.Transform.GetChild(i).GameObject);
    }

    static void Register(EngineObject original, EngineObject copy)
    {
        original.CopyRun = run;
        original.CopyIndex = made.Count;
        made.Add(copy);
    }

    /// <summary>
    /// The counterpart in the copy of something in the original, or the thing itself if it is outside.
    /// </summary>
    public static object? MoveOver(object? original) =>
        original is EngineObject o && o.CopyRun == run ? made[o.CopyIndex] : original;
}
