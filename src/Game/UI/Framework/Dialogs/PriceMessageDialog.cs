using Rules.Model;

namespace Game.UI.Framework;

/// <summary>Asks whether to pay.</summary>
public sealed class PriceMessageDialog() : BaseMessage(PopupUIType.MsgPrice)
{
    /// <summary>What has to be given.</summary>
    public RewardInfo[] infos = [];

    public string confirmText = "";
    public string cancelText = "";
    public Action? confirmAction;
    public Action? cancelAction;

    /// <summary>The player can't pay.</summary>
    public bool bNotEnoughMoney;

    public override bool YesCommits => confirmAction != null;

    public override bool NoCommits => cancelAction != null;

    public override void OnConfirmAction() => confirmAction?.Invoke();

    public override void OnCancelAction() => cancelAction?.Invoke();
}
