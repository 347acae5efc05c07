using Engine.Core;

namespace Game.App;

/// <summary>Keeps the world of the open scene: the object with the tag "World".</summary>
public sealed class VezObjectManager : MonoSingleton<VezObjectManager>
{
    const string WorldTag = "World";

    public GameObject? World { get; private set; }

    /// <summary>Takes up the scene's world. False if it has none.</summary>
    public bool CreateWorld()
    {
        if (!CreateLobbyWorld())
            return false;
        World!.Transform.Find("FX")?.GameObject.SetActive(true);
        return true;
    }

    /// <summary>Takes up the scene's world, and leaves its effects as they are. False if it has none.</summary>
    public bool CreateLobbyWorld()
    {
        RemoveWorld();
        World = GameObjectFactory.FindRootGameObject(WorldTag);
        if (!World)
        {
            VezLogManager.Error("Faild to Create World");
            return false;
        }
        World.Transform.SetParent(Transform, keepWorld: true); // it outlives its scene until this manager lets it go
        VezRendererManager.SetWorld(World);
        return true;
    }

    public void RemoveWorld()
    {
        if (!World)
            return;
        VezRendererManager.ClearWorld();
        Destroy(World);
        World = null;
    }

    protected override void OnDisable() => RemoveWorld();
}
