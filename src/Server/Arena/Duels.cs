using OvrinCommon;
using OvrinProtocol;
using Rules.Matches;
using Rules.Tables;
using Server.Deeds;
using Server.MadeUp;
using Server.Social;
using Server.Stages;
using Server.Web;

namespace Server.Arena;

/// <summary>The duel that a hero has begun; none while its index is 0.</summary>
sealed class RunningDuel
{
    public long Idx, Rival;
    public int Against;
    public DateTime Begun;
}

/// <summary>Duels are fought in the player's game, against the stored hero of somebody else.</summary>
[Family]
static class Duels
{
    const BattleType Type = BattleType.DUEL;
    const int Candidates = 4;

    /// <summary>Whoever wins sooner, by this clock, has not fought; whoever loses sooner has given up.</summary>
    const int LeastSecondsToWin = 5, LeastSecondsToLose = 10;

    public static StartDuelResponse Start(Call call, StartDuelRequest request)
    {
        var duel = call.State<RunningDuel>();
        Call.Require(Leagues.IsUnlocked(call, Type) && Leagues.SecondsBarred(call, Type) == 0,
            ErrorCode.InvalidConditions);
        if (MatchRules.IsSeasonEnding(Type, Calendar.Now))
        {
            var notice = new BattleConditionResponse { BattleTag = BATTLE_RESET_TAG.BrtFive, BattleType = (int)Type };
            throw new Refusal(ErrorCode.Ok, notice) { Notice = MsgID.MsgBattleCondition };
        }
        Wallet.Pay(call, MoneyType.PVP_TICKET, MatchRules.RowOf(Type).m_iConsumeTicket);
        if (duel.Idx != 0) // its player has run away from it
            Finish(call, PVP_RESULT_STATUS.Disconnect);
        var rival = FindRival(call, duel.Rival);
        duel.Idx = call.NextIndex();
        duel.Rival = rival.Hero.HeroIdx;
        duel.Against = Leagues.Of(rival, Type).Points;
        duel.Begun = Calendar.Now;
        var sheet = OtherHeroes.Describe(rival);
        var tickets = Leagues.Tickets(call, Type);
        return new()
        {
            DuelPvpIdx = duel.Idx, RemainDuelPvpTicket = tickets.Count, RemainingBattleTicketTimeSec = tickets.Seconds,
            OpponentInfo = sheet, HeroStatus = Leagues.StatsFor(call, Type),
            OpponentStatus = Leagues.StatsAgainst([call], rival, Type),
        };
    }

    /// <summary>Finds one of the few who are nearest in points and power, but not the last one again.</summary>
    static Call FindRival(Call call, long last)
    {
        var points = Leagues.Of(call, Type).Points;
        var power = Stats.Of(call).IWarPoint;
        var near = Leagues.Table(call, Type).Where(line => line.Hero != last).Select(line => call.For(line.Hero)!)
            .Where(other => other.Account.Index != call.Account.Index)
            .OrderBy(other => Leagues.Distance(other, Type, points, power))
            .Take(Candidates)
            .ToList();
        Call.Require(near.Count > 0, ErrorCode.NotExistBattleInfo);
        return near[call.Random.Next(near.Count)];
    }

    public static EndDuelResponse End(Call call, EndDuelRequest request)
    {
        var duel = call.State<RunningDuel>();
        Call.Require(request.DuelPvpIdx != 0 && request.DuelPvpIdx == duel.Idx, ErrorCode.NotProceedingDuelMatch);
        var outcome = request.IsWin ? PVP_RESULT_STATUS.Win : PVP_RESULT_STATUS.Lose;
        if (!Runs.HasLasted(call, duel.Begun, request.IsWin ? LeastSecondsToWin : LeastSecondsToLose))
            outcome = PVP_RESULT_STATUS.Disconnect;
        var reply = new EndDuelResponse { Result = Finish(call, outcome) };
        call.Tell(reply); // the play events stand beside the result
        call.Tell(reply.Result);
        return reply;
    }

    static PvPResult Finish(Call call, PVP_RESULT_STATUS outcome)
    {
        var duel = call.State<RunningDuel>();
        duel.Idx = 0;
        if (outcome == PVP_RESULT_STATUS.Win && call.For(duel.Rival) is { } rival)
            MadeUpPlayers.Train(rival, Stats.Of(call).IWarPoint);
        return Leagues.Settle(call, Type, outcome, duel.Against);
    }

    /// <summary>Writes a hero's rank in duels on its sheet.</summary>
    internal static OtherHeroInfo WithRank(this OtherHeroInfo sheet, Call call)
    {
        var own = Leagues.Of(call, Type);
        sheet.DuelRankPoint = own.Points;
        sheet.DuelRankTemplateId = (int)Leagues.RankOf(call, Type).m_uID;
        sheet.DuelRanking = Leagues.PlaceOf(call, Type);
        return sheet;
    }
}
