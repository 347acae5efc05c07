using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>A piece of equipment, in a list or alone. Widgets that its template lacks are left out.</summary>
public sealed class InvenScrollItem : BaseScrollItem
{
    [Content] Image? m_cIcon, m_cRarityImage;
    [Content] Text? m_txtRarity, m_cStrengthen;

    public ItemData? ItemData { get; private set; }

    public void SetInfo(ItemData? data)
    {
        if (data?.context is not { } row)
            return;
        (ItemData, ITEM_ID, itemIDX) = (data, data.item_id, data.item_idx);
        CommonUtil.SetIcon(row.m_szIcon, m_cIcon);
        CommonUtil.SetGrade((GradeType)data.grade, m_cRarityImage, m_txtRarity);
        if (!m_cStrengthen)
            return;
        m_cStrengthen.Value = $"+{data.level}";
        m_cStrengthen.GameObject.SetActive(data.level > 0);
    }

    /// <summary>An item that has just risen looks as it did before.</summary>
    public void SetBeforeGrade()
    {
        if (ItemData != null)
            CommonUtil.SetGrade((GradeType)ItemData.grade, m_cRarityImage, addGrade: -1);
    }
}
