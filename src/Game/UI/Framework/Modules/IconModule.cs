/*
 * Fills one item slot. The SetIcon overloads turn a name id, a grade number, an IconData or a
 * reward row into the arguments of the five-argument one, which writes the widgets in one go.
 * SetMoneyIcon stands apart and only puts a picture on the image it is given. Clear drops the
 * widget references.
 */
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>An item in a slot: its picture before the ground of its grade, and what else there is a widget for.</summary>
[Record]
public sealed class IconModule
{
    public class IconData
    {
        public string iconPath = "";
        public GradeType eGradeType;
        public string name = "";
        public ItemAttribute eAttribute = ItemAttribute.NORMAL;
        public string count = "";
    }

    [Content] Image? m_cIcon, m_cGradeBG;
    [Content] Text? m_cItemName;
    [Content] GameObject? m_goSetIcon, m_goUniqueIcon;
    [Content] Text? m_cCountText;

    /// <summary>
    /// A slot can be filled again for another item: both markers are switched on or off and both
    /// texts overwritten, so no marker, name or count of the previous item stays.
    /// </summary>
    public void SetIcon(string iconPath, GradeType eGradeType, string name, ItemAttribute eAttribute, string count)
    {
        CommonUtil.SetIcon(iconPath, m_cIcon);
        CommonUtil.SetGrade(eGradeType, m_cGradeBG);
        if (m_goSetIcon)
            m_goSetIcon.SetActive(eAttribute == ItemAttribute.SET);
        if (m_goUniqueIcon)
            m_goUniqueIcon.SetActive(eAttribute == ItemAttribute.UNIQUE);
        if (m_cItemName)
            m_cItemName.Value = name;
        if (m_cCountText)
            m_cCountText.Value = count;
    }

    public void SetIcon(IconData data) =>
        SetIcon(data.iconPath, data.eGradeType, data.name, data.eAttribute, data.count);

    /// <summary>
    /// Has no count to give and passes an empty text, which also blanks a number left from an
    /// earlier item.
    /// </summary>
    public void SetIcon(string iconPath, GradeType eGradeType, uint nameID, ItemAttribute eAttribute) =>
        SetIcon(iconPath, eGradeType, TemplateExtension.GetText(nameID), eAttribute, "");

    /// <summary>
    /// The cast doesn't check the number: one that GradeType doesn't name goes on to
    /// CommonUtil.SetGrade as it is.
    /// </summary>
    public void SetIcon(string iconPath, int grade, string name, ItemAttribute eAttribute) =>
        SetIcon(iconPath, (GradeType)grade, name, eAttribute, "");

    public void SetIcon(string iconPath, int grade, uint nameID, ItemAttribute eAttribute) =>
        SetIcon(iconPath, (GradeType)grade, nameID, eAttribute);

    public void SetIcon(RewardInfoInfo info) =>
        SetIcon(info.m_szIcon, info.m_eGrade, info.m_uNameStringTIDRef, ItemAttribute.NORMAL);

    /// <summary>What rewards of the codex look like: only cash that is a bonus shows as cash.</summary>
    public static void SetMoneyIcon(MoneyType moneyType, Image? target)
    {
        var path = moneyType == MoneyType.CASH_BONUS ? "UI/UI_Icon/Icon_Cash" : "UI/UI_Icon/Icon_Gold";
        if (target)
            target.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>(path);
    }

    /// <summary>Lets go of its widgets.</summary>
    public void Clear()
    {
        // Only the references go; the objects keep what they show, and a later SetIcon finds no
        // label or marker to write to.
        m_cIcon = null;
        m_cGradeBG = null;
        m_cItemName = null;
        m_cCountText = null;
        m_goSetIcon = null;
        m_goUniqueIcon = null;
    }
}
