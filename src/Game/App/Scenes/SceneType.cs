namespace Game.App;

public enum SceneType
{
    None = 0,
    /// <summary>The maker's logo, with which everything begins.</summary>
    CI = 1,
    SplashScene = 2,
    LoadingScene = 3,
    IntroScene = 4,
    LobbyScene = 5,
    GameScene = 6,
    PVPScene = 7,
    RaidScene = 8,
    DailyInvasionScene = 9,
    ArenaScene = 10,
    ArenaLoadingScene = 11,
    WorldBossScene = 12,
    WorldBossLoadingScene = 13,
    InfiniteTowerScene = 14,
    ReverseStoryScene = 15,
}
