using Engine.Core;
using Engine.Device;
using Engine.UI;

namespace Game.UI.Account;

/// <summary>Shows a page of the web: on a desktop, in the player's own browser, while its address stands here.</summary>
public sealed class WebViewModule : Component
{
    [Content] Text? m_txtAddress;

    public void ShowWebView(string szUrl)
    {
        if (m_txtAddress)
            (m_txtAddress.ReadsMarks, m_txtAddress.Value) = (false, szUrl);
        ThisDevice.OpenPage(szUrl);
    }

    public void Hide() { }
}
