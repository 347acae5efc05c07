using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Account;
using Game.UI.Arena;
using Game.UI.Framework;
using Game.UI.Modes;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The canvas of a battle. Its panels stand in the cell BattleCanvas, and each hears the bus by itself.</summary>
public sealed partial class GameMainUI : BaseMainUI
{
    const int OpeningGroup = 100;
    const uint OpeningEnd = 10080, ReallySkip = 200020129;
    const float Notch = 66, HomeBar = 10;

    [Content] GameMainUIObject m_cUIObject;
    [Content] TimePanelUI m_timePanel;
    [Content] CharacterPanelUI m_characterPanel;
    [Content] WorldBossPartyPanelUI m_partyPanel;
    [Content] ContinuePanelUI m_continuePanel;
    [Content] TaskPanelUI m_taskPanel;

    /// <summary>Where the hero's buttons wait while the spirit fights: out of sight, but still counting.</summary>
    [Content] Vector2 m_v3UIAddPos = new(0, -10000);

    /// <summary>The screen of the battle; none elsewhere. Never a destroyed one, so <c>?.</c> serves here.</summary>
    public static GameMainUI? Current => VezUIManager.IsInstance() ? Screens.GetMainUI<GameMainUI>() : null;

    /// <summary>The stage's clock has run out.</summary>
    public bool IsTimeOver => m_timePanel.IsTimeOver;

    public TimePanelUI TimePanel => m_timePanel;

    public GameMainUIObject GetUIObject() => m_cUIObject;

    /// <inheritdoc cref="TaskPanelUI.SetTask"/>
    public void ShowTask(StageTask? task) => m_taskPanel.SetTask(Task = task);

    /// <summary>What the stage asks for, if that is said.</summary>
    public StageTask? Task { get; private set; }

    /// <summary>Starts the stage's clock. Without a limit, it counts up.</summary>
    public void InitTimaPanel(int iLimitTime)
    {
        m_timePanel.SetGiveTime(iLimitTime);
        m_timePanel.SetInfo();
    }

    public void UpdateWorldBossDamageRankUI()
    {
        m_characterPanel.UpdateDamageRanking();
        m_partyPanel.UpdateDamageRanking();
    }

    protected override void OnInit()
    {
        m_cDynamicPanel.GameObject.Add<BossSkillUI>();
        if (!IPhoneX)
            return;
        ((RectTransform)m_cStaticPanel).Fill(Notch, 0, Notch, 0);
        ((RectTransform)m_cTutorialPanel).Fill(Notch, 0, Notch, 0);
        ((RectTransform)m_cDynamicPanel).Fill(Notch, HomeBar, Notch, 0);
    }

    protected override void OnStart()
    {
        if (!VezGameSystem.Instance.IsManagerInitialized)
            return; // only looked at
        m_cUIObject.GetChatUI.SetActive(!Tutorials.IsBeginner);
        m_cUIObject.GetTagLockUI.SetActive(!GameData.IsGetSpiritInScenario());
        if (VezGameSystem.Instance.LocalService)
            return;
        // Stages that follow each other by themselves are played so from the beginning, and the player can take over.
        m_cUIObject.GetAutoPanelUI.Get<AutoButtonUI>()?.OnSetLock(
            Now.eContinueAuto == eAutoMode.Mode_None && MyHero.scenario_state.Count < StoryRules.StagesBeforeAuto
                ? TemplateExtension.GetTextFormat(Texts.OpensAfterStage, StoryPopupUI.NumberOf(StoryRules.StagesBeforeAuto))
                : "");
    }

    public override void OnChangeAttackUIPanel(bool bSpiritMob)
    {
        if (!bSpiritMob)
            VezControllerManager.Instance.OnClickNAttackUp();
        m_cUIObject.GetPanelAttackMob.SetActive(bSpiritMob);
        ((RectTransform)m_cUIObject.GetPanelAttack.Transform).AnchoredPosition = bSpiritMob ? m_v3UIAddPos : default;
        m_cUIObject.GetTagMobPanelUI.SetActive(!bSpiritMob);
        m_cUIObject.GetMobAliveTimeUI.SetActive(bSpiritMob);
        if (!GameData.IsGetSpiritInScenario())
            m_cUIObject.GetTagLockUI.SetActive(!bSpiritMob);
    }

    public override void OnSpawnGimmick(string szMsg)
    {
        m_cUIObject.GetGimmickUI.Replay();
        m_cUIObject.GetGimmickUI.GetBelow<Text>()?.Value = szMsg;
    }

    /// <summary>Attack and dodge are back after a cut-scene, and say so.</summary>
    public override void OnRebindAttackButtonAnimator()
    {
        foreach (var name in (ReadOnlySpan<string>)["Attack", "Skill_4"])
            m_cUIObject.GetPanelAttack.Transform.Find(name)?.GetBelow<Tween>()?.Restart();
    }

    public void OnShowTutorialSkipPopup() => MessagePopupExtension.ConfirmDlg(ReallySkip, SkipBattleTutorial, null);

    public void SkipBattleTutorial()
    {
        VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.TUTORIAL_SKIP);
        Tutorials.SetForcCompleteTutorialGroup(OpeningEnd, OpeningGroup, true);
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
    }

    public void OnUIClickGameConsole() => Bus?.ShowHighPopupUI(PopupUIType.ConsoleViewUI);
}
