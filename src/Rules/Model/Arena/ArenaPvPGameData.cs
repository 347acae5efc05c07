using System.Diagnostics;
using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>Which of a match's clocks the server is telling of.</summary>
public enum ArenaTimeState { None, MatchingTime, InGameReadyTime, InGamePlayingTime }

/// <summary>What the link to the play server is there for.</summary>
public enum MatchingState
{
    /// <summary>Nothing yet, or no more. If it breaks, nobody has to know.</summary>
    None = 0,
    NonMatching = 1,
    /// <summary>A match of the arena, from the search to its end.</summary>
    Matching = 2,
    /// <summary>The same, on the way to another server that has its room.</summary>
    ServerChange = 3,
    /// <summary>A party against the world boss, and its fight.</summary>
    WorldBoss = 4,
}

/// <summary>Somebody who has left a match.</summary>
public sealed record ResignInfo(long Heroidx, int Team);

/// <summary>A live duel or a team match, from the search for opponents to its end.</summary>
public sealed class ArenaPvPGameData(HeroData hero) : PartyData
{
    public readonly Stopwatch DebugArenaWatch = new();
    public ArenaTimeState PVP_TimeState;
    public PVP_TEAM MyArenaTeam;
    public BattleType eBattleType;
    public ArenaLoadingInfo MyArenaLoadingInfo = new();

    /// <summary>What the own hero fights with in this match.</summary>
    public StatusInfo MyStatusInfoFromSever = new();

    public bool bMatchStart { get; set; }
    public int PVPRoomNumber { get; set; }
    public int PVPArenaUDPPortNumber { get; set; }
    public int MyPositionIdx { get; set; } = 1;

    /// <summary>The player has asked for another match, which the lobby is to look for.</summary>
    public bool IsResultStateMatch { get; set; }

    public PVPOtherHero? SyncDuelHeroInfo { get; set; }
    public List<ResignInfo> ResignHeroList { get; } = [];

    /// <summary>Adds those who have come into the room.</summary>
    public void UpdateArenaPvPOtherHeroList(IEnumerable<PVPOtherHero> OtherHeroList) => AddMembers(OtherHeroList);

    public void UpdateArenaPvPOtherHeroLoadingPer(long HeroIdx, int LoadingPer, bool LoadingComplete) =>
        GetOtherHeroLoadingInfo(HeroIdx)?.Advance(LoadingPer, LoadingComplete);

    public void UpdateMyPvPLoading()
    {
        var standing = hero.SyncPvpInfo;
        MyArenaLoadingInfo = new()
        {
            AccountIdx = hero.Account.user_idx, HeroIdx = hero.hero_idx, eCharType = hero.Type, strName = hero.Nickname,
            RankPoint = standing.LeagueRankPoint, RankGrade = standing.LeagueRankGrade, Tier = standing.LeagueRankTier,
            TemplateID = (int)standing.Rankid, strCountryCode = hero.Session.CountryCode,
        };
    }

    public void UpdateStatusInfo(OvrinCommon.StatusInfo? status)
    {
        if (status == null)
            VezLogManager.Error("UpdateStatusInfo`s status is Null ");
        else
            MyStatusInfoFromSever = new(status);
    }

    public bool IsMatchingComplete() =>
        VezTemplateManager.Battle.FindContext((uint)hero.currentBattleType)?.m_iMaxPlayer == Members.Count + 1;

    /// <summary>Forgets the others. What is known of the own hero and of the room stays.</summary>
    public void ClearArenaData()
    {
        ClearMembers();
        ResignHeroList.Clear();
        LoadCharacterCount = 0;
    }

    // ---- Sides

    public PVPOtherHero? GetMyTeamHero() => Members.FirstOrDefault(hero => hero.Team == MyArenaTeam);

    /// <summary>-1 in an empty room, and 0 where all are opponents.</summary>
    public long GetMyTeamHeroIdx() => Members.Count == 0 ? -1 : GetMyTeamHero()?.HeroIdx ?? 0;

    /// <inheritdoc cref="GetMyTeamHeroIdx"/>
    public long GetMyTeamCreatrueIdx() => Members.Count == 0 ? -1 : GetMyTeamHero()?.CreatureIdx ?? 0;

    public List<PVPOtherHero> GetEnemyList() => [.. Members.Where(hero => hero.Team != MyArenaTeam)];

    public List<ArenaLoadingInfo> GetEnemyHeroLoadingInfoList() =>
        GetEnemyList().ConvertAll(hero => GetOtherHeroLoadingInfo(hero.HeroIdx)!);

    /// <summary>Whoever that hero or partner belongs to, the player included.</summary>
    public PVPOtherHero? FindPlayer(long SerialID)
    {
        if (!hero.IsOwnBody(SerialID))
            return GetPvPOtherPlayer(SerialID);
        return new()
        {
            HeroIdx = hero.hero_idx, HeroNickname = hero.Nickname, Team = MyArenaTeam, CountryCode = hero.Session.CountryCode,
        };
    }
}
