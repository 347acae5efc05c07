using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Something has risen to its next grade: what it was, what it is, and what it gives now.</summary>
public abstract class GradeResultPopupUI : UIPopup
{
    [Content] protected GameObject m_goResultPopup;
    [Content] protected Text m_txtMainOptionName, m_txtMainOptionValue;
    [Content] protected Image m_imgMainOptionGrade;
    [Content] protected List<RandomOptionItem> m_liCurrentOptions = [];
    [Content] EffectSpot m_goTargetEffect;
    [Content] Text ItemName, m_txtGradeBefore, m_txtGradeAfter;

    protected override void OnShowPopup(object? obj) => m_goResultPopup.SetActive(false);

    protected void ShowResult(uint name, GradeType grade)
    {
        m_goResultPopup.SetActive(true);
        m_goTargetEffect.Play();
        ItemName.SetText(name);
        SetCompareRarity(grade);
    }

    void SetCompareRarity(GradeType grade)
    {
        CommonUtil.SetGrade(grade, targetTxt: m_txtGradeBefore, addGrade: -1);
        CommonUtil.SetGrade(grade, targetTxt: m_txtGradeAfter);
    }
}
