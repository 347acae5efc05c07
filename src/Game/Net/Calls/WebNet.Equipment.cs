using Game.App;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>Equipment: wearing it, parting with it, making it better, and room for more.</summary>
partial class WebNet
{
    const uint NowLocked = 207020048, NowUnlocked = 207020049, PartsOfIt = 207020033, HiddenInIt = 207020034;

    /// <summary>Queues a request, and leaves the screen open to the player meanwhile.</summary>
    void SendQuietly<T>(MsgID id, T request) where T : Google.Protobuf.IMessage<T> =>
        SendRequest(id, request, bLock: false, isLoadingIconView: false);

    public void ReqExpandInventory(EXPAND_INVENTORY_TYPE expandType, int expandCount) =>
        SendQuietly(MsgID.MsgExpandInventory,
            new ExpandInventoryRequest { ExpandInventoryType = expandType, ExpandCount = expandCount });

    void ResExpandInventory(ExpandInventoryResponse reply)
    {
        MyHero.SetBagSlots(reply.ExpandInventoryType, reply.InventorySizeCurrent);
        ReplyChanges.TakeUp(reply);
        Bus?.OnResExpandInventory();
        Bus?.OnLobbyInfoRefresh();
        Bus?.OnRefreshMoney();
    }

    // ---- Wearing

    public void ReqEquipItem(IEnumerable<long> listItemIdx, bool isEquip, int presetID) =>
        SendQuietly(MsgID.MsgEquipItem,
            new EquipItemRequest { ItemList = { listItemIdx }, Equipped = isEquip, PreSetID = presetID });

    /// <summary>The reply begins with the pieces that were asked for; those that had to make room follow.</summary>
    void ResEquipItem(EquipItemResponse reply, EquipItemRequest? request)
    {
        var power = WarPointNotice.Begin();
        Records.Each(reply.ItemList, MyHero.UpdateItem);
        Records.Each(reply.ChangedMonsterList, MyHero.AddPossession);
        Bus?.OnEquipUpdate([.. reply.ItemList.Take(request?.ItemList.Count ?? 0).Select(item => item.ItemIdx)]);
        power.Show();
    }

    public void ReqSelectItemPreset(int selectPresetID) => SendQuietly(MsgID.MsgSelectItemPreset,
        new SelectItemPresetRequest { SelectPresetID = selectPresetID });

    void ResSelectItemPreset(SelectItemPresetResponse reply, SelectItemPresetRequest? request)
    {
        var power = WarPointNotice.Begin();
        MyHero.SelectPresetId = request?.SelectPresetID ?? 0;
        Bus?.OnPresetChange();
        power.Show();
    }

    public void ReqLockItem(List<long> itemList, bool isLock) =>
        SendQuietly(MsgID.MsgLockItem, new LockItemRequest { ItemIdxList = { itemList }, LockType = isLock });

    void ResLockItem(LockItemResponse reply, LockItemRequest? request)
    {
        Records.Each(reply.ItemList, MyHero.UpdateItem);
        TellLocked(request is { LockType: true });
    }

    static void TellLocked(bool isLock)
    {
        MessagePopupExtension.ConfirmDlg(isLock ? NowLocked : NowUnlocked);
        Bus?.OnLobbyInfoRefresh();
        Bus?.OnMultiLockUpdate();
    }

    // ---- Parting with it

    public void ReqSellItem(List<long> listItemIdx) =>
        SendRequest(MsgID.MsgSellItem, new SellItemRequest { ItemList = { listItemIdx } });

    void ResSellItem(SellItemResponse reply, SellItemRequest? request)
    {
        Records.Each(request?.ItemList, MyHero.RemoveItem);
        TakeUpSale(reply, reply.Gold);
    }

    /// <param name="gold">What the hero has now.</param>
    static void TakeUpSale(Google.Protobuf.IMessage reply, int gold)
    {
        var gain = Math.Abs(gold - MyHero.gold);
        TakeUpPaid(reply, gold);
        Bus?.OnSellUpdate();
        MessagePopupExtension.OpenGetDlg(MoneyType.GOLD, gain);
    }

    /// <summary>Takes up a reply that names the hero's gold in a field of its own.</summary>
    static void TakeUpPaid(Google.Protobuf.IMessage reply, int gold)
    {
        MyHero.UpdateGoods(MoneyType.GOLD, gold, false);
        ReplyChanges.TakeUp(reply);
        Bus?.OnRefreshMoney();
    }

    public void ReqDecompositionItem(List<long> itemList) =>
        SendRequest(MsgID.MsgDecompositionItem, new DecompositionItemRequest { ItemList = { itemList } });

    void ResDecompositionItem(DecompositionItemResponse reply, DecompositionItemRequest? request)
    {
        Records.Each(request?.ItemList, MyHero.RemoveItem);
        ReplyChanges.TakeUp(reply);
        Bus?.OnDisassembleUpdate();
        Bus?.OnRefreshMoney();
        var parts = reply.BaseResult.GroupBy(part => part.MaterialId);
        MessagePopupExtension.RewardDlg(PartsOfIt,
            Records.Build(parts, kind => Line(kind.Key, kind.Sum(part => part.Count))));
        if (reply.OptionalResult.Count > 0)
            MessagePopupExtension.RewardDlg(HiddenInIt,
                Records.Build(reply.OptionalResult, part => Line(part.MaterialId, part.Count)));

        static RewardInfo Line(int material, int count) => new(RewardType.MATERIAL, (uint)material, count);
    }

    // ---- Making it better

    /// <summary>Strengthens a piece by melting others into it.</summary>
    public void ReqEnchantItem(long itemIdx, List<long> listMaterialItem) =>
        SendRequest(MsgID.MsgEnchantItem,
            new EnchantItemRequest { TargetItemIdx = itemIdx, UseItemIdxList = { listMaterialItem } });

    void ResEnchantItem(EnchantItemResponse reply, EnchantItemRequest? request)
    {
        var power = WarPointNotice.Begin();
        var levelBefore = MyHero.GetItem(request?.TargetItemIdx ?? 0)?.level;
        Records.Each(request?.UseItemIdxList, MyHero.RemoveItem);
        Records.One(reply.ItemInfo, MyHero.UpdateItem);
        reply.HotTimeEvents = null; // those of the lobby hold
        TakeUpPaid(reply, reply.Gold);
        Bus?.OnEquipUpgrade(reply.ItemInfo?.Level > levelBefore);
        Bus?.OnRefreshLobbyHeroInfo();
        power.Show();
    }

    public void ReqItemPromotion(long itemIdx, int materialCount) => SendQuietly(MsgID.MsgItemPromotion,
        new ItemPromotionRequest { TargetItemIdx = itemIdx, UseMaterialItemCount = materialCount });

    void ResItemPromotion(ItemPromotionResponse reply, ItemPromotionRequest? request)
    {
        var power = WarPointNotice.Begin();
        var hasRisen = Records.One(reply.ResultItemInfo, item =>
        {
            MyHero.RemoveItem(request?.TargetItemIdx ?? 0);
            MyHero.AddItem(item, false);
        });
        TakeUpPaid(reply, reply.Gold);
        if (hasRisen)
            Bus?.OnUpdatePromotion();
        else
            TellFailed(MsgID.MsgItemPromotion, ErrorCode.Unknown);
        power.Remember();
    }

    /// <summary>Makes one piece of the next grade out of two.</summary>
    public void ReqComposeItem(long _mainItemIdx, long _subItemIdx) =>
        SendRequest(MsgID.MsgComposeItem,
            new ComposeItemRequest { MainItemIdx = _mainItemIdx, SubItemIdx = _subItemIdx });

    void ResComposeItem(ComposeItemResponse reply, ComposeItemRequest? request)
    {
        var power = WarPointNotice.Begin();
        MyHero.RemoveItem(request?.SubItemIdx ?? 0);
        Records.One(reply.ComposedItem, MyHero.UpdateItem);
        TakeUpCombined(reply, reply.BaseItem?.ItemIdx ?? request?.MainItemIdx ?? 0, 1);
        Bus?.OnRefreshLobbyHeroInfo();
        Bus?.OnEquipUpdate([.. MyHero.GetEquipItemData().Select(item => item.item_idx)]);
        power.Remember();
    }

    /// <summary>Makes a piece of the next grade out of one and a material.</summary>
    public void ReqCombineItem(long itemIDX, long materialIDX, int materialUseCount) =>
        SendRequest(MsgID.MsgCombineItem, new CombineItemRequest
        {
            TargetItemIdx = itemIDX,
            UseMaterialIdx = (int)materialIDX,
            UseMaterialCount = materialUseCount,
        });

    void ResCombineItem(CombineItemResponse reply, CombineItemRequest? request)
    {
        var power = WarPointNotice.Begin();
        Records.One(reply.CombinedItem, item =>
        {
            MyHero.RemoveItem(item.ItemIdx);
            MyHero.AddItem(item, true);
        });
        TakeUpCombined(reply, reply.CombinedItem?.ItemIdx ?? request?.TargetItemIdx ?? 0, request?.UseMaterialCount ?? 0);
        power.Remember();
    }

    static void TakeUpCombined(Google.Protobuf.IMessage reply, long idx, int count)
    {
        ReplyChanges.TakeUp(reply);
        Bus?.OnResCombineItem(idx, count);
        Bus?.OnLobbyInfoRefresh();
        Bus?.OnRefreshMoney();
    }

    public void ReqChangeOption(long itemIdx, int iOptionIndex, bool useTicket) => SendQuietly(MsgID.MsgChangeOption,
        new ChangeOptionRequest { TargetItemIdx = itemIdx, OptionIndex = iOptionIndex, UseTicket = useTicket });

    void ResChangeOption(ChangeOptionResponse reply, ChangeOptionRequest? request)
    {
        var power = WarPointNotice.Begin();
        if (request is not { UseTicket: true })
            reply.OptionMaterial = null;
        Records.One(reply.ItemInfo, MyHero.UpdateItem);
        TakeUpPaid(reply, reply.Gold);
        Bus?.OnLobbyInfoRefresh();
        Bus?.OnUpdateOptionChange();
        VezSoundManager.Instance.PlayUISound("option_change");
        power.Show();
    }
}
