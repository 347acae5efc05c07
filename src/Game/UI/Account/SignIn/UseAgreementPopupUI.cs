using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>The terms of the service, and what the player has to agree to before signing in.</summary>
public sealed class UseAgreementPopupUI : UIPopup
{
    const uint AgreedOn = 201020003, PleaseRead = 201030001;

    public WebViewModule m_cWebViewModule1;
    public Text m_cInfoText;

    /// <summary>What is agreed to, one by one. Only the player sets these.</summary>
    public Toggle[] m_arrMark = [];
    public GameObject m_goCheckAgreeMark;
    public ExtendedButton m_cAgreeButton;

    public override PopupUIType GetPopupUIType() => PopupUIType.UseAgreement;

    public static void Open(bool hasToAgree) => Bus?.ShowPopupUI(PopupUIType.UseAgreement, hasToAgree);

    static DateTime Today => DateTime.Today;

    [ContentRule]
    static void TheTermsEndWithAllElseThatIsAgreedTo(ContentReport report)
    {
        foreach (var language in (string[])["", ".Korean"])
            if (Content.Load<string>($"Pages/Privacy{language}") is { } kept
                && Content.Load<string>($"Pages/Terms{language}")?.EndsWith(kept, StringComparison.Ordinal) != true)
                report.Add(new($"Pages/Terms{language}.txt", 1),
                    $"it has to end with Pages/Privacy{language}.txt: players agree to both there");
    }

    /// <param name="obj">Whether it has to be agreed to. If not, the popup only shows the terms.</param>
    protected override void OnShowPopup(object? obj)
    {
        var hasToAgree = obj is true;
        Now.AgreementL = false;
        foreach (var mark in m_arrMark)
            mark.IsOn = false;
        m_goCheckAgreeMark.SetActive(hasToAgree);
        m_cInfoText.Value = TemplateExtension.GetTextFormat(PleaseRead, $"{Today:yyyy-MM-dd}");
        m_cAgreeButton.RemoveAllListener();
        m_cAgreeButton.AddListener(hasToAgree ? OnClickAgree : OnClickHidePopupUI);
        m_cAgreeButton.SetGrayedOut(hasToAgree && m_arrMark.Length > 0);
        m_cWebViewModule1.ShowWebView(VezPathManager.Instance.GetTermOfServiceUrl());
    }

    protected override void OnHidePopup() => m_cWebViewModule1.Hide();

    /// <summary>The marks spring forward while one is missing: they are what is asked for.</summary>
    void OnClickAgree()
    {
        OnClickCheckAgreement();
        if (m_bEnabled)
            m_goCheckAgreeMark.Replay();
    }

    /// <summary>A mark was set or taken away. With the last one, the player has agreed.</summary>
    public void OnClickCheckAgreement()
    {
        if (!m_bEnabled || Now.AgreementL || Array.Exists(m_arrMark, mark => !mark.IsOn))
            return;
        Now.AgreementL = true;
        OnClickHidePopupUI();
        var words = TemplateExtension.GetTextFormat(AgreedOn, $"{Today:yyyy}", $"{Today:MM}", $"{Today:dd}");
        MessagePopupExtension.ConfirmDlg(words, () => Bus?.OnShowSplashButton());
    }
}
