using Engine.Core;
using Engine.UI;

namespace Game.UI.InGame;

/// <summary>The parts of the battle screen that scenes, rules and cut-scenes show and hide.</summary>
public sealed class GameMainUIObject : Component
{
    [Content] GameObject m_goPanelControl, m_goPanelAttack, m_goPanelAttackMob, m_goPanelPC, m_goComboUI, m_goTimeUI, m_goBossPanelUI;
    [Content] GameObject m_goBuffPanelUI, m_goWorldBossPartyPanelUI, m_goContinueUI, m_goStartCountDownUI, m_goTagPanelUI, m_goTagMobPanelUI;
    [Content] GameObject m_goChainSkillPanelUI, m_goPauseUI, m_goChatUI, m_goMobAliveTimeUI, m_goRageModeTimeUI, m_goInGameDialogue;
    [Content] GameObject m_goTutorialSkipUI, m_goTagLock, m_goGimmickUI, m_goTimeAttackTimeUI, m_goDebuffPanelUI, m_goAutoPanelUI;
    [Content] Text m_txtTutorialSkipUI;
    [Content] GameObject? m_goConsole;

    public GameObject GetJoyPad => m_goPanelControl;
    public GameObject GetPanelAttack => m_goPanelAttack;

    /// <summary>The buttons of the possessing spirit.</summary>
    public GameObject GetPanelAttackMob => m_goPanelAttackMob;
    public GameObject GetPanelPC => m_goPanelPC;
    public GameObject GetComboUI => m_goComboUI;
    public GameObject GetTimeUI => m_goTimeUI;
    public GameObject GetBossPanelUI => m_goBossPanelUI;
    public GameObject GetBuffPanelUI => m_goBuffPanelUI;
    public GameObject GetWorldBossPartyPanelUI => m_goWorldBossPartyPanelUI;

    /// <summary>Says that stages follow each other, and stops that.</summary>
    public GameObject GetContinueUI => m_goContinueUI;
    public GameObject GetStartCountDownUI => m_goStartCountDownUI;
    public GameObject GetTagPanelUI => m_goTagPanelUI;
    public GameObject GetTagMobPanelUI => m_goTagMobPanelUI;
    public GameObject GetChainSkillPanelUI => m_goChainSkillPanelUI;
    public GameObject GetPauseUI => m_goPauseUI;
    public GameObject GetChatUI => m_goChatUI;
    public GameObject GetMobAliveTimeUI => m_goMobAliveTimeUI;
    public GameObject GetRageModeTimeUI => m_goRageModeTimeUI;

    /// <summary>Carries the <see cref="SmallTalkUI"/>.</summary>
    public GameObject GetInGameDialougeUI => m_goInGameDialogue;
    public GameObject GetTutorialSkipUI => m_goTutorialSkipUI;
    public Text GetTutorialSkipText => m_txtTutorialSkipUI;
    public GameObject GetTagLockUI => m_goTagLock;
    public GameObject GetGimmickUI => m_goGimmickUI;
    public GameObject GetTimeAttackTimeUI => m_goTimeAttackTimeUI;
    public GameObject GetDebuffPanelUI => m_goDebuffPanelUI;

    /// <summary>Carries the <see cref="AutoButtonUI"/>.</summary>
    public GameObject GetAutoPanelUI => m_goAutoPanelUI;
    public GameObject? GetConsle => m_goConsole;
}
