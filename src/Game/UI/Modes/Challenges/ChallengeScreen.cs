using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>What the screens of raids, rifts and towers all do.</summary>
public abstract class ChallengeScreen : UIPopup
{
    protected static HeroData Hero => VezDataManager.Hero;

    protected static GameData Data => VezDataManager.GameData;

    protected static GameProxy? Bus => VezProxyManager.GetGameProxy();

    protected static void EndLesson(uint step) => VezTutorialManager.Instance.CheckEndTutorial(step, TutoTermsType.BUTTON_CLICK, true);

    public void OnClickGoToLobbyHeroInfo() => Bus?.GotoLobbyUI(LobbyModeType.MODE_LOBBYHEROINFO);
}
