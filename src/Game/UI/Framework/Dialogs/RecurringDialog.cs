namespace Game.UI.Framework;

/// <summary>A question that may come up again before it is answered. It never stands in the queue twice.</summary>
public sealed class RecurringDialog
{
    ConfirmMessageDialog? last;

    /// <summary>Asks, in the place of the last question.</summary>
    public void Show(ConfirmMessageDialog dialog)
    {
        Withdraw();
        last = dialog;
        MessagePopupExtension.ConfirmDlg(dialog);
    }

    /// <summary>Takes the question back, whose reason is gone.</summary>
    public void Withdraw()
    {
        if (last != null && VezUIManager.IsInstance())
            Screens.WithdrawMessage(last);
        last = null;
    }
}
