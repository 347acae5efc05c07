using Rules.Tables;

namespace Rules.Model;

/// <summary>Costumes, and how the hero looks.</summary>
partial class HeroData
{
    /// <summary>By the server's index.</summary>
    public readonly OrderedDictionary<long, Costume> costume_inventory = [];

    /// <summary>The same costumes by the kind that their rows say.</summary>
    public readonly OrderedDictionary<InventoryType, List<Costume>> CostumeTypeList = [];

    /// <summary>What is worn in each slot for costumes.</summary>
    public readonly OrderedDictionary<ItemEquipSlotType, Costume> costume_equipped = [];

    public void AddCostume(OvrinCommon.Costume costume, bool isNew)
    {
        AddCostume(Costume.Create(costume));
        if (isNew)
            MarkNew(Session.GetNewCostumeIDXs, costume.CostumeIdx);
    }

    /// <summary>An index that is held already keeps its costume.</summary>
    public void AddCostume(Costume? costume)
    {
        if (costume == null)
            return;
        if (costume_inventory.TryAdd(costume.CostumeIdx, costume))
            File(CostumeTypeList, costume.context.m_eMainClass, costume);
        else
            VezLogManager.Debug("Same Key CostumeIdx : {0}", costume.CostumeIdx);
    }

    public void AddCostumeList(IEnumerable<OvrinCommon.Costume>? costumes, bool isNew) =>
        Each(costumes, costume => AddCostume(costume, isNew));

    /// <summary>Takes a costume out of the hero's bag, and off the hero if it is worn.</summary>
    public void RemoveCostume(long itemIdx)
    {
        if (!costume_inventory.Remove(itemIdx, out var costume))
            return;
        CostumeTypeList[costume.context.m_eMainClass].Remove(costume);
        if (GetEquipCostume(costume.context.m_eEquipSlot) == costume)
            costume_equipped.Remove(costume.context.m_eEquipSlot);
    }

    /// <summary>Puts a costume that was built anew in the place of the old one, on the hero too.</summary>
    public void UpdateCostume(Costume costume)
    {
        var wasWorn = GetEquipCostumeIDX(costume.context.m_eEquipSlot) == costume.CostumeIdx;
        RemoveCostume(costume.CostumeIdx);
        AddCostume(costume);
        if (wasWorn)
            costume_equipped[costume.context.m_eEquipSlot] = costume;
    }

    public Costume? GetCostume(long equipIDX) => costume_inventory.GetValueOrDefault(equipIDX);

    public int GetCostumeItemCount() => costume_inventory.Count;

    /// <summary>
    /// Applies the flag of one costume. A reply lists those that were taken off and put on in any order; each only ever
    /// clears its slot of itself.
    /// </summary>
    public void EquipCostume(long idx, bool isEquip)
    {
        if (GetCostume(idx) is not { } costume)
            return;
        var slot = costume.context.m_eEquipSlot;
        costume.Equipped = isEquip;
        if (isEquip)
            costume_equipped[slot] = costume;
        else if (GetEquipCostumeIDX(slot) == idx)
            costume_equipped.Remove(slot);
    }

    public Costume? GetEquipCostume(ItemEquipSlotType eSlotType) => costume_equipped.GetValueOrDefault(eSlotType);

    /// <summary>The row of what is worn in a slot; 0 for nothing.</summary>
    public uint GetEquipCostumeID(ItemEquipSlotType eSlotType) => GetEquipCostume(eSlotType)?.context.m_uID ?? 0;

    /// <summary>The server's index of what is worn in a slot; 0 for nothing.</summary>
    public long GetEquipCostumeIDX(ItemEquipSlotType eSlotType) => GetEquipCostume(eSlotType)?.CostumeIdx ?? 0;

    public List<Costume> GetEquipCostumes() => [.. costume_equipped.Values];

    // ---- The look

    /// <summary>The look of each visible part. One can be missing when the tables lack the hero's own equipment.</summary>
    public OrderedDictionary<OutfitSlot, OutfitData?> GetOutfits()
    {
        var outfits = new OrderedDictionary<OutfitSlot, OutfitData?>();
        for (var slot = OutfitSlot.Weapon; slot <= OutfitSlot.Shoes; slot++)
            outfits[slot] = GetOutfitData(slot);
        return outfits;
    }

    /// <summary>The costume, unless the player hides it; else what is worn; else what every such hero has.</summary>
    public OutfitData? GetOutfitData(OutfitSlot slot)
    {
        if (slot is < OutfitSlot.Weapon or > OutfitSlot.Shoes)
            return null;
        var equipSlot = (ItemEquipSlotType)slot;
        var costumeSlot = equipSlot + OutfitData.ToCostumes;
        if (GetEquipCostume(costumeSlot) is { } costume && Session.GetCostumeIsView(costumeSlot))
            return GetOutfitData(costume);
        var row = GetEquipItemData(equipSlot)?.context ?? VezTemplateManager.PC.GetBaseEquipInfo(Type, equipSlot);
        return row == null ? null : new(row);
    }

    public static OutfitData GetOutfitData(Costume costume) =>
        new(costume.Look) { TexturePath = costume.Dyed.m_szTextureName };
}
