using Game.App;
using Game.Model;
using Game.Net.Link;
using Game.UI.Account;
using Game.UI.Framework;
using Ovrin2Protocol;
using OvrinProtocol;
using Protocol.Packets;

namespace Game.Net;

/// <summary>Other ways to sign in to an account, other accounts, and the end of one.</summary>
partial class WebNet
{
    const uint GoesOnAsGuest = 201040006, CantBeLinked = 201040010;

    public void ReqGuestToConvertPlatform(int MarketCode, int OsCode, string AuthCode, int PlatformCode) =>
        SendRequest(MsgID.MsgGuestToConvertPlatform, new GuestToConvertPlatformRequest
        {
            MarketCode = MarketCode,
            OsCode = OsCode,
            PlatformAuthcode = AuthCode,
            PlatformCode = PlatformCode,
        });

    void ResGuestToConvertPlatform(OvrinWebResponse? cResponse)
    {
        if (cResponse!.ErrorCode == ErrorCode.PlatformAssociatedWithDifferentId)
            StayGuest(andTell: true);
        if (cResponse.ErrorCode != ErrorCode.Ok
            || ParseFromLastRequest<GuestToConvertPlatformRequest>() is not { } asked)
            return;
        var id = ParseFrom<GuestToConvertPlatformResponse>(cResponse).Platformid;
        Now.PrevPlatformCode = (PlatformCode)asked.PlatformCode;
        VezLoginManager.ForgetSignIn(andHow: false);
        Logins.SetPlatformID(id);
        Logins.LogOut();
        WebLogOut(true);
        GoToTitle();
    }

    static void StayGuest(bool andTell)
    {
        Logins.RemoveLoginInstance();
        if (andTell)
            MessagePopupExtension.SystemDlg(GoesOnAsGuest);
    }

    public void ReqLinkAccount(string platformid, int platformcode, int marketcode, string auchcode, int oscode) =>
        SendRequest(MsgID.MsgLinkAccount, new LinkAccountRequest
        {
            BasePlatformid = platformid,
            Region = Region,
            LinkPlatformCode = platformcode,
            LinkMarketCode = marketcode,
            LinkPlatformAuthcode = auchcode,
            LinkOsCode = oscode,
        });

    void ResLinkAccount(OvrinWebResponse? cResponse)
    {
        if (IsLinkRefused(cResponse!))
            return;
        var reply = ParseFrom<LinkAccountResponse>(cResponse!);
        var asked = ParseFromLastRequest<LinkAccountRequest>();
        Take(reply.FindPlatformList, Logins.dicPlatFormID);
        if (reply.Level < 1) // the platform had no account of its own, and leads to this one now
            foreach (var (platform, id) in Logins.dicPlatFormID)
                Logins.dicCurrentPlatFormID.TryAdd(platform, id);
        Bus?.OnResLinkAccount(new()
        {
            currentPlatformCode = asked?.LinkPlatformCode ?? 0,
            level = reply.Level,
            nickname = reply.Nickname,
            platformId = reply.Platformid,
            gold = reply.Gold,
            cash = reply.CashPoint,
        });
    }

    public void ReqChangeAccount(string platformid, int platformcode, int marketcode, string auchcode, int oscode) =>
        SendRequest(MsgID.MsgChangeAccount, new ChangeAccountRequest
        {
            BasePlatformid = platformid,
            Region = Region,
            LinkPlatformCode = platformcode,
            LinkMarketCode = marketcode,
            LinkPlatformAuthcode = auchcode,
            LinkOsCode = oscode,
            GooglePlatformId = platformcode == (int)PlatformCode.GOOGLEPLUS ? Logins.LinkData?.platformId ?? "" : "",
        });

    void ResChangeAccount(OvrinWebResponse? cResponse)
    {
        if (IsLinkRefused(cResponse!))
            return;
        var reply = ParseFrom<ChangeAccountResponse>(cResponse!);
        var asked = ParseFromLastRequest<ChangeAccountRequest>();
        Take(reply.FindPlatformList, Logins.dicPlatFormID);
        Bus?.OnResChangeAccount(new()
        {
            currentPlatformCode = reply.CurrentPlatformCode,
            platformId = asked?.GooglePlatformId is { Length: > 0 } id ? id
                : Logins.dicPlatFormID.GetValueOrDefault((PlatformCode)reply.CurrentPlatformCode, ""),
        });
    }

    /// <summary>The account that is played stays as it is, and the next sign-in knows nothing of the other.</summary>
    static bool IsLinkRefused(OvrinWebResponse response)
    {
        if (response.ErrorCode == ErrorCode.Ok)
            return false;
        GiveUpLink(andTell: true);
        return true;
    }

    static void GiveUpLink(bool andTell)
    {
        Logins.RemoveLinkInstance();
        if (andTell)
            MessagePopupExtension.ConfirmDlg(CantBeLinked, null);
    }

    public void ReqLeaveGame() => SendRequest(MsgID.MsgLeaveGame, new LeaveGameRequest());

    void ResLeaveGame(LeaveGameResponse reply)
    {
        if (Logins.LoginType == LoginType.Tavolen)
            Preferences.Remove("GuestPlatformID");
        VezLoginManager.ForgetSignIn(andHow: true);
        VezGameSystem.Instance.RestartGame();
    }

    /// <summary>Keeps an account that was about to be deleted.</summary>
    public void ReqCancelLeaveGame(string strAuthCode, int iMarketCode, int iOsCode, int iPlatformCode) =>
        SendRequest(MsgID.MsgCancelLeaveGame, new CancelLeaveGameRequest
        {
            AuthorizationCode = strAuthCode,
            MarketCode = iMarketCode,
            OsCode = iOsCode,
            PlatformCode = iPlatformCode,
        });

    void ResCancelLeaveGame(OvrinWebResponse? cResponse)
    {
        if (cResponse!.ErrorCode != ErrorCode.Ok)
        {
            OfferOtherWays(cResponse.ErrorCode);
            return;
        }
        Logins.SetPlatformID(ParseFrom<CancelLeaveGameResponse>(cResponse).PlatformId);
        Logins.Login();
    }

    // ---- The server for matches

    public void ReqGetPvpServerDns(ulong serverKey) =>
        SendRequest(MsgID.MsgGetPvpServerDns, new GetPvpServerDnsRequest { ServerKey = serverKey });

    void ResGetPvpServerDns(GetPvpServerDnsResponse reply) =>
        BaseTCPNet.ConnectGameServer(reply.ConnectPvpServerPort, reply.ConnectPvpServerDNS, reply.ServerKey);
}
