using Engine.Core;
using Game.App;
using Game.UI.Account;
using Game.UI.Framework;

namespace Game.UI.Shop;

/// <summary>The shop's terms in full.</summary>
public sealed class ShopPolicyPopupUI : UIPopup
{
    [Content] WebViewModule m_cPolicyWebViewModule;
    [Content] int m_article;

    public override PopupUIType GetPopupUIType() => PopupUIType.ShopPolicyPopupUI;

    protected override void OnShowPopup(object? obj) => m_cPolicyWebViewModule.ShowWebView(Community.PageOf(m_article));

    protected override void OnHidePopup() => m_cPolicyWebViewModule.Hide();
}
