using System.Collections;
using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>Who is playing, and the ways to another account or out of this one.</summary>
public sealed partial class GameOptionAccount : GenericUIModule
{
    const uint ReallySignOut = 203060014;
    const uint DeleteGuest = 203060008, DeleteLinked = 203060005, Delete = 203060003;
    const uint ReallyDelete = 203060009, ReallyDeleteGuest = 203060023;
    const uint WhyToLink = 203060001, CantLinkHere = 203060022, Guest = 203060024, SoManyOf = 203060029;
    const int MostHeroes = 3;
    const float SecondsOfADoubleClick = 0.6f;

    [Content] Text m_txtAccountName, m_txtHeroLv, m_txtInfomation, m_txtLoginType, m_txtAccountNumber;
    [Content] Text m_txtHeroCount, m_txtGameVersionAccount;
    [Content] Image m_ImageHero;
    [Content] ExtendedButton m_btnLogout, m_btnDeleteAccount;

    static VezLoginManager Logins => VezLoginManager.Instance;

    static bool IsGuest => Logins.LoginType == LoginType.Tavolen;

    public void ShowOption()
    {
        ActivateModule(true);
        ConnectEventListener();
        SetAccountOption();
        SetButton();
    }

    public void HideOption()
    {
        ActivateModule(false);
        DisConnectEventListener();
    }

    protected override void ConnectEventListener()
    {
        m_btnLogout.AddListener(OnUIClickLogout);
        m_btnDeleteAccount.AddListener(DeleteAccount);
    }

    protected override void DisConnectEventListener()
    {
        m_btnLogout.RemoveAllListener();
        m_btnDeleteAccount.RemoveAllListener();
    }

    void SetAccountOption()
    {
        var hero = MyHero;
        m_txtAccountName.ReadsMarks = false;
        m_txtAccountName.Value = hero.Nickname;
        m_txtHeroLv.Value = UserInfoModule.LevelInWords(hero.level, VezDataManager.User.MasterLevel);
        m_ImageHero.Sprite = GameData.OwnFace((CharacterConstant)hero.hero_id, isSmall: false);
        m_txtLoginType.Value = IsGuest ? TemplateExtension.GetText(Guest) : GetPlatformText(Logins.LoginType);
        var account = VezDataManager.User;
        m_txtAccountNumber.Value = $"{account.user_idx}";
        m_txtHeroCount.Value = TemplateExtension.GetTextFormat(SoManyOf, account.heroData_list.Count, MostHeroes);
        m_txtGameVersionAccount.Value = $"App Version : {VezGameSystem.Instance.BuildVersionInfo.PublicVersion}";
        m_txtInfomation.SetText(IPlatformServices.Current.AreThere ? WhyToLink : CantLinkHere);
    }

    // ---- Out of the account

    static void OnUIClickLogout() => MessagePopupExtension.ConfirmDlg(ReallySignOut, LogOutEvent, null);

    static void LogOutEvent()
    {
        SignOut();
        GoToTitle();
    }

    /// <summary>A guest is still known afterwards: nothing else could prove who he is.</summary>
    static void SignOut()
    {
        VezLogManager.Debug("로그 아웃 시작!!!!!!!!!!!!");
        Logins.LogOut();
        Web?.WebLogOut(true);
        VezTimeManager.Instance.CleanUp();
        if (IsGuest)
            VezLoginManager.ForgetPlatforms();
        else
            VezLoginManager.ForgetSignIn(andHow: true);
    }

    static void GoToTitle() => VezSceneManager.Instance.LoadScene(SceneType.SplashScene, 0);

    /// <summary>Asks twice: there is no way back.</summary>
    static void DeleteAccount()
    {
        var warning = Logins.LoginType switch
        {
            LoginType.Tavolen => TemplateExtension.GetText(DeleteGuest),
            LoginType.None => "",
            var type => TemplateExtension.GetTextFormat(DeleteLinked, GetPlatformText(type)),
        };
        MessagePopupExtension.ConfirmDlg(warning,
            TemplateExtension.GetText(Delete), TemplateExtension.GetText(Texts.Cancel), true,
            static () => Screens.StartRoutine(AskOnceMore()), null);
    }

    /// <summary>
    /// Both questions have their buttons in the same place: the second one waits, or a double click would answer both.
    /// </summary>
    static IEnumerator AskOnceMore()
    {
        yield return Wait.RealSeconds(SecondsOfADoubleClick);
        MessagePopupExtension.ConfirmDlg(new ConfirmMessageDialog
        {
            message = TemplateExtension.GetText(IsGuest ? ReallyDeleteGuest : ReallyDelete),
            showCancelButton = true,
            isFinal = true,
            confirmAction = static () => Web?.ReqLeaveGame(),
        });
    }
}
