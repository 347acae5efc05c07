using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>Equipment, and which of it is worn.</summary>
partial class HeroData
{
    /// <summary>By the server's index.</summary>
    public readonly OrderedDictionary<long, ItemData> item_inventory = [];

    /// <summary>The same items by the kind that their rows say.</summary>
    public readonly OrderedDictionary<InventoryType, List<ItemData>> item_TypeList = [];

    /// <summary>The equipment preset in use, as a flag of <see cref="ITEM_PRESET"/>. With 0, everything counts as worn.</summary>
    public int SelectPresetId;

    /// <summary>What the other hero wears whom the player is looking at.</summary>
    public readonly List<ItemData> EquipSlotItemList = [];

    public OrderedDictionary<InventoryType, List<ItemData>> GetItemTypes => item_TypeList;

    public void AddItem(Item item, bool isNew)
    {
        AddItem(ItemData.Create(item));
        if (isNew)
            MarkNew(Session.GetNewItemIDXs, item.ItemIdx);
    }

    /// <summary>An index that is held already keeps its item.</summary>
    public void AddItem(ItemData? item)
    {
        if (item == null)
            return;
        if (!item_inventory.TryAdd(item.item_idx, item))
        {
            VezLogManager.Debug("Same Key Item_Idx : {0}", item.item_idx);
            return;
        }
        item.Owner = this;
        File(item_TypeList, item.context.m_eMainClass, item);
    }

    public void AddItemList(IEnumerable<Item>? items, bool isNew) => Each(items, item => AddItem(item, isNew));

    public void RemoveItem(long itemIdx)
    {
        if (item_inventory.Remove(itemIdx, out var item))
            item_TypeList[item.context.m_eMainClass].Remove(item);
    }

    /// <summary>The item is built anew and goes to the end of its list.</summary>
    public void UpdateItem(Item cItem)
    {
        var item = ItemData.Create(cItem);
        RemoveItem(cItem.ItemIdx);
        AddItem(item);
        RenewOnSpirits(item);
    }

    public ItemData? GetItem(long equipIDX) => item_inventory.GetValueOrDefault(equipIDX);

    public int GetItemCount(uint itemID)
    {
        var count = 0;
        foreach (var item in item_inventory.Values)
            if (item.item_id == itemID)
                count++;
        return count;
    }

    // ---- Worn

    /// <summary>Worn in the selected preset.</summary>
    public bool IsWorn(ItemData item) => (SelectPresetId & ~item.preSetBit) == 0;

    public ItemData? GetEquipItemData(ItemEquipSlotType slot)
    {
        foreach (var item in item_inventory.Values)
            if (item.context.m_eEquipSlot == slot && IsWorn(item))
                return item;
        return null;
    }

    /// <summary>The row of what is worn in a slot; 0 for nothing.</summary>
    public uint GetEquipPartsId(ItemEquipSlotType eSlotType) => GetEquipItemData(eSlotType)?.context.m_uID ?? 0;

    /// <summary>The server's index of what is worn in a slot; 0 for nothing.</summary>
    public long GetEquipSerialID(ItemEquipSlotType eSlotType) => GetEquipItemData(eSlotType)?.item_idx ?? 0;

    /// <summary>All that is worn, in the order of the slots.</summary>
    public List<ItemData> GetEquipItemData()
    {
        var worn = new ItemData?[(int)ItemEquipSlotType.COSTUME_SHOES + 1];
        foreach (var item in item_inventory.Values)
            if (IsWorn(item) && (uint)item.context.m_eEquipSlot < (uint)worn.Length)
                worn[(int)item.context.m_eEquipSlot] ??= item;
        return [.. worn.Skip((int)ItemEquipSlotType.WEAPON).OfType<ItemData>()];
    }

    /// <summary>What the possession spirit wears.</summary>
    public ItemData? GetPossessionEquipItemData(PossessionMonsterEquipSlot slot)
    {
        foreach (var item in item_inventory.Values)
            if (item.context.m_ePossessionEquipSlot == slot && item.preSetBit == (int)ITEM_PRESET.Possession)
                return item;
        return null;
    }

    /// <summary>How many pieces of a set are worn. The charm and the title don't count here.</summary>
    public int GetSetOptionCount(uint uiEquipItemSetID) => GetSetOptions().GetValueOrDefault(uiEquipItemSetID);

    /// <summary>How many pieces of each set are worn, by the ids of the sets; 0 stands for plain pieces.</summary>
    public OrderedDictionary<uint, int> GetSetOptions() => new(GetEquipItemData()
        .Where(item => item.context.m_eEquipSlot <= ItemEquipSlotType.RING)
        .CountBy(item => item.context.m_uItemAttributeTIDRef));

    /// <summary>What the random options of all that is worn give of one kind.</summary>
    public float GetEquipItemOptions(OptionType eOptionType) =>
        GetEquipItemData().Sum(item => SumOptions(item, eOptionType));

    public float GetItemOptions(ItemEquipSlotType eEquipType, OptionType eOptionType) =>
        SumOptions(GetEquipItemData(eEquipType), eOptionType);

    static float SumOptions(ItemData? item, OptionType type)
    {
        return item?.options.Where(IsOfType).Sum(option => option.Value) ?? 0;

        bool IsOfType(ItemOption option) => VezTemplateManager.ItemOption.FindContext(option.OptionId)?.m_eOption == type;
    }

    // ---- The best pieces

    /// <summary>The piece for a slot that has the highest main option, worn or not; -1 if there is none.</summary>
    public long GetPrimeItemIdx(ItemEquipSlotType type) => GetPrimeItemIdx(item_inventory.Keys, type);

    public long GetPrimeItemIdx(IEnumerable<long> targets, ItemEquipSlotType type)
    {
        ItemData? best = null;
        foreach (var item in Held(targets))
            if (item.context.m_eEquipSlot == type && (best == null || item.MainValue > best.MainValue))
                best = item;
        return best?.item_idx ?? -1;
    }

    /// <summary>For each slot the best piece that beats the one worn there.</summary>
    public OrderedDictionary<ItemEquipSlotType, ItemData> GetPrimeItems() => GetPrimeItems(item_inventory.Keys);

    public OrderedDictionary<ItemEquipSlotType, ItemData> GetPrimeItems(IEnumerable<long> targets)
    {
        var best = new OrderedDictionary<ItemEquipSlotType, ItemData>();
        foreach (var item in Held(targets))
        {
            var slot = item.context.m_eEquipSlot;
            var rival = best.GetValueOrDefault(slot) ?? GetEquipItemData(slot);
            if (rival == null || item.MainValue > rival.MainValue)
                best[slot] = item;
        }
        return best;
    }

    /// <summary>By its main option, better than what is worn in its slot.</summary>
    public bool BeatsWorn(ItemData item) =>
        GetEquipItemData(item.context.m_eEquipSlot) is not { } worn || item.MainValue > worn.MainValue;

    IEnumerable<ItemData> Held(IEnumerable<long> targets) => targets.Select(GetItem).OfType<ItemData>();

    /// <summary>What enhancement adds to the main option.</summary>
    public float GetEnchantValue(ItemData? item) => item == null ? 0 : item.value * item.EnchantRate;
}
