using Engine.Core;
using Engine.UI;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Counts down on the player's watch. It stays at 0 until it is closed.</summary>
public sealed class TimerPopupUI : UIPopup
{
    [Content] Text m_TitleText, m_MessageText, m_TimeText;
    [Content] ExtendedButton m_ConfirmButton;
    TimerPopupContext? m_TimerContext;

    public override PopupUIType GetPopupUIType() => PopupUIType.TimerPopupUI;

    public static void Open(TimerPopupContext context) =>
        Bus?.ShowHighPopupUI(PopupUIType.TimerPopupUI, context);

    protected override void OnShowPopup(object? obj)
    {
        m_TimerContext = obj as TimerPopupContext;
        InitPopup();
    }

    protected override void OnHidePopup() => m_TimerContext = null;

    public void InitPopup()
    {
        m_ConfirmButton.RemoveAllListener();
        m_ConfirmButton.AddListener(HidePopupAction);
        if (m_TimerContext is not { } context)
            return;
        if (TemplateExtension.GetText(context.titleStringID) is not "" and var title)
            m_TitleText.Value = title;
        if (TemplateExtension.GetText(context.messageStringID) is not "" and var message)
            m_MessageText.Value = message;
        m_TimeText.Value = ClockText.Of(context.timeValue);
        if (context.confirmButtonText == "")
            m_ConfirmButton.SetText(Texts.Ok);
        else
            m_ConfirmButton.SetText(context.confirmButtonText);
    }

    protected override void OnFrame()
    {
        if (m_TimerContext is not { timeValue: > 0 } context)
            return;
        context.timeValue = Math.Max(0, context.timeValue - Time.UnscaledDelta);
        m_TimeText.Value = ClockText.Of(context.timeValue);
    }

    public void HidePopupAction()
    {
        var action = m_TimerContext?.confirmAction;
        action?.Invoke();
        OnClickHidePopupUI();
    }
}
