namespace Game.App;

/// <summary>The same before a world boss.</summary>
public sealed class WorldBossLoadingScene : ArenaLoadingScene
{
    public override SceneType GetSceneType() => SceneType.WorldBossLoadingScene;
}
