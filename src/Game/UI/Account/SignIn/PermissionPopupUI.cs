using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>
/// Says why the game is about to ask the device for something. It comes before the bundles and the stack of popups.
/// </summary>
public sealed class PermissionPopupUI : Component
{
    public const string Template = "UI/MessagePopup/Panel(PermissionMessage)";

    [Content] Text m_TitleText, m_MessageText;
    [Content] ExtendedButton m_ConfrimButton;

    /// <param name="confrimAction">All that the button does; it is up to this to hide the popup.</param>
    public void SetMessage(string strTitle, string strMessage, string strButtonText, Action confrimAction)
    {
        m_TitleText.Value = strTitle;
        m_MessageText.Value = strMessage;
        m_ConfrimButton.SetText(strButtonText);
        m_ConfrimButton.RemoveAllListener();
        m_ConfrimButton.AddListener(confrimAction);
    }
}
