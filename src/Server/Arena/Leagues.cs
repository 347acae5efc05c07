using OvrinCommon;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Events;
using Server.MadeUp;
using Server.Web;

namespace Server.Arena;

/// <summary>How a hero stands in one league. What counts by the day is in the hero's own record.</summary>
sealed class Standing
{
    public int Points = Leagues.LeastPoints, Streak;

    /// <summary>
    /// Defeats of late for which no victory has made up. After some of them, made-up players go easier on him.
    /// </summary>
    public int Slump;

    /// <summary>Matches ever.</summary>
    public int Total;

    /// <summary>Matches of this week.</summary>
    public int Played, Won, Lost;

    public int TicketSalesToday;

    /// <summary>The rank that the last week pays for.</summary>
    public uint RewardRank;

    public bool HasNewSeason;
    public DateTime BarredUntil;
}

sealed class Standings
{
    public Dictionary<BattleType, Standing> In = [];
}

/// <summary>Points, ranks and seasons of the duel, the live duel and the team arena.</summary>
static class Leagues
{
    public const int LeastPoints = 1000;

    /// <summary>
    /// So many defeats are anybody's bad luck, and bring no easier rivals
    /// yet; those beyond the longest slump bring none any more.
    /// </summary>
    const int BadLuck = 2, LongestSlump = 10;

    /// <summary>With so many points more, somebody is expected to win ten matches to one.</summary>
    const double Tenfold = 400;

    public static readonly BattleType[] All = [BattleType.DUEL, BattleType.TEAM, BattleType.SYNC_DUEL];

    public static Standing Of(Call call, BattleType type)
    {
        var all = call.State<Standings>().In;
        return all.TryGetValue(type, out var standing) ? standing : all[type] = new();
    }

    public static BattleNotifyInfo DayOf(Call call, BattleType type) => call.Hero.Notify.MapBattleNotify[(int)type];

    public static RankInfo RankOf(Call call, BattleType type)
    {
        var rank = RankByPoints(Of(call, type), type);
        return MatchRules.IsForPlace(rank, () => PlaceOf(call, type))
            ? rank
            : Tables.Rank.Collection[rank.m_uPreviousRankTIDRef];
    }

    /// <summary>A rank by its points alone. The first of a league is for those who have never played in it.</summary>
    public static RankInfo RankByPoints(Standing standing, BattleType type)
    {
        var ladder = Tables.Rank.Collection.Values
            .Where(rank => rank.m_eBattleType == type)
            .OrderBy(rank => rank.m_uID);
        return standing.Total == 0 ? ladder.First() : ladder.Last(rank => rank.m_iRankPointMin <= standing.Points);
    }

    /// <summary>All who have a rank, the best first.</summary>
    public static List<(long Hero, Standing Standing)> Table(Call call, BattleType type) =>
    [
        .. from one in call.States.All<Standings>()
           let standing = one.State.In.GetValueOrDefault(type)
           where standing is { Total: > 0 }
           orderby standing.Points descending, one.Owner
           select (one.Owner, standing),
    ];

    /// <summary>The hero's place in a league, from 1 on; 0 without a rank.</summary>
    public static int PlaceOf(Call call, BattleType type) =>
        Table(call, type).FindIndex(line => line.Hero == call.Hero.HeroIdx) + 1;

    public static bool IsUnlocked(Call call, BattleType type) =>
        call.Hero.ZarnStageInfoMap.ContainsKey((int)MatchRules.RowOf(type).m_uOpenZarnTIDRef);

    public static double SecondsBarred(Call call, BattleType type) =>
        Math.Max(0, (Of(call, type).BarredUntil - Calendar.Now).TotalSeconds);

    public static (int Count, double Seconds) Tickets(Call call, BattleType type) =>
        Refills.Ask(call.Account, call.Hero, HeroData.TicketOf(type));

    /// <summary>What a hero fights other players with: more health than against monsters, so that it lasts.</summary>
    public static OvrinCommon.StatusInfo StatsFor(Call call, BattleType type)
    {
        var stats = Stats.Of(call);
        var row = MatchRules.RowOf(type);
        stats.FHP = MathF.Floor(stats.FHP * row.m_fBattleHPValue);
        stats.FATK *= row.m_fBattleATKValue;
        return stats;
    }

    /// <summary>
    /// The same for somebody who doesn't play himself, in a match of those people. The more their points are above his,
    /// the better he fights, so that nobody wins every match from the top; and the worse, the more they have been
    /// losing, so that nobody loses for good.
    /// </summary>
    public static OvrinCommon.StatusInfo StatsAgainst(List<Call> people, Call rival, BattleType type)
    {
        const double pointsOfADouble = 4000, easeOfADefeat = 0.04;
        var stats = StatsFor(rival, type);
        var slump = people.Select(one => Math.Max(0, Of(one, type).Slump - BadLuck)).DefaultIfEmpty().Average();
        var ahead = Math.Max(0, PointsOf(people, type) - Of(rival, type).Points);
        var more = (float)((1 + ahead / pointsOfADouble) * (1 - slump * easeOfADefeat));
        stats.FATK *= more;
        stats.FDEF *= more;
        stats.FHP = MathF.Floor(stats.FHP * more);
        stats.IWarPoint = (int)(stats.IWarPoint * more);
        return stats;
    }

    /// <summary>Made-up players of about that power, in no order.</summary>
    public static List<Call> FindRivals(Call call, int power, int count)
    {
        return [.. MadeUpPlayers.All(call).OrderBy(Distance).Take(count)];

        double Distance(Call one) =>
            Math.Abs(Math.Log((double)Stats.Of(one).IWarPoint / power)) + call.Random.NextDouble() * 0.25;
    }

    /// <summary>
    /// Made-up players for a match of those: some of the nearest, so that it isn't always the same one where few are.
    /// </summary>
    public static List<Call> FindRivals(Call call, BattleType type, List<Call> people, int count)
    {
        const int spare = 4;
        var points = PointsOf(people, type);
        var power = people.Select(one => Stats.Of(one).IWarPoint).DefaultIfEmpty(1).Average();
        return [.. MadeUpPlayers.All(call)
            .OrderBy(one => Distance(one, type, points, power))
            .Take(count + spare)
            .OrderBy(_ => call.Random.Next())
            .Take(count)];
    }

    /// <summary>The points of some heroes, on average.</summary>
    public static double PointsOf(List<Call> people, BattleType type) =>
        people.Select(one => Of(one, type).Points).DefaultIfEmpty(LeastPoints).Average();

    /// <summary>
    /// How unfair a match with somebody would be, in points. Who plays
    /// seldom has a rank below his power, so that counts as well.
    /// </summary>
    public static double Distance(Call other, BattleType type, double points, double power)
    {
        const int pointsOfTwicePower = 400;
        var ofPower = Math.Abs(Math.Log2(Stats.Of(other).IWarPoint / power)) * pointsOfTwicePower;
        return Math.Abs(Of(other, type).Points - points) + ofPower;
    }

    // ---- The end of a match

    /// <summary>
    /// Moves the hero's rank and pays its honor. Only now the match counts towards the rewards of the day.
    /// </summary>
    /// <param name="against">The points of the other side.</param>
    public static PvPResult Settle(Call call, BattleType type, PVP_RESULT_STATUS outcome, double against)
    {
        var row = MatchRules.RowOf(type);
        var own = Of(call, type);
        var before = RankOf(call, type);
        var pointsBefore = own.Points;
        DayOf(call, type).DailyPlayCount++;
        var isWon = outcome == PVP_RESULT_STATUS.Win;
        var hasLeft = outcome == PVP_RESULT_STATUS.Disconnect;
        var expected = 1 / (1 + Math.Pow(10, (against - own.Points) / Tenfold));
        var isPlaced = own.Total >= row.m_iPlacementMatch;
        var weight = row.m_iRankPointFormulaFactor * (isPlaced ? 1 : row.m_fPlacementRankPointValue);
        var gain = Math.Max(row.m_iWinMin, (int)(weight * (1 - expected)));
        var loss = Math.Max(row.m_iLoseMin, (int)(weight * expected));
        // Nobody runs away to easier rivals: who has left is in no slump.
        var (change, honor, slump) = outcome switch
        {
            PVP_RESULT_STATUS.Win => (gain, row.m_iWinHonor, -1),
            PVP_RESULT_STATUS.Draw => (0, row.m_iDrawHonor, 0),
            PVP_RESULT_STATUS.Disconnect => (-loss, 0, 0),
            _ => (-loss, row.m_iLoseHonor, 1),
        };
        own.Streak = isWon ? own.Streak + 1 : 0;
        own.Slump = Math.Clamp(own.Slump + slump, 0, LongestSlump);
        var bonus = Math.Clamp(own.Streak - 1, 0, row.m_iMaxWinningStreak) * row.m_iWinningStreak;
        var points = Math.Max(LeastPoints, own.Points + change);
        own.Points = points + bonus;
        own.Total++;
        own.Played++;
        if (isWon)
            own.Won++;
        else if (outcome != PVP_RESULT_STATUS.Draw)
            own.Lost++;

        honor = Honor(type, honor);
        Wallet.Earn(call, MoneyType.HONOR_POINT, honor);
        if (hasLeft)
            Punish(call, type);
        else
            CountDeeds(call, type, isWon);

        var now = RankOf(call, type);
        var tickets = Tickets(call, type);
        return new()
        {
            UserIdx = call.Account.Index, HeroIdx = call.Hero.HeroIdx,
            BattleType = (int)type, ResultStatus = outcome, IsEscape = hasLeft,
            RankPointBefore = pointsBefore,
            RankGradeBefore = (int)before.m_eViewRankGrade, RankTierBefore = before.m_iTier,
            RankPointCurrent = points, RankGradeCurrent = (int)now.m_eViewRankGrade,
            RankTierCurrent = now.m_iTier, RankTemplateIdCurrent = (int)now.m_uID,
            EarnRankPoint = points - pointsBefore, EarnWinningStreakPoint = bonus,
            WinningStreakCount = own.Streak, HonorPoint = honor,
            Ranking = PlaceOf(call, type), IsPlacementMatch = own.Total < row.m_iPlacementMatch,
            RemainingResignTimeSec = SecondsBarred(call, type),
            BattleTicket = tickets.Count, RemainingBattleTicketTimeSec = tickets.Seconds,
        };
    }

    /// <summary>What a match pays now. The plain duel has no hot times.</summary>
    static int Honor(BattleType type, int amount) => type switch
    {
        BattleType.DUEL => amount,
        BattleType.TEAM => HotTimes.Boost(
            HOT_TIME_EVENT_CONTENT.HotTimeEventPvpArena, HOT_TIME_EVENT_BUFF.HonorPoint, amount),
        _ => HotTimes.Boost(HOT_TIME_EVENT_CONTENT.HotTimeEventPvpDuel, HOT_TIME_EVENT_BUFF.HonorPoint, amount),
    };

    /// <summary>The first times of a day are forgiven; each further one bars for longer, up to a limit.</summary>
    static void Punish(Call call, BattleType type)
    {
        var row = MatchRules.RowOf(type);
        var times = Math.Min(++DayOf(call, type).DailyResignCount - row.m_iResignCount, row.m_iResignCountMax);
        if (times > 0)
            Of(call, type).BarredUntil = Calendar.Now.AddSeconds(times * row.m_iResignPenaltyTime);
    }

    static void CountDeeds(Call call, BattleType type, bool isWon)
    {
        Progress.Count(call, type == BattleType.TEAM ? AchieveType.BATTLE_TEAM : AchieveType.PVP);
        if (isWon)
            Progress.Count(call, type == BattleType.TEAM ? AchieveType.BATTLE_TEAM_WIN : AchieveType.PVP_WIN);
        Progress.Played(call, type == BattleType.DUEL ? ContentPlayType.PVP : ContentPlayType.PVP_REALTIME, isWon);
    }

    // ---- Days and seasons

    [At(Moment.Start)]
    static void RankTheMadeUp(Call call) => MadeUpPlayers.All(call).ForEach(RankOneMadeUp);

    /// <summary>
    /// Made-up players hold the ranks that people reach with their power, a little differently in each league.
    /// </summary>
    public static void RankOneMadeUp(Call call)
    {
        const int powerOfAPoint = 9000;
        var points = LeastPoints + Stats.Of(call).IWarPoint / powerOfAPoint;
        var luck = new Random(MadeUpPlayers.Of(call)!.Name.Sum(letter => letter));
        foreach (var type in All)
        {
            Of(call, type).Points = points + luck.Next(60);
            Of(call, type).Total = 20;
        }
    }

    [At(Moment.NewDay)]
    static void BeginDay(Call call)
    {
        foreach (var type in All)
        {
            var day = DayOf(call, type);
            day.DailyPlayCount = 0;
            day.DailyResignCount = 0;
            day.DailyReceiveRewardCount = 0;
            Of(call, type).TicketSalesToday = 0;
            day.DailyRewardGrade = Math.Max(1, (int)RankOf(call, type).m_eRankGrade);
        }
    }

    [At(Moment.ClockSetBack)]
    static void WaitFromNow(Call call)
    {
        foreach (var type in All)
        {
            var own = Of(call, type);
            var row = MatchRules.RowOf(type);
            var latest = Calendar.Now.AddSeconds(row.m_iResignCountMax * row.m_iResignPenaltyTime);
            own.BarredUntil = own.BarredUntil < latest ? own.BarredUntil : latest;
        }
    }

    [At(Moment.NewWeek)]
    static void BeginSeason(Call call)
    {
        foreach (var type in call.Account.IsMadeUp ? [] : All)
        {
            if (Of(call, type) is not { Total: > 0 } own)
                continue;
            var rank = RankOf(call, type);
            if (own.Played > 0)
            {
                // Only one can wait here: the last one, if nobody took it, goes on by mail.
                if (DayOf(call, type).IsLeagueGetItReward
                    && Tables.Rank.Collection.GetValueOrDefault(own.RewardRank) is { } last)
                    Rewards.Promise(call,
                        [.. BattleHub.RewardsOf(last.m_iGold, last.m_iCashBonus, last.m_iHonorPoint)]);
                own.RewardRank = rank.m_uID;
                DayOf(call, type).IsLeagueGetItReward = true;
            }
            if (own.Played < rank.m_iWeeklyPlayCount
                && Tables.Rank.Collection.GetValueOrDefault(rank.m_uWeeklyPenaltyRankTIDRef) is { } lower)
                own.Points = lower.m_iStandardPoint;
            own.Played = 0;
            own.Won = 0;
            own.Lost = 0;
            own.HasNewSeason = true;
        }
    }

    [At(Moment.Login)]
    static void GiveAGrade(Call call)
    {
        foreach (var type in All)
            DayOf(call, type).DailyRewardGrade = Math.Max(1, DayOf(call, type).DailyRewardGrade);
    }
}
