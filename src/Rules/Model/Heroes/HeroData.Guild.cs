using OvrinCommon;

namespace Rules.Model;

/// <summary>The hero's guild, and others.</summary>
partial class HeroData
{
    /// <summary>Who has left a guild waits a day before the next one.</summary>
    public const int PenaltySeconds = 86400;

    /// <summary>0 for none.</summary>
    public long GuildIdx;

    /// <summary>The guild that the hero no longer asks to join; 0 for all.</summary>
    public long CancelGuildIdx;

    /// <summary>Seconds since the hero left a guild; 0 when there was none.</summary>
    public double GuildLeaveSec;

    public JoinGuildData? HeroJoinGuildData;

    public readonly List<GuildData> RecommendGuildList = [];
    public readonly List<GuildData> JoinWaitingGuildList = [];

    /// <summary>No server tells of any.</summary>
    public readonly List<GuildData> GuildRankingList = [];
    public readonly List<GuildMemberData> GuildContributionRankerList = [];
    public readonly List<GuildMemberData> GuildMemberList = [];
    public readonly List<GuildMemberData> GuildWaitingUserList = [];

    /// <summary>What is being bought in the guild's shop.</summary>
    public int GuildProductPurchaseID;

    /// <summary>How often each product of the guild's shop was bought.</summary>
    public readonly OrderedDictionary<int, int> DicGuildProductPurchaseCount = [];

    public bool IsJoinGuild() => GuildIdx != 0;

    public void UpdateRecommendGuildList(IEnumerable<Guild> guilds) =>
        Replace(RecommendGuildList, guilds, guild => new(guild));

    /// <summary>The hero asks a recommended guild, or no longer does.</summary>
    public void CheckRecommendGuildList(long lGuildIdx, bool IsWaiting) =>
        RecommendGuildList.Find(guild => guild.ServerIdx == lGuildIdx)?.IsWaiting = IsWaiting;

    public void UpdateJoinWaitingGuildList(IEnumerable<Guild> guilds) =>
        Replace(JoinWaitingGuildList, guilds, guild => new(guild) { IsWaiting = true });

    /// <summary>The hero has taken a request to join back, or all of them.</summary>
    public void UpdateJoinCancel()
    {
        if (CancelGuildIdx != 0)
            CheckRecommendGuildList(CancelGuildIdx, false);
        else
            foreach (var guild in JoinWaitingGuildList)
                CheckRecommendGuildList(guild.ServerIdx, false);
    }

    public void UpdateGuildMemberList(IEnumerable<GuildMemberInfo> members) =>
        Replace(GuildMemberList, members, member => new(member));

    public void UpdateGuildContributionRankerList(IEnumerable<GuildMemberInfo> members) =>
        Replace(GuildContributionRankerList, members, member => new(member));

    /// <summary>Who was here last comes first.</summary>
    public void UpdateJoinWaitingGuildMemberList(IEnumerable<GuildMemberInfo> members)
    {
        Replace(GuildWaitingUserList, members, member => new(member));
        GuildWaitingUserList.Sort((a, b) =>
            (b.LastLogin, b.Level).CompareTo((a.LastLogin, a.Level)) is not 0 and var order
                ? order
                : GameSession.NameOrder.Compare(a.HeroNickName, b.HeroNickName));
    }

    public void UpdateGuildProductPurchaseCount(IEnumerable<GuildShopBuyCount> counts)
    {
        DicGuildProductPurchaseCount.Clear();
        foreach (var count in counts)
            DicGuildProductPurchaseCount[count.ItemId] = count.BuyCount;
    }

    // ---- Coming and going

    public void SetOwnGuild(MyGuildInfo? record)
    {
        HeroJoinGuildData = new(record ?? new());
        GuildIdx = HeroJoinGuildData.GuildData.ServerIdx;
    }

    /// <summary>The hero has left, or was sent away.</summary>
    public void ForgetGuild()
    {
        GuildIdx = 0;
        HeroJoinGuildData = null;
        GuildMemberList.Clear();
        RecommendGuildList.Clear();
        JoinWaitingGuildList.Clear();
        GuildWaitingUserList.Clear();
        GuildContributionRankerList.Clear();
    }

    public void UpdateGuildLeaveSec(double dTime)
    {
        GuildLeaveSec = dTime;
        if (IsGuildPenalty())
            ModelTimer.Manager?.AddTicketRemainTimer(UpdateLeaveTime);
    }

    /// <summary>In each frame, for all heroes of the account: only one of them is ever asked.</summary>
    public void UpdateLeaveTime()
    {
        foreach (var hero in Account.Net.User.heroData_list)
            if (hero.IsGuildPenalty())
                hero.GuildLeaveSec += Time.RealDelta;
    }

    /// <summary>The hero can't found or join a guild yet.</summary>
    public bool IsGuildPenalty() => GuildLeaveSec is > 0 and <= PenaltySeconds;
}
