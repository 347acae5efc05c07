using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>What a piece gives as part of a set, or by being unique. It hides itself for a plain one.</summary>
public sealed class ItemAttributeView : Component
{
    const uint Set = 207020020, Unique = 207020021;

    [Content] Text m_txtTitle, m_txtName, m_txtOptions;

    /// <summary>One for each slot from the weapon on; on for what is worn of the set.</summary>
    [Content] List<Toggle> m_pieces = [];

    [Content] GameObject m_goPieces;

    /// <param name="worn">What the one wears whom it belongs to.</param>
    /// <param name="isWorn">The piece itself is among that.</param>
    public void SetInfo(ItemEquipInfo item, IEnumerable<ItemData> worn, bool isWorn)
    {
        var row = item.m_eAttribute >= ItemAttribute.SET ? VezTemplateManager.itemAttribute.FindContext(item.m_uItemAttributeTIDRef) : null;
        GameObject.SetActive(row != null);
        if (row == null)
            return;
        var isUnique = item.m_eAttribute >= ItemAttribute.UNIQUE;
        var slots = worn.Where(piece => piece.context.m_uItemAttributeTIDRef == row.m_uID).Select(piece => (int)piece.context.m_eEquipSlot).ToList();
        m_goPieces.SetActive(!isUnique);
        for (var slot = 1; slot <= m_pieces.Count; slot++)
        {
            m_pieces[slot - 1].Show(row.m_eGroup.Contains((ItemType)slot));
            m_pieces[slot - 1].IsOn = slots.Contains(slot);
        }
        m_txtTitle.SetText(isUnique ? Unique : Set);
        m_txtName.SetTextFormat(row.m_uNameStringTIDRef, slots.Count);
        m_txtOptions.Value = string.Concat(row.m_Options
            .Select(option => OptionUtil.GetAttributeLine(option, isUnique ? isWorn : slots.Count >= option.m_iNeedNum, isUnique))
            .Select(line => line == "" || line.Contains("\n</") ? line : line + "\n"));
    }
}
