using OvrinCommon;

namespace Rules.Model;

// How the last fight has ended, and where the hero stands this week.
partial class WorldBossData
{
    /// <summary>Who has hit hardest comes first.</summary>
    public List<WorldBossRewardData> worldBossRewardList { get; private set; } = [];

    public bool IsWin { get; private set; }
    public BattleInfo myRankInfo { get; private set; } = new();
    public long myGuildparticipationCount { get; private set; }
    public int totalWorldBossRankerCount { get; private set; }

    /// <summary>The hero's place this week; 0 without one.</summary>
    public long myRanking => Math.Max(0, myRankInfo.GradeRanking);

    public void SetWordlBossRankInfo(BattleInfo own, long guildFights, int rankers)
    {
        myRankInfo = own;
        myGuildparticipationCount = guildFights;
        totalWorldBossRankerCount = rankers;
    }

    /// <summary>How the fight has ended for everybody. Without a result of its own, the hero has lost.</summary>
    public void SetResults(IReadOnlyList<PvPResult> results)
    {
        IsWin = results.Any(one => one.HeroIdx == hero.hero_idx && one.ResultStatus == PVP_RESULT_STATUS.Win);
        worldBossRewardList = [.. results.OrderByDescending(one => one.EarnRankPoint)
            .Select(one => new WorldBossRewardData(one, ProfileOf(one.HeroIdx)))];

        PVPOtherHero ProfileOf(long heroIdx) =>
            heroIdx == hero.hero_idx
                ? DescribeOwnHero()
                : GetPvPOtherPlayer(heroIdx) ?? new() { HeroId = (int)hero.hero_id, HeroNickname = "?" };
    }
}
