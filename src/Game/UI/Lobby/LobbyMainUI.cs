using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Modes;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.LobbyModeType;

namespace Game.UI.Lobby;

/// <summary>
/// The lobby's canvas. It leads to the menu that a battle or a mission asks for, by the buttons on the way there.
/// </summary>
public sealed class LobbyMainUI : BaseMainUI
{
    const string TitleBar = "UI/Lobby/Panel(Title)";
    const float Notch = 66, HomeBar = 20;

    protected override void OnInit() => VezAssetBundleManager.Instantiate(TitleBar, m_cTopPanel);

    protected override void OnStart()
    {
        Web?.ReqGetMailCount();
        Web?.CheckFriends();
        Web?.CheckSubscriptions();
        Web?.CheckSpirits();
        MyHero.RefreshStatusInfo();
        Bus?.OnRefreshBadge();
        if (IPhoneX)
            KeepOffTheNotch();
    }

    void KeepOffTheNotch()
    {
        Transform[] panels = [m_cStaticPanel, m_cDynamicPanel, m_cHighPanel, m_cTopPanel, m_cTutorialPanel];
        foreach (var panel in panels)
            ((RectTransform)panel).SetOffsets(new(Notch, panel == m_cDynamicPanel ? HomeBar : 0), new(-Notch, 0));
    }

    public override void OnGotoLobbyUI(LobbyModeType lobbyMode)
    {
        if (m_cStaticPanel.GameObject.GetBelow<LobbyUI>(inactive: true) is not { } lobby)
            return;
        foreach (var step in GetLobbyShortcutAction(lobby, lobbyMode))
            step();
    }

    static uint PlayedStage => Now.CurrentStageID;

    static void ShowStage(uint stage) => Bus?.OnTargetStoryInfo(stage);

    static void ShowNextStage() => ShowStage(StoryRules.NextOpen(PlayedStage, MyHero.scenario_state.Count));

    /// <summary>At the chapter that was played last, if a server keeps that.</summary>
    static void OpenReverseStory()
    {
        if (Tables.ReverseStory.FindContext(MyHero.LatestReverseStage) is not { } last)
            return;
        Bus?.ShowPopupUI(PopupUIType.LobbyReverseStoryMapUI);
        ReverseStoryPopupUI.Open(Tables.ReverseStory.GetReverseChapterList(last.m_eChapter)[0]);
    }

    static Action[] GetLobbyShortcutAction(LobbyUI lobby, LobbyModeType mode) => mode switch
    {
        MODE_WORLD when Now.GamePlayType == ContentType.REVERSE_STORY => [lobby.OnUIClickWorldMap, OpenReverseStory],
        MODE_WORLD => [lobby.OnUIClickWorldMap],
        MODE_STORY => [lobby.OnUIClickWorldMap, lobby.OnUIClickStroy],
        MODE_STORY_READY or MODE_STORY_RETRY_FAILED =>
            [lobby.OnUIClickWorldMap, lobby.OnUIClickStroy, () => ShowStage(PlayedStage)],
        MODE_STORY_NEXT => [lobby.OnUIClickWorldMap, lobby.OnUIClickStroy, ShowNextStage],
        MODE_RAID_SELECT => [lobby.OnUIClickChallenge, lobby.OnUIClickRaidStage],
        MODE_RAID_READY => [lobby.OnUIClickChallenge, lobby.OnUIClickRaidStage, () => Bus?.OnRetryRaidStage()],
        MODE_INVASION => [lobby.OnUIClickChallenge, lobby.OnShowDailyInvasion],
        MODE_PVP => [lobby.OnUIClickBattle, lobby.OnUIClickPVP],
        MODE_ARENA => [lobby.OnUIClickBattle, lobby.OnShowArenaUI],
        MODE_ZARN_ENTERANCE => [lobby.OnUIClickZarnEnterance],
        MODE_ZARN_LEVEL => [lobby.OnUIClickZarnLevel],
        MODE_ZARN_READY => [lobby.OnUIClickZarnStageInfo],
        MODE_ZARN_NEXT => [lobby.OnUIClickZarnNextInfo],
        MODE_ZARN_HEROINFO => [lobby.OnUIClickZarnStageInfo, lobby.OnUIClickLobbyHeroInfo],
        MODE_FOLLOWER => [lobby.OnUIClickFollower],
        MODE_FOLLOWERREQUEST => [lobby.OnUIClickFollowerRequest],
        MODE_SHOP => [lobby.OnUIClickShop],
        MODE_GACHA => [lobby.OnUIClickGacha],
        MODE_MISSON => [lobby.OnUIClickMission],
        MODE_LOBBYHEROINFO => [lobby.OnUIClickLobbyHeroInfo],
        MODE_INVEN => [lobby.OnUIClickLobbyHeroInfo, lobby.OnUIClickInven],
        MODE_RUNE => [lobby.OnUIClickLobbyHeroInfo, lobby.OnUIClickRune],
        MODE_SKILL => [lobby.OnUIClickLobbyHeroInfo, lobby.OnUIClickSkill],
        MODE_GUILD => [lobby.OnUIClickGuild],
        MODE_MAINQUEST => [lobby.OnUIClickMainQuest],
        MODE_WORLDBOSS => [lobby.EnterWorldBoss],
        MODE_INFINITE_TOWER => [lobby.OnUIClickInfiniteTower],
        _ => [],
    };
}
