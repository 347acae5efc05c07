using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Events;
using Server.Stages;
using Server.Web;

namespace Server.Challenges;

/// <summary>The dungeons of the weekdays. It takes a ticket to go in, but only a win uses it up.</summary>
[Family]
static class Rifts
{
    public static StartDailyInvasionResponse Start(Call call, StartDailyInvasionRequest request)
    {
        var rift = Find(request.DailyInvasionId);
        var hero = call.Hero;
        Call.Require(rift.m_eDayType == GameSession.GetToday(Calendar.Now.DayOfWeek), ErrorCode.NotPlayableDayOfWeek);
        Call.Require(hero.ZarnStageInfoMap.ContainsKey((int)rift.m_uOpenZarnTIDRef), ErrorCode.MustClearZarnStage);
        var before = (int)rift.m_uOpenDailyDungeonTIDRef;
        Call.Require(before == 0 || hero.ClearDailyInvasionList.Contains(before), ErrorCode.MustClearPreviousInvasion);
        Call.Require(Wallet.Has(call, MoneyType.DAILY_TICKET, 1), ErrorCode.DailyInvasionTicketShortage);
        var run = call.NextIndex();
        Runs.Begin(call, ContentType.DAILY, request.DailyInvasionId, ContentPlayType.DIMENSIONAL_CRACK, run);
        return new() { DailyInvasionId = request.DailyInvasionId, DailyInvasionIdIdx = run };
    }

    public static ClearDailyInvasionResponse Clear(Call call, ClearDailyInvasionRequest request)
    {
        var id = request.DailyInvasionId;
        var run = Runs.End(call, ContentType.DAILY, id, ErrorCode.DailyInvaionNotStarted, request.DailyInvasionIdIdx);
        Call.Require(request.ClearFlag, ErrorCode.WrongClear);
        var rift = Find(id);
        if (run.Begun >= Calendar.Now.Date) // yesterday's ticket has gone with its day
            Wallet.Pay(call, MoneyType.DAILY_TICKET, 1);
        if (!call.Hero.ClearDailyInvasionList.Contains(id))
            call.Hero.ClearDailyInvasionList.Add(id);
        var bonus = HotTimes.Rate(HOT_TIME_EVENT_CONTENT.HotTimeEventDaily, HOT_TIME_EVENT_BUFF.UpgradeStone);
        Rewards.Grant(call, Spoils.Of(call, rift.m_eRewardType, rift.m_uRewardTIDRef, rift.RewardAmount(bonus)));
        Progress.Count(call, AchieveType.DAILYINVASION, reference: rift.m_uID);
        Progress.Played(call, run.Kind, cleared: true);
        return call.Tell(new ClearDailyInvasionResponse
        {
            DailyInvasionId = id, DailyInvasionIdIdx = request.DailyInvasionIdIdx, IsSuccess = true,
        });
    }

    public static BuyDailyInvasionCountResponse Buy(Call call, BuyDailyInvasionCountRequest request)
    {
        // The tickets of a new day may have come without the player's game knowing. The reply tells of them, and
        // nothing is sold.
        if (!Wallet.Has(call, MoneyType.DAILY_TICKET, 1))
        {
            Call.Require(call.Hero.DailyInvasionBuyCount > 0, ErrorCode.UseAllBuyCountForToday);
            Wallet.Pay(call, MoneyType.CASH, ChallengeRules.DailyTicketPrice(call.Hero.DailyInvasionBuyCount));
            call.Hero.DailyInvasionBuyCount--;
            Wallet.Earn(call, MoneyType.DAILY_TICKET, 1);
        }
        return call.Tell(new BuyDailyInvasionCountResponse());
    }

    static DailyInvasionInfo Find(int id) =>
        Tables.DailyInvasion.Collection.GetValueOrDefault((uint)id)
            ?? throw new Refusal(ErrorCode.NotExistsInvasionId);
}
