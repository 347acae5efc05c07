using Engine.Core;
using Rules.Model;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>A tab with a list of guilds below a search bar.</summary>
public abstract class GuildListTab : GuildContentsModule
{
    [Content] protected GuildScrollModule m_GuildScrollModule = new();
    [Content] GuildSearchUIModule m_SearchUIModule = new();
    [Content] RefreshGaurd m_RefreshGaurd;

    /// <summary>What the list shows while nothing is searched.</summary>
    protected abstract List<GuildData> Guilds { get; }

    public override void OnEnter()
    {
        base.OnEnter();
        m_SearchUIModule.SetInfo(this, Search);
        m_GuildScrollModule.OnEnter();
        RefreshGuild();
    }

    public override void OnDispose()
    {
        m_GuildScrollModule.OnDispose();
        m_RefreshGaurd.ResetCoolTime();
        base.OnDispose();
    }

    protected override void OnFrame() => m_GuildScrollModule.OnUpdate();

    protected virtual void Search(string name) => Web?.ReqSearchGuild(name);

    /// <summary>One reply brings the guilds of both tabs.</summary>
    public void OnRefreshGuild()
    {
        m_SearchUIModule.OnRefresh();
        m_RefreshGaurd.StartCoolTime();
        Web?.ReqRecommendGuild();
    }

    public override void RefreshGuild() => m_GuildScrollModule.ShowGuilds(Guilds);

    public override void SearchGuild(GuildData data) => m_GuildScrollModule.ShowGuilds([data]);

    public override void ClearGuildList() => m_GuildScrollModule.ShowGuilds([]);

    public override void RefreshSearchGuild(long lGuildIdx)
    {
        m_SearchUIModule.OnRefresh();
        m_RefreshGaurd.ResetCoolTime();
        m_GuildScrollModule.ShowGuilds(Guilds, keepsPlace: true);
    }
}

/// <summary>The guilds that the server recommends, or the one of a name.</summary>
public sealed class GuildSearch : GuildListTab
{
    protected override List<GuildData> Guilds => MyHero.RecommendGuildList;
}

/// <summary>The guilds whose answer the hero waits for.</summary>
public sealed class GuildStatus : GuildListTab
{
    const long ALL_JOIN_CANCEL = 0;
    const uint TakeAllBack = 209000129;

    protected override List<GuildData> Guilds => MyHero.JoinWaitingGuildList;

    protected override void Search(string name) =>
        m_GuildScrollModule.ShowGuilds(Guilds.Where(guild => guild.GuildName == name));

    public void OnAllCancelRequest() => Ask(static () => Web?.ReqCancelJoinGuild(ALL_JOIN_CANCEL), TakeAllBack);
}

/// <summary>The guilds by rank. The window doesn't offer it: no server ranks them.</summary>
public sealed class GuildRanking : GuildListTab
{
    protected override List<GuildData> Guilds => MyHero.GuildRankingList;
}
