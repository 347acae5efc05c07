using Engine.Core;

namespace Game.UI.Framework;

/// <summary>
/// Shows dialogs one after the other. Notices that have to wait for a later screen are reserved by their type until
/// somebody asks for them. A question doesn't wait for toasts: whoever doesn't see it yet presses again, and would be asked
/// twice.
/// </summary>
public sealed class MessageBoxController(VezUIManager owner)
{
    readonly LinkedList<BaseMessage> m_messages = [];
    readonly Dictionary<PopupUIType, Queue<BaseMessage>> m_reservedMessages = [];
    IMessagePopupUI? m_currentPopup;
    BaseMessage? m_lastShown;

    public void OnUpdate()
    {
        if (m_currentPopup is (null or SystemMessagePopupUI) && FindNext() is { } next)
            OnCreatePopupUI(next);
    }

    /// <summary>The one whose turn it is. While a question waits, toasts have none.</summary>
    BaseMessage? FindNext()
    {
        BaseMessage? dialog = null;
        foreach (var message in m_messages)
        {
            if (message is not SystemMessage)
                dialog ??= message;
            if (message.YesCommits)
                return dialog;
        }
        return m_currentPopup == null ? m_messages.First?.Value : null;
    }

    public void OnShowPopup(BaseMessage message)
    {
        if (UtilPopupUI.GetResourcesName(message.type) == "")
        {
            VezLogManager.Error("popupUI resourcesName is empty.{0}: {1} names no template for it", message.type, nameof(UtilPopupUI));
            return;
        }
        if (IsSaidAlready(message))
            return;
        m_messages.AddLast(message);
        OnUpdate();
    }

    /// <summary>Whoever presses a button five times is told once.</summary>
    bool IsSaidAlready(BaseMessage message)
    {
        var before = m_messages.Last?.Value ?? (m_currentPopup != null ? m_lastShown : null);
        return message is SystemMessage { systemCloseAction: null }
            && before is SystemMessage
            && before.message == message.message;
    }

    /// <summary>The next dialog may come.</summary>
    public void OnHideMessage() => m_currentPopup = null;

    /// <summary>A dialog is gone: the next one may come, unless it is there already.</summary>
    public void OnHideMessage(IPopupUI dialog)
    {
        if (dialog == m_currentPopup)
            OnHideMessage();
    }

    /// <summary>Takes a dialog back unanswered, whether it waits or is shown.</summary>
    public void Withdraw(BaseMessage message)
    {
        if (!m_messages.Remove(message)
            && message == m_lastShown
            && owner.FindPopupUI(message.type) is { Enabled: true })
            owner.HidePopupUI(message.type);
    }

    /// <summary>Drops those of a type that wait to be shown.</summary>
    public void CancelQueuedMessages(PopupUIType type)
    {
        for (var at = m_messages.First; at != null;)
        {
            var next = at.Next;
            if (at.Value.type == type)
                m_messages.Remove(at);
            at = next;
        }
    }

    public void ReserverMessage(BaseMessage msg)
    {
        if (!m_reservedMessages.TryGetValue(msg.type, out var waiting))
            m_reservedMessages[msg.type] = waiting = [];
        waiting.Enqueue(msg);
    }

    public void FlushReservedMessages(PopupUIType type)
    {
        if (m_reservedMessages.Remove(type, out var waiting))
            foreach (var message in waiting)
                OnShowPopup(message);
    }

    public bool HasReservedMessages(PopupUIType type) => m_reservedMessages.ContainsKey(type);

    /// <summary>A dialog of this type is shown, or waits for its turn.</summary>
    public bool HasMessages(PopupUIType type)
    {
        foreach (var message in m_messages)
            if (message.type == type)
                return true;
        return owner.FindActivePopupUI(type);
    }

    public void DeleteReservedMessages(PopupUIType type) => m_reservedMessages.Remove(type);

    /// <summary>The scene ends. Reserved messages stay.</summary>
    public void OnClear()
    {
        m_messages.Clear();
        m_currentPopup = null;
        m_lastShown = null;
    }

    void OnCreatePopupUI(BaseMessage message)
    {
        var popup = owner.FindPopupUI(message.type);
        // A toast that didn't wait may still be open, or close just now. It must not be written over.
        if (popup?.GetTransform().GameObject.ActiveSelf == true)
            return;
        m_messages.Remove(message);
        popup ??= owner.CreatePopupUI(UtilPopupUI.GetResourcesName(message.type), GetParent());
        if (popup is not IMessagePopupUI dialog)
        {
            if (owner.RemovePopupUI(popup))
                EngineObject.Destroy(popup!.GetTransform().GameObject);
            return;
        }
        if (m_currentPopup is { } toast)
            owner.LiftOverAll(toast);
        m_currentPopup = dialog;
        m_lastShown = message; // showing it may already close it
        try
        {
            owner.ShowPopupUI(message.type, message);
        }
        catch (Exception e)
        {
            // Whoever asked for it goes on, and so do the others that wait.
            VezLogManager.Error(e.Message);
            owner.HidePopupUI(message.type);
        }
    }

    Transform? GetParent()
    {
        var panel = owner.GetMessagePanel();
        return panel ? panel : owner.GetDynamicPanel();
    }
}
