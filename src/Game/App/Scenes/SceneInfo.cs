using Engine.Core;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// Where a load leads: a kind of scene, and the row of the stage, raid or floor that is played there.
/// </summary>
public sealed class SceneInfo(SceneType type, uint uContextID)
{
    const uint Duel = 1, Arena = 2;

    public SceneType Type => type;

    public uint ContextID => uContextID;

    /// <summary>The scene's name among the content's scenes; "" if there is none.</summary>
    public string FileName { get; } = Path.GetFileName(Find(type, uContextID));

    /// <summary>The scene came with the game, or with a bundle that is here.</summary>
    public bool IsValid => FileName != "" && Scenes.Exists(FileName);

    /// <summary>Bytes to fetch before the scene can be opened; -1 if no bundle holds it.</summary>
    public long NeedDownloadBytes =>
        FileName == "" ? -1 : VezAssetBundleManager.IsAssetNeedDownload<GameObject>(Scenes.Folder + FileName);

    /// <summary>Fetches the bundle that holds the scene.</summary>
    public AsyncBundleRequest LoadBundle() =>
        VezAssetBundleManager.LoadBundleAsyncByAssetPath<GameObject>(Scenes.Folder + FileName);

    static string Find(SceneType type, uint id) => type switch
    {
        SceneType.CI => "Scene_CI",
        SceneType.SplashScene => "Scene_Splash",
        SceneType.LoadingScene => "Scene_Loading",
        SceneType.IntroScene => "Scene_Intro",
        SceneType.LobbyScene => "Scene_Lobby",
        SceneType.ArenaLoadingScene => "Scene_ArenaLoading",
        SceneType.WorldBossLoadingScene => "Scene_WorldBossLoading",
        SceneType.GameScene => Now.GamePlayType switch
        {
            ContentType.SCENARIO or ContentType.TUTORIAL =>
                Tables.Scenario.FindContext(id, true)!.m_szIngameScene,
            ContentType.ZARN => Tables.ZarnMap.FindContext(id, true)!.m_szIngameScene,
            _ => "",
        },
        SceneType.PVPScene => Tables.Battle.FindContext(Duel, true)!.m_szIngameScene,
        SceneType.ArenaScene => Tables.Battle.FindContext(Arena, true)!.m_szIngameScene,
        SceneType.RaidScene => Tables.RaidTemplate.FindContext(id, true)!.m_szIngameScene,
        SceneType.DailyInvasionScene => Tables.DailyInvasion.FindContext(id, true)!.m_szIngameScene,
        SceneType.InfiniteTowerScene => Tables.InfiniteTower.FindContext(id, true)!.m_szIngameScene,
        SceneType.WorldBossScene => VezDataManager.worldBossData.currentSelectedBossInfo?.m_szSceneName ?? "",
        SceneType.ReverseStoryScene =>
            Tables.ReverseStory.FindContext(Now.CurrentStageID, true)!.m_szIngameScene,
        _ => "",
    };
}
