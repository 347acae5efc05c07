using System.Collections;
using Engine.Core;
using Game.Battle;
using Game.DevTools;
using Game.Render;
using Game.Stage;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// The root of all managers: the first scene's canvas makes it, and it makes the others in their order. It keeps what
/// has to outlive a change of scenes.
/// </summary>
public sealed partial class VezGameSystem : MonoSingleton<VezGameSystem>
{
    const int FramesBetweenCollections = 300;

    // Milliseconds. Without a window those frames are over before the last collection is.
    const int LeastBetweenCollections = 4000;
    long nextCollection;
    const float SecondsToPatience = 5;

    GameOption? m_gameOption;

    /// <summary>All managers are there.</summary>
    public bool IsManagerInitialized { get; private set; }

    /// <summary>The full name of the manager that was added last.</summary>
    public string CurrentLoadingManager { get; private set; } = "";

    /// <summary>The menu that the lobby opens when the player gets there.</summary>
    public LobbyModeType LobbyMode { get; set; }

    /// <summary>Seconds that the last duel took.</summary>
    public float PVPBattleTime { get; set; }

    /// <summary>The bar of the boss has run empty on the screen.</summary>
    public bool IsBossHPZero { get; set; }

    /// <summary>The player was asked to leave.</summary>
    public bool IsUserKick { get; set; }

    /// <summary><see cref="LocalService"/>, without starting the game for the asking.</summary>
    public static bool IsStandAlone => IsInstance() && Instance.LocalService;

    /// <summary>Plays without servers.</summary>
    public bool LocalService
    {
        get;
        set
        {
            if (field = value)
                VezLogManager.Info("Game Started in Stnadadlone mode");
        }
    }

    public BuildVersionInfo BuildVersionInfo { get; private set; } = null!;

    /// <summary>Applies what the player has chosen; null before the start.</summary>
    public static GameOption? GameOption => IsInstance() ? Instance.m_gameOption : null;

    protected override void Init()
    {
        VezLogManager.Debug("VezGameSystem Init");
        m_gameOption = GameObject.Add<GameOption>();
        BuildVersionInfo = GameObject.Add<BuildVersionInfo>();
        GameObject.MakePersistent();
        StartRoutine(CoLoad());
    }

    IEnumerator CoLoad()
    {
        ComponentFactory.AddChildComponent<Logger>(Transform).LogDistributeLevel =
            CommandManager.IsAllowed ? LogDistributeLevelType.All : LogDistributeLevelType.Disabled;
        AddManager<VezProxyManager>();
        AddManager<VezRendererManager>();
        AddManager<VezAndroidManager>();
        AddManager<VezObjectManager>();
        AddManager<VezSceneManager>();
        AddManager<VezDataManager>();
        AddManager<VezUIManager>();
        GameObject.Add<ModelDialogs>();
        AddManager<VezPathManager>();
        m_gameOption!.InitOption();
        yield return QRVUtility.RunQRVProcess(); // it may tell where the bundles are
        AddManager<VezAssetBundleManager>();
        // The title fetches the bundles and the tables. It may ask the player first, and says itself what takes long.
        yield return Wait.Until(() => VezAssetBundleManager.Instance.IsPreloadComplete);
        AddManager<TableLoader>();
        yield return Wait.Until(() => TableLoader.Instance.IsDoneLoad);
        VezDataManager.InitNetworkData();
        AddManager<VezControllerManager>();
        yield return WaitFor("the controller", () => VezControllerManager.Instance.IsDoneLoad);
        AddManager<VezPlayerManager>();
        AddManager<VezEffectManager>();
        AddManager<VezSoundManager>();
        yield return WaitFor("the sounds", () => VezSoundManager.Instance.IsDoneLoad);
        AddManager<VezCameraManager>();
        AddManager<CommandManager>();
        AddManager<VezEventSceneManager>();
        AddManager<VezTimeManager>();
        AddManager<VezNetworkManger>();
        AddManager<VezLoginManager>();
        AddManager<VezTermsOptionManager>();
        AddManager<VezTutorialManager>();
        AddManager<VezSessionManager>();
        AddManager<VezGameServicesManager>();
        AddManager<VezBadgeManager>();
        IsManagerInitialized = true;
    }

    /// <summary>
    /// Makes the next manager below this object. If somebody has used it before its turn, it is there already and only
    /// moves here.
    /// </summary>
    void AddManager<T>() where T : MonoSingleton<T>, new()
    {
        CurrentLoadingManager = typeof(T).FullName!;
        if (!MonoSingleton<T>.IsInstance())
        {
            ComponentFactory.AddChildComponent<T>(Transform);
            return;
        }
        VezLogManager.Warning(CurrentLoadingManager + " is duplicated");
        GameObjectFactory.AddChild(GameObject, MonoSingleton<T>.Instance.GameObject);
    }

    /// <summary>Waits until something is so, and writes to the log what for if that takes long.</summary>
    /// <param name="meanwhile">In each frame that it waits.</param>
    internal static IEnumerator WaitFor(string what, Func<bool> isThere, Action? meanwhile = null)
    {
        var patience = Time.RealNow + SecondsToPatience;
        while (!isThere())
        {
            meanwhile?.Invoke();
            if (Time.RealNow > patience)
            {
                Log.Warning($"The start still waits for {what}");
                patience = double.PositiveInfinity;
            }
            yield return Wait.Frame;
        }
    }

    protected override void OnFrame()
    {
        CountFrames();
        if (m_isAway)
            StayAway();
        if (Time.Frame % FramesBetweenCollections != 0 || Environment.TickCount64 < nextCollection)
            return;
        nextCollection = Environment.TickCount64 + LeastBetweenCollections;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}
