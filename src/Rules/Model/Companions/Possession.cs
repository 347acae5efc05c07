using Rules.Tables;

namespace Rules.Model;

/// <summary>A possession spirit that a hero has summoned.</summary>
public sealed class Possession : BaseNetData
{
    public readonly OrderedDictionary<PossessionMonsterEquipSlot, ItemData> Equipped_Item = [];
    public bool bEquipped;
    public long lPossessionIdx;
    public int iGrade;
    public long lOwnerHeroId;

    /// <summary>With the grade, it names the spirit's row.</summary>
    public int iPCId;
    public int iAwakeStep;

    public int iPossessionId => iPCId;

    /// <summary>The items are those of the inventory that the spirit wears; it is told their indexes only.</summary>
    public static Possession Create(OvrinCommon.PossessionMonster p, IReadOnlyDictionary<long, ItemData> item_inventory)
    {
        var spirit = new Possession
        {
            bEquipped = p.IsEquipped,
            lPossessionIdx = p.PossessionIdx,
            iGrade = p.Grade,
            lOwnerHeroId = p.OwnerHeroIdx,
            iPCId = p.MonsterPcid,
            iAwakeStep = p.AwakeStep,
        };
        foreach (var index in p.EquippedItemSlotMap.Values)
            if (item_inventory.TryGetValue(index, out var item))
                spirit.Equipped_Item[item.context.m_ePossessionEquipSlot] = item;
        return spirit;
    }
}
