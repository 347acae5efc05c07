using System.Numerics;
using Engine.Core;

namespace Game.App;

public static class GameObjectFactory
{
    /// <summary>All active objects that have no parent.</summary>
    public static List<GameObject> GetRootGameObject() => [.. World.Current.Roots.Where(root => root.ActiveSelf)];

    /// <summary>The first of those with that tag.</summary>
    public static GameObject? FindRootGameObject(string tag) => GetRootGameObject().Find(root => root.Tag == tag);

    /// <summary>The first of that name among the object itself and what is active below it.</summary>
    public static GameObject? FindChildGameObject(GameObject? top, string name) =>
        FindChildGameObjects(top, name).FirstOrDefault();

    /// <summary>All that have one of the names, in the order of the tree.</summary>
    public static List<GameObject> FindChildGameObjects(GameObject? top, params string[] names) =>
        top ? [.. top.GetAllBelow<Transform>().Select(t => t.GameObject).Where(o => names.Contains(o.Name))] : [];

    /// <summary>Puts the child at the parent's origin, on the parent's layer.</summary>
    public static void AddChild(GameObject parent, GameObject child)
    {
        var transform = child.Transform;
        transform.SetParent(parent.Transform, keepWorld: false);
        transform.LocalPosition = default;
        transform.LocalRotation = Quaternion.Identity;
        transform.LocalScale = Vector3.One;
        child.Layer = parent.Layer;
    }

    /// <summary>The object and all below it, inactive ones too.</summary>
    public static void SetLayerRecursively(GameObject top, int layer)
    {
        top.Layer = layer;
        for (var i = 0; i < top.Transform.ChildCount; i++)
            SetLayerRecursively(top.Transform.GetChild(i).GameObject, layer);
    }
}
