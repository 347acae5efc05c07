using System.Numerics;
using Engine.Core;

namespace Game.App;

public static class GameObjectFactory
{
    /// <summary>The first active object with that tag that has no parent.</summary>
    public static GameObject? FindRootGameObject(string tag)
    {
        foreach (var root in World.Current.Roots)
            if (root.Tag == tag && root.ActiveSelf)
                return root;
        return null;
    }

    /// <summary>Puts the child at the parent's origin, on the parent's layer.</summary>
    public static void AddChild(GameObject parent, GameObject child)
    {
        var transform = child.Transform;
        transform.SetParent(parent.Transform, keepWorld: false);
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (default, Quaternion.Identity, Vector3.One);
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
