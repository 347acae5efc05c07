/*
 * Holds three option tabs, each a module of its own, and enters or disposes a module as its tab
 * goes on or off. Showing and hiding the popup work through the toggles instead of calling the
 * modules. Answers about another account are handed to the account module, whichever tab is open.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>The options: how the game looks and sounds on this device, whose account it is, and help.</summary>
public sealed class GameOptionPopupUI : UIPopup
{
    public ToggleGroup m_tabToggleGroup;
    public Toggle m_TogglePlay, m_ToggleAccount, m_ToggleSupport;

    public readonly GameOptionPlay m_cGameOption_Play = new();
    public readonly GameOptionAccount m_cGameOption_Account = new();
    public readonly GameOptionSurpport m_cGameOption_Surpport = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.GameOptionUI;

    /// <param name="obj">True to begin with the account.</param>
    protected override void OnShowPopup(object? obj)
    {
        // Anything but true, null included, begins with the play tab.
        Toggle first = obj is true ? m_ToggleAccount : m_TogglePlay;
        first.IsOn = false; // so that it tells of being on
        first.IsOn = true;
    }

    protected override void OnHidePopup()
    {
        // All three go off, so that the next opening starts with no tab left on from the last one.
        m_TogglePlay.IsOn = m_ToggleAccount.IsOn = m_ToggleSupport.IsOn = false;
    }

    public void OpenOptionPlay(bool isOn) => Open(m_cGameOption_Play, isOn);

    public void OpenOptionAccount(bool isOn) => Open(m_cGameOption_Account, isOn);

    public void OpenOptionSupport(bool isOn) => Open(m_cGameOption_Surpport, isOn);

    static void Open(BaseUIModule tab, bool isOn)
    {
        if (isOn)
            tab.OnEnter();
        else
            tab.OnDispose();
    }

    // ---- Another account

    public override void OnResLinkAccount(LinkAccountData data) => m_cGameOption_Account.OnResLinkAccount(data);

    public override void OnResChangeAccount(LinkAccountData data) => m_cGameOption_Account.OnResChangeAccount(data);

    public override void OnSeletAccountData(bool bCurrentAccountData) => m_cGameOption_Account.OnSeletAccountData(bCurrentAccountData);
}
