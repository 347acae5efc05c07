using Game.App;
using Game.UI.Framework;

namespace Game.UI.Inventory;

public sealed class CoreMultiSelect : MultiLockPanel
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCoreMultiSelect;

    protected override void Send(List<long> chosen, bool isLock) => VezNetworkManger.Web?.ReqLockCore(chosen, isLock);
}
