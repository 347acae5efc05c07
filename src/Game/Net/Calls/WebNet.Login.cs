using Engine.Core;
using Game.App;
using Game.Model;
using Game.Net.Link;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.InGame;
using Game.UI.Lobby;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>From a sign-in to an account, and from there into the game.</summary>
partial class WebNet
{
    const uint Suspended = 200020130, Banned = 200020131;
    const uint AboutToBeDeleted = 203060011, KeepAccount = 203060010;
    const uint TurnedAway = 201040009, GuestUnknown = 201040011;
    const int Region = 1;

    static VezLoginManager Logins => VezLoginManager.Instance;

    // ---- Which account belongs to a sign-in?

    public void ReqFindPlatformIdLinkedPlatform(string szAuthCode, OSCode eOSCode, MarketCode eMarketCode,
        PlatformCode ePlatformCode)
    {
        if (Logins.IsRequestPlatformID)
            return;
        Logins.IsRequestPlatformID = true;
        SendRequest(MsgID.MsgFindPlatformIdLinkedPlatform, new FindPlatformIdLinkedPlatformRequest
        {
            Region = Region,
            PlatformAuthcode = szAuthCode,
            OsCode = (int)eOSCode,
            MarketCode = (int)eMarketCode,
            PlatformCode = (int)ePlatformCode,
        }, "", 0, _isRetransmitThePacket: false);
    }

    /// <summary>
    /// Signs in to the account that was found. Without a reply, one is made: that gives an existing one back, too.
    /// </summary>
    void ResFindPlatformIdLinkedPlatform(OvrinWebResponse? cResponse)
    {
        Logins.IsRequestPlatformID = false;
        if (ParseFromLastRequest<FindPlatformIdLinkedPlatformRequest>() is not { } asked)
            return;
        switch (cResponse?.ErrorCode)
        {
            case null:
            case ErrorCode.Ok when cResponse.Data.IsEmpty:
                ReqCreateAccount(NewProof(asked, ""), (OSCode)asked.OsCode, (MarketCode)asked.MarketCode,
                    (PlatformCode)asked.PlatformCode, VezDataManager.Option.PushOption, Logins.PushToken);
                break;
            case ErrorCode.Ok:
                Take(ParseFrom<FindPlatformIdLinkedPlatformResponse>(cResponse).FindPlatformList, Logins.dicCurrentPlatFormID);
                if (Logins.dicCurrentPlatFormID.TryGetValue(Logins.GetPlatformCode(), out var id))
                    Logins.SetPlatformID(id);
                Logins.Login();
                break;
            case ErrorCode.AccountLeavingStatus:
                MessagePopupExtension.ConfirmDlg(TemplateExtension.GetText(AboutToBeDeleted),
                    TemplateExtension.GetText(KeepAccount), TemplateExtension.GetText(Texts.Cancel), true, Keep, GoToTitle);
                break;
            case ErrorCode.AccountTermSanctions or ErrorCode.AccountPermanentSanctions:
                TellSanction(cResponse);
                break;
            default:
                OfferOtherWays(cResponse.ErrorCode);
                break;
        }

        void Keep()
        {
            var proof = NewProof(asked, asked.PlatformAuthcode);
            ReqCancelLeaveGame(proof, asked.MarketCode, asked.OsCode, asked.PlatformCode);
        }
    }

    /// <summary>Proofs of Google are good for one request, those of Facebook for several; others have none.</summary>
    static string NewProof(FindPlatformIdLinkedPlatformRequest asked, string otherwise) => Logins.LoginType switch
    {
        LoginType.Google => Logins.GetAndroidAuthCode(),
        LoginType.FaceBook => asked.PlatformAuthcode,
        _ => otherwise,
    };

    internal static void Take(IDictionary<int, string> from, Dictionary<PlatformCode, string> into)
    {
        into.Clear();
        foreach (var (platform, id) in from)
            into[(PlatformCode)platform] = id;
    }

    // ---- A new account

    public void ReqCreateAccount(string szAuthCode, OSCode eOSCode, MarketCode eMarcketCode, PlatformCode ePlatformCode,
        PushRecvType ePushRevType, string strPushToken) =>
        SendRequest(MsgID.MsgCreateAccount, new CreateAccountRequest
        {
            OsCode = (int)eOSCode,
            MarketCode = (int)eMarcketCode,
            PlatformCode = (int)ePlatformCode,
            PlatformAuthcode = szAuthCode,
            CountryCode = Logins.ISOCountryCode,
            LanguageCode = Logins.LanguageCode,
            TimeZone = Logins.TimeZone,
            PushRecvType = (int)ePushRevType,
            PushToken = strPushToken,
            DeviceModel = ThisDevice.Model,
            GameVersion = GameVersion,
            OsVersion = ThisDevice.System,
            AppVersion = AppVersion,
        }, "", 0);

    void ResCreateAccount(OvrinWebResponse? cResponse)
    {
        if (cResponse!.ErrorCode == ErrorCode.DuplicatedNickname)
            MessagePopupExtension.SystemDlg(Texts.NameIsTaken, 3);
        else if (cResponse.ErrorCode != ErrorCode.Ok)
            OfferOtherWays(cResponse.ErrorCode);
        if (cResponse.ErrorCode != ErrorCode.Ok)
            return;
        var reply = ParseFrom<CreateAccountResponse>(cResponse);
        if (reply.Platformid == "")
        {
            GiveUp(CurrentOvrinHttpRequest!, "it names no account");
            return;
        }
        Logins.SetTempAccount(reply.UserIdx.ToString());
        Logins.SetPlatformID(reply.Platformid);
        KeepGuest();
        Preferences.Save(); // a guest who loses this loses the account
        PlayIntro();
    }

    /// <summary>Shows how it all began; then the first hero is chosen.</summary>
    static void PlayIntro()
    {
        if (Bus is not { } proxy)
            return;
        proxy.OnPlayMovie("Intro");
        MovieTalkPopupUI.Open(OpeningReplay.Subtitles);
    }

    // ---- Into the game

    public void ReqLogin(string szPlatformID, OSCode eOSCode, MarketCode eMarcketCode, PlatformCode ePlatformCode,
        PushRecvType ePushRevType, string strPushToken)
    {
        SessionKey = null;
        SessionIv = null;
        SendRequest(MsgID.MsgLogin, new LoginRequest
        {
            OsCode = (int)eOSCode,
            MarketCode = (int)eMarcketCode,
            PlatformCode = (int)ePlatformCode,
            PlatformId = szPlatformID,
            PushToken = strPushToken,
            PushRecvType = (int)ePushRevType,
            LanguageCode = "ko",
            TimeZone = Logins.TimeZone,
            DeviceModel = ThisDevice.Model,
            GameVersion = GameVersion,
            OsVersion = ThisDevice.System,
            AppVersion = AppVersion,
        }, "", 0);
    }

    void ResLogin(OvrinWebResponse? cResponse)
    {
        VezLogManager.Debug("ResLogin in {0}", cResponse!.ErrorCode);
        switch (cResponse.ErrorCode)
        {
            case ErrorCode.Ok:
                TakeUp(ParseFrom<LoginResponse>(cResponse), ParseFromLastRequest<LoginRequest>()!);
                break;
            case ErrorCode.HeroNoneCreateHeroFirstBeforeLogin:
                Logins.HeroNoneCreateHeroFirstBeforeLogin();
                KeepGuest();
                LostGuests.Offer(otherwise: PlayIntro);
                break;
            case ErrorCode.AccountTermSanctions or ErrorCode.AccountPermanentSanctions:
                TellSanction(cResponse);
                break;
            case ErrorCode.IncorrectLogin when Logins.LoginType == LoginType.Tavolen:
                TryOtherGuest();
                break;
            case ErrorCode.IncorrectLogin:
                VezLoginManager.ForgetSignIn(andHow: true);
                GoToTitle();
                break;
            default:
                OfferOtherWays(cResponse.ErrorCode);
                break;
        }
    }

    static void TellTurnedAway(ErrorCode why, Action? then) =>
        MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(TurnedAway, (int)why), then);

    /// <summary>Says that this way to sign in has led nowhere, and offers the others, which are on the title.</summary>
    static void OfferOtherWays(ErrorCode why)
    {
        TellTurnedAway(why, VezSceneManager.Instance.IsCurrentSceneType(SceneType.IntroScene) ? GoToTitle : null);
        LetChooseAgain();
    }

    /// <summary>Shows the ways to sign in. Who came back to the game has not seen them yet.</summary>
    static void LetChooseAgain() => Bus?.OnShowSplashButton();

    /// <summary>
    /// The server doesn't know this guest. It may know one that was put aside; if not, it is up to the player to begin
    /// anew.
    /// </summary>
    static void TryOtherGuest()
    {
        var refused = Logins.GetPlatformID();
        VezLoginManager.ForgetSignIn(andHow: true);
        if (Now.GuestAfter(refused) is { } other)
        {
            Logins.SetPlatformID(other);
            Logins.Login();
            return;
        }
        MessagePopupExtension.ConfirmDlg(TemplateExtension.GetText(GuestUnknown),
            TemplateExtension.GetText(Texts.NewJourney), TemplateExtension.GetText(Texts.Cancel), true,
            static () =>
            {
                Now.PlayGuest("");
                Logins.SetLoginType(LoginType.Tavolen);
            }, GoToTitle);
    }

    /// <summary>Remembers a guest whose account the server knows.</summary>
    static void KeepGuest()
    {
        if (Logins.LoginType == LoginType.Tavolen)
            Now.PlayGuest(Logins.GetPlatformID());
    }

    void TakeUp(LoginResponse reply, LoginRequest asked)
    {
        if (reply.UserInfo is not { } user || user.HeroList.All(hero => hero.HeroIdx != user.ActiveHeroIdx))
        {
            GiveUp(CurrentOvrinHttpRequest!, "it brings no hero to play");
            return;
        }
        VezGameSystem.Instance.BuildVersionInfo.MakeMessage();
        Now.PrevPlatformCode = (PlatformCode)asked.PlatformCode;
        VezDataManager.NetData.SetBeginServerTime(reply.CurrentUtcDate);
        VezDataManager.NetData.SetUserData(reply.UserInfo);
        if (lacksTutorialGroups) // their own request has failed, and a veteran would be sent into the first battle
            TakeTutorialGroups(user.ClearTutorialGroupList);
        Now.Clear();
        SessionKey = reply.UserInfo.SessionKey;
        SessionIv = reply.UserInfo.SessionIv;
        VezTimeManager.Instance.bUpdateAccessTime = VezTimeManager.Instance.bUpdateWorldBossEventTime = true;
        Logins.SetTempAccount(reply.UserInfo.UserIdx.ToString());
        KeepGuest();
        VezDataManager.HotTimeEvent.UpdateContentEvents(reply.HotTimeEvents);
        if (VezNetworkManger.TCPChatting is { } chat)
        {
            chat.ChattingConnectionMap = reply.ChattingServerConnectionList;
            chat.ChattingServerMap = reply.ChattringServerList;
            var server = chat.GetChattingServerInfo(reply.ServerKey);
            BaseTCPNet.ConnectChatServer(server?.ServerPort ?? 0, server?.ServerDns ?? "");
        }
        VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.LOGIN);
        VezGameServicesManager.Instance.InitAchievementAndLeaderBoard();
        VezGameServicesManager.Instance.InitLocalPush();
        VezDataManager.LoadBadgeFromPlayerPrefs();
        VezBadgeManager.Instance.InitNoticeDatas();
        Preferences.Save();
        CheckSkipTutorialScene();
    }

    /// <summary>
    /// Until when somebody has to stay outside, or that it is for good. There is nothing to do but leave.
    /// </summary>
    static void TellSanction(OvrinWebResponse response)
    {
        if (response.ErrorCode == ErrorCode.AccountPermanentSanctions)
        {
            MessagePopupExtension.ConfirmDlg(Banned, ExitGame);
            return;
        }
        // Servers write this record for both questions.
        var seconds = ParseFrom<LoginResponse>(response).DestinationSec;
        var end = DateTime.Now.AddSeconds((long)seconds);
        MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(Suspended, $"{end:yyyy-MM-dd HH:mm} "), ExitGame);
    }

    // ---- Where to?

    static void ExitGame() => World.Current.Quit();

    static void GoToTitle() => VezSceneManager.Instance.LoadScene(SceneType.SplashScene, 0);

    /// <summary>From the title or the first choice of a hero; elsewhere the player is in the game already.</summary>
    public static void GotoLobbyScene()
    {
        VezLogManager.Debug("sceneType is {0}", VezSceneManager.CurrentScene?.GetSceneType());
        if (VezSceneManager.CurrentScene?.GetSceneType() is SceneType.IntroScene or SceneType.SplashScene)
            CheckSkipTutorialScene();
    }

    static void CheckSkipTutorialScene()
    {
        if (Tutorials.IsCompleteTutorialGroup((int)eGroupDefine.Battle))
            VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
        else
            Tutorials.SetTutorialSceneLoad();
    }

    internal static string GameVersion => typeof(WebNet).Assembly.GetName().Version!.ToString(2);

    static string AppVersion =>
        $"{VezGameSystem.Instance.BuildVersionInfo.ServerSendInfo} - Device : {ThisDevice.Model}";
}
