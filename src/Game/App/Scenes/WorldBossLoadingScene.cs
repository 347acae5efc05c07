namespace Game.App;

/// <summary>Shows the party that is about to fight a world boss. Its screen says when to go on.</summary>
public sealed class WorldBossLoadingScene : ArenaLoadingScene
{
    public override SceneType GetSceneType() => SceneType.WorldBossLoadingScene;
}
