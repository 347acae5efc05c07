using Game.App;
using Game.UI.Framework;
using OvrinProtocol;

namespace Game.Net;

/// <summary>The hero's guild, and those that it could join.</summary>
partial class WebNet
{
    public void ReqGetGuildMemberInfo(bool _bNeedWarPoint) =>
        SendRequest(MsgID.MsgGetGuildMemberInfo, new GetGuildMemberRequest { NeedWarPoint = _bNeedWarPoint });

    public void ReqRecommendGuild() => SendRequest(MsgID.MsgRecommendGuild, new RecommendGuildRequest());

    void ResRecommendGuild(OvrinWebResponse? cResponse)
    {
        if (cResponse?.ErrorCode == ErrorCode.AlreadyJoinedGuild)
            ReqGetMyGuildInfo(true); // it has been let in meanwhile
        if (cResponse?.ErrorCode != ErrorCode.Ok)
            return;
        var (reply, hero) = (ParseFrom<RecommendGuildResponse>(cResponse), VezDataManager.Hero);
        hero.UpdateRecommendGuildList(reply.RecommendedGuild);
        hero.UpdateJoinWaitingGuildList(reply.JoinWaitingGuild);
        foreach (var guild in hero.JoinWaitingGuildList)
            hero.CheckRecommendGuildList(guild.ServerIdx, true);
        if (VezUIManager.Instance.GetActivePopup() == PopupUIType.LobbyGuildPopupUI)
            VezProxyManager.GetGameProxy()?.OnRefreshGuild();
        else
            VezProxyManager.GetGameProxy()?.OnResShowGuildUI();
    }

    public void ReqGetMyGuildInfo(bool _bOpenPopup)
    {
        VezDataManager.GameData.IsGuildPopupOpen = _bOpenPopup;
        SendRequest(MsgID.MsgGetMyGuildInfo, new GetMyGuildInfoRequest());
    }

    void ResGetMyGuildInfo(OvrinWebResponse? cResponse)
    {
        var (hero, proxy) = (VezDataManager.Hero, VezProxyManager.GetGameProxy());
        switch (cResponse?.ErrorCode)
        {
            case ErrorCode.DonotHaveGuild: // it has been sent away meanwhile
                (hero.GuildIdx, hero.HeroJoinGuildData) = (0, null);
                ReqRecommendGuild();
                break;
            case ErrorCode.Ok:
                var reply = ParseFrom<GetMyGuildInfoResponse>(cResponse);
                hero.HeroJoinGuildData = new(reply.MyGuildInfo ?? new());
                hero.GuildIdx = hero.HeroJoinGuildData.GuildData.ServerIdx;
                hero.UpdateGuildContributionRankerList(reply.ContributionRanker);
                ShowOwnGuild(proxy);
                break;
            default:
                return;
        }
        proxy?.OnResGetMyGuildInfo();
    }

    /// <summary>If that was asked for. A screen that shows other guilds so far turns into that of the hero's own.</summary>
    static void ShowOwnGuild(GameProxy? proxy)
    {
        if (proxy == null || !VezDataManager.GameData.IsGuildPopupOpen)
            return;
        VezDataManager.GameData.IsGuildPopupOpen = false;
        if (VezUIManager.Instance.FindActivePopupUI(PopupUIType.LobbyGuildPopupUI))
            proxy.ExchangeGuildPopup();
        else
            proxy.OnResShowGuildUI();
    }
}
