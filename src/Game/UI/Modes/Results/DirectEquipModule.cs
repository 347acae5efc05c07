using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>
/// Offers to put on at once what a stage has dropped, since it is better than what is worn. The cell DirectEquip is
/// one.
/// </summary>
public sealed class DirectEquipModule : BaseUIModule
{
    [Content] Text m_textItemName, m_textItemGrade, m_textOptionName, m_textOptionValue;
    [Content] Image m_imageItem, m_imageItemGrade;
    [Content] ExtendedButton m_button;
    ItemData? m_itemData;
    Action<long>? m_onClickEquip;

    /// <summary>Stays closed unless it gets both.</summary>
    /// <param name="onClickEquip">Gets the item's index.</param>
    public void OnEnter(ItemData? item, Action<long>? onClickEquip)
    {
        if (item == null || onClickEquip == null)
            return;
        m_itemData = item;
        m_onClickEquip = onClickEquip;
        OnEnter();
        m_textItemName.Value = TemplateExtension.GetText(item.context.m_uNameStringTIDRef);
        CommonUtil.SetIcon(item.context.m_szIcon, m_imageItem);
        CommonUtil.SetGrade((GradeType)item.grade, m_imageItemGrade, m_textItemGrade);
        ItemSetting.SetCompareValue(item, m_textOptionName, m_textOptionValue);
    }

    public override void OnDispose()
    {
        base.OnDispose();
        m_itemData = null;
        m_onClickEquip = null;
    }

    protected override void ConnectEventListener() => m_button.AddListener(OnClickEquipHandler);

    protected override void DisConnectEventListener() => m_button.RemoveListener(OnClickEquipHandler);

    void OnClickEquipHandler() => m_onClickEquip?.Invoke(m_itemData!.item_idx);
}
