using Game.App;
using Game.Model;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Lobby.NoticeableType;
using static Rules.Model.SkillData;
using Table = Rules.Tables.VezTemplateManager;

namespace Game.UI.Lobby;

/// <summary>
/// When each badge is lit. A rule only reads, and says no where a row or a record is missing. What has no rule is never lit:
/// the point shop, the journey, the guild's quests, and sets and unique things of the codex below the grade of heroes.
/// </summary>
static class BadgeRules
{
    static readonly Dictionary<NoticeableType, Func<bool>> rules = new()
    {
        [World_Story] = CheckWorld_Story,
        [Challenge_Daily_Available] = CheckChallenge_Daily_Available,

        [Battle_Duel_Reward_Daily] = () => Hero.CheckPvpDailyRewardAcceptable(),
        [Battle_Duel_Reward_League] = () => Hero.PvPInfo.IsLeagueGetItReward,
        [Battle_Team_Reward_Daily] = () => Hero.CheckArenaDailyRewardAcceptable(),
        [Battle_Team_Reward_League] = () => Hero.ArenaInfo.IsLeagueGetItReward,
        [Battle_Syncduel_Reward_Daily] = () => Hero.CheckSyncDuelDailyRewardAcceptable(),
        [Battle_Syncduel_Reward_League] = () => Hero.SyncDuelInfo.IsLeagueGetItReward,
        [WorldBoss_Reward_Lank] = () => Hero.worldBossData.IsGetWorldBossRankReward,
        [WorldBoss_Reward_Guild] = () => Hero.worldBossData.IsGetWorldBossGuildReward,

        [Mail] = () => Session.m_PostList.Count > 0 || Session.IsNewPost,
        [Chat] = () => VezBadgeManager.isReceiveNewChatting,
        [Notification] = () => Session.NotificationCount > 0,
        [SideMenu_Attendance] = () => VezDataManager.User.GetAttendance_Month()?.AttendanceResetTimeSec <= 0,
        [Event_Attendance7] = () => IsEventDayDue(days: 7),
        [Event_Attendance14] = () => IsEventDayDue(days: 14),
        [Event_Attendance21] = () => IsEventDayDue(days: 21),
        [Event_Play] = () => Hero.IsHavePlayEventReward(),
        [LoginReward] = () => Hero.IsGetAccessReward(),

        [Hero_Equip_New_Weapon] = () => GetHasNewEquipItemOfType(InventoryType.WEAPON),
        [Hero_Equip_New_Armor] = () => GetHasNewEquipItemOfType(InventoryType.ARMOR),
        [Hero_Equip_New_Accessory] = () => GetHasNewEquipItemOfType(InventoryType.ACCESSORY),
        [Hero_Costume_New_Weapon] = () => GetHasNewCostumeItemOfType(InventoryType.COS_WEAPON),
        [Hero_Costume_New_Armor] = () => GetHasNewCostumeItemOfType(InventoryType.COS_ARMOR),
        [Hero_Follower_Summonable] = () => Hero.FollowerDataList.Values.Any(follower => follower.GetIsSummonable()),
        [Hero_Follower_Promotable] = () => Hero.FollowerDataList.Values.Any(follower => follower.GetIsPromotable()),
        [Hero_Core_New] = () => Session.GetNewCoreIDXs.Count > 0,
        [Hero_Core_Compose] = CheckHero_Core_Compose,
        [Hero_Rune_New] = () => Session.GetNewRuneIDXs.Count > 0,
        [Hero_Skill_Active_Upgradable_Active1] = () => CanRaiseSkill(TabType.Active1),
        [Hero_Skill_Active_Upgradable_Active2] = () => CanRaiseSkill(TabType.Active2),
        [Hero_Skill_Active_Upgradable_Unique] = () => CanRaiseSkill(TabType.Unique),
        [Hero_Skill_Active_Acquirable_Active1] = () => CanLearnSkill(TabType.Active1),
        [Hero_Skill_Active_Acquirable_Active2] = () => CanLearnSkill(TabType.Active2),
        [Hero_Skill_Passive_Upgrade_Passive1] = () => CanLearnPassive(TabType.Passive1),
        [Hero_Skill_Passive_Upgrade_Passive2] = () => CanLearnPassive(TabType.Passive2),
        [Hero_Skill_Rage_Upgrade] = () => Hero.RageSkillList.Any(skill => skill.GetIsUpgrageable(Hero)),
        [Hero_Storage_New_Material] = () => Session.GetHasNewStorageItemOfType(StorageCategory.MATERIAL),
        [Hero_Storage_New_Randombox] = () => Session.GetHasNewStorageItemOfType(StorageCategory.RANDOM_BOX),
        [Hero_Possession_Summonable] = () => Spirits.Any(spirit => spirit.GetIsSummonable()),
        [Hero_Possession_Promotable] = () => Spirits.Any(spirit => spirit.GetIsPromotable()),
        [Hero_Possession_Awakable] = () => Spirits.Any(spirit => spirit.GetAwakable()),

        [Gacha_Equip_FreeUse] = () => GetHasFreeGachaOfType(GachaCategory.EQUIP),
        [Gacha_Equip_Single] = () => Hero.CheckGachaTicket(GachaCategory.EQUIP, GachaType.SINGLE),
        [Gacha_Equip_Multiple] = () => Hero.CheckGachaTicket(GachaCategory.EQUIP, GachaType.MULTIPLE),
        [Gacha_Costume_Single] = () => Hero.CheckGachaTicket(GachaCategory.COSTUME, GachaType.SINGLE),
        [Gacha_Costume_Multiple] = () => Hero.CheckGachaTicket(GachaCategory.COSTUME, GachaType.MULTIPLE),
        [Gacha_Soulstone_FreeUse] = () => GetHasFreeGachaOfType(GachaCategory.SOUL_STONE_AND_MATERIAL),
        [Gacha_Soulstone_Single] = () => Hero.CheckGachaTicket(GachaCategory.SOUL_STONE_AND_MATERIAL, GachaType.SINGLE),
        [Gacha_Soulstone_Multiple] = () => Hero.CheckGachaTicket(GachaCategory.SOUL_STONE_AND_MATERIAL, GachaType.MULTIPLE),

        [Mission_Completable_Achieve] = () => Hero.IsThereAccomplishedAchieve(),
        [Mission_Completable_Quest_Daily] = () => HasQuest(QuestDivision.DAILY, MissionData.State.RewardAcceptable),
        [Mission_Completable_Quest_Weekly] = () => HasQuest(QuestDivision.WEEKLY, MissionData.State.RewardAcceptable),
        [Mission_Completable_Quest_Monthly] = () => HasQuest(QuestDivision.MONTHLY, MissionData.State.RewardAcceptable),
        [Mission_Accomplishable_Quest_Daily] = () => HasQuest(QuestDivision.DAILY, MissionData.State.InProgress),
        [Mission_Accomplishable_Quest_Weekly] = () => HasQuest(QuestDivision.WEEKLY, MissionData.State.InProgress),
        [Mission_Accomplishable_Quest_Monthly] = () => HasQuest(QuestDivision.MONTHLY, MissionData.State.InProgress),

        [Guild_Attendance] = () => Hero.HeroJoinGuildData?.AttendanceState == (int)OvrinCommon.GUILD_ATTENDANCE_TYPE.Available,
        [FollowerRequest_Completable] = () => Hero.RequestForFollowerMap.Values.Any(request => request is { Requesting: true, RequestRemainTime: <= 0 }),
        [Friend_Present_AllowSend] = () => Hero.friendList.Values.Any(friend => friend.IsSendable),
        [Friend_Present_AllowReceive] = () => Hero.friendList.Values.Any(friend => friend.IsReceiveable),
        [Friend_Accept] = () => Hero.friendAcceptList.Count > 0,
        [Frient_Request] = () => Hero.friendRequestList.Count > 0,

        [Shop_Special_Monthly01Tap] = () => IsDue(Subscription(ShopTapType.MONTHLY_01_TAP)),
        [Shop_Special_Monthly02Tap] = () => IsDue(Subscription(ShopTapType.MONTHLY_02_TAP)),
        [Shop_Special_CharacterLevel01Tap] = () => Subscription(ShopTapType.CHARACTER_LEVEL_01_TAP) is { } first ? IsDue(first) : IsLaterLevelGiftDue(),
        [MainQuest_Lobby] = () => Hero.IsClearMainQuest(),
    };

    /// <summary>The families, whose addresses say what they are about.</summary>
    static BadgeRules()
    {
        foreach (var grade in new[] { OvrinBoxGrade.OLD, OvrinBoxGrade.BASIC, OvrinBoxGrade.WELL, OvrinBoxGrade.GOLDEN, OvrinBoxGrade.MYSTIC })
            Add(BadgeAddress.OfOvrinBox(grade), () => GetOvrinboxAvailiablity(grade));

        foreach (var category in new[] { ZarnCategory.FIRST, ZarnCategory.SECOND, ZarnCategory.THIRD })
            foreach (var mode in new[] { ModeType.ZARN, ModeType.ZARN_HELL })
                foreach (var level in new[] { ZarnLevel.NORMAL, ZarnLevel.EXPERT, ZarnLevel.MASTER })
                {
                    Add(BadgeAddress.OfZarnStars(category, level, mode), () => Hero.IsZarnStarRewardAcceptable(category, level, mode) >= 0);
                    Add(BadgeAddress.OfZarnReward(category, level, mode), () => Hero.ZarnFirstAndRepeatRewardBadge(category, level, mode));
                }

        foreach (var group in new uint[] { 100, 200, 300, 900, 10000 })
            foreach (var level in new[] { RaidLevel.NORMAL, RaidLevel.EXPERT, RaidLevel.MASTER })
                Add(BadgeAddress.OfRaid(group, level), () => Hero.GetRaidRewardAvailablity(group, level));

        foreach (var codex in new[] { CodexType.NORMAL, CodexType.SET, CodexType.UNIQUE, CodexType.COSTUME })
            foreach (var grade in Enum.GetValues<GradeType>().Where(grade => grade is >= GradeType.GRADE_NORMAL and <= GradeType.GRADE_ANCIENT))
                if (codex is CodexType.NORMAL or CodexType.COSTUME || grade >= GradeType.GRADE_HERO)
                    Add(BadgeAddress.OfCodex(codex, grade), () => Hero.GetCollectionRewardDataSet(codex, grade).IsComplateCollection());

        static void Add(string address, Func<bool> rule) => rules.Add(Enum.Parse<NoticeableType>(address, ignoreCase: true), rule);
    }

    /// <summary>None for an address that only gathers others.</summary>
    public static Func<bool>? FindCheckHandler(string address) =>
        Enum.TryParse<NoticeableType>(address, ignoreCase: true, out var type) ? rules.GetValueOrDefault(type) : null;

    static HeroData Hero => VezDataManager.Hero;
    static GameData Session => VezDataManager.GameData;

    // ---- What can be played

    static bool CheckWorld_Story() =>
        Hero.PendingScenarioID <= Table.Scenario.FindScenarioMaxCount(ModeType.STORY)
        && Table.Scenario.FindContext(Hero.PendingScenarioID) is { } next
        && (next.m_uOpenZarnTIDRef == 0 || Hero.GetZarnStageState(next.m_uOpenZarnTIDRef) != null);

    static bool CheckChallenge_Daily_Available() =>
        Hero.dailyTicket > 0
        && Table.DailyInvasion.GetAvailableDailyDungeonList(VezDataManager.NetData.GetToday()) is [var first, ..] today
        && Hero.GetZarnStageState(first.m_uOpenZarnTIDRef) is { } opened
        && today.Exists(dungeon => dungeon.m_uOpenZarnTIDRef <= opened.ZarnId && !Hero.daily_State.Contains((int)dungeon.m_uID));

    static bool HasQuest(QuestDivision division, MissionData.State state) =>
        Hero.QuestList.Values.Any(quest => quest.Division == division && quest.CurrentState == state);

    // ---- What is new, and what can grow

    static bool GetHasNewEquipItemOfType(InventoryType type) => Session.GetNewItemIDXs.Exists(idx => Hero.GetItem(idx)?.context.m_eMainClass == type);

    static bool GetHasNewCostumeItemOfType(InventoryType type) => Session.GetNewCostumeIDXs.Exists(idx => Hero.GetCostume(idx)?.context.m_eMainClass == type);

    /// <summary>None before the story has begun, nor before the server has told of them: all would seem to be missing.</summary>
    static IEnumerable<PossessionData> Spirits => Hero is { KnowsSpirits: true, scenario_state.Count: > 0 } ? Hero.Spirits : [];

    static bool CheckHero_Core_Compose() => Table.ItemCoreEnchantMaterial.Collection.Values.Any(stone =>
        Hero.GetMaterial(stone.m_uCombineID)?.Count >= stone.m_iCombineValue && Hero.gold >= stone.m_iCombineGold);

    static bool CanRaiseSkill(TabType tab) => Hero.GetAvailableSkillPoint() > 0 && Skills(tab, GrowthState.Upgradable).Any();

    static bool CanLearnSkill(TabType tab) =>
        Skills(tab, GrowthState.Acquirable).Any(skill => Hero.GetMaterialCount(skill.LearnMaterialId) >= skill.LearnMaterialNeedNum);

    static IEnumerable<ActiveSkill> Skills(TabType tab, GrowthState state) =>
        Hero.ActiveSkillList.Where(skill => skill.TabType == tab && skill.GetSkillGrowthState(Hero.level) == state);

    static bool CanLearnPassive(TabType tab) => Hero.AllPassiveSkills.Any(skill =>
        skill.TabType == tab && skill.GetSkillGrowthState(Hero, Hero.level, Hero.HeroMasterLevel) == GrowthState.Acquirable && skill.ConsumeGold <= Hero.gold);

    // ---- What is given

    static bool GetOvrinboxAvailiablity(OvrinBoxGrade grade) => Table.OvrinBox.GetOvrinBoxInfos(grade).Exists(box => Hero.CanOpenOvrinBox(box.m_uID));

    static bool IsEventDayDue(int days) => VezDataManager.User.GetAttendance_Event().Exists(calendar =>
        calendar is { EndAttendance: false, AttendanceResetTimeSec: <= 0 }
        && Table.AttendanceReward.GetAttendanceRewardCount(calendar.TemplateInfo.m_uAttendanceRewardTIDRef) == days);

    static bool GetHasFreeGachaOfType(GachaCategory category) =>
        Table.GachaStore.GetFreeGachaList(category).Exists(draw => Hero.GetGachaFreeData((int)draw.m_uID) is null or { RequireTime: 0 });

    /// <summary>What the hero has bought of the first product that a tab of the special shop sells. A tab names a group of them.</summary>
    static SubscriptionProduct? Subscription(ShopTapType tab) =>
        Table.ShopProduct.GetSpecialProductInfo(Table.Shop.GetShopShopProductTID(tab)) is { } first ? Hero.DicSpecialProductInfo.GetValueOrDefault(first.m_uID) : null;

    static bool IsDue(SubscriptionProduct? product) => product != null && (product.ProductsImmediately || product.GetAcquisitionCondition(Hero));

    /// <summary>The tab of gifts for levels sells a second product, which can be had without the first.</summary>
    static bool IsLaterLevelGiftDue() =>
        Table.ShopProduct.GetShopProductGroupContext(Table.Shop.GetShopShopProductTID(ShopTapType.CHARACTER_LEVEL_01_TAP), odd: false) is [_, var second, ..]
        && Table.SpecialProduct.GetSpecialProductListByShopProductId(second.m_uProductID) is [var gift, ..] gifts
        && Table.ShopProduct.GetShopProductProductID(gift.m_uGroupID) is { } product
        && Hero.DicSpecialProductInfo.GetValueOrDefault(product.m_uID) is { WhetherToRecvProducts: false } bought
        && bought.AcquisitionConditionValue <= Hero.level
        && gifts.Exists(next => next.m_uID == bought.ShouldReceiveTemplateId);
}
