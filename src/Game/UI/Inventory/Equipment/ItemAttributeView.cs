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

    /// <param name="piece">The piece itself; none for a kind of them.</param>
    /// <param name="worn">What the one wears whom it belongs to.</param>
    /// <param name="isSpirit">That is a spirit. Its values count for the hero, but nothing that happens now and then.</param>
    public void SetInfo(ItemEquipInfo item, ItemData? piece = null, IReadOnlyList<ItemData>? worn = null, bool isSpirit = false)
    {
        var row = item.m_eAttribute >= ItemAttribute.SET
            ? Tables.itemAttribute.FindContext(item.m_uItemAttributeTIDRef)
            : null;
        GameObject.SetActive(row != null);
        if (row == null)
            return;
        var isUnique = item.m_eAttribute >= ItemAttribute.UNIQUE;
        var kin = worn?.Where(other => other.context.m_uItemAttributeTIDRef == row.m_uID).ToList() ?? [];
        m_goPieces.SetActive(!isUnique);
        for (var slot = 1; slot <= m_pieces.Count; slot++)
        {
            m_pieces[slot - 1].Show(row.m_eGroup.Contains((ItemType)slot));
            m_pieces[slot - 1].IsOn = kin.Exists(other => (int)other.context.m_eEquipSlot == slot);
        }
        m_txtTitle.SetText(isUnique ? Unique : Set);
        m_txtName.SetTextFormat(row.m_uNameStringTIDRef, kin.Count);
        m_txtOptions.Value = string.Concat(row.m_Options
            .Select(option => OptionUtil.GetAttributeLine(option, Counts(option), isUnique))
            .Select(line => line == "" || line.Contains("\n</") ? line : line + "\n"));

        bool Counts(ItemAttributeInfo.Option option)
        {
            if (isSpirit && option.m_eOption == OptionType.NONE)
                return false;
            // Of several equal unique pieces, one counts.
            return isUnique ? kin.Count > 0 && kin[0] == piece : kin.Count >= option.m_iNeedNum;
        }
    }
}
