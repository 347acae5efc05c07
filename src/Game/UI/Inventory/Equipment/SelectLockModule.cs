using Game.App;
using Game.UI.Framework;

namespace Game.UI.Inventory;

public sealed class SelectLockModule : MultiLockPanel
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroInventoryMultiLock;

    protected override void Send(List<long> chosen, bool isLock) => VezNetworkManger.Web?.ReqLockItem(chosen, isLock);
}
