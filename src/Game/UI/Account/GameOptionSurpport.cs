using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>Rules and pages to read, somebody to write to, and coupons.</summary>
[Record]
public sealed class GameOptionSurpport : BaseUIModule
{
    const uint Account = 203070002, Version = 203070001, Copied = 203080025, WrongCoupon = 203090001;
    const int LettersOfCoupon = 16;

    public ExtendedButton m_btnTermsOfService, m_btnOperationalPolicy, m_btnPersonalInfo, m_btnCopy, m_btnCustomerService, m_btnUseCoupon;
    public Text m_cUserNumber, m_cVersionText;
    public ExtendedInputField m_inputCouponSerial;

    protected override void Connect()
    {
        m_cUserNumber.ReadsMarks = false;
        m_cUserNumber.Value = TemplateExtension.GetTextFormat(Account, VezDataManager.Hero.Nickname);
        m_cVersionText.Value = TemplateExtension.GetTextFormat(Version, typeof(GameOptionSurpport).Assembly.GetName().Version!.ToString(2));
        m_inputCouponSerial.Value = "";
    }

    protected override void ConnectEventListener()
    {
        m_btnTermsOfService.AddListener(() => Show(VezPathManager.Instance.GetTermOfServiceUrl()));
        m_btnOperationalPolicy.AddListener(() => Show(VezPathManager.Instance.GetOperationalPolicyUrl()));
        m_btnPersonalInfo.AddListener(() => Show(VezPathManager.Instance.GetPersonalInfoUrl()));
        m_btnCopy.AddListener(CopyName);
        m_btnCustomerService.AddListener(() => VezProxyManager.GetGameProxy()?.ShowHighPopupUI(PopupUIType.ServiceCenter));
        m_btnUseCoupon.AddListener(OnClickUseCoupon);
        m_inputCouponSerial.ValueChanged_AddListener(ChangeToUpper);
    }

    protected override void DisConnectEventListener()
    {
        foreach (var button in (ReadOnlySpan<ExtendedButton>)[
            m_btnTermsOfService, m_btnOperationalPolicy, m_btnPersonalInfo, m_btnCopy, m_btnCustomerService, m_btnUseCoupon])
            button.RemoveAllListener();
        m_inputCouponSerial.ValueChanged_RemoveListeners(ChangeToUpper);
    }

    static void Show(string page) => VezProxyManager.GetGameProxy()?.ShowHighPopupUI(PopupUIType.GameOptionWebView, page);

    static void CopyName()
    {
        Clipboard.Text = VezDataManager.Hero.Nickname;
        MessagePopupExtension.SystemDlg(Copied);
    }

    void ChangeToUpper(string code) => m_inputCouponSerial.Value = code.ToUpperInvariant();

    void OnClickUseCoupon()
    {
        var code = m_inputCouponSerial.Value;
        m_inputCouponSerial.Value = "";
        if (code.Length == LettersOfCoupon)
            VezNetworkManger.Web?.ReqUseCoupon(code);
        else
            MessagePopupExtension.ConfirmDlg(WrongCoupon);
    }
}
