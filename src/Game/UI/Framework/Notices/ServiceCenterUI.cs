using System.Text.RegularExpressions;
using Engine.Core;
using Engine.UI;
using Game.Net;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>A letter to those who help players.</summary>
public sealed partial class ServiceCenterUI : UIPopup
{
    const int MostLetters = 256, MostContents = 500;
    const float ToastSeconds = 2;
    const uint NoAddress = 203080017, AddressTooLong = 203080018, SomethingIsMissing = 203080022, TooLong = 203080023;

    [Content] Toggle m_toggle_Game, m_toggle_Purchase, m_toggle_Event, m_toggle_Etc;
    [Content] Text m_textGame, m_textPurchase, m_textEvent, m_textEtc;
    [Content] GameObject GeneralServiceModule, PurchaseServiceModule;
    [Content] ExtendedInputField GeneralEmailInput, GeneralContentsInput;
    [Content] ExtendedInputField PurcahseEmailInput, PurcahseContentsInput, PurchaseNickNameInput;

    eServiceType serviceType = eServiceType.eGame;

    public override PopupUIType GetPopupUIType() => PopupUIType.ServiceCenter;

    bool IsPurchase => serviceType == eServiceType.ePurchase;

    ExtendedInputField currentEmailInput => IsPurchase ? PurcahseEmailInput : GeneralEmailInput;

    ExtendedInputField currentContentsInput => IsPurchase ? PurcahseContentsInput : GeneralContentsInput;

    protected override void OnShowPopup(object? obj)
    {
        m_toggle_Game.IsOn = true;
        OnRequestType_Game(true);
    }

    protected override void ConnectEventListener()
    {
        m_toggle_Game.Changed.Add(OnRequestType_Game);
        m_toggle_Purchase.Changed.Add(OnRequestType_Purchase);
        m_toggle_Event.Changed.Add(OnRequestType_Event);
        m_toggle_Etc.Changed.Add(OnRequestType_Etc);
    }

    protected override void DisConnectEventListener()
    {
        foreach (var toggle in (ReadOnlySpan<Toggle>)[m_toggle_Game, m_toggle_Purchase, m_toggle_Event, m_toggle_Etc])
            toggle.Changed.Clear();
    }

    public void OnRequestType_Game(bool isOn) => Choose(isOn, eServiceType.eGame);

    public void OnRequestType_Purchase(bool isOn) => Choose(isOn, eServiceType.ePurchase);

    public void OnRequestType_Event(bool isOn) => Choose(isOn, eServiceType.eEvent);

    public void OnRequestType_Etc(bool isOn) => Choose(isOn, eServiceType.eEtc);

    void Choose(bool isOn, eServiceType type)
    {
        if (!isOn)
            return;
        serviceType = type;
        GeneralServiceModule.SetActive(!IsPurchase);
        PurchaseServiceModule.SetActive(IsPurchase);
        currentEmailInput.Value = currentContentsInput.Value = "";
    }

    public void OnClickSend()
    {
        var address = currentEmailInput.Value;
        var contents = currentContentsInput.Value;
        var nickName = IsPurchase ? PurchaseNickNameInput.Value : "";
        if (FindMistake(address, contents, nickName) is { } mistake)
        {
            MessagePopupExtension.SystemDlg(mistake, ToastSeconds);
            return;
        }
        var category = serviceType switch
        {
            eServiceType.ePurchase => m_textPurchase,
            eServiceType.eEvent => m_textEvent,
            eServiceType.eEtc => m_textEtc,
            _ => m_textGame,
        };
        var hero = MyHero;
        var body = $"단말기 : {ThisDevice.Model}\nOs : {ThisDevice.System}\n" +
            $"빌드버전 : {WebNet.GameVersion}\n" +
            $"UserId : {hero.Nickname}\nHeroId : {hero.hero_idx}\n" +
            (IsPurchase ? $"{nickName}\n" : "") +
            $"내용 : \n{contents}";
        Web?.ReqCustomerCenterEmail(category.Value, body, address, serviceType, nickName);
    }

    /// <summary>Says what has to be put right before the letter can go; none if nothing has.</summary>
    string? FindMistake(string address, string contents, string nickName)
    {
        if (!IsValidEmail(address))
            return TemplateExtension.GetText(NoAddress);
        if (address.Length > MostLetters)
            return TemplateExtension.GetTextFormat(AddressTooLong, MostLetters);
        if (contents == "")
            return TemplateExtension.GetText(SomethingIsMissing);
        if (contents.Length > MostContents)
            return TemplateExtension.GetTextFormat(TooLong, MostContents);
        if (IsPurchase && nickName == "")
            return TemplateExtension.GetText(SomethingIsMissing);
        return nickName.Length > MostLetters ? TemplateExtension.GetTextFormat(TooLong, MostLetters) : null;
    }

    public static bool IsValidEmail(string strIn) => Address().IsMatch(strIn);

    [GeneratedRegex(@"^[\w\-.]+@(\[(\d{1,3}\.){3}|([\w\-]+\.)+)([a-zA-Z]{2,4}|\d{1,3})\]?\z")]
    private static partial Regex Address();
}
