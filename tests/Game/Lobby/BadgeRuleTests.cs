/*
 * Runs a table of cases against the badge manager. Each case has one action that brings the hero,
 * the session and the tables to one step before a change, and another that takes the step and
 * usually raises an event on the bus. Badges_change_when calls the first, lets the manager work
 * out its badges, remembers which are lit, calls the second and compares. The actions are stored
 * once for the class but run only inside a test, when BadgeFixture has set up the managers and the
 * sample hero that they reach through static properties.
 */
using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using static Game.Tests.SampleAccount;
using static Game.Tests.TableRows;

namespace Game.Tests;

/// <summary>What has to happen for each badge to be lit or put out, and which event brings it to light.</summary>
public sealed class BadgeRuleTests : IDisposable
{
    const int Stage = 11001;

    readonly BadgeFixture game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Read at each use and not kept in fields, because the shared cases have to reach the managers
    /// and data of the test now running.
    /// </summary>
    static HeroData Hero => VezDataManager.Hero;
    static GameData Session => VezDataManager.GameData;
    static GameProxy Bus => VezProxyManager.GetGameProxy()!;
    static VezBadgeManager Badges => VezBadgeManager.Instance;

    /// <param name="Changes">The badges that are lit then, and with a "-" those that are put out.</param>
    /// <param name="Almost">Brings the state at the login, which is one step short.</param>
    /// <param name="Then">Takes that step, and tells of it.</param>
    sealed record Case(string Changes, Action Almost, Action Then);

    /// <summary>
    /// The key is the name of the case. Changes has to list badges in the order of NoticeableType's
    /// values, parted by one space, since the test compares the joined text; "" means that nothing
    /// may change.
    /// </summary>
    static readonly Dictionary<string, Case> cases = new()
    {
        ["the story's next stage is opened"] = new("World_Story",
            () => Story(0, Stage).scenario_state.Add(1),
            () => { Clear(Stage); Bus.OnResClearScenario(null!); }),
        ["the story is over"] = new("-World_Story",
            () => Story(0),
            () => { Hero.scenario_state.Add(1); Bus.OnResClearScenario(null!); }),
        ["stars reach a reward"] = new("World_Zarn_Second_Hell_Expert",
            () =>
            {
                Fill(Tables.Zarn, new ZarnInfo
                {
                    m_uID = Stage,
                    m_eZarnCategory = ZarnCategory.SECOND,
                    m_eZarnLevel = ZarnLevel.EXPERT,
                    m_eModeType = ModeType.ZARN_HELL,
                });
                // Category, level and mode agree with the stage above, which ties the reward to
                // it; the three together also make up the badge's name.
                Fill(Tables.ZarnStarReward, new ZarnStarRewardInfo
                {
                    m_eZarnCategory = ZarnCategory.SECOND,
                    m_eZarnLevel = ZarnLevel.EXPERT,
                    m_eModeType = ModeType.ZARN_HELL,
                    m_iNeedValue1 = 10,
                });
                // Nine stars against the 10 needed, in the list for hell; the tenth below lights
                // the badge.
                Hero.ZarnCategoryInfo[1].HellStarList[1] = 9;
            },
            () =>
            {
                Hero.ZarnCategoryInfo[1].HellStarList[1] = 10;
                // The event is given null, so the stage just played has to be in the session
                // before it is raised.
                Session.ZarnStageContext = new() { uID = Stage };
                Bus.OnResClearZarn(null!);
            }),
        ["a Zarn stage is cleared for the first time"] = new("World_Zarn_Reward_Third_Normal_Master",
            () =>
            {
                Fill(Tables.Zarn, new ZarnInfo
                {
                    m_uID = Stage,
                    m_eZarnCategory = ZarnCategory.THIRD,
                    m_eZarnLevel = ZarnLevel.MASTER,
                    m_eModeType = ModeType.ZARN,
                    m_iRepeatNeedValue = 5,
                });
                Hero.InitZarnRewardQuest([]);
            },
            () =>
            {
                Hero.UpdateZarnRewardQuest(new() { ZarnId = Stage, IsClear = true });
                Bus.SceneLoadComplate(SceneType.LobbyScene, 0);
            }),
        ["the last golden box is opened"] = new("-World_Zarn_Ovrinbox_Golden",
            () =>
            {
                Fill(Tables.OvrinBox, new OvrinBoxInfo { m_eGrade = OvrinBoxGrade.GOLDEN });
                // One box is left, so the update in the next action, where the count is left out
                // and thus 0, takes the last.
                Hero.UpdateOvrinBox(new() { OvrinBoxID = 1, OvrinBoxCount = 1 });
            },
            () => Bus.OnResOpenOvrinBox(Hero.UpdateOvrinBox(new() { OvrinBoxID = 1 })!)),
        ["a raid is won the fifth time"] = new("Challenge_Raid_Reward_200_Expert",
            () =>
            {
                Fill(Tables.RaidTemplate, new RaidInfo
                {
                    m_uID = 202,
                    m_uGroupID = 200,
                    m_eRaidLevel = RaidLevel.EXPERT,
                    m_uOpenZarnTIDRef = Stage,
                });
                // The raid opens with this stage, so that has to be cleared as well; four wins are
                // one short of the reward.
                Clear(Stage).m_dicClearRaid[202] = 4;
            },
            () =>
            {
                Hero.m_dicClearRaid[202] = 5;
                // Tells which raid was won, as the event itself brings nothing. Raid 202 belongs
                // to group 200, and the badge is named after the group and level.
                Session.SelectedRaidID = 202;
                Bus.OnResClearRaid(null!);
            }),
        ["a ticket for the day's dungeon is bought"] = new("Challenge_Daily_Available",
            () => Dungeons().dailyTicket = 0,
            () => { Hero.dailyTicket = 1; Bus.OnRefreshPopupDaily(); }),
        ["the only open dungeon of the day is played"] = new("-Challenge_Daily_Available",
            () => Dungeons().dailyTicket = 2,
            () => { Hero.daily_State.Add(1); Bus.OnResClearDaily([]); }),
        ["a new day opens another dungeon"] = new("Challenge_Daily_Available",
            () => Hero.dailyTicket = 1,
            () => { Dungeons(); Bus.OnResQuestRemainSec(); }),
        ["enough team battles are fought"] = new("Battle_Team_Reward_Daily",
            () =>
            {
                // The grade is taken from the hero, so that the row is the one for him; it asks
                // for three battles, and he has two.
                Fill(Tables.BattleDailyReward, new BattleDailyRewardInfo
                {
                    m_eBattleType = BattleType.TEAM,
                    m_eBattleRewardType = BattleRewardType.DAILY,
                    m_eRankGrade = Hero.ArenaInfo.DailyRewardGrade,
                    m_iPlayValue = 3,
                });
                Hero.ArenaInfo.DailyPlayCount = 2;
            },
            () =>
            {
                Hero.ArenaInfo.DailyPlayCount = 3;
                Hero.currentBattleType = BattleType.TEAM;
                Bus.OnResPvPMatchResult();
            }),
        ["one of two league rewards is taken"] = new("-Battle_Syncduel_Reward_League",
            () =>
            {
                Hero.SyncDuelInfo.IsLeagueGetItReward = true;
                // This second reward goes on waiting, and no badge but the duel's may change when
                // that one is taken.
                Hero.PvPInfo.IsLeagueGetItReward = true;
            },
            () =>
            {
                Hero.SyncDuelInfo.IsLeagueGetItReward = false;
                Bus.OnShowLeagueRewardMessage(BattleType.SYNC_DUEL);
            }),
        ["the hero has a rank against the world boss"] = new("WorldBoss_Reward_Lank",
            () => { },
            () => { Hero.worldBossData.IsGetWorldBossRankReward = true; Bus.OnResChangeActiveHero(); }),
        ["the reward for a rank against the world boss is taken"] = new("-WorldBoss_Reward_Lank",
            () =>
            {
                Hero.worldBossData.IsGetWorldBossRankReward = true;
                Hero.worldBossData.IsGetWorldBossGuildReward = true;
            },
            () =>
            {
                Hero.worldBossData.IsGetWorldBossRankReward = false;
                Bus.OnShowLeagueRewardMessage(BattleType.WORLDBOSS);
            }),
        ["mail comes"] = new("Mail", () => { }, () => Session.IsNewPost = true),
        ["mail is seen and left in the box"] = new("",
            () => { Session.IsNewPost = true; Session.m_PostList.Add(new()); },
            () => Session.IsNewPost = false),
        ["days of calendars are due: only those of 7, 14 and 21 days count, and none that is over"] = new(
            "SideMenu_Attendance Event_Attendance14",
            () =>
            {
                Calendar(AttendanceType.MAIN, days: 28);
                // Of the three event calendars only that of 14 days gets a badge: 8 is not a
                // length that counts, and that of 7 days is over.
                Calendar(AttendanceType.EVENT, days: 8);
                Calendar(AttendanceType.EVENT, days: 14);
                Calendar(AttendanceType.EVENT, days: 7).EndAttendance = true;
            },
            () =>
            {
                // The calendars were made with 1 s to wait, so none was due at the login; 0 makes
                // them all due, and one event tells of all.
                foreach (var calendar in VezDataManager.User.AttendanceDictionary.Values)
                    calendar.AttendanceResetTimeSec = 0;
                Bus.OnResAttendance(1);
            }),
        ["an event's reward is taken"] = new("-Event_Play",
            () => Hero.playEventDic[1] = new(new() { m_iClearValue = 3 }) { currentValue = 3 },
            () => { Hero.playEventDic[1].rewarded = true; Bus.OnResCompleteContentPlayEvent(1); }),
        ["ten minutes are played"] = new("LoginReward",
            () => { Hero.accessTimeRewardDic[1] = new(new() { m_iTime = 10 }); Hero.AccessTimeAccumulatedSec = 599.9; },
            () =>
            {
                Session.AccessTimeExpireDateUtcSec = 1000;
                // Lets the manager count the time played: 599.9 s and the 0.5 s below make 600.4
                // s, past the 600 s of ten minutes.
                VezTimeManager.Instance.bUpdateAccessTime = true;
                World.Current.Play(0.5f);
            }),
        ["a ring and a hat are found; a sword that was new is gone"] = new(
            "Hero_Equip_New_Accessory Hero_Costume_New_Armor",
            () => Session.GetNewItemIDXs.Add(999),
            () =>
            {
                // Index 999 is marked as new, but no item with it is added here; it may neither
                // light a badge nor put one out.
                Hero.AddItem(new() { ItemIdx = 500, ItemId = (int)Ring }, isNew: true);
                Hero.AddCostume(new() { CostumeIdx = 501, CostumeId = (int)Hat }, isNew: true);
                Bus.OnResGachaRewardGet();
            }),
        ["runes and cores are looked at"] = new("-Hero_Core_New -Hero_Rune_New",
            () => { Session.GetNewRuneIDXs.Add(1); Session.GetNewCoreIDXs.Add(2); },
            () => { Badges.SetIsNewRuneAll_Off(); Badges.SetIsNewCoreAll_Off(); }),
        ["a box comes into the storage"] = new("Hero_Storage_New_Randombox",
            () => Tables.Storage.FindContext(Stone)!.m_eStorageCategory = StorageCategory.RANDOM_BOX,
            () => Stones(1)),
        ["there is just enough gold to join core stones"] = new("Hero_Core_Compose",
            () =>
            {
                Fill(Tables.ItemCoreEnchantMaterial, new ItemCoreEnchantMaterialInfo
                {
                    m_uCombineID = Stone,
                    m_iCombineValue = 5,
                    m_iCombineGold = 100,
                });
                // Five stones are enough, so that gold alone is missing: 99 of 100.
                Stones(5).gold = 99;
            },
            () => { Hero.gold = 100; Bus.OnSellUpdate(); }),
        ["there are just enough soul stones for a follower"] = new("Hero_Follower_Summonable",
            () =>
            {
                var follower = Tables.FollowerBase.FindContext(SampleAccount.Follower)!;
                follower.m_uSoulStoneTIDRef = 81;
                follower.m_iSummonSoulStone = 10;
                Hero.SoulList[81].SoulCount = 9;
            },
            () =>
            {
                Hero.SoulList[81].SoulCount = 10;
                // The event has no argument, so the store drawn from has to be left here first;
                // its category is the one for soul stones.
                Hero.GachaStroe = new() { m_eCategory = GachaCategory.SOUL_STONE_AND_MATERIAL };
                Bus.OnResGachaStore();
            }),
        ["spirits wait until the story has begun"] = new("Hero_Possession_Summonable",
            () => Hero.KnowsSpirits = true,
            () => { Hero.scenario_state.Add(1); Badges.SetIsNewPossessionCheck(); }),
        ["spirits wait until the server has told which are there"] = new("Hero_Possession_Summonable",
            () => Hero.scenario_state.Add(1),
            () => { Hero.KnowsSpirits = true; Bus.OnPossessionInitInfo(); }),
        ["a skill point comes back"] = new("Hero_Skill_Active_Upgradable_Active1",
            () => Skill(level: 1).have_skill_point = 0,
            () => { Hero.bought_skill_point = 1; Bus.OnResSkillInitialize(); }),
        ["there is just enough to learn a skill"] = new("Hero_Skill_Active_Acquirable_Active1",
            () =>
            {
                var row = Tables.Skill.FindContext(100001)!;
                row.m_uLearnItemMaterialTIDRef = Stone;
                row.m_iLearnMaterialNum = 3;
                // Level 0 is a skill not yet learned, so the badge is Acquirable; the case before
                // uses level 1 and gets Upgradable.
                Skill(level: 0);
                Stones(2);
            },
            () => { Stones(3); Bus.OnResUseStorageItem(); }),
        ["there is just enough gold for a passive skill"] = new("Hero_Skill_Passive_Upgrade_Passive2",
            () =>
            {
                var row = Hero.PassiveSkillList[0].Context;
                row.m_ePassiveType = PassiveType.DEFENCE;
                row.m_iConsumeGold = 50;
                Hero.gold = 49;
            },
            () => { Hero.gold = 50; Bus.OnSellUpdate(); }),
        ["a free draw is used"] = new("-Gacha_Equip_FreeUse",
            () => Fill(Tables.GachaStore, new GachaStoreInfo { m_eCategory = GachaCategory.EQUIP, m_bIsFree = true }),
            () =>
            {
                Hero.GachaFreeData[1] = new() { RequireTime = 0.5 };
                // Finds the row filled above by number 1, though none was given there;
                // GachaFreeData uses the same number.
                Hero.GachaStroe = Tables.GachaStore.FindContext(1);
                Bus.OnResGachaStore();
            }),
        ["a day has passed since the last free draw"] = new("Gacha_Equip_FreeUse",
            () =>
            {
                Fill(Tables.GachaStore, new GachaStoreInfo { m_eCategory = GachaCategory.EQUIP, m_bIsFree = true });
                // The draw is free again after 2 s. Playing 3 s passes that, and the case raises
                // no event: the badge follows the clock.
                Hero.TakeFreeDraw(new() { GachaID = 1, RequireTime = 2 });
            },
            () => World.Current.Play(3)),
        ["a ticket for any single draw comes"] = new("Gacha_Equip_Single Gacha_Costume_Single Gacha_Soulstone_Single",
            () => Tables.Storage.FindContext(Stone)!.m_eMaterialSubType = MaterialSubType.FREE_GACHA_CHOICE_SINGLE,
            () => { Stones(1); Bus.OnResGachaRewardGet(); }),
        ["a daily quest is done, which is also a notice"] = new(
            "Notification Mission_Completable_Quest_Daily -Mission_Accomplishable_Quest_Daily",
            () =>
            {
                Fill(Tables.Notice, new NoticeInfo { m_uID = 4, m_eNoticeType = NoticeType.QUEST_COMPLETE_DAILY });
                // Nine of ten: the quest is accomplishable. At ten it turns completable, so one
                // badge goes out as another is lit, and the notice adds its own. The case only
                // updates the quest and raises no event itself.
                Quest(done: 9);
            },
            () => Quest(done: 10)),
        ["the guild is left before today's visit"] = new("-Guild_Attendance",
            () => Hero.HeroJoinGuildData = new(new()) { AttendanceState = 2 },
            () => { Hero.HeroJoinGuildData = null; Bus.OnLeaveGuild(); }),
        ["a follower comes back"] = new("FollowerRequest_Completable",
            () =>
            {
                // The follower is away until 2 s; playing 3 s brings him back without any event
                // from the case.
                Hero.UpdateRequestFollower(RequestForFollower.Create(new()
                {
                    FollowerRequestIdx = 1,
                    Requesting = true,
                    RequestEndTime = 2,
                }));
            },
            () => World.Current.Play(3)),
        ["the list of friends arrives"] = new("Friend_Present_AllowReceive Friend_Accept",
            () => { },
            () =>
            {
                Hero.friendList[1] = new(new() { IsReceiveable = true });
                Hero.friendAcceptList[2] = new(new());
                Bus.OnFriendRefresh();
            }),
        ["sets are collected: only the best have rewards"] = new("Codex_Reward_Equip_Set_Hero",
            () => Fill(Tables.CodexReward, [.. CollectedGrades.Select(grade => new CodexRewardInfo
            {
                m_eCodexType = CodexType.SET,
                m_eGradeType = grade,
                m_iRewardOrder = 1,
                m_iCollectValue = 2,
            })]),
            () =>
            {
                foreach (var grade in CollectedGrades)
                {
                    // Both grades reach the count of 2 and both are told of, but only GRADE_HERO
                    // is expected to light a badge.
                    Hero.GetCollectionRewardDataSet(CodexType.SET, grade).SetCollectionCount(2);
                    Bus.OnResGetCodexReward(CodexType.SET, grade, 0);
                }
            }),
        ["a subscription's next day comes"] = new("Shop_Special_Monthly02Tap",
            () =>
            {
                Fill(Tables.Shop, new ShopInfo
                {
                    m_eShopTapType = ShopTapType.MONTHLY_02_TAP,
                    m_uShopProductTIDRef = 9,
                });
                // The shop row points to group 9, and product 901 is in it; that link leads from
                // the hero's purchase to the tab whose badge is lit.
                Fill(Tables.ShopProduct, new ShopProductInfo { m_uID = 901, m_uGroupID = 9 });
                // Condition 1 waits for time: its value of 2 is passed by playing 3 s.
                Hero.UpdateSpecialShopInfo(new()
                {
                    ShopProductTemplateId = 901,
                    AcquisitionCondition = 1,
                    AcquisitionConditionValue = 2,
                });
            },
            () => World.Current.Play(3)),
        ["the level for a gift of the second package is reached"] = new("Shop_Special_CharacterLevel01Tap",
            () =>
            {
                Fill(Tables.Shop, new ShopInfo
                {
                    m_eShopTapType = ShopTapType.CHARACTER_LEVEL_01_TAP,
                    m_uShopProductTIDRef = 1,
                });
                Fill(Tables.ShopProduct, [.. Enumerable.Range(1, 4).Select(order => new ShopProductInfo
                {
                    m_uGroupID = 1,
                    m_iProductOrder = order,
                    m_uProductID = (uint)order * 10,
                    m_iisSellProgressBool = 1,
                })]);
                // Group 40 is the product id of the fourth product above (4 * 10), which ties gift
                // 41 to it.
                Tables.SpecialProduct.Collection[41] = new() { m_uID = 41, m_uGroupID = 40 };
                // Condition 2 waits for a level: 11 is reached by the second action, and 41 is the
                // gift to be received then.
                Hero.UpdateSpecialShopInfo(new()
                {
                    ShopProductTemplateId = 4,
                    AcquisitionCondition = 2,
                    AcquisitionConditionValue = 11,
                    ShouldReceiveTemplateId = 41,
                });
            },
            () => { Hero.level = 11; Bus.OnResEnterPurchaseShop(ShopType.SPECIAL_SHOP); }),
        ["a battle's scene is loaded, which asks nothing"] = new("",
            () => { },
            () =>
            {
                // A new rune would light its badge if it were asked about, but loading GameScene,
                // unlike LobbyScene, may start no check, not even within the second that follows.
                Session.GetNewRuneIDXs.Add(1);
                Bus.SceneLoadComplate(SceneType.GameScene, 0);
                World.Current.Play(1);
            }),
    };

    static GradeType[] CollectedGrades => [GradeType.GRADE_RARE, GradeType.GRADE_HERO];

    /// <summary>
    /// Only the names go to the test framework; it can write out strings but not delegates, so each
    /// case can be listed and run by itself.
    /// </summary>
    public static TheoryData<string> Cases => [.. cases.Keys];

    [Theory, MemberData(nameof(Cases))]
    public void Badges_change_when(string what)
    {
        var (changes, almost, then) = cases[what];
        var kinds = Enum.GetValues<NoticeableType>();
        // The state has to be ready before InitNoticeDatas, which works out the badges from it as
        // at a login.
        almost();
        Badges.InitNoticeDatas();
        // Copied into a set at once; a lazy query would be run after the step and find no change.
        var before = kinds.Where(Badges.GetValue).ToHashSet();

        then();

        // Goes through the badges in order of their values, after the step. A badge lit before and
        // changed has gone out, and gets the "-".
        var changed = kinds.Where(kind => Badges.GetValue(kind) != before.Contains(kind));
        Assert.Equal(changes, string.Join(' ', changed.Select(kind => before.Contains(kind) ? $"-{kind}" : $"{kind}")));
    }

    /// <summary>Gives the story a stage for each Zarn stage that opens one.</summary>
    static HeroData Story(params uint[] opens)
    {
        // 0 means that no Zarn stage is needed. Story(0, Stage) gives two stages: with the first
        // done, the second waits until Stage is cleared. Story(0) gives one, and doing it ends the
        // story.
        var stages = opens.Select(zarn => new ScenarioInfo { m_eModeType = ModeType.STORY, m_uOpenZarnTIDRef = zarn });
        Fill(Tables.Scenario, [.. stages]);
        return Hero;
    }

    static HeroData Clear(int stage)
    {
        Hero.ZarnStageInfoMap[stage] = new(new() { ZarnId = stage });
        return Hero;
    }

    /// <summary>Gives today two dungeons, of which the first is open.</summary>
    static HeroData Dungeons()
    {
        // The rows need today's day to count as the day's dungeons. Only the first is open, as
        // Stage is cleared and Stage + 1 is not; once it is played, a ticket left over finds
        // nothing to play and the badge goes out.
        var today = VezDataManager.NetData.GetToday();
        Fill(Tables.DailyInvasion,
            new() { m_eDayType = today, m_uOpenZarnTIDRef = Stage },
            new() { m_eDayType = today, m_uOpenZarnTIDRef = Stage + 1 });
        return Clear(Stage);
    }

    static Attendance Calendar(AttendanceType type, uint days)
    {
        // The number of days serves as id, group of rewards and key, so two calendars in one test
        // need different lengths.
        Fill(Tables.Attendance, new AttendanceInfo { m_uID = days, m_uAttendanceRewardTIDRef = days });
        // One reward for each day: 14 days give the ids 1401 to 1414, which cannot meet those of
        // another length below 100 days.
        for (var day = 1u; day <= days; day++)
            Fill(Tables.AttendanceReward, new AttendanceRewardInfo { m_uID = days * 100 + day, m_uGroupID = days });
        var calendar = new Attendance(new()
        {
            AttendanceTemplateId = (int)days,
            AttendanceType = (int)type,
            AttendanceResetTimeSec = 1,
        });
        VezDataManager.User.AttendanceDictionary[days] = calendar;
        return calendar;
    }

    static HeroData Stones(int count)
    {
        // The fixed index makes each call speak of the same stack of stones. The hero is returned
        // so that a case can set more in one expression.
        Hero.UpdateMaterial(new()
        {
            MaterialIdx = 600,
            MainType = (int)MaterialMainType.COMMON,
            MaterialId = (int)Stone,
            MaterialEa = count,
        });
        return Hero;
    }

    static HeroData Skill(int level)
    {
        // Slot SKILL1_BASIC belongs to the badges ending in Active1, and 100001 is the row that
        // the case for learning a skill changes.
        Hero.UpdateSkill(new OvrinCommon.ActiveSkill
        {
            SkillId = 100001,
            SkillLevel = level,
            SkillsetType = (int)PCSkillSet.SKILL1_BASIC,
        });
        return Hero;
    }

    static void Quest(int done) =>
        Hero.UpdateQuest(new() { QuestId = 1, Division = (int)QuestDivision.DAILY, ProcessValue = done });
}
