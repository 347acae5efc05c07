using Rules.Tables;

namespace Rules.Model;

/// <summary>How a hero stands in one kind of fights against other players.</summary>
public sealed class PvPData : BaseNetData
{
    public BattleType battleType = BattleType.TEAM;
    public bool ArenaOpen;

    /// <summary>The row of the rank to show.</summary>
    public uint Rankid;

    /// <summary>The rank has changed and nobody has shown it.</summary>
    public bool IsRankPopup;
    public double RemainingBattleTicketTimeSec;

    /// <summary>No new match as long as it is above 0.</summary>
    public double RemainingDaliyResignTimeSec;
    public int DailyResignCount;
    public long LeagueRanking;
    public float LeagueRankingPercent;
    public long GradeRanking;
    public float GradeRankingPercent;
    public int WinningStreak;
    public int LeaguePlayCount;
    public int LeagueWinCount;
    public int LeagueLoseCount;
    public int LeagueRankPoint;
    public int LeagueRankGrade;
    public int LeagueRankTier;

    /// <summary>Still in the matches that find a first rank.</summary>
    public bool IsPlacementMatch;

    /// <summary>A reward of the league waits to be taken.</summary>
    public bool IsLeagueGetItReward;
    public double LeagueResetTimeSec;
    public int DailyReceiveRewardCount;
    public int DailyPlayCount;

    /// <summary>The grade that the rewards of the day go by.</summary>
    public RankGrade DailyRewardGrade;
    public int LeagueRewardGradeSyncTemplateID;

    /// <summary>In whole percent.</summary>
    public int LeagueWinningPercent => LeaguePlayCount < 1 ? 0 : (int)(LeagueWinCount * 100L / LeaguePlayCount);

    /// <summary>Matches of today that were played to the end.</summary>
    public int DailyRewardPlayCount => DailyPlayCount - DailyResignCount;

    /// <summary>What entering the arena tells.</summary>
    public void Update(OvrinCommon.BattleInfo info)
    {
        battleType = (BattleType)info.BattleType;
        LeagueRanking = info.LeagueRanking;
        LeagueRankingPercent = info.LeagueRankingPercent;
        GradeRanking = info.GradeRanking;
        GradeRankingPercent = info.GradeRankingPercent;
        WinningStreak = info.WinningStreak;
        LeaguePlayCount = info.LeaguePlayCount;
        LeagueWinCount = info.LeagueWinCount;
        LeagueLoseCount = info.LeagueLoseCount;
        LeagueRankPoint = info.LeagueRankPoint;
        LeagueRankGrade = info.LeagueRankGrade;
        LeagueRankTier = info.LeagueRankTier;
        IsPlacementMatch = info.IsPlacementMatch;
        LeagueResetTimeSec = info.LeagueResetTimeSec;
        Rankid = (uint)info.ViewRankTId;
        IsRankPopup = info.POPUP;
        RemainingDaliyResignTimeSec = info.RemainingDailyResignTimeSec;
        LeagueRewardGradeSyncTemplateID = info.LeagueRewardTId;
        SetDay(info.RemainingBattleTicketTimeSec, info.DailyPlayCount, info.DailyResignCount, info.DailyReceiveRewardCount,
            info.DailyRewardGrade, info.IsLeagueGetItReward);
    }

    /// <summary>What is known without entering.</summary>
    public void Update(OvrinCommon.BattleNotifyInfo info) =>
        SetDay(info.RemainingBattleTicketTimeSec, info.DailyPlayCount, info.DailyResignCount, info.DailyReceiveRewardCount,
            info.DailyRewardGrade, info.IsLeagueGetItReward);

    void SetDay(double ticketTime, int played, int resigned, int rewarded, int grade, bool hasLeagueReward)
    {
        RemainingBattleTicketTimeSec = ticketTime;
        DailyPlayCount = played;
        DailyResignCount = resigned;
        DailyReceiveRewardCount = rewarded;
        DailyRewardGrade = (RankGrade)grade;
        IsLeagueGetItReward = hasLeagueReward;
    }

    public void BeginDay()
    {
        DailyPlayCount = 0;
        DailyResignCount = 0;
        DailyReceiveRewardCount = 0;
    }

    /// <summary>What a match has made of the standing. It leaves out the row of the rank, of which only a duel tells.</summary>
    public void Update(OvrinCommon.PvPResult result)
    {
        LeagueRankGrade = result.RankGradeCurrent;
        LeagueRankTier = result.RankTierCurrent;
        LeagueRankPoint = result.RankPointCurrent + result.EarnWinningStreakPoint;
        IsPlacementMatch = result.IsPlacementMatch;
        RemainingDaliyResignTimeSec = result.RemainingResignTimeSec;
    }

    /// <summary>The next reward of the day is earned.</summary>
    public bool CheckDailyReward(BattleType type)
    {
        if (DailyRewardPlayCount <= 0)
            return false;
        var rows = VezTemplateManager.BattleDailyReward.GetBattleDailyRewardList(DailyRewardGrade, type, BattleRewardType.DAILY);
        if (rows.Count == 0)
            VezLogManager.Error("{0}`s RewardGrade check", type switch
            {
                BattleType.TEAM => "ArenaInfomation",
                BattleType.SYNC_DUEL => "SyncDuelInfomation",
                _ => "PvPInfomation",
            });
        return DailyReceiveRewardCount < rows.Count
            && DailyRewardPlayCount >= rows[DailyReceiveRewardCount].m_iPlayValue;
    }
}
