using Game.Stage;
using Game.UI.Framework;

namespace Game.App;

/// <summary>The lobby, to which every content returns.</summary>
public sealed class LobbyScene : BaseScene
{
    public override SceneType GetSceneType() => SceneType.LobbyScene;

    public override void InitSessionCheck() => VezSessionManager.Instance.StartSessionCheck();

    public override void InitScene()
    {
        m_cContentFunction = new BaseContentFunction();
        if (!VezObjectManager.Instance.CreateLobbyWorld())
            VezLogManager.Error("Faild to Create World");
        VezRendererManager.Instance.RefreshEnvironment();
        VezSoundManager.Instance.OnInitScene(GetSceneType());
        VezSoundManager.Instance.ChangeBGM("Lobby");
        VezUIManager.Instance.ClearPreviousUI(m_cContentFunction.OnGameStart);
    }
}
