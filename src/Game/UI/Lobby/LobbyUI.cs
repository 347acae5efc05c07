using System.Collections;
using Engine.Animation;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Lobby;

/// <summary>The lobby's menu: a button for each thing that there is to do.</summary>
public sealed partial class LobbyUI : UIEventMessageHandler
{
    const string State = "state";
    const float HalfWay = 0.5f;

    // The buttons that fold out: closed, on their way out, on their way back.
    const int MoveRight = 2, MoveLeft = 3;

    [Content] StatePlayer? m_aBottomButtonGroupAnimator;
    [Content] Transform? m_tAnimationTransfom;
    [Content] ExtendedButton? m_btnMainQuest, m_btnAccessReward;
    [Content] GameObject? m_goWorldBossLock;
    [Content] Text? m_txtWorldBossWaitTime;
    [Content] ExtendedButton? m_goWorldBossButton;

    bool isOpen;
    int shownSeconds = -1;

    protected override void OnStart()
    {
        if (VezDataManager.GameData.IsOpendLobbyBottomMenu)
            OpenLobbyBottomMenu();
        m_btnMainQuest?.SetActive(!VezDataManager.Hero.IsEndMainquest());
        RefreshAccessReward();
        CheckWorldBossEnter();
    }

    protected override void OnFrame()
    {
        var boss = VezDataManager.worldBossData;
        if (boss.bossType != WorldBossType.NONE || !m_txtWorldBossWaitTime || (int)boss.RemainSec == shownSeconds)
            return;
        shownSeconds = (int)boss.RemainSec;
        m_txtWorldBossWaitTime.Value = $"{shownSeconds / 3600:d2}:{shownSeconds % 3600 / 60:d2}:{shownSeconds % 60:d2}";
    }

    // ---- Buttons that fold out

    public void OnUIClickBottomGroupAnimation()
    {
        if (!m_aBottomButtonGroupAnimator || m_aBottomButtonGroupAnimator.NormalizedTime <= HalfWay)
            return;
        if (!isOpen)
        {
            OpenLobbyBottomMenu();
        }
        else
        {
            isOpen = false;
            m_aBottomButtonGroupAnimator[State] = MoveLeft;
            TurnArrow(0);
        }
        VezDataManager.GameData.IsOpendLobbyBottomMenu = isOpen;
    }

    public void OpenLobbyBottomMenu()
    {
        isOpen = true;
        if (m_aBottomButtonGroupAnimator)
            m_aBottomButtonGroupAnimator[State] = MoveRight;
        TurnArrow(180);
    }

    void TurnArrow(float degrees)
    {
        if (m_tAnimationTransfom)
            m_tAnimationTransfom.LocalAngles = new(0, 0, degrees);
    }

    // The stores' own games, which open beside their buttons. The desktop has none.

    public void ToggleGoogleButton(bool open) { }

    public void ToggleAppleButton(bool open) { }

    // ---- What changes

    void RefreshAccessReward() => m_btnAccessReward?.SetInteractable(VezDataManager.Hero.IsExistReward(), true);

    /// <summary>Locked until the story has come to it; grey while no boss is there, with the time until one is.</summary>
    void CheckWorldBossEnter()
    {
        var isAway = !IsWorldBossLocked && VezDataManager.worldBossData.bossType == WorldBossType.NONE;
        if (m_goWorldBossLock)
            m_goWorldBossLock.SetActive(IsWorldBossLocked);
        if (m_txtWorldBossWaitTime)
            m_txtWorldBossWaitTime.GameObject.SetActive(isAway);
        m_goWorldBossButton?.SetGrayedOut(isAway);
    }

    /// <summary>Where the story has to be; the first row knows it even while no boss is there.</summary>
    static uint WorldBossOpens => VezTemplateManager.WorldBoss.GetWorldBossInfoList(WorldBossType.ERENOS_LIGHT) is [var first, ..] ? first.m_uOpenScenarioTIDRef : 0;

    static bool IsWorldBossLocked => VezDataManager.Hero.scenario_state.Count < WorldBossOpens;

    public override void OnLobbyMainQuestBtnSet() => m_btnMainQuest?.SetActive(false);
    public override void OnTutoForceShowLobbyHeroInfo() => OnUIClickLobbyHeroInfo();
    public override void OnOpenLobbyBottomMenu() => OpenLobbyBottomMenu();
    public override void OnRefreshAccessReward(bool bidle) => RefreshAccessReward();
    public override void OnResAccessTimeGetReward() => RefreshAccessReward();
    public override void OnRefreshUIEffect() => CheckWorldBossEnter();
    public override void OnUpdateWorldBossTime() => CheckWorldBossEnter();
    public override void OnResCheatGame() => CheckWorldBossEnter();
    public override void OnResShowGuildUI() => Open(PopupUIType.LobbyGuildPopupUI);

    public override void OnChangeActiveHero()
    {
        m_btnMainQuest?.SetActive(!VezDataManager.Hero.IsEndMainquest());
        // The server counts whole minutes, and from now on those of this hero.
        VezDataManager.Hero.AccessTimeAccumulatedSec = Math.Floor(VezDataManager.Hero.AccessTimeAccumulatedSec / 60) * 60;
        VezTimeManager.Instance.ResetAccumulateTime();
        RefreshAccessReward();
        CheckWorldBossEnter();
    }

    public override void OnLobbyCharacterTag() => VezPlayerManager.Instance.GetHeroScript<LobbyPlayerLifeObject>()?.SetFsmInputMsg(eLobbyPlayerFsm.Tag, null);

    IEnumerator ShowWorldBossLobby()
    {
        EnterWorldBoss();
        yield return Wait.Frame;
    }
}
