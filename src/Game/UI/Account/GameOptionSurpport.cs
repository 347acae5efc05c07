/*
 * Shows the help tab, with pages of rules, customer service, the nickname to copy, the game
 * version and a field for coupons. ShowOption and HideOption are a pair: one shows and fills the
 * module and adds the listeners, the other takes them off and hides it. Two calls of ShowOption in
 * a row would add the button listeners twice. Pages open as popups through the game proxy, and
 * coupons go out over the web connection.
 */
using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Net;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>Help: rules to read, people to write to, and coupons.</summary>
public sealed class GameOptionSurpport : GenericUIModule
{
    const uint Account = 203070002, Version = 203070001, Copied = 203080025, WrongCoupon = 203090001;
    const int CouponLength = 16;

    [Content] ExtendedButton m_btnTermsOfService, m_btnOperationalPolicy, m_btnPersonalInfo, m_btnCustomerService, m_btnCopy, m_btnUseCoupon;
    [Content] ExtendedInputField m_inputCouponSerial;
    [Content] Text m_cUserNumber, m_cVersionText;

    public void ShowOption()
    {
        ActivateModule(true);
        m_cUserNumber.ReadsMarks = false;
        m_cUserNumber.Value = TemplateExtension.GetTextFormat(Account, VezDataManager.Hero.Nickname);
        m_cVersionText.Value = TemplateExtension.GetTextFormat(Version, WebNet.GameVersion);
        m_inputCouponSerial.Value = "";
        // Comes last, so that emptying the field above does not run ChangeToUpper.
        ConnectEventListener();
    }

    public void HideOption()
    {
        DisConnectEventListener();
        ActivateModule(false);
    }

    protected override void ConnectEventListener()
    {
        m_btnTermsOfService.AddListener(ShowTermsOfService);
        m_btnOperationalPolicy.AddListener(ShowOperationalPolicy);
        m_btnPersonalInfo.AddListener(ShowPersonalInfo);
        m_btnCustomerService.AddListener(OnClickCustomerService);
        m_btnCopy.AddListener(OnClickCopy);
        m_btnUseCoupon.AddListener(OnClickUseCoupon);
        m_inputCouponSerial.ValueChanged_AddListener(ChangeToUpper);
    }

    protected override void DisConnectEventListener()
    {
        foreach (var button in (ReadOnlySpan<ExtendedButton>)[
            m_btnTermsOfService, m_btnOperationalPolicy, m_btnPersonalInfo, m_btnCustomerService, m_btnCopy, m_btnUseCoupon])
            button.RemoveAllListener();
        // Unlike the buttons, the field loses only this one listener.
        m_inputCouponSerial.ValueChanged_RemoveListeners(ChangeToUpper);
    }

    static void ShowTermsOfService() => ShowPage(VezPathManager.Instance.GetTermOfServiceUrl());

    static void ShowOperationalPolicy() => ShowPage(VezPathManager.Instance.GetOperationalPolicyUrl());

    static void ShowPersonalInfo() => ShowPage(VezPathManager.Instance.GetPersonalInfoUrl());

    static void ShowPage(string address) => VezProxyManager.GetGameProxy()?.ShowHighPopupUI(PopupUIType.GameOptionWebView, address);

    static void OnClickCustomerService() => VezProxyManager.GetGameProxy()?.ShowHighPopupUI(PopupUIType.ServiceCenter);

    static void OnClickCopy()
    {
        Clipboard.Text = VezDataManager.Hero.Nickname;
        MessagePopupExtension.SystemDlg(Copied);
    }

    /// <summary>
    /// If writing the value raises the event again, the text is upper case by then and stays as it
    /// is: "ab1" becomes "AB1", then "AB1" again.
    /// </summary>
    void ChangeToUpper(string text) => m_inputCouponSerial.Value = text.ToUpperInvariant();

    void OnClickUseCoupon()
    {
        // Read before the field is emptied, which happens for a wrong code too. Only the length is
        // checked here: 15 characters bring the message, 16 are sent.
        var code = m_inputCouponSerial.Value;
        m_inputCouponSerial.Value = "";
        if (code.Length == CouponLength)
            VezNetworkManger.Web?.ReqUseCoupon(code);
        else
            MessagePopupExtension.ConfirmDlg(WrongCoupon);
    }
}
