using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A piece of equipment, in a list or alone.</summary>
public sealed class InvenScrollItem : ThingTile
{
    /// <summary>The steps of the lesson that a click on a piece ends, and what follows each.</summary>
    static readonly (uint Ends, uint Begins, string At)[] lesson =
        [(15021, 15022, "0"), (15030, 15040, "0"), (15050, 15060, "1"), (15090, 15100, "0"), (15120, 15130, "0")];

    [Content] Text? m_txtRarity, m_cStrengthen, m_cDamageCompareUp, m_cDamageCompareDown, m_txtGapValue;
    [Content] GameObject? m_goPossessionUse, m_goItemGap;

    public ItemData? ItemData { get; private set; }

    public void SetInfo(ItemData? data) => SetInfo(data, null);

    /// <summary>Marks a piece that would give more than the worn one.</summary>
    public void CheckOptionGap(ItemData item) => CheckOptionGap(item, MidpointRounding.ToEven);

    internal void CheckOptionGap(ItemData item, MidpointRounding rounding)
    {
        var gain = item.isEquip ? 0 : OptionUtil.GetEquipMainOptionGap(item);
        m_goItemGap.Show(gain > 0);
        m_txtGapValue.SetText(CommonUtil.Amount(MathF.Round(gain, rounding)));
    }

    public override void OnPointerClick(PointerEvent e)
    {
        base.OnPointerClick(e);
        foreach (var (ends, begins, at) in lesson)
        {
            Tutorials.CheckEndTutorial(ends, TutoTermsType.BUTTON_CLICK, true);
            Tutorials.CheckStartTutorial(begins, TutoTermsType.BUTTON_CLICK, at);
        }
    }

    protected override void Draw(object? data)
    {
        if (data is not ItemData item)
            return;
        ItemData = item;
        Draw(item.item_idx, item.item_id, item.context.m_szIcon, (GradeType)item.grade, item.isLock, item.context.m_eAttribute);
        CommonUtil.SetGrade((GradeType)item.grade, targetTxt: m_txtRarity);
        ItemSetting.SetLevel(item, m_cStrengthen, frontPlus: true);
        ItemSetting.SetEquip(item, m_goUse);
        ItemSetting.SetPosseesionEquip(item, m_goPossessionUse);
        ItemSetting.SetDamageCompare(item, m_cDamageCompareUp, m_cDamageCompareDown);
        ShowNewGet(IsRow && VezBadgeManager.Instance.GetIsNewItem(item.item_idx));
    }
}
