using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>
/// The options: how the game looks and sounds on this device, whose account it is, and help. Opened with true, it begins
/// with the account. Each tab is connected only while it is shown.
/// </summary>
public sealed class GameOptionPopupUI : UIPopup
{
    [Content] ToggleGroup m_tabToggleGroup;
    [Content] Toggle m_TogglePlay, m_ToggleAccount;
    [Content] GameOptionPlay m_cGameOption_Play;
    [Content] GameOptionAccount m_cGameOption_Account;
    [Content] GameOptionSurpport m_cGameOption_Surpport;
    [Content] OpeningReplay m_cOpening;

    public override PopupUIType GetPopupUIType() => PopupUIType.GameOptionUI;

    protected override void OnShowPopup(object? obj)
    {
        m_tabToggleGroup.AllOff();
        OpenOptionPlay(false);
        OpenOptionAccount(false);
        OpenOptionSupport(false);
        (obj is true ? m_ToggleAccount : m_TogglePlay).IsOn = true;
    }

    protected override void OnFrame() => m_cGameOption_Play.ShowFullScreen();

    protected override void OnHidePopup()
    {
        m_tabToggleGroup.AllOff();
        Preferences.Save(); // the volumes
    }

    // ---- The tabs, as their toggles go on and off

    public void OpenOptionPlay(bool isOn)
    {
        if (isOn)
            m_cGameOption_Play.ShowOption();
        else
            m_cGameOption_Play.HideOption();
    }

    public void OpenOptionAccount(bool isOn)
    {
        if (isOn)
            m_cGameOption_Account.ShowOption();
        else
            m_cGameOption_Account.HideOption();
    }

    public void OpenOptionSupport(bool isOn)
    {
        if (isOn)
            m_cGameOption_Surpport.ShowOption();
        else
            m_cGameOption_Surpport.HideOption();
    }

    public void OnClickOpening() => m_cOpening.Play();

    // ---- What the account tab waits for

    public override void OnResLinkAccount(LinkAccountData data) => m_cGameOption_Account.OnResLinkAccount(data);

    public override void OnResChangeAccount(LinkAccountData data) => m_cGameOption_Account.OnResChangeAccount(data);

    public override void OnSeletAccountData(bool bCurrentAccountData) =>
        m_cGameOption_Account.OnSeletAccountData(bCurrentAccountData);
}
