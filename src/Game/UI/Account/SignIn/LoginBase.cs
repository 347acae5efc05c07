using Engine.Core;
using Game.App;
using Game.Net;
using Protocol.Packets;

namespace Game.UI.Account;

/// <summary>
/// One way to sign in: how it is called by the server, what this device remembers of it, and how it proves who the player
/// is.
/// </summary>
public abstract class LoginBase : Component
{
    protected string m_szAuthCode = "";

    static PushRecvType PushOption => VezDataManager.Option.PushOption;

    static string PushToken => VezLoginManager.Instance.PushToken;

    /// <summary>The proof that the last sign-in gave.</summary>
    public string AuthCode => m_szAuthCode;

    /// <summary>The server has been asked to let the player in.</summary>
    public bool ISLOGIN { get; protected set; }

    /// <summary>It adds a way to sign in to the account that is played, or looks for another account.</summary>
    public bool ISLINK { get; set; }

    /// <summary>The account's number, as the server told it last; "" for none.</summary>
    public abstract string TempAccount { get; set; }

    /// <summary>Names the account to the server. For a guest it is all that proves who he is, so it goes to no log.</summary>
    public abstract string PlatformID { get; set; }

    public virtual OSCode OSCode => OSCode.ANDROID;
    public virtual MarketCode MarketCode => MarketCode.GOOGLE;
    public abstract PlatformCode PlatformCode { get; }

    /// <summary>Finds out who the player is, and goes on by itself.</summary>
    public virtual void Init() { }

    public abstract void LogOut();

    /// <summary>A new proof for the same sign-in; "" if there is none.</summary>
    public virtual string GetAndroidAuthCode() => "";

    /// <summary>A guest's account becomes one of this platform.</summary>
    public virtual void GuestToConvertPlatform() { }

    /// <summary>The account is known: lets the player in.</summary>
    public void Login()
    {
        ISLOGIN = true;
        Web?.ReqTutorialClearList(PlatformID);
        Web?.ReqLogin(PlatformID, OSCode, MarketCode, PlatformCode, PushOption, PushToken);
    }

    /// <summary>Makes an account on the server, where there is none yet.</summary>
    protected void Account() =>
        Web?.ReqCreateAccount(m_szAuthCode, OSCode, MarketCode, PlatformCode, PushOption, PushToken);

    public void HeroNoneCreateHeroFirstBeforeLogin() => ISLOGIN = false;
}
