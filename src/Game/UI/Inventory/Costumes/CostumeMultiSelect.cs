using Game.UI.Framework;

namespace Game.UI.Inventory;

public sealed class CostumeMultiSelect : MultiLockPanel
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumeMultiSelect;

    protected override void Send(List<long> chosen, bool isLock) => Web?.ReqLockCostume(chosen, isLock);
}
