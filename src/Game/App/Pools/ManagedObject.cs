using Engine.Core;

namespace Game.App;

/// <summary>A copy that is lent by a pool. Whoever is done with it gives it back instead of destroying it.</summary>
public class ManagedObject : Component
{
    /// <summary>The pool that lent it; none if it has been given away for good. Never a destroyed one.</summary>
    public ObjectPool? Pool { get => field ? field : null; internal set; }

    /// <summary>Puts the copy back as its template is, and out of sight.</summary>
    internal virtual void RestoreInstance(GameObject template)
    {
        GameObject.SetActive(false);
        Transform.SetParent(Pool!.Transform, keepWorld: false);
        var like = template.Transform;
        Transform.LocalPosition = like.LocalPosition;
        Transform.LocalRotation = like.LocalRotation;
        Transform.LocalScale = like.LocalScale;
        if (GameObject.Layer != template.Layer)
            GameObjectFactory.SetLayerRecursively(GameObject, template.Layer);
    }

    protected override void OnDestroy()
    {
        if (Pool is not { } pool)
            return;
        VezLogManager.Warning("Do not Destroy ManagedObject - '{0}'. use ObjectPoolManager.PushInstance().", Name);
        pool.DelInstance(this);
    }
}
