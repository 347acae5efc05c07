using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>A button of the hero's own page. It opens a screen, or says what has to be done first.</summary>
public sealed class OnClickContents : Component
{
    /// <summary>The stage of Zarn after which spirits can be summoned.</summary>
    public const uint PossessionStage = 11003;

    [Content] ExtendedButton m_contentButton;
    [Content] public PopupUIType ContentsType;

    protected override void OnCreate() => m_contentButton.AddListener(OnClickContent);

    public void OnClickContent()
    {
        Tutorials.CheckEndTutorial(15010, TutoTermsType.BUTTON_CLICK, true);
        Tutorials.CheckStartTutorial(15020, TutoTermsType.BUTTON_CLICK, ContentsType.ToString());
        Tutorials.CheckStartTutorial(15025, TutoTermsType.BUTTON_CLICK, ContentsType.ToString());
        Tutorials.CheckEndTutorial(17010, TutoTermsType.BUTTON_CLICK, true);
        Tutorials.CheckEndTutorial(19010, TutoTermsType.BUTTON_CLICK, true);
        if (ContentsType == PopupUIType.LobbyPossessionPopupUI && MyHero.GetZarnStageState(PossessionStage) == null)
            LobbyUI.TellZarnStage(PossessionStage);
        else if (ContentsType == PopupUIType.LobbyCoreInventory && !GameData.IsGetSpiritInLobby())
            MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(Texts.OpensAfterStage, 5));
        else
            Bus?.ShowPopupUI(ContentsType);
    }
}
