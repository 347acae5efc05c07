using Engine.Core;

namespace Game.UI.Framework;

/// <summary>The one entry for dialogs.</summary>
public static class MessagePopupExtension
{
    /// <summary>A message with a single button. While there is nothing to show it in, it counts as read.</summary>
    public static void ConfirmDlg(string message, Action? confirmAction)
    {
        Log.Error(message);
        confirmAction?.Invoke();
    }
}
