using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>What the screens of raids, rifts and towers all do.</summary>
public abstract class ChallengeScreen : UIPopup
{
    protected static void EndLesson(uint step) => Tutorials.CheckEndTutorial(step, TutoTermsType.BUTTON_CLICK, true);

    public void OnClickGoToLobbyHeroInfo() => Bus?.GotoLobbyUI(LobbyModeType.MODE_LOBBYHEROINFO);
}
