using Engine.Core;
using Game.App;

namespace Game.Stage;

/// <summary>Loads cut-scenes, and knows which ones play.</summary>
public sealed class VezEventSceneManager : MonoSingleton<VezEventSceneManager>
{
    const string Folder = "EventScene/", RootName = "Event_Scenes";
    const float SharperTextures = -1.5f;

    readonly Dictionary<string, EventScene> m_cachedEvent = [];
    readonly List<EventScene> m_playingScene = [], m_playingOtherScenes = [];

    /// <summary>
    /// The object below which loaded cut-scenes stand. It belongs to the scene, and they end with it.
    /// </summary>
    public Transform EventSceneRoot => field
        ? field
        : field = (World.Current.Roots.FirstOrDefault(root => root.Name == RootName) ?? new(RootName)).Transform;

    /// <summary>Whether one plays that tells something: talks and the pause wait for those.</summary>
    public bool IsAnyScenePlaying() => m_playingScene.Count > 0;

    /// <summary>It waits to be played, and is the same one until the scene ends. Null if there is none of that name.</summary>
    public EventScene? LoadEventScene(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (m_cachedEvent.TryGetValue(name, out var known) && known)
        {
            known.GameObject.SetActive(true);
            return known;
        }
        if (!Content.Exists<GameObject>(Folder + name)
            || VezAssetBundleManager.Instantiate(Folder + name, EventSceneRoot)?.Get<EventScene>() is not { } scene)
            return null;
        scene.m_disableAfterStop = true;
        return m_cachedEvent[name] = scene;
    }

    /// <summary>Reads one that may be played in the middle of a fight.</summary>
    public static void PreloadEventScene(string name) => VezAssetBundleManager.ResourcesLoad<GameObject>(Folder + name);

    /// <summary>The stage's own of that name, or else the one that all share. Null for "0".</summary>
    public EventScene? FindEventScene(string? name) =>
        name is null or "0" or ""
            ? null
            : VezStageManager.Instance.GetEventScene(name)?.Get<EventScene>() ?? LoadEventScene(name);

    /// <summary>The cut-scene in which the hero enters a stage.</summary>
    public EventScene? LoadStageStartScene() =>
        LoadOfHero(MyHero.hero_id, "Start", VezStageManager.Instance.GetStartEventPoint());

    public EventScene? LoadStageEndScene() =>
        LoadOfHero((uint)Actors.GetMainPlayerType(), "End", VezStageManager.Instance.GetEndEventPoint());

    EventScene? LoadOfHero(uint hero, string moment, Transform? point)
    {
        var scene = LoadEventScene($"Event_{Tables.PC.GetPCInfo(hero)?.m_szModelFile}_{moment}");
        if (scene && point)
        {
            scene.Transform.Position = point.Position;
            scene.Transform.Rotation = point.Rotation;
        }
        return scene;
    }

    public void RegistPlayScene(EventScene ev)
    {
        var list = ListOf(ev);
        if (list.Contains(ev))
            return;
        list.Add(ev);
        if (list == m_playingScene && list.Count == 1)
            ShowAsCutScene(true);
    }

    public void UnregistPlayScene(EventScene ev)
    {
        var list = ListOf(ev);
        if (!list.Remove(ev))
            return;
        if (list == m_playingScene && list.Count == 0)
            ShowAsCutScene(false);
        Bus?.OnRebindAttackButtonAnimator();
    }

    List<EventScene> ListOf(EventScene ev) =>
        ev.Name.Contains("_CUT") || ev.Name.Contains("_Start") || ev.Name.Contains("_End")
            ? m_playingScene
            : m_playingOtherScenes;

    static void ShowAsCutScene(bool isSo)
    {
        Actors.SetShadowReceive(!isSo);
        Actors.SetMipMapBias(isSo ? SharperTextures : 0);
        VezRendererManager.GetEnvironment()?.ChangeRampMap(isSo);
    }

    public void StopAllPlayingScene()
    {
        foreach (var scene in m_playingScene.Concat(m_playingOtherScenes).Where(scene => scene).ToList())
            scene.StopScene();
        m_playingScene.Clear();
        m_playingOtherScenes.Clear();
    }

    public void OnStartGameScene() => m_cachedEvent.Clear();

    /// <summary>A scene ends, and its cut-scenes with it: there is nothing left for them to put back.</summary>
    public void ClearGameScene()
    {
        foreach (var scene in m_playingScene.Concat(m_playingOtherScenes))
            scene.Abandon();
        m_cachedEvent.Clear();
        m_playingScene.Clear();
        m_playingOtherScenes.Clear();
    }
}
