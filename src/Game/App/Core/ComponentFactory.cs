using System.Numerics;
using Engine.Core;

namespace Game.App;

public static class ComponentFactory
{
    /// <summary>A component on a new object, which is named after its class and lies at the origin of its parent.</summary>
    public static T AddChildComponent<T>(Transform? parent = null) where T : Component, new()
    {
        var child = new GameObject(typeof(T).FullName!, parent);
        child.Transform.Rotation = Quaternion.Identity;
        return child.Add<T>(); // last, so that it finds its parent when it is created
    }

    /// <summary>The first on the parent or on what is active below it; a new child gets one if there is none.</summary>
    public static T GetChildComponent<T>(GameObject parent) where T : Component, new() =>
        parent.GetBelow<T>() ?? AddChildComponent<T>(parent.Transform);
}
