namespace Game.App;

/// <summary>Shows who meets in a match. Its screen says when to go on.</summary>
public class ArenaLoadingScene : LoadingScene
{
    public override SceneType GetSceneType() => SceneType.ArenaLoadingScene;

    public override void OnSceneLoadComplate(SceneType type, uint uContextID) { }

    public void StartLoadingScene() => VezSceneManager.Instance.LoadNextScene();
}
