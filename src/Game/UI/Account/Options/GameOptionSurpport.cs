using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Net;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>Help: rules to read, people to write to, and coupons.</summary>
public sealed class GameOptionSurpport : GenericUIModule
{
    const uint Account = 203070002, Version = 203070001, Copied = 203080025, WrongCoupon = 203090001;
    const int CouponLength = 16;

    [Content] ExtendedButton m_btnTermsOfService, m_btnOperationalPolicy, m_btnPersonalInfo;
    [Content] ExtendedButton m_btnCustomerService, m_btnCopy, m_btnUseCoupon;
    [Content] ExtendedButton m_btnHelp, m_btnNotice, m_btnCrew, m_btnCafe, m_btnIntro;
    [Content] ExtendedButton m_btnLeaderBoard, m_btnAchieveBoard;
    [Content] GameObject m_goBoards;
    [Content] ExtendedInputField m_inputCouponSerial;
    [Content] Text m_cUserNumber, m_cVersionText;

    static VezPathManager Pages => VezPathManager.Instance;

    (ExtendedButton Button, Action Click)[] Buttons =>
    [
        (m_btnTermsOfService, static () => OperationPolicyPopupUI.Open(Pages.GetTermOfServiceUrl())),
        (m_btnOperationalPolicy, static () => OperationPolicyPopupUI.Open(Pages.GetOperationalPolicyUrl())),
        (m_btnPersonalInfo, static () => OperationPolicyPopupUI.Open(Pages.GetPersonalInfoUrl())),
        (m_btnHelp, static () => Community.OpenArticle(Community.FrontPage)),
        (m_btnCrew, static () => OperationPolicyPopupUI.Open(Pages.GetCrewUrl())),
        (m_btnCafe, OnClickCommunity),
        (m_btnNotice, OnClickNotice),
        (m_btnLeaderBoard, OnClickShowLeaderBoard),
        (m_btnAchieveBoard, OnClickShowAchieveBoard),
        (m_btnCustomerService, OnClickCustomerService),
        (m_btnCopy, OnClickCopy),
        (m_btnUseCoupon, OnClickUseCoupon),
    ];

    public void ShowOption()
    {
        ActivateModule(true);
        m_btnCafe.SetActive(Pages.GetFaceBookHomeUrl() != "");
        m_btnIntro.SetActive(VezSceneManager.Instance.IsCurrentSceneType(SceneType.LobbyScene));
        m_goBoards.SetActive(VezGameServicesManager.HasBoards);
        m_cUserNumber.ReadsMarks = false;
        m_cUserNumber.Value = TemplateExtension.GetTextFormat(Account, MyHero.Nickname);
        m_cVersionText.Value = TemplateExtension.GetTextFormat(Version, WebNet.GameVersion);
        m_inputCouponSerial.Value = "";
        ConnectEventListener();
    }

    public void HideOption()
    {
        DisConnectEventListener();
        ActivateModule(false);
    }

    protected override void ConnectEventListener()
    {
        foreach (var (button, click) in Buttons)
            button.AddListener(click);
        m_inputCouponSerial.ValueChanged_AddListener(ChangeToUpper);
    }

    protected override void DisConnectEventListener()
    {
        foreach (var (button, _) in Buttons)
            button.RemoveAllListener();
        m_inputCouponSerial.ValueChanged_RemoveListeners(ChangeToUpper);
    }

    static void OnClickCommunity()
    {
        VezGameSystem.CountFirstTime(AdjustEventType.PLUG_MENU);
        OperationPolicyPopupUI.Open(Pages.GetFaceBookHomeUrl());
    }

    static void OnClickNotice() => Bus?.ShowHighPopupUI(PopupUIType.GameNoticeUI);

    static void OnClickShowLeaderBoard() => VezGameServicesManager.Instance.ShowLeaderBoard();

    static void OnClickShowAchieveBoard() => VezGameServicesManager.Instance.ShowAchieveBoard();

    static void OnClickCustomerService() => Bus?.ShowHighPopupUI(PopupUIType.ServiceCenter);

    static void OnClickCopy()
    {
        Clipboard.Text = MyHero.Nickname;
        MessagePopupExtension.SystemDlg(Copied);
    }

    void ChangeToUpper(string text) => m_inputCouponSerial.Value = text.ToUpperInvariant();

    void OnClickUseCoupon()
    {
        var code = m_inputCouponSerial.Value;
        m_inputCouponSerial.Value = "";
        if (code.Length == CouponLength)
            Web?.ReqUseCoupon(code);
        else
            MessagePopupExtension.ConfirmDlg(WrongCoupon);
    }
}
