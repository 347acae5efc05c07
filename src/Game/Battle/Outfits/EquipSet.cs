using Engine.Core;
using Rules.Model;

namespace Game.Battle;

/// <summary>What the model of a hero wears and holds.</summary>
public sealed class EquipSet(GameObject goPlayerObj)
{
    readonly EquipExChanger m_cEquipExchanger = new(goPlayerObj);
    readonly Dictionary<OutfitSlot, OutfitData> worn = [];
    readonly Queue<OutfitData> m_queEquip = [];

    /// <summary>What has been put on there; none while it is as the model came.</summary>
    public OutfitData? this[OutfitSlot slot] => worn.GetValueOrDefault(slot);

    /// <summary>Puts a piece on. Rings and the like change nothing.</summary>
    public void Equip(OutfitData? data)
    {
        if (data == null || OutfitData.GetOutfitSlotType(data.EquipSlot) is not (not OutfitSlot.None and var slot))
            return;
        m_cEquipExchanger.Equip(data);
        worn[slot] = data;
    }

    /// <summary>Notes a piece, which <see cref="ProcessReserved"/> puts on with the others that wait.</summary>
    public void EquipReserve(OutfitData? data)
    {
        if (data == null)
            return;
        m_queEquip.Enqueue(data);
        worn[OutfitData.GetOutfitSlotType(data.EquipSlot)] = data;
    }

    /// <summary>Puts on all that waits, as one mesh, for a battle.</summary>
    public void ProcessReserved()
    {
        if (m_queEquip.Count > 0)
            m_cEquipExchanger.EquipAll(m_queEquip);
    }

    /// <param name="iRightorLeft">0 for the right hand, 1 for the left one.</param>
    public void SetWeaponState(bool bState, int iRightorLeft) =>
        m_cEquipExchanger.FindWeapon(iRightorLeft)?.SetActive(bState);
}
