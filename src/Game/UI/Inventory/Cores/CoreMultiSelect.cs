using Game.UI.Framework;

namespace Game.UI.Inventory;

public sealed class CoreMultiSelect : MultiLockPanel
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCoreMultiSelect;

    protected override void Send(List<long> chosen, bool isLock) => Web?.ReqLockCore(chosen, isLock);
}
