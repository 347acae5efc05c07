using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Daily;
using Server.Deeds;
using Server.Events;
using Server.Stages;
using Server.Tutorial;
using Server.Web;

namespace Server.Zarn;

/// <summary>The stages of Zarn. All chances are thrown at the start; the clear pays what was announced then.</summary>
[Family]
static class ZarnStages
{
    public static StartZarnResponse Start(Call call, StartZarnRequest request)
    {
        var stage = Find(request.ZarnId);
        var region = RegionOf(call, stage.m_eZarnCategory);
        Call.Require(stage.m_uOpenScenarioTIDRef <= call.Hero.ScenarioState.Count, ErrorCode.NotClearScenario);
        var opener = (int)stage.m_uOpenZarnTIDRef;
        Call.Require(opener == 0 || call.Hero.ZarnStageInfoMap.ContainsKey(opener), ErrorCode.MustClearZarnStage);
        var room = Math.Min(Bag.Room(call, RewardType.ITEMEQUIP), Bag.Room(call, RewardType.ITEMRUNE));
        Call.Require(room >= ZarnRules.RoomNeeded, ErrorCode.InventoryFull);
        Call.Require(region.HellPoint >= stage.m_iHellOpenPoint, ErrorCode.ShortageHellPoint);
        region.HellPoint -= stage.m_iHellOpenPoint;
        Wallet.Pay(call, MoneyType.STAMINA, stage.m_iConsumeStamina);

        var run = ZarnRun.Roll(call, stage);
        call.States.Put(call.Hero.HeroIdx, run);
        Runs.Begin(call, ContentType.ZARN, request.ZarnId, KindOf(stage));
        var (stamina, seconds) = Refills.Ask(call.Account, call.Hero, MoneyType.STAMINA);
        return call.Tell(new StartZarnResponse
        {
            ZarnMapID = run.Map, ZarnSpawnID = run.Spawn,
            RewardId = run.Announce(), SpecialMonsterGroup = { run.Specials },
            Stamina = stamina, StaminaRemainingTimeSec = seconds,
            HellPoint = region.HellPoint, StatusInfo = Stats.Of(call),
        });
    }

    public static ClearZarnResponse Clear(Call call, ClearZarnRequest request)
    {
        var kind = Runs.End(call, ContentType.ZARN, request.ZarnID, ErrorCode.ZarnNotStarted).Kind;
        var stage = Find(request.ZarnID);
        var run = call.State<ZarnRun>();
        Call.Require((request.ZarnMapID, request.ZarnSpawnID) == (run.Map, run.Spawn) && request.ClearSec > 0,
            ErrorCode.WrongClear);
        var carried = run.CarriedBy(request.SpecialMonsterKillInfos);
        call.States.Remove<ZarnRun>(call.Hero.HeroIdx);

        const HOT_TIME_EVENT_CONTENT Play = HOT_TIME_EVENT_CONTENT.HotTimeEventZarn;
        var reward = new ZarnReward
        {
            Exp = Spoils.Exp(call, stage.m_iExp, Play), GainStar = stage.StarsFor(request.ClearSec),
            AddHellpoint = HotTimes.Boost(Play, HOT_TIME_EVENT_BUFF.HellPoint,
                call.Random.Between(stage.m_iHellPointMin, stage.m_iHellPointMax)),
            BaseRewardData = { Rewards.Grant(call, [Spoils.Gold(call, stage.m_iGold, Play), .. run.Drops]) },
            SpecialRewardData = { Rewards.Grant(call, carried) },
            OvrinBoxReward = run.Box == 0 ? null : OvrinBoxes.Add(call, run.Box, 1),
        };
        Levels.Gain(call, reward.Exp);
        Record(call, stage, reward);

        var clears = ZarnClaims.ClearsOf(call, stage);
        clears.IsClear = true;
        clears.ClearCount = Progress.Sum(clears.ClearCount, 1);
        var region = AchieveSubType.ZARN_OF_ILLUSIONS + (int)stage.m_eZarnCategory;
        Progress.Count(call, AchieveType.ZARN, reference: stage.m_uID, region: region);
        Progress.Count(call, stage.m_eZarnLevel.Deed(), reference: stage.m_uID, region: region);
        if (stage.IsHell())
            Progress.Count(call, AchieveType.ZARN_HELL, reference: stage.m_uID, region: region);
        Progress.Played(call, kind, cleared: true);
        Quests.HandOut(call); // the stage may have opened a place that a mission leads to
        Tutorials.SendMaterials(call);
        return call.Tell(new ClearZarnResponse
        {
            Reward = call.Tell(reward), Info = clears, StatusInfo = Stats.Of(call),
        });
    }

    /// <summary>
    /// Enters the stars and points of a clear, and writes into it how the dungeon stands now. A stage keeps its best.
    /// </summary>
    static void Record(Call call, ZarnInfo stage, ZarnReward reward)
    {
        var id = (int)stage.m_uID;
        var region = RegionOf(call, stage.m_eZarnCategory);
        var before = call.Hero.ZarnStageInfoMap.GetValueOrDefault(id)?.Star ?? 0;
        var best = reward.ZarnStageInfo = call.Hero.ZarnStageInfoMap[id] = new()
        {
            ZarnId = id, Star = Math.Max(before, reward.GainStar),
        };
        var stars = stage.IsHell() ? region.HellStarList : region.NormalStarList;
        stars[(int)stage.m_eZarnLevel - 1] += best.Star - before;
        reward.CurHellpoint = region.HellPoint = Progress.Sum(region.HellPoint, reward.AddHellpoint);
        reward.NormalStarList.Add(region.NormalStarList);
        reward.HellStarList.Add(region.HellStarList);
    }

    internal static ZarnInfo Find(int id) =>
        Tables.Zarn.Collection.GetValueOrDefault((uint)id) ?? throw new Refusal(ErrorCode.NotExistZarnTemplate);

    internal static OvrinCommon.ZarnCategory_Info RegionOf(Call call, ZarnCategory category) =>
        call.Hero.ZarnCategoryInfo[(int)category];

    static ContentPlayType KindOf(ZarnInfo stage) =>
        ContentPlayType.ZARN_OF_ILLUSIONS_UPPER + 100 * (int)stage.m_eZarnCategory + (int)stage.m_eZarnLevel - 1;
}
