using Game.UI.Inventory;
using OvrinProtocol;
using Rules.Model;

namespace Game.Net;

/// <summary>The storage box.</summary>
partial class WebNet
{
    public void ReqSellStorageItem(long storageIDX, int count) =>
        SendRequest(MsgID.MsgSellStorageItem, new SellStorageItemRequest { MaterialIdx = storageIDX, Count = count });

    void ResSellStorageItem(SellStorageItemResponse reply)
    {
        TakeUpSale(reply, reply.Gold);
        Bus?.OnRefreshBadge();
    }

    /// <summary>Sells whole stacks.</summary>
    public void ReqSellStorageItemList(List<long> storageIDX) =>
        SendRequest(MsgID.MsgSellStorageItemList, new SellStorageItemListRequest { MaterialIdx = { storageIDX } });

    void ResSellStorageItemList(SellStorageItemListResponse reply) => TakeUpSale(reply, reply.Gold);

    /// <summary>Opens boxes.</summary>
    public void ReqUseStorageItem(long storageIDX, int count) =>
        SendRequest(MsgID.MsgUseStorageItem, new UseStorageItemRequest { MaterialIdx = storageIDX, Count = count });

    /// <summary>Shows what the boxes held. The reply's totals are those before that.</summary>
    void ResUseStorageItem(UseStorageItemResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        var boxes = new Queue<RewardBoxInfo>(
            reply.RewardData.Select(box => new RewardBoxInfo(MyHero.ProcessRewardsData(box.Datas))));
        MyHero.UpdateMaterial(reply.UseMaterial);
        ResultRewardListPopupUI.Open(boxes);
        Bus?.OnLobbyInfoRefresh();
        Bus?.OnRefreshMoney();
        Bus?.OnResUseStorageItem();
    }
}
