using Game.UI.Framework;

namespace Game.UI.Inventory;

public sealed class RuneMultiSelect : MultiLockPanel
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyRuneInvenMultiSelect;

    protected override void Send(List<long> chosen, bool isLock) => Web?.ReqLockRune(chosen, isLock);
}
