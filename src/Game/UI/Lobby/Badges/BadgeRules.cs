using Game.App;
using Game.Model;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Lobby.NoticeableType;
using static Rules.Model.SkillData;

namespace Game.UI.Lobby;

/// <summary>
/// When each badge is lit. A rule only reads, and says no where a row or a record is missing. What has no rule is never
/// lit: the point shop, the journey, the guild's quests, and sets and unique things of the codex below the grade of
/// heroes.
/// </summary>
static class BadgeRules
{
    static readonly Dictionary<NoticeableType, Func<bool>> rules = new()
    {
        [World_Story] = CheckWorld_Story,
        [Challenge_Daily_Available] = CheckChallenge_Daily_Available,

        [Battle_Duel_Reward_Daily] = () => MyHero.CheckPvpDailyRewardAcceptable(),
        [Battle_Duel_Reward_League] = () => MyHero.PvPInfo.IsLeagueGetItReward,
        [Battle_Team_Reward_Daily] = () => MyHero.CheckArenaDailyRewardAcceptable(),
        [Battle_Team_Reward_League] = () => MyHero.ArenaInfo.IsLeagueGetItReward,
        [Battle_Syncduel_Reward_Daily] = () => MyHero.CheckSyncDuelDailyRewardAcceptable(),
        [Battle_Syncduel_Reward_League] = () => MyHero.SyncDuelInfo.IsLeagueGetItReward,
        [WorldBoss_Reward_Lank] = () => MyHero.worldBossData.IsGetWorldBossRankReward,
        [WorldBoss_Reward_Guild] = () => MyHero.worldBossData.IsGetWorldBossGuildReward,

        [Mail] = () => Now.m_PostList.Count > 0 || Now.IsNewPost,
        [Chat] = () => VezBadgeManager.isReceiveNewChatting,
        [Notification] = () => Now.NotificationCount > 0,
        [SideMenu_Attendance] = () => VezDataManager.User.GetAttendance_Month()?.AttendanceResetTimeSec <= 0,
        [Event_Attendance7] = () => IsEventDayDue(days: 7),
        [Event_Attendance14] = () => IsEventDayDue(days: 14),
        [Event_Attendance21] = () => IsEventDayDue(days: 21),
        [Event_Play] = () => MyHero.IsHavePlayEventReward(),
        [LoginReward] = () => MyHero.IsGetAccessReward(),

        [Hero_Equip_New_Weapon] = () => GetHasNewEquipItemOfType(InventoryType.WEAPON),
        [Hero_Equip_New_Armor] = () => GetHasNewEquipItemOfType(InventoryType.ARMOR),
        [Hero_Equip_New_Accessory] = () => GetHasNewEquipItemOfType(InventoryType.ACCESSORY),
        [Hero_Costume_New_Weapon] = () => GetHasNewCostumeItemOfType(InventoryType.COS_WEAPON),
        [Hero_Costume_New_Armor] = () => GetHasNewCostumeItemOfType(InventoryType.COS_ARMOR),
        [Hero_Follower_Summonable] = () => MyHero.FollowerDataList.Values.Any(follower => follower.GetIsSummonable()),
        [Hero_Follower_Promotable] = () => MyHero.FollowerDataList.Values.Any(follower => follower.GetIsPromotable()),
        [Hero_Core_New] = () => Now.GetNewCoreIDXs.Count > 0,
        [Hero_Core_Compose] = CheckHero_Core_Compose,
        [Hero_Rune_New] = () => Now.GetNewRuneIDXs.Count > 0,
        [Hero_Skill_Active_Upgradable_Active1] = () => CanRaiseSkill(TabType.Active1),
        [Hero_Skill_Active_Upgradable_Active2] = () => CanRaiseSkill(TabType.Active2),
        [Hero_Skill_Active_Upgradable_Unique] = () => CanRaiseSkill(TabType.Unique),
        [Hero_Skill_Active_Acquirable_Active1] = () => CanLearnSkill(TabType.Active1),
        [Hero_Skill_Active_Acquirable_Active2] = () => CanLearnSkill(TabType.Active2),
        [Hero_Skill_Passive_Upgrade_Passive1] = () => CanLearnPassive(TabType.Passive1),
        [Hero_Skill_Passive_Upgrade_Passive2] = () => CanLearnPassive(TabType.Passive2),
        [Hero_Skill_Rage_Upgrade] = () => MyHero.RageSkillList.Any(skill => skill.GetIsUpgrageable(MyHero)),
        [Hero_Storage_New_Material] = () => Now.GetHasNewStorageItemOfType(StorageCategory.MATERIAL),
        [Hero_Storage_New_Randombox] = () => Now.GetHasNewStorageItemOfType(StorageCategory.RANDOM_BOX),
        [Hero_Possession_Summonable] = () => Spirits.Any(spirit => spirit.GetIsSummonable()),
        [Hero_Possession_Promotable] = () => Spirits.Any(spirit => spirit.GetIsPromotable()),
        [Hero_Possession_Awakable] = () => Spirits.Any(spirit => spirit.GetAwakable()),

        [Gacha_Equip_FreeUse] = () => GetHasFreeGachaOfType(GachaCategory.EQUIP),
        [Gacha_Equip_Single] = () => MyHero.CheckGachaTicket(GachaCategory.EQUIP, GachaType.SINGLE),
        [Gacha_Equip_Multiple] = () => MyHero.CheckGachaTicket(GachaCategory.EQUIP, GachaType.MULTIPLE),
        [Gacha_Costume_Single] = () => MyHero.CheckGachaTicket(GachaCategory.COSTUME, GachaType.SINGLE),
        [Gacha_Costume_Multiple] = () => MyHero.CheckGachaTicket(GachaCategory.COSTUME, GachaType.MULTIPLE),
        [Gacha_Soulstone_FreeUse] = () => GetHasFreeGachaOfType(GachaCategory.SOUL_STONE_AND_MATERIAL),
        [Gacha_Soulstone_Single] = () => MyHero.CheckGachaTicket(GachaCategory.SOUL_STONE_AND_MATERIAL, GachaType.SINGLE),
        [Gacha_Soulstone_Multiple] = () => MyHero.CheckGachaTicket(GachaCategory.SOUL_STONE_AND_MATERIAL, GachaType.MULTIPLE),

        [Mission_Completable_Achieve] = () => MyHero.IsThereAccomplishedAchieve(),
        [Mission_Completable_Quest_Daily] = () => HasQuest(QuestDivision.DAILY, MissionData.State.RewardAcceptable),
        [Mission_Completable_Quest_Weekly] = () => HasQuest(QuestDivision.WEEKLY, MissionData.State.RewardAcceptable),
        [Mission_Completable_Quest_Monthly] = () => HasQuest(QuestDivision.MONTHLY, MissionData.State.RewardAcceptable),
        [Mission_Accomplishable_Quest_Daily] = () => HasQuest(QuestDivision.DAILY, MissionData.State.InProgress),
        [Mission_Accomplishable_Quest_Weekly] = () => HasQuest(QuestDivision.WEEKLY, MissionData.State.InProgress),
        [Mission_Accomplishable_Quest_Monthly] = () => HasQuest(QuestDivision.MONTHLY, MissionData.State.InProgress),

        [Guild_Attendance] = () =>
            MyHero.HeroJoinGuildData?.AttendanceState == (int)OvrinCommon.GUILD_ATTENDANCE_TYPE.Available,
        [FollowerRequest_Completable] = () => MyHero.RequestForFollowerMap.Values
            .Any(request => request is { Requesting: true, RequestRemainTime: <= 0 }),
        [Friend_Present_AllowSend] = () => MyHero.friendList.Values.Any(friend => friend.IsSendable),
        [Friend_Present_AllowReceive] = () => MyHero.friendList.Values.Any(friend => friend.IsReceiveable),
        [Friend_Accept] = () => MyHero.friendAcceptList.Count > 0,
        [Frient_Request] = () => MyHero.friendRequestList.Count > 0,

        [Shop_Special_Monthly01Tap] = () => IsDue(Subscription(ShopTapType.MONTHLY_01_TAP)),
        [Shop_Special_Monthly02Tap] = () => IsDue(Subscription(ShopTapType.MONTHLY_02_TAP)),
        [Shop_Special_CharacterLevel01Tap] = CheckShop_Special_CharacterLevel01Tap,
        [MainQuest_Lobby] = () => MyHero.IsClearMainQuest(),
    };

    /// <summary>The families, whose addresses say what they are about.</summary>
    static BadgeRules()
    {
        foreach (var grade in Enum.GetValues<OvrinBoxGrade>().Where(grade => grade != OvrinBoxGrade.NONE))
            Add(BadgeAddress.OfOvrinBox(grade), () => GetOvrinboxAvailiablity(grade));

        foreach (var category in new[] { ZarnCategory.FIRST, ZarnCategory.SECOND, ZarnCategory.THIRD })
            foreach (var mode in new[] { ModeType.ZARN, ModeType.ZARN_HELL })
                foreach (var level in new[] { ZarnLevel.NORMAL, ZarnLevel.EXPERT, ZarnLevel.MASTER })
                {
                    Add(BadgeAddress.OfZarnStars(category, level, mode),
                        () => MyHero.IsZarnStarRewardAcceptable(category, level, mode) >= 0);
                    Add(BadgeAddress.OfZarnReward(category, level, mode),
                        () => MyHero.ZarnFirstAndRepeatRewardBadge(category, level, mode));
                }

        foreach (var group in new uint[] { 100, 200, 300, 900, 10000 })
            foreach (var level in new[] { RaidLevel.NORMAL, RaidLevel.EXPERT, RaidLevel.MASTER })
                Add(BadgeAddress.OfRaid(group, level), () => MyHero.GetRaidRewardAvailablity(group, level));

        foreach (var codex in new[] { CodexType.NORMAL, CodexType.SET, CodexType.UNIQUE, CodexType.COSTUME })
            foreach (var grade in Enum.GetValues<GradeType>()
                .Where(grade => grade is >= GradeType.GRADE_NORMAL and <= GradeType.GRADE_ANCIENT))
                if (codex is CodexType.NORMAL or CodexType.COSTUME || grade >= GradeType.GRADE_HERO)
                    Add(BadgeAddress.OfCodex(codex, grade),
                        () => MyHero.GetCollectionRewardDataSet(codex, grade).IsComplateCollection());

        static void Add(string address, Func<bool> rule) =>
            rules.Add(Enum.Parse<NoticeableType>(address, ignoreCase: true), rule);
    }

    /// <summary>None for an address that only gathers others.</summary>
    public static Func<bool>? FindCheckHandler(string address) =>
        Enum.TryParse<NoticeableType>(address, ignoreCase: true, out var type) ? rules.GetValueOrDefault(type) : null;

    // ---- What can be played

    static bool CheckWorld_Story() =>
        MyHero.PendingScenarioID <= Tables.Scenario.FindScenarioMaxCount(ModeType.STORY)
        && Tables.Scenario.FindContext(MyHero.PendingScenarioID) is { } next
        && (next.m_uOpenZarnTIDRef == 0 || MyHero.GetZarnStageState(next.m_uOpenZarnTIDRef) != null);

    static bool CheckChallenge_Daily_Available() =>
        MyHero.dailyTicket > 0
        && Tables.DailyInvasion.GetAvailableDailyDungeonList(VezDataManager.NetData.GetToday()) is [var first, ..] today
        && MyHero.GetZarnStageState(first.m_uOpenZarnTIDRef) is { } opened
        && today.Exists(dungeon =>
            dungeon.m_uOpenZarnTIDRef <= opened.ZarnId && !MyHero.daily_State.Contains((int)dungeon.m_uID));

    static bool HasQuest(QuestDivision division, MissionData.State state) =>
        MyHero.QuestList.Values.Any(quest => quest.Division == division && quest.CurrentState == state);

    // ---- What is new, and what can grow

    static bool GetHasNewEquipItemOfType(InventoryType type) =>
        Now.GetNewItemIDXs.Exists(idx => MyHero.GetItem(idx)?.context.m_eMainClass == type);

    static bool GetHasNewCostumeItemOfType(InventoryType type) =>
        Now.GetNewCostumeIDXs.Exists(idx => MyHero.GetCostume(idx)?.context.m_eMainClass == type);

    /// <summary>
    /// None before the story has begun, nor before the server has told of them: all would seem to be missing.
    /// </summary>
    static IEnumerable<PossessionData> Spirits =>
        MyHero is { KnowsSpirits: true, scenario_state.Count: > 0 } ? MyHero.Spirits : [];

    static bool CheckHero_Core_Compose() => Tables.ItemCoreEnchantMaterial.Collection.Values.Any(stone =>
        MyHero.GetMaterial(stone.m_uCombineID)?.Count >= stone.m_iCombineValue && MyHero.gold >= stone.m_iCombineGold);

    static bool CanRaiseSkill(TabType tab) =>
        MyHero.GetAvailableSkillPoint() > 0 && Skills(tab, GrowthState.Upgradable).Any();

    static bool CanLearnSkill(TabType tab) => Skills(tab, GrowthState.Acquirable)
        .Any(skill => MyHero.GetMaterialCount(skill.LearnMaterialId) >= skill.LearnMaterialNeedNum);

    static IEnumerable<ActiveSkill> Skills(TabType tab, GrowthState state) =>
        MyHero.ActiveSkillList.Where(skill => skill.TabType == tab && skill.GetSkillGrowthState(MyHero.level) == state);

    static bool CanLearnPassive(TabType tab) => MyHero.AllPassiveSkills.Any(skill =>
        skill.TabType == tab
            && skill.GetSkillGrowthState(MyHero, MyHero.level, MyHero.HeroMasterLevel) == GrowthState.Acquirable
            && skill.ConsumeGold <= MyHero.gold);

    // ---- What is given

    static bool GetOvrinboxAvailiablity(OvrinBoxGrade grade) =>
        Tables.OvrinBox.GetOvrinBoxInfos(grade).Exists(box => MyHero.CanOpenOvrinBox(box.m_uID));

    static bool IsEventDayDue(int days) => VezDataManager.User.GetAttendance_Event().Exists(calendar =>
        calendar is { EndAttendance: false, AttendanceResetTimeSec: <= 0 }
        && Tables.AttendanceReward.GetAttendanceRewardCount(calendar.TemplateInfo.m_uAttendanceRewardTIDRef) == days);

    static bool GetHasFreeGachaOfType(GachaCategory category) =>
        Tables.GachaStore.GetFreeGachaList(category)
            .Exists(draw => MyHero.GetGachaFreeData((int)draw.m_uID) is null or { RequireTime: 0 });

    /// <summary>
    /// What the hero has bought of the first product that a tab of the special shop sells. A tab names a group of them.
    /// </summary>
    static SubscriptionProduct? Subscription(ShopTapType tab) =>
        Tables.ShopProduct.GetSpecialProductInfo(Tables.Shop.GetShopShopProductTID(tab)) is { } first
            ? MyHero.DicSpecialProductInfo.GetValueOrDefault(first.m_uID)
            : null;

    static bool IsDue(SubscriptionProduct? product) =>
        product != null && (product.ProductsImmediately || product.GetAcquisitionCondition(MyHero));

    /// <summary>The tab of gifts for levels sells a second product, which can be had without the first.</summary>
    static bool CheckShop_Special_CharacterLevel01Tap() =>
        Subscription(ShopTapType.CHARACTER_LEVEL_01_TAP) is { } first ? IsDue(first) : IsSecondLevelGiftDue();

    static bool IsSecondLevelGiftDue()
    {
        var group = Tables.Shop.GetShopShopProductTID(ShopTapType.CHARACTER_LEVEL_01_TAP);
        return Tables.ShopProduct.GetShopProductGroupContext(group, odd: false) is [_, var second, ..]
            && Tables.SpecialProduct.GetSpecialProductListByShopProductId(second.m_uProductID) is [var gift, ..] gifts
            && Tables.ShopProduct.GetShopProductProductID(gift.m_uGroupID) is { } product
            && MyHero.DicSpecialProductInfo.GetValueOrDefault(product.m_uID) is { WhetherToRecvProducts: false } bought
            && bought.AcquisitionConditionValue <= MyHero.level
            && gifts.Exists(next => next.m_uID == bought.ShouldReceiveTemplateId);
    }
}
