using Engine.Core;
using Engine.Device;
using Game.Model;
using Game.UI.Framework;
using Protocol.Packets;
using Rules.Tables;

namespace Game.UI.Account;

// Other ways to sign in to this account. Where one leads to an account of its own already, only one of the two goes on.
partial class GameOptionAccount
{
    const uint Linked = 203060007, LinkWith = 203060012;

    [Content] ExtendedButton m_btnFaceBook, m_btnGoogle;

    /// <summary>The platform that is being linked.</summary>
    LoginType LinkType;

    /// <summary>What the server has found there.</summary>
    LinkAccountData? m_linkData;

    void SetButton()
    {
        m_btnLogout.SetActive(!IsGuest);
        SetButton(m_btnGoogle, LoginType.Google, PlatformCode.GOOGLEPLUS, Texts.SignInWithGoogle);
        SetButton(m_btnFaceBook, LoginType.FaceBook, PlatformCode.FACEBOOK, Texts.SignInWithFacebook);
    }

    void SetButton(ExtendedButton button, LoginType type, PlatformCode platform, uint offer)
    {
        button.RemoveAllListener();
        button.SetActive(IPlatformServices.Current.AreThere);
        if (Logins.LoginType == type || !IsGuest && Logins.dicCurrentPlatFormID.ContainsKey(platform))
        {
            ShowLinked(button);
            return;
        }
        button.SetText(offer);
        button.interactable = true;
        if (IsGuest)
            button.AddListener(() =>
                MessagePopupExtension.ConfirmDlg(AskToLinkWith(type), () => RequestLinkAccount(type), null));
        else
            button.AddListener(() => RequestLinkAccount(type));
    }

    static string AskToLinkWith(LoginType type) => TemplateExtension.GetTextFormat(LinkWith, GetPlatformText(type));

    static void ShowLinked(ExtendedButton button)
    {
        button.SetText(Linked);
        button.interactable = false;
    }

    static string GetPlatformText(LoginType type) => TemplateExtension.GetText(type switch
    {
        LoginType.Google => 201050001,
        LoginType.FaceBook => 201050002,
        _ => 201050003,
    });

    void RequestLinkAccount(LoginType type)
    {
        LinkType = type;
        Logins.LinkAccount(type);
    }

    public void OnResLinkAccount(LinkAccountData data)
    {
        Logins.LinkData = m_linkData = data;
        if (data.level >= 1)
            AccountLoadDataPopupUI.Open(data);
        else if (IsGuest)
            MessagePopupExtension.ConfirmDlg(AskToLinkWith(LinkType), GuestConvertToNewPlatform, CancleChangeAccount);
        else
        {
            ShowLinked(LinkType == LoginType.Google ? m_btnGoogle : m_btnFaceBook);
            Logins.RemoveLinkInstance();
        }
    }

    /// <summary>The guest's account is that of the platform from now on.</summary>
    void GuestConvertToNewPlatform()
    {
        Preferences.Remove("GuestPlatformID");
        ChangeAccount();
    }

    static void CancleChangeAccount()
    {
        VezLogManager.Debug("CancleChange");
        Logins.RemoveLinkInstance();
    }

    public void OnSeletAccountData(bool bCurrentAccountData)
    {
        if (bCurrentAccountData)
            CancleChangeAccount();
        else if (IsGuest)
            Logins.ChangeAccount();
        else
            ChangeAccount();
    }

    public void OnResChangeAccount(LinkAccountData data)
    {
        m_linkData = data;
        ChangeAccount();
    }

    /// <summary>The title goes on with the other sign-in.</summary>
    void ChangeAccount()
    {
        SignOut();
        Logins.LinkData = m_linkData;
        Logins.SetLinkPlatformId(m_linkData!.platformId);
        GoToTitle();
    }
}
