using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// A card with all there is to know about one thing, and what can be done with it. Widgets that its template lacks are
/// left out.
/// </summary>
public abstract class BasePreviewModule : ModulePopup
{
    [Content] protected Text? m_txtTitle, m_txtItemName, m_txtItemGrade, m_txtItemType, m_txtItemLevel;
    [Content] protected Text? m_txtMainOptionName, m_txtMainOptionValue;
    [Content] protected Image? m_imgMainOptionGrade;
    [Content] protected ExtendedButton? m_btnEntityLock;
    [Content] Image? m_imgLock;

    [Content] RangeToolTip? m_goMainOption;

    /// <summary>This is the card for what is worn.</summary>
    [Content] protected bool m_isEquiped;

    /// <summary>Such a card opens at the far left, so that both can be compared.</summary>
    public bool IsForWorn => m_isEquiped;

    public virtual void OnClickItemLock() { }

    protected void ShowMainOptionRange(string range)
    {
        if (m_goMainOption)
            m_goMainOption.Words = range;
    }

    /// <param name="grade">NONE for what has no grades.</param>
    protected void ShowHead(uint name, GradeType grade, string type, bool isLock)
    {
        CommonUtil.SetName(name, m_txtItemName);
        m_txtItemGrade.Show(grade != GradeType.NONE);
        if (grade != GradeType.NONE)
            CommonUtil.SetGrade(grade, targetTxt: m_txtItemGrade);
        m_txtItemType.SetText(type);
        CommonUtil.SetLockIcon(isLock, m_imgLock);
    }

    protected void ShowHead(RuneData rune)
    {
        const uint runeText = 2019;
        ShowHead(rune.context.m_uNameStringTIDRef, (GradeType)rune.grade, TemplateExtension.GetText(runeText), rune.isLock);
        RuneSetting.SetRuneMainValue(rune, m_txtMainOptionName, m_txtMainOptionValue, m_imgMainOptionGrade);
        ShowMainOptionRange(RuneSetting.GetMainOptionRange(rune));
    }

    protected void ShowHead(Costume costume)
    {
        ShowHead(costume.nameStringID, (GradeType)costume.Grade, TemplateExtension.GetText(Texts.Costume), costume.IsLock);
        CostumeSetting.SetMainOption(costume, m_txtMainOptionName, m_txtMainOptionValue);
        m_imgMainOptionGrade.Show(false);
        ShowMainOptionRange(CostumeSetting.GetMainOption(costume) is { } row
            ? OptionUtil.GetRangeString(row.m_eOptionType, row.m_fOptionGrade1stValue, row.m_fOptionGrade1stValue)
            : "");
    }
}
