using Engine.Core;
using Engine.UI;

namespace Game.UI.Account;

/// <summary>
/// Shows a page: one that comes with the game right here; one of the web, on a desktop, in the player's own browser, while
/// its address stands here.
/// </summary>
public sealed class WebViewModule : Component
{
    const string OwnPages = "Pages/";

    [Content] GameObject m_goWeb;
    [Content] Text m_txtAddress;
    [Content] ScrollView m_cPage;
    [Content] Text m_txtPage;

    public void ShowWebView(string szUrl)
    {
        var isOwn = szUrl.StartsWith(OwnPages, StringComparison.Ordinal);
        m_goWeb.SetActive(!isOwn);
        m_cPage.GameObject.SetActive(isOwn);
        if (isOwn)
        {
            m_txtPage.Value = Content.Load<string>(szUrl) ?? "";
            m_cPage.StopMovement();
            m_cPage.NormalizedPosition = new(0, 1);
            return;
        }
        m_txtAddress.Value = szUrl;
        ThisDevice.OpenPage(szUrl);
    }

    public void Hide()
    {
        m_goWeb.SetActive(false);
        m_cPage.GameObject.SetActive(false);
    }
}
