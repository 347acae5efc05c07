using System.Numerics;
using Engine.Core;

namespace Game.App;

public static class ComponentFactory
{
    /// <summary>A component of an object; none for no object.</summary>
    public static T? GetComponent<T>(GameObject? go, IfNotExist ifNotExist) where T : Component, new()
    {
        if (!go)
            return null;
        return ifNotExist == IfNotExist.AddNew ? go.GetOrAdd<T>() : go.Get<T>();
    }

    /// <summary>
    /// A component on a new object, which is named after its class and lies at the origin of its parent.
    /// </summary>
    public static T AddChildComponent<T>(Transform? parent = null) where T : Component, new()
    {
        var child = new GameObject(typeof(T).FullName!, parent);
        child.Transform.Rotation = Quaternion.Identity;
        return child.Add<T>(); // last, so that it finds its parent when it is created
    }

    /// <summary>The first on the parent or on what is active below it; a new child gets one if there is none.</summary>
    public static T GetChildComponent<T>(GameObject parent) where T : Component, new() =>
        parent.GetBelow<T>() ?? AddChildComponent<T>(parent.Transform);

    /// <summary>All on the parent and below it. Where one has to be added, a new child gets it.</summary>
    public static List<T> GetChildComponents<T>(GameObject parent, bool includeInactive, IfNotExist ifNotExist)
        where T : Component, new()
    {
        var found = parent.GetAllBelow<T>(includeInactive);
        if (found.Count == 0 && ifNotExist == IfNotExist.AddNew)
            found.Add(AddChildComponent<T>(parent.Transform));
        return found;
    }
}
