using Engine.Core;
using Engine.UI;
using Game.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>What a costume gives as part of a set, and what of that the hero wears. It hides itself for any other.</summary>
public sealed class CostumeSetView : Component
{
    [Content] Text m_cSetName, m_cSetInfo;

    /// <summary>One for each slot from the weapon on; on for what is worn of the set.</summary>
    [Content] List<Toggle> m_pieces = [];

    public void SetInfo(ItemCostumeInfo costume)
    {
        var set = costume.m_eItemAttribute == ItemAttribute.SET
            ? Tables.ItemCostumeAttribute.FindContext(costume.m_uItemCostumeAttributeTIDRef)
            : null;
        GameObject.SetActive(set != null);
        if (set == null)
            return;
        var worn = MyHero.GetEquipCostumes()
            .Select(piece => piece.context)
            .Where(piece => piece.m_uItemCostumeAttributeTIDRef == set.m_uID).ToList();
        for (var i = 0; i < m_pieces.Count; i++)
            m_pieces[i].IsOn = worn.Exists(piece => piece.m_eEquipSlot == ItemEquipSlotType.COSTUME_WEAPON + i);
        m_cSetName.SetText(set.m_uNameStringTIDRef);
        m_cSetInfo.Value = Line(set.m_eOptionType1, set.m_iNeedNum1, set.m_fOptionValue1)
            + Line(set.m_eOptionType2, set.m_iNeedNum2, set.m_fOptionValue2)
            + Line(set.m_eOptionType3, set.m_iNeedNum3, set.m_fOptionValue3)
            + Line(set.m_eOptionType4, set.m_iNeedNum4, set.m_fOptionValue4);

        string Line(OptionType option, int need, float value) =>
            OptionUtil.GetEquippedSpecialOptionString(option, worn.Count >= need, need, value, false);
    }
}
