using System.Collections;
using Engine.Animation;
using Engine.Audio;
using Engine.Core;
using Engine.Device;
using Engine.Input;
using Engine.Movies;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Protocol.Packets;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>The title screen: how far the start is, the ways to sign in, and for a new player how it all began.</summary>
public sealed class SplashUI : UIEventMessageHandler
{
    const uint TouchToStart = 201010001, HowToComeIn = 201010002, Skip = 200010007;
    const uint GuestAsks = 201040005, OnlyGuests = 201040013, GuestYes = 201040004, ComeInAsGuest = 201040003;
    const float SecondsToFade = 0.4f, SecondsToGo = 0.5f, SecondsToJingle = 0.5f;

    public GameObject m_LoadingPanel;
    public Image m_progressBar;
    public Text m_textPercentage;
    public Text m_textLoadingMessage;

    /// <summary>Blinks until somebody touches the screen.</summary>
    public Text m_textContinue;

    /// <summary>The same words, as they fly apart after the touch.</summary>
    public Text m_textTouched;

    /// <summary>The game's name, and what is heard when it appears.</summary>
    public GameObject m_goPanelMainTitle;
    public AudioSource m_audioTitle;

    /// <summary>What a new player looks at while he waits.</summary>
    public MoviePlayer m_goPanelWinMovie;

    /// <summary>Rises before that movie ends, and falls again over the title.</summary>
    public TweenAlpha m_cCurtain;

    /// <summary>Holds the ways to sign in.</summary>
    public CanvasGroup m_cCanvasGroup;
    public Text m_textLoginMessage;
    public ExtendedButton m_GoogleLoginButton;
    public ExtendedButton m_FaceBookLoginButton;
    public ExtendedButton m_GuestLoginButton;

    public MoviePlayer m_cVideoManager;
    public ExtendedButton m_goSkipButton;

    protected override void OnCreate()
    {
        m_textContinue.GameObject.SetActive(false);
        m_cCanvasGroup.GameObject.SetActive(false);
        m_goPanelMainTitle.SetActive(false);
        m_goSkipButton.SetActive(false);
        m_cVideoManager.Ended.Add(GoToIntro);
    }

    protected override void OnStart() => StartRoutine(ShowProgress());

    // ---- While the game gets ready

    IEnumerator ShowProgress()
    {
        yield return Wait.Until(() => VezSceneManager.CurrentScene is SplashScene);
        var scene = (SplashScene)VezSceneManager.CurrentScene!;
        StartRoutine(ShowTitle(scene));
        while (scene.IsLoading)
        {
            m_progressBar.FillAmount = scene.LoadingProgress;
            m_textPercentage.Value = $"{scene.LoadingProgress * 100:N0} %";
            m_textLoadingMessage.Value = scene.LoadingMessage;
            yield return Wait.Frame;
        }
    }

    IEnumerator ShowTitle(SplashScene scene)
    {
        if (!Now.IsAlreadyWatchedVideo())
            yield return PlayWhileWaiting(scene);
        m_goPanelMainTitle.SetActive(true);
        scene.PlayBgm();
        yield return Wait.RealSeconds(SecondsToJingle);
        m_audioTitle.Play();
    }

    IEnumerator PlayWhileWaiting(SplashScene scene)
    {
        m_goPanelWinMovie.Play();
        yield return Wait.Until(() => !scene.IsLoading);
        m_cCurtain.GameObject.SetActive(true);
        yield return Wait.Until(() => !m_cCurtain.IsPlaying);
        m_goPanelWinMovie.Stop();
        m_cCurtain.PlayBack();
        Now.WatchedVideo();
    }

    public override void OnAssetBundlePreloadComplate()
    {
        var logins = VezLoginManager.Instance;
        var option = VezDataManager.Option;
        logins.ISOCountryCode = VezGameServicesManager.GetISOCode();
        logins.TimeZone = VezGameServicesManager.GetTimeZone();
        logins.LanguageCode = VezGameServicesManager.GetLanguageCode();
        VezGameServicesManager.Instance.InitPushNotification();
        VezAndroidManager.Instance.SetPushState(option.DayTimePushAllow, option.NightPushAllow);
        OnReplaceText();
        StartRoutine(WaitForTouch());
    }

    protected override void OnReplaceText()
    {
        m_textContinue.SetText(TouchToStart);
        m_textTouched.SetText(TouchToStart);
        m_textLoginMessage.SetText(IPlatformServices.Current.AreThere ? HowToComeIn : OnlyGuests);
        m_GoogleLoginButton.SetText(Texts.SignInWithGoogle);
        m_FaceBookLoginButton.SetText(Texts.SignInWithFacebook);
        m_GuestLoginButton.SetText(ComeInAsGuest);
        m_goSkipButton.SetText(Skip);
    }

    // ---- The way in

    IEnumerator WaitForTouch()
    {
        yield return Wait.Until(() => m_goPanelMainTitle.ActiveSelf);
        m_LoadingPanel.SetActive(false);
        m_textContinue.GameObject.SetActive(true);
        while (!Keys.AnyWentDown
            || Keys.WentDown(Key.Escape)
            || Keys.WentDown(Key.PadEast)
            || Screens.GetLastActivePopup() != null)
            yield return Wait.Frame;
        Keys.Take(Key.PadStart); // which goes back everywhere else
        VezSoundManager.Instance.PlayUISound("button_start");
        m_textContinue.GameObject.SetActive(false);
        m_textTouched.GameObject.SetActive(true);
        yield return Wait.RealSeconds(SecondsToGo);
        m_textTouched.GameObject.SetActive(false);

        var logins = VezLoginManager.Instance;
        if (logins.IsLinkLogin() && logins.LinkData is { } link)
            Now.PrevPlatformCode = (PlatformCode)link.currentPlatformCode;
        if (Now.GetPrevLoginType() is not LoginType.None and var last)
            OnUIClickLogin(last.ToString());
        else if (!Now.AgreementL && LocalizeSetting.CurrentLanguage == SystemLanguage.Korean)
            UseAgreementPopupUI.Open(hasToAgree: true);
        else
        {
            Now.AgreementL = true;
            OnShowSplashButton();
        }
    }

    /// <summary>The player may choose, for the first time or since the way that he took led nowhere.</summary>
    public override void OnShowSplashButton()
    {
        if (m_cCanvasGroup.GameObject.ActiveSelf)
            return;
        // Where no platform signs anybody in, everybody is a guest.
        var hasPlatforms = IPlatformServices.Current.AreThere;
        m_GoogleLoginButton.SetActive(hasPlatforms);
        m_FaceBookLoginButton.SetActive(hasPlatforms);
        m_GuestLoginButton.SetActive(!hasPlatforms);
        StartRoutine(FadeIn());

        IEnumerator FadeIn()
        {
            m_cCanvasGroup.Alpha = 0;
            m_cCanvasGroup.Interactable = false;
            m_cCanvasGroup.GameObject.SetActive(true);
            while (m_cCanvasGroup.Alpha < 1)
            {
                yield return Wait.Frame;
                m_cCanvasGroup.Alpha = Math.Min(1, m_cCanvasGroup.Alpha + Time.UnscaledDelta / SecondsToFade);
            }
            m_cCanvasGroup.Interactable = true;
        }
    }

    /// <param name="szLoginType">The name of a <see cref="LoginType"/>.</param>
    public void OnUIClickLogin(string szLoginType)
    {
        if (Enum.GetNames<LoginType>().Contains(szLoginType))
            VezLoginManager.Instance.SetLoginType(Enum.Parse<LoginType>(szLoginType));
    }

    /// <summary>
    /// Where platforms sign players in, a guest is asked whether he can do without one. Elsewhere the screen has already
    /// said that everybody is a guest.
    /// </summary>
    public void OnUIClickGuestLogin()
    {
        if (IPlatformServices.Current.AreThere)
            MessagePopupExtension.ConfirmDlg(TemplateExtension.GetText(GuestAsks), TemplateExtension.GetText(GuestYes),
                TemplateExtension.GetText(Texts.Cancel), true, ComeIn, null);
        else
            ComeIn();

        static void ComeIn() => VezLoginManager.Instance.SetLoginType(LoginType.Tavolen);
    }

    public override void OnStartSceneLoading(SceneType type, uint uContextID) =>
        m_cCanvasGroup.GameObject.SetActive(false);

    // ---- How it all began

    public override void OnPlayMovie(string szFileName)
    {
        m_cCanvasGroup.GameObject.SetActive(false);
        m_goPanelMainTitle.SetActive(false);
        m_goSkipButton.SetActive(true);
        m_cVideoManager.File = szFileName;
        m_cVideoManager.Play();
        (VezSceneManager.CurrentScene as SplashScene)?.StopBgm();
    }

    public void OnSkipButton() => m_cVideoManager.Skip();

    void GoToIntro()
    {
        m_goSkipButton.SetActive(false);
        Now.WatchedVideo();
        Screens.HidePopupUI(PopupUIType.MovieTalkUI);
        VezSceneManager.Instance.LoadScene(SceneType.IntroScene, 0);
    }
}
