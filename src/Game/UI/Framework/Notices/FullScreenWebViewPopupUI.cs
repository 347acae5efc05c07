using Engine.Core;
using Game.UI.Account;

namespace Game.UI.Framework;

/// <summary>A page of the web.</summary>
public sealed class FullScreenWebViewPopupUI : UIPopup
{
    [Content] WebViewModule m_cWebViewModule;
    [Content] ExtendedButton m_HideButton;

    public override PopupUIType GetPopupUIType() => PopupUIType.FullScreenWebview;

    protected override void OnShowPopup(object? obj) => m_cWebViewModule.ShowWebView(obj?.ToString() ?? "");

    protected override void OnHidePopup() => m_cWebViewModule.Hide();

    protected override void ConnectEventListener() => m_HideButton.AddListener(OnHideButton);

    public void OnHideButton() => OnClickHidePopupUI();
}
