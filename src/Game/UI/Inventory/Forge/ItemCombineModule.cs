using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Two pieces of one kind and grade, both at the top level, become one of the next grade.</summary>
public sealed class ItemCombineModule : WorkPanel
{
    const uint OtherKind = 207020077, OtherGrade = 207020076, NotForCombining = 200020122;
    const uint NoSecondPiece = 207020065, TakesSuch = 207090061;

    [Content] InvenScrollItem m_targetItem, m_cEquipMaterial;
    [Content] Image m_imgResult;
    [Content] Text m_txtItemName, m_txtMaterialItemName, m_txtCurrentGrade, m_txtResultGrade;
    [Content] GameObject m_gradeView, m_goNoTarget;

    ItemData? m_selectItemData => MyHero.GetItem(TargetIdx);
    ItemData? m_cSelectEquipMaterial => MyHero.GetItem(Chosen.FirstOrDefault());

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroInventoryCombine;

    /// <summary>The hero has a second piece for it, and the gold.</summary>
    public static bool IsPossibleWith(ItemData item) => IsReady(item)
        && item is { isLock: false, possession_Idx: 0 }
        && MyHero.gold >= item.context.m_iComposeGold
        && MyHero.item_inventory.Values.Any(other => Fits(item, other));

    /// <summary>Whether another piece could go into the combination.</summary>
    public static bool Fits(ItemData target, ItemData other) => other != target
        && IsReady(other)
        && InventoryScrollModule.IsSpare(other)
        && (other.context.m_eSubClass, other.grade) == (target.context.m_eSubClass, target.grade);

    static bool IsReady(ItemData item) => item is { level: >= Forge.TopLevel, grade: < (int)GradeType.GRADE_ANCIENT }
        && Forge.CanBeCombined(item.context);

    protected override void Begin(long idx)
    {
        var list = (InventoryScrollModule)List;
        list.SetTab(MyHero.GetItem(idx)!.context.m_eMainClass);
        list.SetSelectMode(InventoryScrollModule.SelectMode.ItemCombine);
        Aim(idx);
    }

    public override void OnRefresh()
    {
        var target = m_selectItemData;
        ShowPiece(target, m_targetItem, m_txtItemName);
        ShowPiece(m_cSelectEquipMaterial, m_cEquipMaterial, m_txtMaterialItemName);
        if (target != null && m_cSelectEquipMaterial == null)
            m_txtMaterialItemName.SetTextFormat(TakesSuch, CommonUtil.GetGradeText((GradeType)target.grade),
                CommonUtil.GetEquipTypeName(target.context.m_eSubClass), Forge.TopLevel);
        m_gradeView.SetActive(target != null);
        m_goNoTarget.SetActive(target == null);
        m_btnConfirm.interactable = target != null;
        m_btnConfirm.SetGrayedOut(m_cSelectEquipMaterial == null); // it still says what is missing
        m_btnConfirm.SetPrice(MoneyType.GOLD, m_cSelectEquipMaterial == null ? 0 : target!.context.m_iComposeGold);
        CommonUtil.SetGrade((GradeType)(target?.grade ?? 0), m_imgResult, target == null ? null : m_txtResultGrade, addGrade: 1);
        if (target != null)
            CommonUtil.SetGrade((GradeType)target.grade, targetTxt: m_txtCurrentGrade);

        static void ShowPiece(ItemData? item, InvenScrollItem tile, Text name)
        {
            tile.Show(item != null);
            tile.SetInfo(item);
            name.SetText(item == null ? "" : TemplateExtension.GetText(item.context.m_uNameStringTIDRef));
        }
    }

    /// <summary>A piece was clicked. The first after a result becomes the next target.</summary>
    public void SetEquipMaterial(ItemData item)
    {
        if (m_selectItemData is not { } target)
            Aim(item.item_idx);
        else if (item != target && !Refuse.Briefly(item.context.m_eSubClass != target.context.m_eSubClass, OtherKind)
            && !Refuse.Briefly(item.grade != target.grade, OtherGrade))
            ChooseOnly(item == m_cSelectEquipMaterial ? 0 : item.item_idx);
        ShowChoice();
    }

    public void ResetCombine()
    {
        Aim(0);
        ShowChoice();
    }

    public void OnClickCombine()
    {
        if (!CheckCombine())
            return;
        Tutorials.CheckEndTutorial(15130, TutoTermsType.BUTTON_CLICK, true);
        Web?.ReqComposeItem(TargetIdx, Chosen[0]);
    }

    bool CheckCombine() =>
        m_selectItemData is { level: >= Forge.TopLevel, grade: < (int)GradeType.GRADE_ANCIENT, context: var row }
        && !Refuse.If(!Forge.CanBeCombined(row) || !Forge.CanBeCombined(m_cSelectEquipMaterial?.context ?? row), NotForCombining)
        && !Refuse.If(m_cSelectEquipMaterial == null, NoSecondPiece)
        && !Refuse.Gold(row.m_iComposeGold);
}
