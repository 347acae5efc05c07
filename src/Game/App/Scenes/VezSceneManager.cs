using System.Collections;
using Engine.Core;
using Game.DevTools;
using Game.UI.Framework;
using Rules.Failures;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// Goes from one scene to another, behind a fade and past a loading picture. One load at a time: what is asked for
/// meanwhile is dropped.
/// </summary>
public sealed class VezSceneManager : MonoSingleton<VezSceneManager>
{
    const float FadeOut = 1.3f, FadeIn = 0.5f;
    const uint StageFailed = 296100001;

    // The share of a load's progress that opening the scene has; the rest is its preparation.
    const float OpeningShare = 0.1f;

    static readonly Dictionary<SceneType, Func<Transform, BaseScene>> scenes = new()
    {
        [SceneType.CI] = ComponentFactory.AddChildComponent<CIScene>,
        [SceneType.SplashScene] = ComponentFactory.AddChildComponent<SplashScene>,
        [SceneType.LoadingScene] = ComponentFactory.AddChildComponent<LoadingScene>,
        [SceneType.ArenaLoadingScene] = ComponentFactory.AddChildComponent<ArenaLoadingScene>,
        [SceneType.WorldBossLoadingScene] = ComponentFactory.AddChildComponent<WorldBossLoadingScene>,
        [SceneType.IntroScene] = ComponentFactory.AddChildComponent<IntroScene>,
        [SceneType.LobbyScene] = ComponentFactory.AddChildComponent<LobbyScene>,
        [SceneType.GameScene] = ComponentFactory.AddChildComponent<GameScene>,
        [SceneType.RaidScene] = ComponentFactory.AddChildComponent<RaidScene>,
        [SceneType.DailyInvasionScene] = ComponentFactory.AddChildComponent<DailyInvasionScene>,
        [SceneType.InfiniteTowerScene] = ComponentFactory.AddChildComponent<InfiniteTowerScene>,
        [SceneType.ReverseStoryScene] = ComponentFactory.AddChildComponent<ReverseStoryScene>,
        [SceneType.PVPScene] = ComponentFactory.AddChildComponent<PVPScene>,
        [SceneType.WorldBossScene] = ComponentFactory.AddChildComponent<WorldBossScene>,
        [SceneType.ArenaScene] = ComponentFactory.AddChildComponent<ArenaScene>,
    };

    SceneInfo? m_nextLoadingScene;

    /// <summary>The scene that loads now.</summary>
    public SceneInfo? CurrentLoadingScene { get; private set; }

    BaseScene? m_cCurrentScene;

    /// <summary>
    /// What the open scene does; null before the first. Never a destroyed one, so <c>?.</c> serves here.
    /// </summary>
    public static BaseScene? CurrentScene => IsInstance() && Instance.m_cCurrentScene ? Instance.m_cCurrentScene : null;

    public SceneType PriviousScene { get; private set; }

    /// <summary>The server of a match lets the battle begin.</summary>
    public bool bIsPVPSceneChange { get; set; }

    /// <summary>Set at the end of every load, for whoever clears it.</summary>
    public bool bIsLoadingComplete { get; set; }

    /// <summary>A scene loads, or its loading picture is shown and waits.</summary>
    public bool IsLoading => CurrentLoadingScene != null || m_nextLoadingScene != null;

    public bool IsCurrentSceneType(SceneType type) => CurrentScene?.GetSceneType() == type;

    public bool IsPvPScene() => IsCurrentSceneType(SceneType.ArenaScene) || IsCurrentSceneType(SceneType.PVPScene);

    /// <summary>Whether the open scene is played in step with others on a server.</summary>
    public bool IsSyncScene() =>
        IsCurrentSceneType(SceneType.ArenaScene) || IsCurrentSceneType(SceneType.WorldBossScene);

    /// <summary>Whether far things may be drawn with less detail in the open scene.</summary>
    public bool IsSceneUseLOD() => CurrentScene?.GetSceneType() is SceneType.GameScene or SceneType.PVPScene
        or SceneType.RaidScene or SceneType.DailyInvasionScene or SceneType.ArenaScene;

    public void OnSceneChange() => bIsPVPSceneChange = true;

    // ---- The scene that is open when the game starts

    protected override void OnStart()
    {
        if (CurrentScene == null && !IsLoading)
            StartRoutine(InitChangeScene(GetSceneType(World.Current.Scenes.Current)));
    }

    IEnumerator InitChangeScene(SceneType type)
    {
        ChangeScene(type);
        if (CurrentScene is not { } scene)
            yield break;
        yield return scene.PrepareSceneResource();
        scene.InitScene();
    }

    public static SceneType GetSceneType(string name) => name switch
    {
        "AnimationEvent" => SceneType.None,
        "Scene_CI" => SceneType.CI,
        "Scene_Splash" => SceneType.SplashScene,
        "Scene_Loading" => SceneType.LoadingScene,
        "Scene_Intro" => SceneType.IntroScene,
        "Scene_Lobby" => SceneType.LobbyScene,
        "Scene_ArenaLoading" => SceneType.ArenaLoadingScene,
        "Scene_WorldBossLoading" => SceneType.WorldBossLoadingScene,
        _ when name.StartsWith("Gallery_") => SceneType.None,
        _ when name.StartsWith("Scene_Raid_") => SceneType.RaidScene,
        _ when name.StartsWith("Scene_Day_") => SceneType.DailyInvasionScene,
        _ when name.StartsWith("Scene_PvP_") => SceneType.PVPScene,
        _ when name.StartsWith("Scene_Arena_") => SceneType.ArenaScene,
        _ => SceneType.GameScene,
    };

    // ---- Loading

    /// <param name="uID">The row of what is played there; 0 for places that have none.</param>
    public void LoadScene(SceneType type, uint uID)
    {
        if (IsLoading)
            return;
        try
        {
            LoadScene(new(type, uID), allowBundleDownload: false);
        }
        catch (BaseClientException unknownRow) when (IsBattle(type))
        {
            AbandonBattle(unknownRow.Message);
        }
    }

    /// <param name="allowBundleDownload">A scene whose bundle is not here is fetched on the way, instead of being
    /// refused.</param>
    public void LoadScene(SceneInfo target, bool allowBundleDownload)
    {
        if (IsLoading)
            return;
        var type = target.Type;
        var uID = target.ContextID;
        if (!target.IsValid && !(allowBundleDownload && target.NeedDownloadBytes > 0))
        {
            var why = $"Failed to find Scene \"{target.FileName}\" of {type} {uID}";
            if (IsBattle(type))
                AbandonBattle(why);
            else
                VezLogManager.Error("{0}", why);
            return;
        }
        if (GetLoadingSceneInfo(type) is { } between)
        {
            CurrentLoadingScene = between;
            m_nextLoadingScene = target;
        }
        else
            CurrentLoadingScene = target;
        var isTitle = type == SceneType.SplashScene;
        AutoFade.Instance.FadeWithAsyncAction(isTitle ? 0 : FadeOut, AsyncLoadScene, isTitle ? 0 : FadeIn);
        Notify(bus => bus.StartSceneLoading(type, uID));
    }

    static void Notify(Action<GameProxy> tell)
    {
        if (Bus is { } bus)
            tell(bus);
        else
            VezLogManager.Warning("Failed to notify scene loading because ProxyManager isn't ready");
    }

    /// <summary>Goes on to the next scene, once the loading picture has been shown long enough.</summary>
    public void LoadNextScene()
    {
        if (m_nextLoadingScene == null)
            return;
        CurrentLoadingScene = m_nextLoadingScene;
        m_nextLoadingScene = null;
        StartRoutine(AsyncLoadScene());
    }

    /// <summary>The loading picture on the way to a scene, or null where none is needed.</summary>
    SceneInfo? GetLoadingSceneInfo(SceneType target)
    {
        var between = target switch
        {
            SceneType.CI or SceneType.SplashScene when !IsCurrentSceneType(SceneType.SplashScene) => SceneType.None,
            SceneType.IntroScene => SceneType.None,
            SceneType.ArenaScene => SceneType.ArenaLoadingScene,
            SceneType.WorldBossScene => SceneType.WorldBossLoadingScene,
            _ => SceneType.LoadingScene,
        };
        return new SceneInfo(between, 0) is { IsValid: true } scene ? scene : null;
    }

    IEnumerator AsyncLoadScene()
    {
        var target = CurrentLoadingScene!;
        using var whole = new ProfilingScope("AsyncLoadScene \"{0}\"", target.FileName);
        var bundle = target.IsValid ? null : target.LoadBundle();
        while (VezAssetBundleManager.IsDownloading || bundle is { IsDone: false })
        {
            ShowLoadingProgress(bundle?.Progress ?? 0);
            yield return Wait.Frame;
        }
        if (!target.IsValid)
        {
            GiveUp(target);
            yield break;
        }
        CurrentScene?.ClearScene();
        MemoryScope.BeginNextScope();
        var opening = World.Current.Scenes.Load(target.FileName);
        while (!opening.IsDone)
        {
            ShowLoadingProgress(OpeningShare * opening.Progress);
            yield return Wait.Frame;
        }
        if (opening.Error != null)
            throw new ClientException.ResourceLoadFail(target.FileName);

        ChangeScene(target.Type);
        var scene = CurrentScene!;
        var preparation = VezAssetBundleManager.ProgressCoroutine(scene.PrepareSceneResource());
        while (!preparation.IsDone)
        {
            ShowLoadingProgress(OpeningShare + (1 - OpeningShare) * preparation.Progress);
            yield return Wait.Frame;
        }
        if (target.Type is not (SceneType.LoadingScene or SceneType.ArenaLoadingScene or SceneType.WorldBossLoadingScene))
            Bus?.OnHideLoadingProgress();
        yield return Wait.Frame;

        World.Current.AlignPhysics();
        Dice.BeginScene();
        try
        {
            scene.InitScene();
        }
        catch (BaseClientException broken) when (IsBattle(target.Type))
        {
            CurrentLoadingScene = null;
            AbandonBattle(broken.Message);
            yield break;
        }
        CurrentLoadingScene = null;
        Notify(bus => bus.SceneLoadComplate(target.Type, target.ContextID));
        RestartIfReserved(target.Type);
        bIsLoadingComplete = true;
        yield return Wait.Frame;

        VezDataManager.SaveBadgeToPlayerPrefs(); // a game that is killed has no other chance
        Preferences.Save();
        yield return MemoryScope.EndPrevScope();
    }

    /// <summary>
    /// The scene is not to be had. Where the last one is still open the player stays there; a loading picture has no
    /// way back.
    /// </summary>
    void GiveUp(SceneInfo target)
    {
        CurrentLoadingScene = null;
        m_nextLoadingScene = CurrentScene is LoadingScene ? target : null;
        var message = LocalizeSetting.GetText(ConstString.ASSETBUNDLE_DOWNLOAD_FAILED);
        if (m_nextLoadingScene == null)
            MessagePopupExtension.ConfirmDlg(message);
        else
            MessagePopupExtension.ConfirmDlg(message, LocalizeSetting.GetText(ConstString.COMMON_BUTTON_RETRY),
                LocalizeSetting.GetText(ConstString.COMMON_BUTTON_QUIT), true, LoadNextScene, World.Current.Quit);
    }

    static bool IsBattle(SceneType type) =>
        type >= SceneType.GameScene && type is not (SceneType.ArenaLoadingScene or SceneType.WorldBossLoadingScene);

    /// <summary>Gives up a stage that is not known, or can't be put up: the lobby says so.</summary>
    void AbandonBattle(string why)
    {
        VezLogManager.Error("{0}", why);
        Now.StopConsecutivePlay();
        Tutorials.DropStep();
        if (IsCurrentSceneType(SceneType.LobbyScene))
        {
            MessagePopupExtension.ConfirmDlg(StageFailed);
            return;
        }
        Screens.ReserveMessage(new ConfirmMessageDialog { message = TemplateExtension.GetText(StageFailed) });
        LoadScene(SceneType.LobbyScene, 0);
    }

    static void ShowLoadingProgress(float fPer) => Bus?.OnShowLoadingProgress(fPer);

    /// <summary>Puts the object of a kind of scene in the place of the last one. One of the same kind stays.</summary>
    void ChangeScene(SceneType type)
    {
        if (type == SceneType.None)
            return;
        if (IsCurrentSceneType(type))
        {
            VezLogManager.Warning("The same scene.{0} => {0}", type);
            return;
        }
        if (!scenes.TryGetValue(type, out var make))
        {
            VezLogManager.Error("Scene Type Check {0}", type);
            return;
        }
        PriviousScene = SceneType.None;
        if (CurrentScene is { } last)
        {
            PriviousScene = last.GetSceneType();
            last.ClearScene();
            Destroy(last.GameObject);
        }
        m_cCurrentScene = make(Transform);
        m_cCurrentScene.InitSessionCheck();
    }

    // ---- Restarts that had to wait for a load

    void RestartIfReserved(SceneType loaded)
    {
        if (VezGameSystem.IsInstance() && VezGameSystem.Instance.IsReserveRestartGame
            && (IsBattle(loaded) || loaded is SceneType.IntroScene or SceneType.LobbyScene))
            StartRoutine(Restart(VezGameSystem.Instance.RestartMessageId));
    }

    IEnumerator Restart(uint message)
    {
        yield return Wait.RealSeconds(message == 0 ? 4 : 3);
        if (message == 0)
            LoadeSplashScene();
        else
            MessagePopupExtension.ConfirmDlg(message, LoadeSplashScene);
    }

    void LoadeSplashScene() => LoadScene(SceneType.SplashScene, 0);
}
