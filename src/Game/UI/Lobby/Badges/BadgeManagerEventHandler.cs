using Game.App;
using Game.Model;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using CommonOtherHeroInfoBase = OvrinCommon.CommonOtherHeroInfoBase;
using FriendInfo = OvrinCommon.FriendInfo;

namespace Game.UI.Lobby;

/// <summary>
/// Knows for each event which badges it can have changed, and has them worked out again, so that no screen has to.
/// </summary>
sealed class BadgeManagerEventHandler : EventMessageHandler
{
    const string NewStorage = "Hero_Storage_New", DailyDungeon = "Challenge_Daily_Available";

    static readonly string[] FreeDraws = ["Gacha_Equip_FreeUse", "Gacha_Soulstone_FreeUse"];
    static readonly string[] Loot = ["Hero_Equip_New", "Hero_Core", "Hero_Rune_New", NewStorage];
    static readonly string[] Quests = ["Mission_Accomplishable_Quest", "Mission_Completable_Quest"];

    bool isLobbyCovered;

    // The player's data tells of some changes itself.
    protected override void OnConnect() => Now.BadgeChanged += Update;

    protected override void OnDisconnect() => Now.BadgeChanged -= Update;

    /// <param name="address">None where an event names something that has no badge.</param>
    static void Update(string? address)
    {
        if (address != null)
            VezBadgeManager.Instance.UpdateValueOfAddress(address);
    }

    static void Update(params ReadOnlySpan<string?> addresses)
    {
        foreach (var address in addresses)
            Update(address);
    }

    // ---- Everything

    public override void OnChangeActiveHero() => VezBadgeManager.Instance.UpdateValuesAll();

    /// <summary>A new day has quests, rifts and tickets of its own.</summary>
    public override void OnResQuestRemainSec() => VezBadgeManager.Instance.UpdateValuesAll();

    public override void OnSceneLoadComplate(SceneType type, uint uContextID)
    {
        if (type == SceneType.LobbyScene)
            VezBadgeManager.Instance.UpdateValuesAll();
    }

    /// <summary>
    /// What a screen buys or wins may light a dot of any other one. So the lobby's are worked out anew when nothing
    /// covers them any more.
    /// </summary>
    protected override void OnFrame()
    {
        var wasCovered = isLobbyCovered;
        isLobbyCovered = VezUIManager.IsInstance() && Screens.GetLastActivePopup() != null;
        if (wasCovered && !isLobbyCovered && VezSceneManager.CurrentScene is LobbyScene)
            VezBadgeManager.Instance.UpdateValuesAll();
    }

    // ---- Stages

    public override void OnResClearScenario(StoryContentsResult resultData) =>
        Update(["World_Story", DailyDungeon, NewStorage, .. FreeDraws]);

    public override void OnResClearZarn(ZarnContentsResult resultData)
    {
        if (Now.ZarnStageContext is not { } stage)
            return;
        if (Tables.Zarn.FindContext(stage.uID) is { } row)
            Update(BadgeAddress.OfZarnStars(row.m_eZarnCategory, row.m_eZarnLevel, row.m_eModeType));
        Update([BadgeAddress.OfOvrinBoxes, .. Loot]);
    }

    public override void OnResOpenOvrinBox(OvrinBox ovrinBox)
    {
        var row = Tables.OvrinBox.FindContext((uint)ovrinBox.OvrinBoxID);
        Update(row != null ? BadgeAddress.OfOvrinBox(row.m_eGrade) : null, "Hero_Equip");
    }

    public override void OnResZarnStarReward(ZarnCategory category, ZarnLevel level, ModeType mode) =>
        Update(BadgeAddress.OfZarnStars(category, level, mode), "Hero_Equip");

    public override void OnResClearRaid(RaidContentsResult resultInfo) =>
        Update([OfRaid(Now.SelectedRaidID), .. Loot, .. FreeDraws]);
    public override void OnShowRaidMissionReward(uint uRaidGroupId) => Update(BadgeAddress.OfRaid(uRaidGroupId));
    public override void OnResRaidMissionReward(uint raidId, uint missionId) => Update(OfRaid(raidId));
    public override void OnResRaidRepeatCountReward(uint raidId) => Update(OfRaid(raidId));
    public override void OnResClearDaily(List<RewardInfo> rewardList) =>
        Update([DailyDungeon, NewStorage, .. FreeDraws]);
    public override void OnRefreshPopupDaily() => Update(DailyDungeon);

    static string? OfRaid(uint id) =>
        Tables.RaidTemplate.FindContext(id) is { } raid
            ? BadgeAddress.OfRaid(raid.m_uGroupID, raid.m_eRaidLevel)
            : null;

    // ---- Against other players

    public override void OnShowLeagueRewardMessage(BattleType type) => Update(OfBattle(type, "League"), NewStorage);
    public override void OnResRequireDailyReward(BattleType type) => Update(OfBattle(type, "Daily"), NewStorage);
    public override void OnBattleEnter(BattleType type) => Update(OfBattle(type, "Daily"));
    public override void OnResEndDuel() => Update([OfBattle(BattleType.DUEL, "Daily"), .. FreeDraws]);
    public override void OnResPvPMatchResult() => Update([OfBattle(MyHero.currentBattleType, "Daily"), .. FreeDraws]);

    static string? OfBattle(BattleType type, string reward) => type switch
    {
        BattleType.DUEL => "Battle_Duel_Reward_" + reward,
        BattleType.TEAM => "Battle_Team_Reward_" + reward,
        BattleType.SYNC_DUEL => "Battle_Syncduel_Reward_" + reward,
        BattleType.WORLDBOSS => "WorldBoss_Reward",
        _ => null,
    };

    // ---- Gifts and missions

    public override void OnResAttendance(long attendaceIDX) =>
        Update("SideMenu_Attendance", "Event_Attendance7", "Event_Attendance14", "Event_Attendance21");

    public override void OnResGetMailCount(int count) => Update("Mail");
    public override void OnReceivePost(List<RewardInfo> postList) => Update(["Mail", .. Loot]);
    public override void OnResCompleteContentPlayEvent(uint id) => Update("Event_Play");
    public override void OnQuestAccomplished(Quest quest, bool bShowDialogImmediately) => Update(Quests);
    public override void OnResCompleteQuest(Quest? quest, List<RewardInfo> rewards) => Update([.. Quests, NewStorage]);
    public override void OnAchieveAccomplished(Achieve achieve, bool bShowDialogImmediately) =>
        Update("Mission_Completable_Achieve");
    public override void OnResCompleteAchieve(List<RewardInfo> rewards) =>
        Update("Mission_Completable_Achieve", NewStorage);
    public override void OnResGetCodexRewardInfo() => Update("Codex_Reward");
    public override void OnResGetCodexReward(CodexType eCodex, GradeType eGrade, int order) =>
        Update(BadgeAddress.OfCodex(eCodex, eGrade));

    // ---- The hero

    public override void OnResSkillUpgrade(int chrType, int passiveSubType, ISkillEntity skillData) =>
        Update("Hero_Skill");
    public override void OnResSkillOpen(int chrType, int passiveSubType, ISkillEntity skillData) =>
        Update("Hero_Skill_Active");
    public override void OnResSkillInitialize() => Update("Hero_Skill_Active");
    public override void OnResultFollowSummon(Follower data) => Update("Hero_Follower");
    public override void OnResultFollowPromotion(Follower data) => Update("Hero_Follower_Promotable");
    public override void OnTimesUpRequstForFollower(long requestForFollowerIdx) =>
        Update("FollowerRequest_Completable");
    public override void OnClearRequestFollower() => Update("FollowerRequest_Completable");
    public override void OnPossessionInitInfo() => Update("Hero_Possession");
    public override void OnResUseStorageItem() => Update("Hero", "Codex_Reward");
    public override void OnSellUpdate() => Update("Hero", "Gacha");

    // ---- Draws and shops

    public override void OnResGachaStore() => UpdateDraw(isPaid: true);
    public override void OnResGachaBless() => UpdateDraw(isPaid: false);
    public override void OnResGachaRewardGet() => Update("Hero", "Codex_Reward", "Gacha");

    static void UpdateDraw(bool isPaid) => Update(MyHero.GachaStroe?.m_eCategory switch
    {
        GachaCategory.EQUIP => ["Gacha_Equip", "Hero_Equip_New", "Codex_Reward_Equip"],
        GachaCategory.COSTUME => [isPaid ? "Gacha_Costume" : null, "Hero_Costume_New", "Codex_Reward_Costume"],
        GachaCategory.SOUL_STONE_AND_MATERIAL => ["Gacha_Soulstone", "Hero_Follower"],
        _ => [],
    });

    public override void OnResPurchaseShop(ShopType shopType) => Update(OfShop(shopType), "Hero", "Gacha");
    public override void OnResEnterPurchaseShop(ShopType shopType) => Update(OfShop(shopType));
    public override void OnTimesUpSubscriptionProductAcquisition(uint shopProductId) => Update("Shop_Special");
    public override void OnResRequireSubscriptionProduct(uint shopProductTid) => Update("Shop_Special", "Hero");

    static string? OfShop(ShopType type) => type switch
    {
        ShopType.SPECIAL_SHOP => "Shop_Special",
        ShopType.EVENT_SHOP => "Event_PointShop",
        _ => null,
    };

    // ---- Guild and friends

    public override void OnResGetMyGuildInfo() => Update("Guild_Attendance");
    public override void OnGuildAttendance(int iAttendanceState) => Update("Guild_Attendance");
    public override void OnLeaveGuild() => Update("Guild_Attendance");
    public override void OnRefreshGuild() => Update("Guild_Attendance");
    public override void OnFriendRefresh() => Update("Friend");

    public override void OnResResultFriend(
        List<FriendInfo> succesList, List<FriendFailList> failList, E_FRIEND_REQUEST_TYPE reqType) => Update("Friend");

    public override void OnFriendSend(
        List<CommonOtherHeroInfoBase> succesList, List<FriendFailList> failList, int friendPoint) =>
        Update("Friend_Present_AllowSend");

    public override void OnFriendTake(
        List<CommonOtherHeroInfoBase> succesList, List<FriendFailList> failList, int reqListCount, int receiveGold) =>
        Update("Friend_Present_AllowReceive");
}
