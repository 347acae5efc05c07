using System.Collections;
using Engine.Core;
using Game.App;
using Game.Model;
using Game.Net;
using Game.Net.Link;
using Protocol.Packets;
using Rules.Model;

namespace Game.UI.Account;

/// <summary>
/// Signs the player in and out, and changes whose account it is. How a kind of sign-in works is known to its
/// <see cref="LoginBase"/>.
/// </summary>
public sealed partial class VezLoginManager : MonoSingleton<VezLoginManager>
{
    const string UnknownCountry = "ZZ";

    LoginBase? m_cCurrentLogin;
    string m_LanguageCode = "";

    LoginBase? Current => m_cCurrentLogin ? m_cCurrentLogin : null;

    public LoginType LoginType { get; private set; }

    /// <summary>The platforms that lead to the account that is played, each with its name for it.</summary>
    public Dictionary<PlatformCode, string> dicCurrentPlatFormID { get; } = [];

    /// <summary>The same as the last link or change of accounts told it.</summary>
    public Dictionary<PlatformCode, string> dicPlatFormID { get; } = [];

    public string ISOCountryCode
    {
        get
        {
            if (Now.CountryCode == "")
                Now.CountryCode = UnknownCountry;
            return Now.CountryCode;
        }
        set => Now.CountryCode = value;
    }

    public string TimeZone { get; set; } = "";

    /// <summary>That of the game until the device has told its own.</summary>
    public string LanguageCode
    {
        get => m_LanguageCode == ""
            ? LocalizeSetting.GetISOLanguageCode(LocalizeSetting.CurrentLanguage)
            : m_LanguageCode;
        set => m_LanguageCode = value;
    }

    /// <summary>Where messages reach this device while the game does not run. It goes to no log.</summary>
    public string PushToken { get; set; } = "";

    /// <summary>The server looks for the account of a sign-in.</summary>
    public bool IsRequestPlatformID { get; set; }

    // ---- Signing in

    /// <summary>Every sign-in begins here: first the service is asked whether it is open.</summary>
    public void SetLoginType(LoginType type)
    {
        StopRoutines();
        LockUI(true);
        StartRoutine(Start());

        IEnumerator Start()
        {
            yield return QRVUtility.RunQRVProcess();
            if (QRVUtility.CheckQRV())
                StartLogin(type);
            else
                LetChoose(); // a dialog has said why
        }
    }

    static void LetChoose()
    {
        LockUI(false);
        Bus?.OnShowSplashButton();
    }

    void StartLogin(LoginType type)
    {
        VezGameSystem.Instance.IsUserKick = false;
        LoginType = type;
        var isLinked = IsLinkLogin();
        Drop(Current);
        m_cCurrentLogin = isLinked ? m_cLinkLogin : LoginFactory(type);
        VezLogManager.Debug("SetLoginType: {0}", type);
        if (Current is not { } login)
        {
            VezLogManager.Error("Login Script Is null Platform : {0}", type);
            LetChoose();
            return;
        }
        if (isLinked)
        {
            m_cLinkLogin = null;
            LinkData = null;
            login.ISLINK = false;
            login.Login();
        }
        else if (login.TempAccount == "" || type != LoginType.Tavolen)
        {
            login.Init();
        }
        else
        {
            login.Login();
        }
    }

    public LoginBase? LoginFactory(LoginType type) => type switch
    {
        LoginType.Tavolen => new GameObject("Tavolen", Transform).Add<LoginTavolen>(),
        LoginType.Google => new GameObject("Google", Transform).Add<LoginGoogle>(),
        LoginType.FaceBook => new GameObject("FaceBook", Transform).Add<LoginFaceBook>(),
        _ => null,
    };

    /// <summary>The account is known now.</summary>
    public void Login()
    {
        if (LoginType == LoginType.None)
            VezLogManager.Warning("잘못 된 로그인 타입 입니다. LoginType : {0}", LoginType);
        else if (Current is { } login)
            login.Login();
        else
            VezLogManager.Error("로그인 할 수 없습니다.");
    }

    /// <summary>
    /// Keeps the player from doing anything else meanwhile. A click that began before a question about the last sign-in
    /// came up must not cover that question.
    /// </summary>
    internal static void LockUI(bool isLocked) =>
        Bus?.LockUI(isLocked && Web is not { IsHeld: true }, true, true, false);

    // ---- What the present sign-in knows

    public string GetTempAccount() => Current?.TempAccount ?? "";

    public void SetTempAccount(string account) => Current?.TempAccount = account;

    public string GetPlatformID() => Current?.PlatformID ?? "";

    public void SetPlatformID(string id) => Current?.PlatformID = id;

    public OSCode GetOSCode() => Current?.OSCode ?? OSCode.NONE;

    public MarketCode GetMarketCode() => Current?.MarketCode ?? MarketCode.NONE;

    public PlatformCode GetPlatformCode() => Current?.PlatformCode ?? PlatformCode.NONE;

    public string GetAndroidAuthCode() => Current?.GetAndroidAuthCode() ?? "";

    public void HeroNoneCreateHeroFirstBeforeLogin() => Current?.HeroNoneCreateHeroFirstBeforeLogin();

    public bool IsLogin() => Current is { ISLOGIN: true };

    // ---- Signing out

    /// <summary>Closes the links and forgets who is signed in.</summary>
    public void LogOut()
    {
        VezLogManager.Debug("LogOut In ");
        StopRoutines();
        IsRequestPlatformID = false;
        SessionClose();
        if (Current is { } login)
        {
            login.LogOut();
            Drop(login);
        }
        m_cCurrentLogin = null;
    }

    static void Drop(LoginBase? login)
    {
        if (login)
            Destroy(login.GameObject);
    }

    /// <summary>Closes the links to the chat and to matches.</summary>
    public void SessionClose()
    {
        Session.Chatting.TcpClose();
        if (Session.PVPGame.TCPConnected)
            VezNetworkManger.TCP_PVP?.ReqTCPPVPLogOut();
        SessionPvPClose();
    }

    public void SessionPvPClose()
    {
        Session.PVPGame.TcpClose();
        Session.PVPGame.UDPClose();
    }

    /// <summary>The next sign-in asks who the player is.</summary>
    /// <param name="andHow">Also which way in was chosen last.</param>
    public static void ForgetSignIn(bool andHow)
    {
        Forget("Account", "AccountPlatformID");
        Forget(platformKeys);
        if (andHow)
            Forget("PrevLoginType");
    }

    /// <summary>The same, but a guest is still known.</summary>
    public static void ForgetPlatforms()
    {
        Forget(platformKeys);
        Forget("PrevLoginType");
    }

    static readonly string[] platformKeys =
        ["Google", "GameCenter", "FaceBook", "GooglePlatformID", "FaceBookPlatformID", "GameCenterPlatformID"];

    static void Forget(params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            Preferences.Remove(key);
        Preferences.Save();
    }
}
