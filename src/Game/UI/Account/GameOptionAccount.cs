/*
 * Shows the hero and account that are played, and runs linking, switching, signing out and
 * deletion. A platform button remembers its platform and asks the login manager to link;
 * OnResLinkAccount takes the answer and offers a choice, asks for a confirmation or just draws the
 * buttons again. OnSeletAccountData and OnResChangeAccount take the later answers. A switch to the
 * other account ends in ChangeAccount, which signs out first and then hands over the data kept in
 * m_linkData.
 */
using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Net;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>Who plays; other ways to sign in to the account, and the ways out of it.</summary>
[Record]
public sealed class GameOptionAccount : BaseUIModule
{
    const uint Linked = 203060007, LinkWith = 203060012, SignOut = 203060014;
    const uint DeleteOfPlatform = 203060005, DeleteGuest = 203060008, Delete = 203060003, LastQuestion = 203060009, Cancel = 200010004;

    sealed record Platform(LoginType Type, PlatformCode Code, uint Offer, uint Name);

    static readonly Platform google = new(LoginType.Google, PlatformCode.GOOGLEPLUS, 201040001, 201050001);
    static readonly Platform faceBook = new(LoginType.FaceBook, PlatformCode.FACEBOOK, 201040002, 201050002);

    public Text m_txtAccountName, m_txtHeroLv;
    public Image m_ImageHero;
    public ExtendedButton m_btnLogout, m_btnDeleteAccount, m_btnFaceBook, m_btnGoogle;

    /// <summary>Why it is good to link the account; where nothing can be linked, it is not told.</summary>
    public GameObject m_txtInfomation;

    /// <summary>
    /// The platform whose button was used last, so that OnResLinkAccount can name it in its
    /// question; null until then.
    /// </summary>
    Platform? asked;
    /// <summary>
    /// Set by both answers of the login manager, because ChangeAccount needs it after the player
    /// has chosen, when the data is no longer passed along.
    /// </summary>
    LinkAccountData? m_linkData;

    static VezLoginManager Logins => VezLoginManager.Instance;

    static bool IsGuest => Logins.LoginType == LoginType.Tavolen;

    protected override void Connect()
    {
        var hero = VezDataManager.Hero;
        (m_txtAccountName.ReadsMarks, m_txtAccountName.Value) = (false, hero.Nickname);
        m_txtHeroLv.Value = $"{hero.level} ({VezDataManager.User.MasterLevel})";
        m_ImageHero.Sprite = GameData.FaceBigImg((CharacterConstant)hero.hero_id);
        m_btnLogout.SetActive(!IsGuest); // a guest would lose the way back
        var hasPlatforms = IPlatformServices.Current.AreThere;
        m_txtInfomation.SetActive(hasPlatforms);
        m_btnGoogle.SetActive(hasPlatforms);
        m_btnFaceBook.SetActive(hasPlatforms);
        SetButton(m_btnGoogle, google);
        SetButton(m_btnFaceBook, faceBook);
    }

    void SetButton(ExtendedButton button, Platform platform)
    {
        // Linked if the player signed in this way or if the platform's id is among the current
        // ones. Such a button says so and can't be pressed.
        var isLinked = Logins.LoginType == platform.Type || Logins.dicCurrentPlatFormID.ContainsKey(platform.Code);
        button.SetText(isLinked ? Linked : platform.Offer);
        button.interactable = !isLinked;
        // Connect runs again after a link, so the old listener must go first; otherwise one press
        // would ask twice.
        button.RemoveAllListener();
        button.AddListener(() =>
        {
            if (IsGuest)
                MessagePopupExtension.ConfirmDlg(Format(LinkWith, platform), () => RequestLinkAccount(platform), () => { });
            else
                RequestLinkAccount(platform);
        });
    }

    static string Format(uint text, Platform platform) => TemplateExtension.GetTextFormat(text, TemplateExtension.GetText(platform.Name));

    protected override void ConnectEventListener()
    {
        m_btnLogout.AddListener(OnUIClickLogout);
        m_btnDeleteAccount.AddListener(DeleteAccount);
    }

    /// <summary>
    /// Clears just the two buttons wired above. The platform buttons get their listeners from
    /// Connect, where SetButton clears them beforehand.
    /// </summary>
    protected override void DisConnectEventListener()
    {
        m_btnLogout.RemoveAllListener();
        m_btnDeleteAccount.RemoveAllListener();
    }

    // ---- Another way to sign in, or the account behind it

    void RequestLinkAccount(Platform platform)
    {
        asked = platform;
        Logins.LinkAccount(platform.Type);
    }

    /// <summary>The platform may have had an account already; then the player chooses which journey goes on.</summary>
    public void OnResLinkAccount(LinkAccountData data)
    {
        m_linkData = Logins.LinkData = data;
        // From level 1 on, the platform has an account with a hero, and the player chooses between
        // the two. At level 0 a guest who asked for a platform confirms the move, while for others
        // the link is complete and only the buttons change.
        if (data.level >= 1)
            VezProxyManager.GetGameProxy()?.ShowHighPopupUI(PopupUIType.AccountLoadData, data);
        else if (IsGuest && asked != null)
            MessagePopupExtension.ConfirmDlg(Format(LinkWith, asked), GuestConvertToNewPlatform, CancleChangeAccount);
        else
        {
            Logins.RemoveLinkInstance();
            Connect();
        }
    }

    static void GuestConvertToNewPlatform()
    {
        Preferences.Remove("GuestPlatformID");
        Logins.ChangeAccount();
    }

    static void CancleChangeAccount() => Logins.RemoveLinkInstance();

    /// <summary>
    /// Staying drops the link. Otherwise a guest goes through the login manager first, while a
    /// player with a platform switches at once, using the data that OnResLinkAccount stored.
    /// </summary>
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

    /// <summary>The title signs in to the chosen account.</summary>
    void ChangeAccount()
    {
        // Signing out comes before the link data is set, so that it can't undo what the next
        // sign-in needs. Without data the platform id is set to an empty text.
        Leave();
        Logins.LinkData = m_linkData;
        Logins.SetLinkPlatformId(m_linkData?.platformId ?? "");
    }

    // ---- The ways out

    static void OnUIClickLogout() => MessagePopupExtension.ConfirmDlg(TemplateExtension.GetText(SignOut), Leave, () => { });

    /// <summary>Back to the title. What belongs to a guest stays on this device.</summary>
    static void Leave()
    {
        var guest = (VezDataManager.GameData.TempAccount, VezDataManager.GameData.AccountPlatformID);
        // IsGuest asks the login manager anew each time, so the answer is taken before LogOut and
        // ForgetSignIn run. The guest's two values are likewise copied first and written back
        // after both.
        var wasGuest = IsGuest;
        Logins.LogOut();
        VezNetworkManger.Web?.WebLogOut(true);
        VezTimeManager.Instance.CleanUp();
        VezLoginManager.ForgetSignIn(andHow: true);
        if (wasGuest)
            (VezDataManager.GameData.TempAccount, VezDataManager.GameData.AccountPlatformID) = guest;
        VezSceneManager.Instance.LoadScene(SceneType.SplashScene, 0);
    }

    /// <summary>
    /// Login types other than the two platforms get the guest's text. Two confirmations are needed,
    /// and the request is sent only after the second.
    /// </summary>
    static void DeleteAccount()
    {
        var platform = Logins.LoginType switch { LoginType.Google => google, LoginType.FaceBook => faceBook, _ => null };
        MessagePopupExtension.ConfirmDlg(platform == null ? TemplateExtension.GetText(DeleteGuest) : Format(DeleteOfPlatform, platform),
            TemplateExtension.GetText(Delete), TemplateExtension.GetText(Cancel), true,
            () => MessagePopupExtension.ConfirmDlg(LastQuestion, () => VezNetworkManger.Web?.ReqLeaveGame(), () => { }), null);
    }
}
