using System.Diagnostics.CodeAnalysis;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>The hero's guild, and those that it could join.</summary>
partial class WebNet
{
    const uint GuildNameIsTaken = 209000018;

    public void ReqRecommendGuild() => SendRequest(MsgID.MsgRecommendGuild, new RecommendGuildRequest());

    void ResRecommendGuild(OvrinWebResponse? cResponse)
    {
        if (cResponse?.ErrorCode == ErrorCode.AlreadyJoinedGuild)
            ReqGetMyGuildInfo(true); // it has been let in meanwhile
        if (cResponse?.ErrorCode != ErrorCode.Ok)
            return;
        var reply = ParseFrom<RecommendGuildResponse>(cResponse);
        MyHero.UpdateRecommendGuildList(reply.RecommendedGuild);
        MyHero.UpdateJoinWaitingGuildList(reply.JoinWaitingGuild);
        foreach (var guild in MyHero.JoinWaitingGuildList)
            MyHero.CheckRecommendGuildList(guild.ServerIdx, true);
        if (Screens.FindActivePopupUI(PopupUIType.LobbyGuildPopupUI))
            Bus?.OnRefreshGuild();
        else
            Bus?.OnResShowGuildUI();
    }

    /// <param name="_bOpenPopup">The reply shows the guild. Otherwise the player goes on meanwhile.</param>
    public void ReqGetMyGuildInfo(bool _bOpenPopup)
    {
        // One reply answers all that is asked until it comes.
        var isAsked = IsWaitingFor(MsgID.MsgGetMyGuildInfo);
        Now.IsGuildPopupOpen = _bOpenPopup || Now.IsGuildPopupOpen && isAsked;
        afterGuildInfo = isAsked ? afterGuildInfo : null;
        if (_bOpenPopup)
            SendRequest(MsgID.MsgGetMyGuildInfo, new GetMyGuildInfoRequest());
        else
            SendAside(MsgID.MsgGetMyGuildInfo, new GetMyGuildInfoRequest());
    }

    Action? afterGuildInfo;

    /// <summary>
    /// For what changes a part of the guild and has to send the rest as it is: a deputy may just have written another
    /// notice.
    /// </summary>
    public void ReadGuildAndThen(Action action)
    {
        afterGuildInfo = action;
        SendRequest(MsgID.MsgGetMyGuildInfo, new GetMyGuildInfoRequest());
    }

    void ResGetMyGuildInfo(OvrinWebResponse? cResponse)
    {
        var next = afterGuildInfo;
        afterGuildInfo = null;
        switch (cResponse?.ErrorCode)
        {
            case ErrorCode.DonotHaveGuild: // it has been sent away meanwhile
                var isNews = MyHero.IsJoinGuild();
                MyHero.ForgetGuild();
                if (Now.IsGuildPopupOpen || Screens.FindActivePopupUI(PopupUIType.LobbyGuildPopupUI))
                    ReqRecommendGuild(); // whose reply opens the window
                else if (isNews)
                    MessagePopupExtension.ConfirmDlg(Texts.NoLongerInGuild);
                break;
            case ErrorCode.Ok:
                var reply = ParseFrom<GetMyGuildInfoResponse>(cResponse);
                MyHero.SetOwnGuild(reply.MyGuildInfo);
                MyHero.UpdateGuildContributionRankerList(reply.ContributionRanker);
                ShowOwnGuild();
                next?.Invoke();
                break;
            default:
                return;
        }
        Bus?.OnResGetMyGuildInfo();
    }

    /// <summary>
    /// If that was asked for. A screen that shows other guilds so far turns into that of the hero's own.
    /// </summary>
    static void ShowOwnGuild()
    {
        if (!Now.IsGuildPopupOpen)
            return;
        Now.IsGuildPopupOpen = false;
        if (Screens.FindActivePopupUI(PopupUIType.LobbyGuildPopupUI))
            Bus?.ExchangeGuildPopup();
        else
            Bus?.OnResShowGuildUI();
    }

    // ---- Finding one

    public void ReqSearchGuild(string strGuildName) =>
        SendRequest(MsgID.MsgSearchGuild, new SearchGuildRequest { GuildName = strGuildName });

    void ResSearchGuild(OvrinWebResponse? cResponse)
    {
        if (cResponse?.ErrorCode == ErrorCode.CannotFindGuild)
            Bus?.ClearGuildList();
        else if (cResponse?.ErrorCode == ErrorCode.Ok
            && ParseFrom<SearchGuildResponse>(cResponse).ResultGuild is { } found)
            Bus?.OnSerachGuild(
                MyHero.JoinWaitingGuildList.Find(guild => guild.ServerIdx == found.GuildIdx) ?? new GuildData(found));
    }

    public void ReqCreateGuild(string strGuildName, string strIntroduce, int iArms, bool bisFreeJoin) =>
        SendRequest(MsgID.MsgCreateGuild, new CreateGuildRequest
        {
            GuildName = strGuildName,
            Introduce = strIntroduce,
            Arms = iArms,
            IsFreeJoin = bisFreeJoin,
        });

    void ResCreateGuild(OvrinWebResponse? cResponse)
    {
        if (cResponse?.ErrorCode == ErrorCode.DuplicatedGuildName)
            MessagePopupExtension.ConfirmDlg(GuildNameIsTaken);
        if (!IsGuildDone(cResponse))
            return;
        var reply = ParseFrom<CreateGuildResponse>(cResponse);
        ReplyChanges.TakeUp(reply);
        MyHero.UpdateGoods(MoneyType.GOLD, reply.RemainGold, false);
        MyHero.SetOwnGuild(reply.MyGuildInfo);
        Bus?.OnRefreshMoney();
        Bus?.ExchangeGuildPopup();
        ReqGetMyGuildInfo(false); // for the list of who gives most
    }

    public void ReqJoinGuild(long lGuildIdx, bool isLock) =>
        SendRequest(MsgID.MsgJoinGuild,
            new JoinGuildRequest { GuildIdx = lGuildIdx }, bLock: isLock, isLoadingIconView: isLock);

    void ResJoinGuild(OvrinWebResponse? cResponse)
    {
        if (!IsGuildDone(cResponse))
            return;
        var reply = ParseFrom<JoinGuildResponse>(cResponse);
        MyHero.UpdateJoinWaitingGuildList(reply.JoinWaitingGuild);
        Bus?.OnRequestJoinGuild(reply.JoinResult, reply.GuildIdx);
    }

    /// <summary>
    /// Whether a request went through. If somebody has joined a guild meanwhile, the player is led to look again.
    /// </summary>
    bool IsGuildDone([NotNullWhen(true)] OvrinWebResponse? response)
    {
        if (response?.ErrorCode == ErrorCode.AlreadyJoinedGuild)
            MessagePopupExtension.ConfirmDlg(Texts.GuildHasChanged, () => ReqGetMyGuildInfo(true));
        return response?.ErrorCode == ErrorCode.Ok;
    }

    /// <param name="lGuildIdx">0 for all.</param>
    public void ReqCancelJoinGuild(long lGuildIdx)
    {
        MyHero.CancelGuildIdx = lGuildIdx;
        SendRequest(MsgID.MsgCancelJoinGuild, new CancelJoinGuildRequest { GuildIdx = lGuildIdx });
    }

    void ResCancelJoinGuild(OvrinWebResponse? cResponse)
    {
        if (!IsGuildDone(cResponse))
            return;
        var reply = ParseFrom<CancelJoinGuildResponse>(cResponse);
        MyHero.UpdateJoinCancel();
        MyHero.UpdateJoinWaitingGuildList(reply.JoinWaitingGuild);
        Bus?.OnRefreshGuild();
    }

    // ---- Leaving it

    public void ReqLeaveGuild() => SendRequest(MsgID.MsgLeaveGuild, new LeaveGuildRequest());

    void ResLeaveGuild(LeaveGuildResponse reply) => PartFromGuild();

    public void ReqBreakGuild() => SendRequest(MsgID.MsgBreakGuild, new BreakGuildRequest());

    void ResBreakGuild(BreakGuildResponse reply)
    {
        Screens.HidePopupUI(PopupUIType.LobbyGuildJoinSettingPopupUI);
        PartFromGuild();
    }

    static void PartFromGuild()
    {
        MyHero.UpdateGuildLeaveSec(Math.Max(Time.UnscaledDelta, 0.001)); // 0 would say that it never left one
        MyHero.ForgetGuild();
        Bus?.OnLeaveGuild();
    }
}
