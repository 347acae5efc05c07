using Engine.UI;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>The one entry for dialogs. They wait for each other; before there is a UI, they only go to the log.</summary>
public static class MessagePopupExtension
{
    // ---- A question or a notice

    public static void ConfirmDlg(uint uMessageID, Action? confirmAction = null) =>
        ConfirmDlg(TemplateExtension.GetText(uMessageID), confirmAction);

    public static void ConfirmDlg(string message, Action? confirmAction = null) =>
        ConfirmDlg(message, "", "", false, confirmAction, null);

    /// <summary>A question with a way to say no.</summary>
    public static void ConfirmDlg(uint uMessageID, Action? confirmAction, Action? cancelAction) =>
        ConfirmDlg(TemplateExtension.GetText(uMessageID), confirmAction, cancelAction);

    /// <inheritdoc cref="ConfirmDlg(uint, Action?, Action?)"/>
    public static void ConfirmDlg(string message, Action? confirmAction, Action? cancelAction) =>
        ConfirmDlg(message, "", "", true, confirmAction, cancelAction);

    /// <summary>A question or a notice. Buttons without a text of their own get the usual one.</summary>
    public static void ConfirmDlg(
        string message, string? confirm, string? cancel, bool bUseCancelButton, Action? confirmAction, Action? cancelAction) =>
        ConfirmDlg(message, confirm, cancel, bUseCancelButton, false, confirmAction, cancelAction);

    /// <param name="bUseNoHide">It stays after a button.</param>
    public static void ConfirmDlg(string message, string? confirm, string? cancel, bool bUseCancelButton, bool bUseNoHide,
        Action? confirmAction, Action? cancelAction) =>
        ConfirmDlg(new ConfirmMessageDialog
        {
            message = message,
            confirmText = confirm ?? "",
            cancelText = cancel ?? "",
            showCancelButton = bUseCancelButton,
            notDisappear = bUseNoHide,
            confirmAction = confirmAction,
            cancelAction = cancelAction,
        });

    /// <summary>What a button is to say, or else the usual word, which exists even before there are tables.</summary>
    static string Caption(string? own, uint usual, ConstString early)
    {
        if (!string.IsNullOrEmpty(own))
            return own;
        return TemplateExtension.GetText(usual) is { Length: > 0 } text ? text : LocalizeSetting.GetText(early);
    }

    public static void ConfirmDlg(ConfirmMessageDialog? _dialog)
    {
        _dialog?.confirmText = Caption(_dialog.confirmText, Texts.Ok, ConstString.COMMON_BUTTON_CONFIRM);
        _dialog?.cancelText = Caption(_dialog.cancelText, Texts.Cancel, ConstString.COMMON_BUTTON_CANCEL);
        Show(_dialog);
    }

    // ---- Whether to pay

    public static void BuyDlg(
        uint uTitleID, uint uMessageID, MoneyType eMoneyType, int iMoneyValue, Action? confirmAction, Action? cancelAction) =>
        BuyDlg(TemplateExtension.GetText(uTitleID), TemplateExtension.GetText(uMessageID), eMoneyType, iMoneyValue, confirmAction, cancelAction);

    public static void BuyDlg(
        string title, string message, MoneyType eMoneyType, int iMoneyValue, Action? confirmAction, Action? cancelAction) =>
        BuyDlg(title, message, [new RewardInfo(eMoneyType, iMoneyValue)], confirmAction, cancelAction);

    /// <param name="uMatId">The row of a material.</param>
    public static void BuyDlg(uint uTitleID, uint uMessageID, uint uMatId, int iMatValue, Action? confirmAction, Action? cancelAction) =>
        BuyDlg(TemplateExtension.GetText(uTitleID), TemplateExtension.GetText(uMessageID), uMatId, iMatValue, confirmAction, cancelAction);

    /// <inheritdoc cref="BuyDlg(uint, uint, uint, int, Action?, Action?)"/>
    public static void BuyDlg(string title, string message, uint uMatId, int iMatValue, Action? confirmAction, Action? cancelAction)
    {
        var material = Tables.Storage.FindContext(uMatId, true)!;
        BuyDlg(title, message, [new RewardInfo(material, iMatValue)], confirmAction, cancelAction);
    }

    public static void BuyDlg(uint uTitleID, uint uMessageID, RewardInfo[] infos, Action? confirmAction, Action? cancelAction) =>
        BuyDlg(TemplateExtension.GetText(uTitleID), TemplateExtension.GetText(uMessageID), infos, confirmAction, cancelAction);

    public static void BuyDlg(string title, string message, RewardInfo[] infos, Action? confirmAction, Action? cancelAction) =>
        BuyDlg(title, message, infos, Texts.Ok, false, confirmAction, cancelAction);

    /// <param name="bEnoughMoney">True if the player can NOT pay.</param>
    public static void BuyDlg(uint uTitleID, uint uMessageID, MoneyType eMoneyType, int iMoneyValue, uint uConfirmButtonId,
        bool bEnoughMoney, Action? confirmAction, Action? cancelAction) =>
        BuyDlg(TemplateExtension.GetText(uTitleID), TemplateExtension.GetText(uMessageID), [new RewardInfo(eMoneyType, iMoneyValue)],
            uConfirmButtonId, bEnoughMoney, confirmAction, cancelAction);

    static void BuyDlg(string title, string message, RewardInfo[] infos, uint confirm, bool isShort,
        Action? confirmAction, Action? cancelAction) =>
        BuyDlg(new PriceMessageDialog
        {
            title = title,
            message = message,
            infos = infos,
            confirmText = TemplateExtension.GetText(confirm),
            cancelText = TemplateExtension.GetText(Texts.Cancel),
            bNotEnoughMoney = isShort,
            confirmAction = confirmAction,
            cancelAction = cancelAction,
        });

    public static void BuyDlg(PriceMessageDialog? _dialog) => Show(_dialog);

    // ---- Words that go away by themselves after some seconds

    public static void SystemDlg(uint uStringID, float showTime = 1) =>
        SystemDlg(TemplateExtension.GetText(uStringID), showTime);

    public static void SystemDlg(string message, float showTime = 1) => SystemDlg(message, null, showTime);

    public static void SystemDlg(string message, Action? systemCloseAction, float showTime = 1) =>
        Show(new SystemMessage { message = message, m_showTime = showTime, systemCloseAction = systemCloseAction });

    // ---- What the player has got

    public static void OpenGetDlg(MoneyType eMoneyType, int iMoneyValue)
    {
        var names = Tables.Money;
        OpenGetDlg(GotText(names.GetMoneyName(eMoneyType), iMoneyValue), names.GetMoneyIconPath(eMoneyType));
    }

    /// <param name="uMatId">The row of a material.</param>
    public static void OpenGetDlg(uint uMatId, int iMatValue)
    {
        var material = Tables.Storage.FindContext(uMatId, true)!;
        OpenGetDlg(GotText(TemplateExtension.GetText(material.m_uNameStringTIDRef), iMatValue), material.m_szIcon);
    }

    /// <summary>Tells what the player has got. What comes one by one has no amount, and is one.</summary>
    public static void OpenGetDlg(RewardInfo reward) =>
        OpenGetDlg(GotText(reward.Name, Math.Max(1, reward.Value)), reward.IconPath);

    public static void OpenGetDlg(string message, string iconPath) =>
        Show(new OpenGetMessage { message = message, iconPath = iconPath });

    static string GotText(string name, int value) => TemplateExtension.GetTextFormat(Texts.YouReceived, name, value);

    public static void RewardDlg(uint uTitleId, IEnumerable<RewardInfo> rewards) =>
        RewardDlg(TemplateExtension.GetText(uTitleId), rewards);

    public static void RewardDlg(string title, IEnumerable<RewardInfo> rewards) =>
        Show(new RewardMessage { title = title, Rewards = rewards });

    // ---- A few words of the player

    public static void InputDlg(string message, string placeHolder, Action<string>? confirmAction, Action? cancelAction) =>
        InputDlg(message, placeHolder,
            TemplateExtension.GetText(Texts.Ok), confirmAction, TemplateExtension.GetText(Texts.Cancel), cancelAction);

    public static void InputDlg(string message, string placeHolder,
        string confirmText, Action<string>? confirmAction, string cancelText, Action? cancelAction) =>
        InputDlg(new InputMessage
        {
            message = message,
            placeHolder = placeHolder,
            confirmText = confirmText,
            confirmAction = confirmAction,
            cancelText = cancelText,
            cancelAction = cancelAction,
        });

    public static void InputDlg(InputMessage dialog) => Show(dialog);

    // ---- What lies under the pointer

    public static void ToolTip(uint uMessageId, PointerEvent e) => ToolTip(TemplateExtension.GetText(uMessageId), e);

    public static void ToolTip(string message, PointerEvent e) => ToolTip("", message, "", e);

    public static void ToolTip(uint uTitleId, uint uMessageId, PointerEvent e) => ToolTip(uTitleId, uMessageId, "", e);

    public static void ToolTip(string title, string message, PointerEvent e) => ToolTip(title, message, "", e);

    public static void ToolTip(uint uTitleId, uint uMessageId, string icon, PointerEvent e) =>
        ToolTip(TemplateExtension.GetText(uTitleId), TemplateExtension.GetText(uMessageId), icon, e);

    public static void ToolTip(string title, string message, string icon, PointerEvent e)
    {
        if (VezUIManager.IsInstance() && title + message != "")
            Screens.ShowToolTip(new() { title = title, message = message, iconPath = icon, position = e.Position });
    }

    // ---- How far a download is

    public static void ProgressDlg(string message, string requestName, Request request) => Show(new ProgressMessageDialog
    {
        message = message,
        requestName = requestName,
        asyncRequest = request,
        confirmText = "OK",
        cancelText = "Stop Download",
    });

    static void Show(BaseMessage? message)
    {
        if (message == null)
            return;
        if (VezUIManager.IsInstance())
            Screens.ShowMessagePopup(message);
        else
            Log.Error(message.message);
    }
}
