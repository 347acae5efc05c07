using Engine.Core;
using Engine.Device;
using Engine.Input;
using Game.App;
using Game.DevTools;
using Game.Model;
using Game.Tests.Net;
using Game.UI.Account;
using Game.UI.Framework;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Tables;

namespace Game.Tests;

/// <summary>
/// The ways from the title into the game, and those that lead back: each ends in words, and with the panel gone.
/// </summary>
public sealed class SignInTests : IDisposable
{
    readonly GameFixture game = new();
    readonly PretendedServer server = new();
    readonly IPlatformServices before = IPlatformServices.Current;
    readonly PretendedServices phone = new();

    public SignInTests()
    {
        IPlatformServices.Current = phone;
        game.PlayToTitle();
        WriteTexts();
    }

    /// <summary>The title reads its tables each time.</summary>
    static void WriteTexts()
    {
        foreach (var (id, text) in (ReadOnlySpan<(uint, string)>)
        [
            (200010004, "No"), (200020130, "Suspended until {0}"), (200020131, "Banned"), (203060010, "Keep it"), (203060011, "Leaving"),
            (201040008, "{0} said no"), (201040009, "Turned away: {0}"), (201040010, "Not linked"), (201040011, "Unknown guest"), (201040012, "Anew"),
            (203060012, "Link it?"), (299000101, "Signed in elsewhere"), (254010101, "No connection"), (205010006, "No mail"), (202020009, "Another name"),
            (254010901, "No room"),
        ])
            TableRows.Fill(Tables.String, new StringContext { m_uID = id, m_szData = text });
    }

    public void Dispose()
    {
        IPlatformServices.Current = before;
        server.Dispose();
        game.Dispose();
    }

    static VezLoginManager Logins => VezLoginManager.Instance;

    static SplashUI Title => World.Current.Roots.SelectMany(root => root.GetAllBelow<SplashUI>()).Single();

    static bool IsWaiting => World.Current.Roots.SelectMany(root => root.GetAllBelow<BaseMainUI>())
        .Any(ui => ui.m_goPreventPanel.ActiveInHierarchy);

    static bool CanChoose => Title.m_cCanvasGroup is { Interactable: true, GameObject.ActiveInHierarchy: true };

    /// <summary>A server answers in its own time, and the opening movie may play to its end meanwhile.</summary>
    void WaitFor(Func<bool> isSo, string what, float seconds = 60)
    {
        var came = game.PlayUntil(() =>
        {
            Thread.Sleep(1);
            return isSo();
        }, seconds);
        var asked = string.Join(", ", server.Asked.Select(request => request.MsgId));
        Assert.True(came, $"never came: {what}; the dialog says \"{GameFixture.Dialog}\", asked: {asked}");
    }

    void WaitForDialog(string words) => WaitFor(() => GameFixture.Dialog.Contains(words), words);

    void WaitForRequest(MsgID id, int times = 1) =>
        WaitFor(() => server.Asked.Count(request => request.MsgId == id) == times, $"{id}");

    static bool HasArrived => !VezSceneManager.Instance.IsLoading && !AutoFade.isFade;

    void WaitForTitle()
    {
        WaitFor(() => VezSceneManager.CurrentScene is SplashScene { IsLoading: false } && HasArrived, "the title");
        WriteTexts();
    }

    void SignIn(LoginType type, bool isSignedIn = true)
    {
        Logins.SetLoginType(type);
        WaitFor(() => phone.IsAsked, "the platform's question");
        Assert.True(IsWaiting);
        phone.Answer(isSignedIn);
    }

    [Theory]
    [InlineData(LoginType.Google)]
    [InlineData(LoginType.FaceBook)]
    public void A_platform_that_refuses_or_stays_silent_leaves_the_choice(LoginType type)
    {
        SignIn(type, isSignedIn: false);
        WaitForDialog("said no");
        WaitFor(() => CanChoose && !IsWaiting, "the choice");

        GameFixture.Press("Confirm");
        Logins.SetLoginType(type);
        WaitFor(() => phone.IsAsked, "the platform's question");
        WaitFor(() => GameFixture.Dialog.Contains("said no"), "the end of patience", 90);
        Assert.False(IsWaiting);
        phone.Answer(true); // too late: the player may have chosen another way
        game.World.Play(1);
        Assert.Empty(server.Asked);
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(6, false)]
    public void A_platform_may_take_its_time_with_the_proof(int empty, bool comesIn)
    {
        phone.ProofsToWaitFor = empty;
        SignIn(LoginType.Google);
        if (comesIn)
            WaitForRequest(MsgID.MsgCreateAccount);
        else
            WaitForDialog("said no");
        Assert.Equal(comesIn, !server.Asked.IsEmpty);
    }

    [Theory]
    [InlineData(ErrorCode.AccountLeavingStatus, "Leaving")]
    [InlineData(ErrorCode.AccountTermSanctions, "Suspended until 2")]
    [InlineData(ErrorCode.AccountPermanentSanctions, "Banned")]
    [InlineData(ErrorCode.AccountSleepStatus, "Turned away: 117")]
    public void Who_may_not_come_in_reads_why(ErrorCode code, string words)
    {
        server.Reply(MsgID.MsgFindPlatformIdLinkedPlatform, code, new LoginResponse { DestinationSec = 3600 });
        SignIn(LoginType.FaceBook);
        WaitForDialog(words);
        Assert.False(IsWaiting);
    }

    [Theory]
    [InlineData(ErrorCode.AccountTermSanctions, "Suspended until 2")]
    [InlineData(ErrorCode.AccountPermanentSanctions, "Banned")]
    [InlineData(ErrorCode.AccountLeaveCompleteStatus, "Turned away: 116")]
    [InlineData(ErrorCode.IncorrectSessionInfo, "Signed in elsewhere")]
    public void A_guest_who_may_not_come_in_reads_why(ErrorCode code, string words)
    {
        VezDataManager.GameData.GuestPlatformID = "guest";
        server.Reply(MsgID.MsgLogin, code, new LoginResponse { DestinationSec = 3600 });
        Logins.SetLoginType(LoginType.Tavolen);
        WaitForDialog(words);
        Assert.False(IsWaiting);
    }

    [Theory]
    [InlineData(MsgID.MsgCreateAccount, ErrorCode.NotExsitsUseridx, "Turned away: 61")] // elsewhere, that is passed over
    [InlineData(MsgID.MsgLogin, ErrorCode.NotExsitsUseridx, "Turned away: 61")]
    [InlineData(MsgID.MsgLogin, ErrorCode.EmptyMail, "No mail")]
    public void A_refusal_that_no_sign_in_expects_leaves_the_choice(MsgID step, ErrorCode code, string words)
    {
        VezDataManager.GameData.GuestPlatformID = step == MsgID.MsgLogin ? "guest" : "";
        server.Reply(step, code);
        Logins.SetLoginType(LoginType.Tavolen);
        WaitForDialog(words);
        WaitFor(() => CanChoose && !IsWaiting, "the choice");
    }

    [Theory]
    [InlineData(MsgID.MsgTutorialClearList)]
    [InlineData(MsgID.MsgLogin)]
    public void A_disk_that_is_full_for_a_while_holds_the_sign_in_up_no_longer(MsgID step)
    {
        VezDataManager.GameData.GuestPlatformID = "guest";
        server.Reply(step, ErrorCode.Dberror);
        server.Reply(step, ErrorCode.Dberror);
        server.Reply(MsgID.MsgLogin, ErrorCode.HeroNoneCreateHeroFirstBeforeLogin);
        if (step != MsgID.MsgLogin)
            server.Reply(step, ErrorCode.Ok);
        Logins.SetLoginType(LoginType.Tavolen);
        for (var times = 1; times <= 2; times++)
        {
            WaitForRequest(step, times);
            WaitForDialog("No room");
            Logins.SetLoginType(LoginType.Tavolen); // a click that had begun before the dialog came
            game.World.Play(1);
            Assert.Equal((false, "No room"), (IsWaiting, GameFixture.Dialog));
            GameFixture.Press("Confirm");
        }
        WaitFor(() => VezSceneManager.CurrentScene is IntroScene, "the choice of a hero");
    }

    [Theory]
    [InlineData(MsgID.MsgCreateAccount, "")]
    [InlineData(MsgID.MsgCreateAccount, "FFFFFF")]
    [InlineData(MsgID.MsgTutorialClearList, "FFFFFF")]
    [InlineData(MsgID.MsgLogin, "")]
    [InlineData(MsgID.MsgLogin, "0A021005")] // an account without heroes
    [InlineData(MsgID.MsgLogin, "FFFFFF")]
    public void Nonsense_from_the_server_ends_in_the_offer_to_start_anew(MsgID step, string bytes)
    {
        var guest = VezDataManager.GameData.GuestPlatformID = step == MsgID.MsgCreateAccount ? "" : "guest";
        server.ReplyWithBytes(step, Convert.FromHexString(bytes));
        Logins.SetLoginType(LoginType.Tavolen);
        WaitForDialog("No connection");
        Assert.Equal((false, guest, step), (IsWaiting, VezDataManager.GameData.GuestPlatformID, server.Asked.Last().MsgId));
    }

    [Theory]
    [InlineData(MsgID.MsgCreateHero, ErrorCode.InvalidNickName, "Another name", false)]
    [InlineData(MsgID.MsgCreateHero, ErrorCode.NotExsitsUseridx, "Turned away: 61", false)]
    [InlineData(MsgID.MsgCreateHero, ErrorCode.IncorrectLogin, "Turned away: 23", true)]
    [InlineData(MsgID.MsgLogin, ErrorCode.AccountSleepStatus, "Turned away: 117", true)]
    public void A_refusal_at_the_first_hero_is_told(MsgID step, ErrorCode code, string words, bool leadsToTitle)
    {
        server.Reply(MsgID.MsgCreateAccount, ErrorCode.Ok, new CreateAccountResponse { Platformid = "new", UserIdx = 5 });
        server.Reply(step, code);
        Logins.SetLoginType(LoginType.Tavolen);
        WaitFor(() => VezSceneManager.CurrentScene is IntroScene && HasArrived, "the choice of a hero");

        VezNetworkManger.Web!.ReqCreateHero(1, "Odessa", "", 0);
        WaitForDialog(words);
        GameFixture.Press("Confirm");
        Assert.Equal(leadsToTitle, game.PlayUntil(() => VezSceneManager.CurrentScene is SplashScene, 5));
    }

    [Theory]
    [InlineData(ErrorCode.Ok)]
    [InlineData(ErrorCode.NotExsitsUseridx)]
    public void The_console_never_waits_for_ever(ErrorCode code)
    {
        VezDataManager.InitNetworkData();
        server.Reply(MsgID.MsgCheatGame, code, new CheatGameResponse { EquipInventoryCount = 123 });
        CommandManager.Instance.m_bComplateResponse = false;
        VezNetworkManger.Web!.ReqCheatGame("expand", 123);

        WaitFor(() => CommandManager.Instance.m_bComplateResponse, "the end of the command");
        Assert.Equal(code == ErrorCode.Ok, VezDataManager.Hero.InvenEquipCount == 123);
    }

    [Fact]
    public void What_a_broken_off_session_still_asks_keeps_nobody_from_signing_in()
    {
        VezDataManager.GameData.GuestPlatformID = "guest";
        server.Reply(MsgID.MsgQuestRemainSec, ErrorCode.Dberror);
        VezGameSystem.Instance.RestartGame();
        VezNetworkManger.Web!.ReqQuestRemainSec(); // a battle that ends in the last frame before the title
        WaitForTitle();
        Logins.SetLoginType(LoginType.Tavolen);
        WaitForRequest(MsgID.MsgLogin);
    }

    [Fact]
    public void The_login_popup_hides_the_title_while_it_is_open()
    {
        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LoginUI);
        WaitFor(() => VezUIManager.Instance.IsHideCanvasGroup(CanvasGroupType.Static), "the title to go", 1);
        VezUIManager.Instance.FindPopupUI<LoginPopupUI>(PopupUIType.LoginUI)!.OnClickLoginConfirm();
        WaitFor(() => !VezUIManager.Instance.IsHideCanvasGroup(CanvasGroupType.Static), "the title to come back", 1);
    }

    [Fact]
    public void An_account_that_is_about_to_be_deleted_can_be_kept()
    {
        server.Reply(MsgID.MsgFindPlatformIdLinkedPlatform, ErrorCode.AccountLeavingStatus);
        server.Reply(MsgID.MsgCancelLeaveGame, ErrorCode.Ok, new CancelLeaveGameResponse { PlatformId = "kept" });
        server.Reply(MsgID.MsgLogin, ErrorCode.HeroNoneCreateHeroFirstBeforeLogin);
        SignIn(LoginType.Google);
        WaitForDialog("Leaving");
        GameFixture.Press("No");
        WaitForTitle();

        SignIn(LoginType.Google);
        WaitForDialog("Leaving");
        GameFixture.Press("Keep it");
        WaitForRequest(MsgID.MsgLogin);
        Assert.Equal("secret Google 3", server.Last<CancelLeaveGameRequest>(MsgID.MsgCancelLeaveGame).AuthorizationCode);
        Assert.Equal("kept", server.Last<LoginRequest>(MsgID.MsgLogin).PlatformId);
        WaitFor(() => VezSceneManager.CurrentScene is IntroScene, "the choice of a hero");
    }

    [Fact]
    public void A_guest_whom_the_server_has_forgotten_can_begin_anew()
    {
        VezDataManager.GameData.GuestPlatformID = "forgotten";
        server.Reply(MsgID.MsgLogin, ErrorCode.IncorrectLogin);
        server.Reply(MsgID.MsgCreateAccount, ErrorCode.Ok, new CreateAccountResponse { Platformid = "new", UserIdx = 5 });
        Logins.SetLoginType(LoginType.Tavolen);
        WaitForDialog("Unknown guest");
        GameFixture.Press("No");
        WaitForTitle();
        Assert.Equal("forgotten", VezDataManager.GameData.GuestPlatformID);

        Logins.SetLoginType(LoginType.Tavolen);
        WaitForDialog("Unknown guest");
        GameFixture.Press("Anew");
        WaitForRequest(MsgID.MsgCreateAccount);
        WaitFor(() => VezDataManager.GameData.GuestPlatformID == "new", "the new account");
    }

    [Theory]
    [InlineData("""{"Code":"1","globalMsg":{"maintenance":{"utcStartTime":"2030-01-01 05:00","utcEndTime":"2030-01-01 07:00","messages":{"en":"Back soon."}}}}""", "Back soon.")]
    [InlineData("""{"Code":"2","Url":"http://127.0.0.1","data":{"versionStatus":"0"},"globalMsg":{"marketUpdate":{"messages":{"en":"There is more."}}}}""", "There is more.")]
    public void Nobody_signs_in_while_the_service_is_closed(string information, string words)
    {
        server.Information = information;
        Logins.SetLoginType(LoginType.Tavolen);
        WaitForDialog(words);
        WaitFor(() => CanChoose && !IsWaiting, "the choice");
        Assert.Empty(server.Asked);
    }

    [Theory]
    [InlineData(ErrorCode.Ok, "")]
    [InlineData(ErrorCode.PlatformAssociatedWithDifferentId, "Not linked")]
    public void A_link_that_is_refused_changes_nothing(ErrorCode code, string words)
    {
        Logins.RemoveLoginInstance();
        server.Reply(MsgID.MsgLinkAccount, code, new LinkAccountResponse { Level = 3 });
        Logins.LinkAccount(LoginType.Google);
        Assert.True(IsWaiting);
        phone.Answer(true);
        WaitForRequest(MsgID.MsgLinkAccount);
        WaitFor(() => !IsWaiting, "the end of the wait");
        Assert.Equal((words, code == ErrorCode.Ok, LoginType.Tavolen), (GameFixture.Dialog, Logins.IsLinkLogin(), Logins.LoginType));

        VezGameSystem.Instance.RestartGame(); // before the player has chosen one of the two
        Assert.False(Logins.IsLinkLogin());
    }

    [Theory]
    [InlineData(0)] // the platform had no account yet
    [InlineData(3)] // it had, and the player takes that one
    public void A_guest_goes_on_with_the_account_of_a_platform(int level)
    {
        VezDataManager.InitNetworkData();
        Logins.RemoveLoginInstance();
        VezUIManager.Instance.CreatePopupUI(UtilPopupUI.GetResourcesName(PopupUIType.GameOptionUI), null);
        Assert.True(VezUIManager.Instance.ShowPopupUI(PopupUIType.GameOptionUI, true));
        server.Reply(MsgID.MsgLinkAccount, ErrorCode.Ok, new LinkAccountResponse { Level = level, Platformid = "theirs" });
        server.Reply(MsgID.MsgChangeAccount, ErrorCode.Ok, new ChangeAccountResponse { CurrentPlatformCode = (int)PlatformCode.GOOGLEPLUS });
        server.Reply(MsgID.MsgLogin, ErrorCode.HeroNoneCreateHeroFirstBeforeLogin);

        Logins.LinkAccount(LoginType.Google);
        phone.Answer(true);
        if (level == 0)
        {
            WaitForDialog("Link it?");
            GameFixture.Press("Confirm");
        }
        else
        {
            WaitFor(() => VezUIManager.Instance.FindPopupUI(PopupUIType.AccountLoadData) != null, "the two accounts");
            var choice = VezUIManager.Instance.FindPopupUI<AccountLoadDataPopupUI>(PopupUIType.AccountLoadData)!;
            choice.OnClickLoadAccountSelect();
            choice.SendSelectData();
        }
        WaitFor(() => VezSceneManager.Instance.IsLoading, "the way to the title");
        WaitForTitle();
        new Hand().Press(Key.Space);

        WaitForRequest(MsgID.MsgLogin);
        var login = server.Last<LoginRequest>(MsgID.MsgLogin);
        Assert.Equal(("theirs", (int)PlatformCode.GOOGLEPLUS), (login.PlatformId, login.PlatformCode));
        WaitFor(() => VezSceneManager.CurrentScene is IntroScene, "the choice of a hero");
    }
}
