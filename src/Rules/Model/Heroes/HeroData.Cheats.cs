/*
 * Overwrites the hero's state in place from one reply. Equipment, runes, materials and costumes
 * are emptied and refilled only when their list has entries; an empty list leaves that bag as it
 * was.
 */
using OvrinProtocol;

namespace Rules.Model;

partial class HeroData
{
    /// <summary>
    /// Takes what a developer's command has made of the hero. A bag that the reply names, it names whole; but cores
    /// only come.
    /// </summary>
    public void ApplyCheat(CheatGameResponse reply)
    {
        Each(reply.ZarnCategoryInfo.Values, UpdateZarnCategoryInfo);
        Each(reply.ZarnStageInfoMap.Values, UpdateZarnStageState);
        ApplyHeroUpdate(reply.HeroInfo);
        if (reply.ItemList.Count > 0)
        {
            // The type list goes with the bag, or it would still hold entries of the old items.
            item_inventory.Clear();
            item_TypeList.Clear();
            AddItemList(reply.ItemList, false);
        }
        if (reply.RuneStoneList.Count > 0)
        {
            rune_inventory.Clear();
            AddRuneList(reply.RuneStoneList);
        }
        if (reply.MaterialList.Count > 0)
        {
            MapMaterial.Clear();
            UpdateMaterials(reply.MaterialList);
        }
        if (reply.CostumeList.Count > 0)
            ReplaceCostumes(reply.CostumeList);
        // A core whose CoreIdx is already held is skipped, so the held one is not updated.
        Each(reply.CoreList.Where(core => GetCore(core.CoreIdx) == null), core => AddCore(Core.Create(core), false));
        Each(reply.SoulStoneList, soul => ChangeSoulStoneCount(Soul.Create(soul), false));
        // Replaced even when the reply's list is empty, unlike the bags above.
        scenario_state.Clear();
        scenario_state.AddRange(reply.ScenarioState);
        InvenEquipCount = reply.EquipInventoryCount;
        InvenRuneCount = reply.RuneInventoryCount;
        InvenCostumeCount = reply.CostumeInventoryCount;
        InvenCoreCount = reply.CoreInventoryCount;
    }

    /// <summary>What was worn and is still there stays on.</summary>
    void ReplaceCostumes(IEnumerable<OvrinCommon.Costume> costumes)
    {
        // Copied to an array before the clearing below, since a lazy query would then find
        // nothing. With 5 and 8 worn and 8 and 9 received, only 8 is put on again.
        long[] worn = [.. costume_equipped.Values.Select(costume => costume.CostumeIdx)];
        costume_inventory.Clear();
        CostumeTypeList.Clear();
        costume_equipped.Clear();
        AddCostumeList(costumes, false);
        foreach (var index in worn.Where(costume_inventory.ContainsKey))
            EquipCostume(index, true);
    }
}
