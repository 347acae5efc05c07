using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Gear;

/// <summary>Wearing gear, parting with it, and room for more.</summary>
[Family]
static class Equipment
{
    /// <summary>The reply begins with the pieces that were asked for; those that had to make room follow.</summary>
    public static EquipItemResponse Wear(Call call, EquipItemRequest request)
    {
        var bag = call.Hero.ItemInventory;
        var preset = Preset(request.PreSetID);
        var pieces = bag.Several(request.ItemList);
        var places = pieces.Select(piece => piece.Row().m_eEquipSlot).ToHashSet();
        Call.Require(places.Count == pieces.Count, ErrorCode.AlreadyItemSlot);
        Call.Require(pieces.All(piece => piece.Row().m_eCharacter.Suits(call)), ErrorCode.CharacterTypeWrong);
        Call.Require(pieces.All(piece => piece.PossessionIdx == 0), ErrorCode.PossessionAlreadyEquippedItem);
        var worn = bag.Values.Where(piece => (piece.PreSetBit & preset) != 0);
        List<Item> others = request.Equipped
            ? [.. worn.Where(piece => places.Contains(piece.Row().m_eEquipSlot) && !pieces.Contains(piece))]
            : [];
        others.ForEach(piece => Set(piece, false));
        pieces.ForEach(piece => Set(piece, request.Equipped));
        return new() { ItemList = { pieces, others } };

        void Set(Item piece, bool isWorn)
        {
            piece.PreSetBit = isWorn ? piece.PreSetBit | preset : piece.PreSetBit & ~preset;
            piece.Equipped = piece.PreSetBit != 0;
        }
    }

    public static SelectItemPresetResponse ChoosePreset(Call call, SelectItemPresetRequest request)
    {
        var preset = call.Hero.SelectPresetId = Preset(request.SelectPresetID);
        var worn = call.Hero.ItemInventory.Values.Where(item => (item.PreSetBit & preset) != 0);
        return new() { EquipItemIdx = { worn.Select(item => item.ItemIdx) } };
    }

    public static LockItemResponse Lock(Call call, LockItemRequest request)
    {
        var pieces = call.Hero.ItemInventory.Several(request.ItemIdxList);
        pieces.ForEach(piece => piece.Lockflag = request.LockType);
        return new() { ItemList = { pieces } };
    }

    public static SellItemResponse Sell(Call call, SellItemRequest request)
    {
        var rows = call.Hero.ItemInventory.Spend(request.ItemList, Bags.MostAtOnce).Select(Rows.Row);
        Owned.Sell(call, rows.Select(row => (row.m_iisSellBool, (long)row.m_iSellGold)), AchieveType.EQUIP_SELL);
        return call.Tell(new SellItemResponse { Gold = call.Hero.Gold });
    }

    public static DecompositionItemResponse TakeApart(Call call, DecompositionItemRequest request)
    {
        var reply = new DecompositionItemResponse();
        foreach (var row in call.Hero.ItemInventory.Spend(request.ItemList, Bags.MostAtOnce).Select(Rows.Row))
        {
            Call.Require(row.m_iisBreakBool != 1, ErrorCode.ItemCanNotBeDecomposition);
            Yield(reply.BaseResult, row.m_uBreakMainItemMaterialTIDRef, row.m_iBreakMainValue);
            if (call.Random.Next(Odds.Certain) < row.m_iBreakSubValueChance)
                Yield(reply.OptionalResult, row.m_uBreakSubItemMaterialTIDRef, row.m_iBreakSubValue);
        }
        Progress.Count(call, AchieveType.EQUIP_BREAK, request.ItemList.Count);
        return call.Tell(reply);

        void Yield(IList<OvrinCommon.MaterialReward> parts, uint material, int count)
        {
            if (material == 0 || count <= 0)
                return;
            Bag.Add(call, material, count);
            parts.Add(new() { MaterialId = (int)material, Count = count });
        }
    }

    public static ExpandInventoryResponse Expand(Call call, ExpandInventoryRequest request)
    {
        var hero = call.Hero;
        var (slots, set) = request.ExpandInventoryType switch
        {
            EXPAND_INVENTORY_TYPE.ExpandEquip =>
                (hero.EquipInventoryCount, (Action<int>)(count => hero.EquipInventoryCount = count)),
            EXPAND_INVENTORY_TYPE.ExpandCostume =>
                (hero.CostumeInventoryCount, count => hero.CostumeInventoryCount = count),
            EXPAND_INVENTORY_TYPE.ExpandRune => (hero.RuneInventoryCount, count => hero.RuneInventoryCount = count),
            EXPAND_INVENTORY_TYPE.ExpandCore => (hero.CoreInventoryCount, count => hero.CoreInventoryCount = count),
            _ => throw new Refusal(ErrorCode.UnknownExpandInventoryType),
        };
        Call.Require(request.ExpandCount >= 1, ErrorCode.WrongValue);
        Call.Require(request.ExpandCount <= Bags.StepsLeft(slots), ErrorCode.ExpandInventoryNoMore);
        Wallet.Pay(call, MoneyType.CASH, request.ExpandCount * Bags.CashForStep);
        var after = Bags.SlotsAfter(slots, request.ExpandCount);
        set(after);
        return call.Tell(new ExpandInventoryResponse
        {
            ExpandInventoryType = request.ExpandInventoryType,
            InventorySizeBefore = slots, InventorySizeCurrent = after,
        });
    }

    static int Preset(int number) => int.IsPow2(number) && number <= (int)ITEM_PRESET.Five
        ? number
        : throw new Refusal(ErrorCode.InvalidPresetNumber);
}
