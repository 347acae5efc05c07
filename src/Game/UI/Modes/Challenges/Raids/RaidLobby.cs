/*
 * Shows the levels of one raid and starts the one that is chosen. OnShowPopup takes the list of
 * levels and picks one through SetRaidLevel, which sets CurrentRaidData; the reward panel, the
 * missions and the start all read that. A start is only a request to the server, and OnPlayRaid
 * loads the scene. OnHidePopup takes back the timer, the money display, the lobby background and
 * the cover over the challenge screen.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Inventory;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The room before a raid: its levels, what they give, and the start.</summary>
public sealed class RaidLobby : ChallengeScreen
{
    const uint Title = 252020001, MissionLesson = 27050;

    [Content] TabRow m_cLevelParent;
    [Content] List<GameObject> m_listLevelLock = [];
    [Content] RaidRewardPopupUI m_cRewardPopup;
    [Content] RecommendModule m_cRecommendViewer = new();
    [Content] ExtendedButton m_btnRaidStart;
    [Content] Text m_txtLocked;

    List<RaidInfo> m_listRaidData = [];

    public RaidInfo CurrentRaidData { get; private set; } = null!;

    static ChallengePopupUI? Hub => Screens.FindPopupUI<ChallengePopupUI>(PopupUIType.LobbyChallengeUI);

    public override PopupUIType GetPopupUIType() => PopupUIType.RaidLobby;

    public static void Open(List<RaidInfo> levels) => Bus?.ShowPopupUI(PopupUIType.RaidLobby, levels);

    static bool IsOpenCheck(RaidInfo raid) => RaidStage.WhyLocked(raid) == null;

    protected override void OnShowPopup(object? obj)
    {
        m_listRaidData = (List<RaidInfo>)obj!;
        m_cLevelParent.Listen<RaidLevel>(SetRaidLevel);
        m_cLevelParent.Offer<RaidLevel>(level => m_listRaidData.Exists(raid => raid.m_eRaidLevel == level));
        // The marks are indexed by distance from NORMAL: NORMAL itself is 0, the level after it 1.
        // The list needs a mark for each level that a raid can have.
        foreach (var raid in m_listRaidData)
            m_listLevelLock[raid.m_eRaidLevel - RaidLevel.NORMAL].SetActive(!IsOpenCheck(raid));
        // Picks the last open level in the list's order, or the first if none is open, so the list
        // must not be empty. This has to come before the lobby sector is changed, which reads
        // CurrentRaidData.
        SetRaidLevel((m_listRaidData.FindLast(IsOpenCheck) ?? m_listRaidData[0]).m_eRaidLevel);

        Web?.ReqRefreshGoods(MoneyType.RAID_TICKET);
        VezTimeManager.Instance.AddTicketRemainTimer(MyHero.UpdateRaidTicket);
        Bus?.OnSetActiveMoneyType(MoneyType.RAID_TICKET);
        Bus?.ChangeLobbySector(ELobbySectorType.Raid, CurrentRaidData.m_szReadyPrefab);
        ShowTitle(Title);
        Hub?.SetCovered(true);
    }

    protected override void OnHidePopup()
    {
        Now.isRemainStart_Raid = false;
        // Takes off the same method that OnShowPopup added, so the two calls must name the same
        // one.
        VezTimeManager.Instance.DeleteTicketRemainTimer(MyHero.UpdateRaidTicket);
        Bus?.OnSetInactiveMoneyType();
        Bus?.ChangeLobbySector(ELobbySectorType.LoopBG);
        // RaidPopupUI hid its cards when it opened this room; this call makes it fill and show
        // them again.
        Bus?.OnShowRaidList();
        Hub?.SetCovered(false);
    }

    /// <summary>A locked level can be looked at, and says what opens it.</summary>
    public void SetRaidLevel(RaidLevel level)
    {
        var raid = CurrentRaidData = m_listRaidData.Find(one => one.m_eRaidLevel == level)!;
        Now.RaidDifficulty = level;
        m_cLevelParent.Show(level);
        m_cRecommendViewer.SetInfo(raid.m_iOfferPower);
        m_btnRaidStart.SetPrice(MoneyType.RAID_TICKET, -raid.m_iConsumeRaidTicket);
        m_txtLocked.Value = RaidStage.WhyLocked(raid) ?? "";
        m_btnRaidStart.interactable = IsOpenCheck(raid);
        // The missions are asked for only if the hero has none for this level yet. The drawing
        // below doesn't wait for them and uses what is known so far.
        if (!MyHero.IsRaidMissionList(raid.m_uRaidMissionTGIDRef))
            Web?.ReqRaidMissionList(raid.m_uGroupID);
        OnRefrashRaid();
    }

    public override void OnRefrashRaid()
    {
        // The badges cover the levels of the whole raid group, while the panel below shows only
        // the chosen level.
        m_cLevelParent.Badge<RaidLevel>(level => MyHero.GetRaidRewardAvailablity(CurrentRaidData.m_uGroupID, level));
        m_cRewardPopup.SetInfo(CurrentRaidData);
    }

    public override void OnShowRaidMissionReward(uint uRaidGroupId) => OnRefrashRaid();

    public override void OnShowChangeWarPoint() => m_cRecommendViewer.OnChangeWarPoint();

    public void OnClickRaidMissionReward()
    {
        RaidFirstQuestUI.Open(CurrentRaidData);
        EndLesson(MissionLesson);
    }

    public void OnClickPresetViewer() => Screens.ShowSubPopupUI<PresetViewer>(PopupUIType.LobbyPresetViewer, null);

    public void OnClickRaidStart()
    {
        // The checks run in order and stop at the first that refuses: tickets, then room for
        // equipment, then room for cores.
        if (Refuse.If(MyHero.raidTicket < CurrentRaidData.m_iConsumeRaidTicket, Texts.NoRaidTickets)
            || Refuse.Room(RewardType.ITEMEQUIP, ChallengeRules.RoomForRaid)
            || Refuse.Room(RewardType.ITEMCORE, ChallengeRules.RoomForRaid))
            return;
        Web?.ReqStartRaid(CurrentRaidData.m_uID);
    }

    public override void OnPlayRaid(uint uRaidID)
    {
        m_btnRaidStart.Interactable = false;
        RaidScene.Load(uRaidID);
    }
}
