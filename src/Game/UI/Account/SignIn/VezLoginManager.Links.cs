using Game.Model;

namespace Game.UI.Account;

// A second sign-in: to add it to the account that is played, or to play the account behind it. It outlives the way back to
// the title, where it takes the place of the first.
partial class VezLoginManager
{
    LoginBase? m_cLinkLogin;

    /// <summary>The account that was chosen.</summary>
    public LinkAccountData? LinkData { get; set; }

    public bool IsLinkLogin() => m_cLinkLogin;

    public int GetLinkFlatformCode() => m_cLinkLogin ? (int)m_cLinkLogin.PlatformCode : 0;

    public void SetLinkPlatformId(string id)
    {
        if (m_cLinkLogin)
            m_cLinkLogin.PlatformID = id;
    }

    public void SetPlatformIDToLinkLogin()
    {
        if (Current is { } login)
            SetLinkPlatformId(login.PlatformID);
    }

    public void LinkAccount(LoginType type)
    {
        RemoveLinkInstance();
        m_cLinkLogin = LoginFactory(type);
        if (!m_cLinkLogin)
            return;
        VezLogManager.Debug("VezLoginManager : create LinkLogin");
        LockUI(true);
        m_cLinkLogin.ISLINK = true;
        m_cLinkLogin.Init();
    }

    /// <summary>The second sign-in has its proof.</summary>
    public void RequsetLinkAccount()
    {
        if (m_cLinkLogin)
            Web?.ReqLinkAccount(GetPlatformID(), (int)m_cLinkLogin.PlatformCode, (int)m_cLinkLogin.MarketCode,
                m_cLinkLogin.AuthCode, (int)m_cLinkLogin.OSCode);
    }

    public void ChangeAccount()
    {
        if (m_cLinkLogin)
            Web?.ReqChangeAccount(GetPlatformID(), (int)m_cLinkLogin.PlatformCode, (int)m_cLinkLogin.MarketCode,
                m_cLinkLogin.AuthCode, (int)m_cLinkLogin.OSCode);
    }

    public void RemoveLinkInstance()
    {
        if (!m_cLinkLogin)
            return;
        m_cLinkLogin.LogOut();
        Drop(m_cLinkLogin);
        m_cLinkLogin = null;
        LinkData = null;
        VezLogManager.Debug("VezLoginManager : remove m_cLinkLogin");
    }

    /// <summary>The guest's account becomes one of a platform.</summary>
    public void GuestToConvertPlatform(LoginType type)
    {
        VezLogManager.Debug("VezLoginManager : GuestToConvertPlatform !!!{0}", type);
        Drop(Current);
        LoginType = type;
        m_cCurrentLogin = LoginFactory(type);
        LockUI(true);
        if (Current is { } platform)
            platform.GuestToConvertPlatform();
        else
            LockUI(false);
    }

    /// <summary>Back to being a guest, who has not signed in yet.</summary>
    public void RemoveLoginInstance()
    {
        Drop(Current);
        VezLogManager.Debug("VezLoginManager : remove CurrentLogin");
        LoginType = LoginType.Tavolen;
        m_cCurrentLogin = LoginFactory(LoginType);
    }
}
