using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Stages;
using Server.Web;

namespace Server.Challenges;

/// <summary>
/// A ticket buys a fight with a boss. What its missions are is for <see cref="RaidMissions"/> to say.
/// </summary>
[Family]
static class Raids
{
    public static StartRaidResponse Start(Call call, StartRaidRequest request)
    {
        var raid = Find(request.RaidId);
        Call.Require(call.Hero.ZarnStageInfoMap.ContainsKey((int)raid.m_uOpenZarnTIDRef), ErrorCode.MustClearZarnStage);
        Call.Require(raid.Follows() == 0 || ClearsOf(call, (int)raid.Follows()) != null,
            ErrorCode.MustClearPreviousRaid);
        var room = Math.Min(Bag.Room(call, RewardType.ITEMEQUIP), Bag.Room(call, RewardType.ITEMCORE));
        Call.Require(room >= ChallengeRules.RoomForRaid, ErrorCode.InventoryFull);
        Wallet.Pay(call, MoneyType.RAID_TICKET, raid.m_iConsumeRaidTicket);
        var run = call.NextIndex();
        Runs.Begin(call, ContentType.RAID, request.RaidId, KindOf(raid), run);
        var (tickets, seconds) = Refills.Ask(call.Account, call.Hero, MoneyType.RAID_TICKET);
        return call.Tell(new StartRaidResponse
        {
            RaidId = request.RaidId, RaidIdx = run,
            MinusRaidTicket = raid.m_iConsumeRaidTicket,
            CurrentRaidTicket = tickets, RaidTicketRemainingTimeSec = (int)seconds,
        });
    }

    public static ClearRaidResponse Clear(Call call, ClearRaidRequest request)
    {
        var kind = Runs.End(call, ContentType.RAID, request.RaidId, ErrorCode.RaidNotStarted, request.RaidIdx).Kind;
        Call.Require(request is { ClearSec: >= 0, HitCount: >= 0 }, ErrorCode.WrongClear);
        var raid = Find(request.RaidId);
        if (ClearsOf(call, request.RaidId) is not { } clears)
            call.Hero.ClearRaidList.Add(clears = new() { ClearRaidId = request.RaidId });
        clears.ClearCount = Progress.Sum(clears.ClearCount, 1);
        var missions = RaidMissions.Judge(call, raid, request);

        Rewards.Grant(call,
            [Spoils.Gold(call, raid.m_iGold, HOT_TIME_EVENT_CONTENT.HotTimeEventRaid), .. Loot(call, raid)]);
        Levels.Gain(call, Spoils.Exp(call, raid.m_iExp, HOT_TIME_EVENT_CONTENT.HotTimeEventRaid));
        Progress.Count(call, AchieveType.RAID, reference: raid.m_uID);
        Progress.Played(call, kind, cleared: true);
        return call.Tell(new ClearRaidResponse
        {
            RaidId = request.RaidId, RaidIdx = request.RaidIdx, IsSuccess = true, RaidMissionList = { missions },
        });
    }

    public static RaidRepeatCountRewardResponse PayForRepeating(Call call, RaidRepeatCountRewardRequest request)
    {
        var raid = Find(request.RaidId);
        var clears = ClearsOf(call, request.RaidId);
        Call.Require(clears is { ClearCount: >= ChallengeRules.ClearsForReward }, ErrorCode.NotEnoughRaidClearCount);
        clears.ClearCount -= ChallengeRules.ClearsForReward;
        var gift = Rewards.Draw(call, raid.m_uRepeatGachaTGIDRef, reward => reward.Type == RewardType.MATERIAL ? 1 : 0);
        Call.Require(!gift.IsNothing(), ErrorCode.ThereIsNoReward);
        Rewards.Grant(call, gift);
        return call.Tell(new RaidRepeatCountRewardResponse
        {
            RaidId = request.RaidId, ClearRaidList = { clears },
            MaterialRewardList = { new MaterialReward { MaterialId = (int)gift.Id, Count = gift.Amount } },
        });
    }

    /// <summary>What a win brings: perhaps soul stones, and the more draws the harder the raid is.</summary>
    static IEnumerable<Reward> Loot(Call call, RaidInfo raid)
    {
        var loot = Tables.RaidReward.Collection[raid.m_uRaidRewardTIDRef];
        if (call.Random.Next(Odds.Certain) < loot.m_iSoulStoneChance)
            yield return new(RewardType.SOULSTONE, loot.m_uSoulStoneTIDRef,
                call.Random.Between(loot.m_iSoulStoneMin, loot.m_iSoulStoneMax));
        var draws = raid.m_eRaidType == RaidType.HIDDEN ? loot.m_uRewardCount4 : raid.m_eRaidLevel switch
        {
            RaidLevel.MASTER => loot.m_uRewardCount3,
            RaidLevel.EXPERT => loot.m_uRewardCount2,
            _ => loot.m_uRewardCount1,
        };
        for (var i = 0; i < draws; i++)
            yield return Rewards.Draw(call, loot.m_uRandomRewardTGIDRef);
    }

    internal static RaidInfo Find(int id) =>
        Tables.RaidTemplate.Collection.GetValueOrDefault((uint)id) ?? throw new Refusal(ErrorCode.NotExistsRaidId);

    /// <summary>How often the hero has won a raid; null for never.</summary>
    static ClearRaidElement? ClearsOf(Call call, int raid) =>
        call.Hero.ClearRaidList.FirstOrDefault(clears => clears.ClearRaidId == raid);

    /// <summary>What a raid counts as: events know the bosses in the order of the raids' ids.</summary>
    static ContentPlayType KindOf(RaidInfo raid) =>
        ContentPlayType.RAID_ALL + (int)(raid.m_uID / 100) is var kind and <= ContentPlayType.RAID_NOX
            ? kind
            : ContentPlayType.RAID_ALL;
}
