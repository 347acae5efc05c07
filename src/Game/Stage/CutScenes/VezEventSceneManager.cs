using Engine.Core;
using Game.App;

namespace Game.Stage;

/// <summary>Cut-scenes.</summary>
public sealed class VezEventSceneManager : MonoSingleton<VezEventSceneManager>
{
    const string Folder = "EventScene/";

    readonly Dictionary<string, EventScene> m_loaded = [];

    /// <summary>It waits to be played, and is the same one until the scene ends. Null if there is none of that name.</summary>
    public EventScene? LoadEventScene(string name)
    {
        if (m_loaded.TryGetValue(name, out var known) && known)
            return known;
        if (name == "" || VezAssetBundleManager.ResourcesLoad<GameObject>(Folder + name) is not { } template || template.Get<EventScene>() is not { } original)
            return null;
        var scene = m_loaded[name] = Instantiate(original, Transform);
        scene.StopScene();
        return scene;
    }

    public bool IsAnyScenePlaying()
    {
        foreach (var scene in m_loaded.Values)
            if (scene && scene.IsPlaying)
                return true;
        return false;
    }

    public void StopAllPlayingScene()
    {
        foreach (var scene in m_loaded.Values)
            scene.StopScene();
    }

    /// <summary>A scene ends, and its cut-scenes with it.</summary>
    public void ClearGameScene()
    {
        foreach (var scene in m_loaded.Values)
            Destroy(scene.GameObject);
        m_loaded.Clear();
    }
}
