using Game.Stage;
using Game.UI.Framework;

namespace Game.App;

/// <summary>Where a new player looks at the heroes and chooses one. Its popup does the rest.</summary>
public sealed class IntroScene : BaseScene
{
    public override SceneType GetSceneType() => SceneType.IntroScene;

    public override void InitScene()
    {
        if (!VezObjectManager.Instance.CreateWorld())
            VezLogManager.Error("Failed to create world");
        VezCameraManager.Instance.CreateLobbyMainCamera();
        VezRendererManager.Instance.RefreshEnvironment();
        VezSoundManager.Instance.OnInitScene(GetSceneType());
        Bus?.ShowPopupUI(PopupUIType.Intro);
        Screens.ClearPreviousUI();
    }
}
