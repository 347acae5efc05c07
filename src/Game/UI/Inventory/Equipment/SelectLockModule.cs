using Game.UI.Framework;

namespace Game.UI.Inventory;

public sealed class SelectLockModule : MultiLockPanel
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroInventoryMultiLock;

    protected override void Send(List<long> chosen, bool isLock) => Web?.ReqLockItem(chosen, isLock);
}
