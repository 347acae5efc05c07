using Engine.Core;
using Engine.UI;
using Game.UI.Account;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Terms of service and the like.</summary>
public sealed class OperationPolicyPopupUI : UIPopup
{
    [Content] WebViewModule m_cPolicyWebViewModule;
    [Content] ExtendedButton m_HideButton;
    [Content] Text? m_TitleText;

    public override PopupUIType GetPopupUIType() => PopupUIType.GameOptionWebView;

    public static void Open(string address) => Bus?.ShowHighPopupUI(PopupUIType.GameOptionWebView, address);

    protected override void OnShowPopup(object? obj)
    {
        if (m_TitleText)
            m_TitleText.GameObject.SetActive(false);
        m_HideButton.SetText(Texts.OkToClose);
        m_cPolicyWebViewModule.ShowWebView(obj?.ToString() ?? "");
    }

    protected override void OnHidePopup() => m_cPolicyWebViewModule.Hide();

    protected override void ConnectEventListener() => m_HideButton.AddListener(OnHideButton);

    public void OnHideButton() => OnClickHidePopupUI();
}
