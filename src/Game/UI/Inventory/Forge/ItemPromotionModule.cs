using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A piece at the top level rises to the next grade, for a material and gold.</summary>
public sealed class ItemPromotionModule : EnhanceBaseModule
{
    const uint NotForPromotion = 200020121, TooLittleMaterial = 207020053, NotAtTheTop = 207020054;
    const uint Promote = 207020044, KeepsHalf = 207020045;

    [Content] EnhanceMaterialItem m_materialItem;
    [Content] Text m_txtNeed_Material, m_txtMaterialName, m_txtItemGrade, m_nextGrade, m_cOptionName, m_cOptionValue, m_nextValue;

    /// <summary>Lies over it while the server is asked.</summary>
    [Content] GameObject m_goBlind;

    public void SetActiveBlind(bool isActive) => m_goBlind.SetActive(isActive);

    protected override void Draw(ItemData item)
    {
        var row = item.context;
        var held = MyHero.GetMaterialCount(row.m_uPromotionItemMaterialTIDRef);
        m_materialItem.SetInfo(row.m_uPromotionItemMaterialTIDRef);
        m_materialItem.SetBlind(held < row.m_iPromotionNeedValue);
        m_txtMaterialName.SetText(m_materialItem.MaterialName);
        m_txtNeed_Material.Value =
            CommonUtil.GetNeedText(Math.Min(held, row.m_iPromotionNeedValue), row.m_iPromotionNeedValue);
        m_btnConfirm.SetPrice(MoneyType.GOLD, row.m_iPromotionGold);
        SetActiveBlind(false);

        var next = Forge.Promoted(row) ?? row;
        var range = Tables.ItemOption.FindContext(next.m_uMainItemOptionTIDRef, true)!;
        var level = Forge.LevelPromoted(Forge.TopLevel);
        var least = Forge.ValueAt(next, OptionUtil.GetLeast(range), level);
        var most = Forge.ValueAt(next, range.m_fOption1stMax, level);
        CommonUtil.SetGrade((GradeType)item.grade, targetTxt: m_txtItemGrade);
        CommonUtil.SetGrade(next.m_eGrade, targetTxt: m_nextGrade);
        ItemSetting.SetMainOption(item, m_cOptionName, m_cOptionValue);
        var change = $"{least - item.MainValue:+#,0;-#,0} ~ {most - item.MainValue:+#,0;-#,0}";
        m_nextValue.Value = $"{least:n0} ~ {most:n0} <size=16>({change})</size>";
    }

    public void OnUpgrade()
    {
        if (Target is not { context: var row } item)
            return;
        var held = MyHero.GetMaterialCount(row.m_uPromotionItemMaterialTIDRef);
        if (Refuse.Briefly(item.grade >= (int)GradeType.GRADE_ANCIENT, Texts.NothingAboveAncient)
            || Refuse.Briefly(!Forge.CanBePromoted(row), NotForPromotion)
            || Refuse.Briefly(held < row.m_iPromotionNeedValue, TooLittleMaterial)
            || Refuse.Gold(row.m_iPromotionGold)
            || Refuse.Briefly(item.level < Forge.TopLevel, NotAtTheTop))
            return;
        Deal.AskToPay(Promote, KeepsHalf, MoneyType.GOLD, row.m_iPromotionGold, () => OnPromotionConfirmMessage(item));
    }

    void OnPromotionConfirmMessage(ItemData item)
    {
        SetActiveBlind(true);
        Web?.ReqItemPromotion(item.item_idx, item.context.m_iPromotionNeedValue);
    }
}
