using System.Collections;
using Engine.Animation;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>The lobby's menu: a button for each thing that there is to do.</summary>
public sealed partial class LobbyUI : UIEventMessageHandler
{
    const string Move = "move";

    [Content] ExtendedButton m_btnMainQuest;
    [Content] UIGrayScale m_grayScaleAccessReward, m_grayWorldBossButton;
    [Content] StatePlayer m_AccessTimeRewardAnimator;
    [Content] GameObject m_goWorldBossLock, m_goWorldBossEffect, m_goCraftLock, m_goGuildLock;
    [Content] Text m_txtWorldBossWaitTime;

    int shownSeconds = -1;

    /// <summary>That of the scene; none outside the lobby. Never a destroyed one, so <c>?.</c> serves here.</summary>
    public static LobbyUI? Current
    {
        get
        {
            var panel = Screens.GetStaticPanel();
            return panel ? panel.GetBelow<LobbyUI>() : null;
        }
    }

    protected override void OnStart()
    {
        OnActiveAchieveAndLeaderBoardButton();
        EnterModules();
        if (Now.IsOpendLobbyBottomMenu)
            OpenLobbyBottomMenu();
        ShowHero();
    }

    protected override void OnFrame()
    {
        var seconds = (int)VezTimeManager.Instance.WorldBossEventRemainSec;
        if (!m_txtWorldBossWaitTime.IsActive || seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        m_txtWorldBossWaitTime.Value = $"{shownSeconds / 3600:d2}:{shownSeconds % 3600 / 60:d2}:{shownSeconds % 60:d2}";
    }

    // ---- What changes

    /// <summary>All that differs from one hero to the next.</summary>
    void ShowHero()
    {
        m_btnMainQuest.SetActive(!MyHero.IsEndMainquest());
        OnResAccessTimeGetReward();
        SetAccessTimeRewardEffect(!MyHero.IsGetAccessReward());
        CheckWorldBossEnter();
        m_goCraftLock.SetActive(MyHero.GetZarnStageState(FirstCraft) == null);
        m_goGuildLock.SetActive(Social.GuildMainPopupUI.IsShut);
    }

    /// <summary>The gift shakes while one can be taken.</summary>
    public void SetAccessTimeRewardEffect(bool bIdle) => m_AccessTimeRewardAnimator.Set(Move, !bIdle);

    /// <summary>The player's card has to be drawn anew.</summary>
    public void TitleBarReset() => Screens.GetPopupTitleInfoUI()?.OnChangeActiveIcon();

    /// <summary>Locked until the story has come to it; grey while no boss is there, with the time until one is.</summary>
    public void CheckWorldBossEnter()
    {
        var isAway = !IsWorldBossLocked && VezDataManager.worldBossData.bossType == WorldBossType.NONE;
        m_goWorldBossLock.SetActive(IsWorldBossLocked);
        m_txtWorldBossWaitTime.GameObject.SetActive(isAway);
        m_grayWorldBossButton.GrayedOut = isAway;
        m_goWorldBossEffect.SetActive(!isAway);
    }

    /// <summary>Where the story has to be; the first row knows it even while no boss is there.</summary>
    static uint WorldBossOpens => Tables.WorldBoss.GetWorldBossInfoList(WorldBossType.ERENOS_LIGHT)
        ?.FirstOrDefault()?.m_uOpenScenarioTIDRef ?? 0;

    static bool IsWorldBossLocked => MyHero.scenario_state.Count < WorldBossOpens;

    public override void OnLobbyMainQuestBtnSet() => m_btnMainQuest.SetActive(false);
    public override void OnTutoForceShowLobbyHeroInfo() => OnUIClickLobbyHeroInfo();
    public override void OnRefreshGachaTime() => OnUIClickGacha();
    public override void OnRefreshUIEffect() => CheckWorldBossEnter();
    public override void OnUpdateWorldBossTime() => CheckWorldBossEnter();
    public override void OnResCheatGame() => CheckWorldBossEnter();
    public override void OnResShowGuildUI()
    {
        if (!Screens.FindActivePopupUI(PopupUIType.LobbyGuildMainPopupUI)) // the hub knows which door it was
            Open(PopupUIType.LobbyGuildPopupUI);
    }

    public override void OnOpenWorldBoss() => VezDataManager.worldBossData.IsOpenWorldBoss ^= true;

    /// <summary>While a gift is due, this comes in every frame.</summary>
    public override void OnRefreshAccessReward(bool bIdle)
    {
        SetAccessTimeRewardEffect(bIdle);
        OnResAccessTimeGetReward();
    }

    public override void OnResAccessTimeGetReward()
    {
        if (m_grayScaleAccessReward.GrayedOut == MyHero.IsExistReward())
            m_grayScaleAccessReward.GrayedOut ^= true;
    }

    public override void OnChangeActiveHero()
    {
        // The server counts whole minutes, and from now on those of this hero.
        MyHero.AccessTimeAccumulatedSec = Math.Floor(MyHero.AccessTimeAccumulatedSec / 60) * 60;
        VezTimeManager.Instance.ResetAccumulateTime();
        ShowHero();
    }

    public override void OnLobbyCharacterTag() => ShowLobbyCharacterTag();

    static void ShowLobbyCharacterTag()
    {
        var hero = Actors.GetHeroScript<LobbyPlayerLifeObject>();
        var spirit = Actors.GetSpiritScript<LobbyPlayerLifeObject>();
        if (hero && (hero.IsActive || (spirit && spirit.IsActive)))
            hero.SetFsmInputMsg(eLobbyPlayerFsm.Tag, null);
    }

    IEnumerator ShowWorldBossLobby()
    {
        EnterWorldBoss();
        yield return Wait.Frame;
    }
}
