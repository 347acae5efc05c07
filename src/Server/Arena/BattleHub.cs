using OvrinCommon;
using OvrinProtocol;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Play;
using Server.Social;
using Server.Web;

namespace Server.Arena;

/// <summary>The screens of the leagues: standing, rankings, rewards and tickets.</summary>
[Family]
static class BattleHub
{
    const int PageSize = MatchRules.RankersOfAPage;

    static BattleType League(int type)
    {
        Call.Require(Leagues.All.Contains((BattleType)type), ErrorCode.NotExistBattleInfo);
        return (BattleType)type;
    }

    /// <summary>The page of a grade. Masters and legends share one, and who has no rank looks at the lowest.</summary>
    static int PageOf(Standing standing, BattleType type) =>
        Math.Clamp((int)Leagues.RankByPoints(standing, type).m_eViewRankGrade, 1, (int)RankGrade.MASTER);

    public static EnterBattleResponse Enter(Call call, EnterBattleRequest request)
    {
        var type = League(request.BattleType);
        var own = Leagues.Of(call, type);
        var day = Leagues.DayOf(call, type);
        var tickets = Leagues.Tickets(call, type);
        var table = Leagues.Table(call, type);
        var rank = Leagues.RankOf(call, type);
        var grade = PageOf(own, type);
        var peers = table.FindAll(line => PageOf(line.Standing, type) == grade);
        var place = table.FindIndex(line => line.Standing == own) + 1;
        var placeInGrade = peers.FindIndex(line => line.Standing == own) + 1;
        var info = new OvrinCommon.BattleInfo
        {
            BattleType = (int)type, ViewRankTId = (int)rank.m_uID, RankTId = (int)rank.m_uID,
            LeagueRankGrade = (int)rank.m_eViewRankGrade, LeagueRankTier = rank.m_iTier,
            LeagueRankPoint = own.Points, WinningStreak = own.Streak,
            LeagueRanking = place > 0 ? place : -1, LeagueRankingPercent = 100f * place / Math.Max(1, table.Count),
            GradeRanking = place > 0 ? placeInGrade : -1,
            GradeRankingPercent = 100f * placeInGrade / Math.Max(1, peers.Count),
            LeaguePlayCount = own.Played, LeagueWinCount = own.Won,
            LeagueLoseCount = own.Lost, LeagueResetTimeSec = Calendar.SecondsOfWeek,
            IsPlacementMatch = own.Total < MatchRules.RowOf(type).m_iPlacementMatch, POPUP = own.HasNewSeason,
            LeagueRewardTId = (int)own.RewardRank, IsLeagueGetItReward = day.IsLeagueGetItReward,
            DailyRewardGrade = Math.Max(1, day.DailyRewardGrade),
            DailyPlayCount = day.DailyPlayCount, DailyResignCount = day.DailyResignCount,
            DailyReceiveRewardCount = day.DailyReceiveRewardCount,
            RemainingDailyResignTimeSec = Leagues.SecondsBarred(call, type),
            BattleTicket = tickets.Count, RemainingBattleTicketTimeSec = tickets.Seconds,
        };
        own.HasNewSeason = false;
        return new()
        {
            BattleType = (int)type, MyBattleInfo = info, ArenaOpen = MatchRules.IsOpen(type, Calendar.Now),
            BattleRankerList = { Page(call, type, grade, 0) },
        };
    }

    public static RequireBattleInfoListResponse List(Call call, RequireBattleInfoListRequest request)
    {
        var type = (BattleType)request.BattleType;
        var page = Math.Clamp(request.Page, 0, short.MaxValue);
        return type == BattleType.WORLDBOSS ? BossRanking.List(call, page)
            : new()
            {
                BattleType = request.BattleType, IsDrag = page > 0,
                BattleRankerList = { Page(call, type, request.RankGrade, page) },
            };
    }

    static IEnumerable<BattleRankerInfo> Page(Call call, BattleType type, int grade, int page)
    {
        var lines = Leagues.Table(call, type).Index().Where(line => PageOf(line.Item.Standing, type) == grade);
        foreach (var (place, (heroIdx, standing)) in lines.Skip(page * PageSize).Take(PageSize))
        {
            var ranker = call.For(heroIdx)!;
            var line = Describe(ranker, type, place + 1, standing.Points);
            var rank = Leagues.RankOf(ranker, type);
            line.LeagueRankGrade = (int)rank.m_eViewRankGrade;
            line.LeagueRankTier = rank.m_iTier;
            line.LeagueRankTemplateId = (int)rank.m_uID;
            yield return line;
        }
    }

    internal static BattleRankerInfo Describe(Call ranker, BattleType type, int place, int points) => new()
    {
        BattleType = (int)type, AccountIdx = ranker.Account.Index,
        HeroIdx = ranker.Hero.HeroIdx, HeroDbIdx = OtherHeroes.Name(ranker).HeroDbIdx,
        HeroId = ranker.Hero.HeroId, HeroLevel = ranker.Hero.Level,
        MasterLevel = ranker.User.MasterLevel, HeroNickname = ranker.Hero.Nickname,
        CountryCode = OtherHeroes.CountryOf(ranker), Ranking = place, LeagueRankPoint = points,
    };

    public static RequireDailyRewardResponse TakeDaily(Call call, RequireDailyRewardRequest request)
    {
        var type = League(request.BattleType);
        var day = Leagues.DayOf(call, type);
        var grade = (RankGrade)Math.Max(1, day.DailyRewardGrade);
        var step = Tables.BattleDailyReward
            .GetBattleDailyRewardList(grade, type, BattleRewardType.DAILY)
            .ElementAtOrDefault(day.DailyReceiveRewardCount);
        Call.Require(step != null && day.DailyPlayCount - day.DailyResignCount >= step.m_iPlayValue,
            ErrorCode.ThereIsNoReward);
        Pay(call, step.m_iGold, step.m_iCashBonus, step.m_iHonorPoint);
        return call.Tell(new RequireDailyRewardResponse
        {
            BattleType = (int)type, DailyReceiveRewardCount = ++day.DailyReceiveRewardCount,
        });
    }

    public static RequireLeagueRewardResponse TakeWeekly(Call call, RequireLeagueRewardRequest request)
    {
        if ((BattleType)request.BattleType == BattleType.WORLDBOSS)
            return BossRanking.TakeWeekly(call, request.RequestGuildReward);
        var type = League(request.BattleType);
        var day = Leagues.DayOf(call, type);
        var rank = Tables.Rank.Collection.GetValueOrDefault(Leagues.Of(call, type).RewardRank);
        Call.Require(day.IsLeagueGetItReward && rank != null, ErrorCode.ThereIsNoReward);
        day.IsLeagueGetItReward = false;
        Pay(call, rank.m_iGold, rank.m_iCashBonus, rank.m_iHonorPoint);
        return call.Tell(new RequireLeagueRewardResponse { BattleType = (int)type });
    }

    static void Pay(Call call, int gold, int cash, int honor) => Rewards.Grant(call, RewardsOf(gold, cash, honor));

    internal static IEnumerable<Reward> RewardsOf(int gold, int cash, int honor) =>
    [
        Reward.Money(MoneyType.GOLD, gold),
        Reward.Money(MoneyType.CASH, cash),
        Reward.Money(MoneyType.HONOR_POINT, honor),
    ];

    public static PurchaseBattleTicketResponse BuyTickets(Call call, PurchaseBattleTicketRequest request)
    {
        var type = League(request.BattleType);
        var row = MatchRules.RowOf(type);
        var own = Leagues.Of(call, type);
        // One may have come back since the player's game last heard. Then the reply tells it, and nothing is sold.
        if (MatchRules.NeedsTickets(Leagues.Tickets(call, type).Count))
        {
            Call.Require(own.TicketSalesToday++ < MatchRules.TicketSalesADay(type), ErrorCode.TicketBuyCountMax);
            Wallet.Pay(call, MoneyType.CASH, row.m_iChargeCash);
            Wallet.Earn(call, HeroData.TicketOf(type), row.m_iChargeValue);
        }
        var (count, seconds) = Leagues.Tickets(call, type);
        return call.Tell(new PurchaseBattleTicketResponse
        {
            BattleType = (int)type, BattleTicket = count, RemainingBattleTicketTimeSec = seconds,
            CashPoint = Wallet.Balance(call, MoneyType.CASH),
        });
    }
}
