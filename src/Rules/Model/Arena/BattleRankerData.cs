namespace Rules.Model;

/// <summary>A line of a ranking.</summary>
public sealed class BattleRankerData(OvrinCommon.BattleRankerInfo rankerInfo) : BaseNetData
{
    public long AccountIdx = rankerInfo.AccountIdx;
    public long HeroIdx = rankerInfo.HeroIdx;
    public int Ranking = rankerInfo.Ranking;
    public int LeagueRankGrade = rankerInfo.LeagueRankGrade;
    public int LeagueRankPoint = rankerInfo.LeagueRankPoint;
    public int LeagueRankTier = rankerInfo.LeagueRankTier;
    public int LeagueRankTemplateId = rankerInfo.LeagueRankTemplateId;
    public int HeroId = rankerInfo.HeroId;
    public int HeroLevel = rankerInfo.HeroLevel;
    public long HeroDbIdx = rankerInfo.HeroDbIdx;
    public string HeroNickname = rankerInfo.HeroNickname;
    public int MasterLevel = rankerInfo.MasterLevel;
    public string CountryCode = rankerInfo.CountryCode;
}
