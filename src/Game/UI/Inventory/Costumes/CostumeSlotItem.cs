using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A small card of a costume. Marks that its template lacks are left out.</summary>
public sealed class CostumeSlotItem : Component
{
    [Content] Image m_cIconImage;
    [Content] Image? m_cGradeImage;
    [Content] List<GameObject> m_listStarGrade = [];
    [Content] GameObject? m_goUnique, m_goSet, m_goLock, m_goUse;

    /// <summary>The costume that it shows; 0 for none.</summary>
    public long m_lItemIDX { get; private set; }

    public uint m_uItemTID { get; private set; }

    /// <param name="data">None hides the card.</param>
    public void SetCostume(Costume? data)
    {
        GameObject.SetActive(data != null);
        if (data == null)
            return;
        m_lItemIDX = data.CostumeIdx;
        m_uItemTID = (uint)data.CostumeId;
        SetSpriteIcon(data.iconPath);
        SetSprtieGrade((GradeType)data.Grade);
        m_goUnique.Show(data.context.m_eItemAttribute == ItemAttribute.UNIQUE);
        m_goSet.Show(data.context.m_eItemAttribute == ItemAttribute.SET);
        SetStarGrade(data.Awake);
    }

    public void OnDispose()
    {
        m_lItemIDX = 0;
        GameObject.SetActive(false);
    }

    public void SetStarGrade(int grade)
    {
        for (var i = 0; i < m_listStarGrade.Count; i++)
            m_listStarGrade[i].SetActive(i < grade);
    }

    public void SetSpriteIcon(string path)
    {
        if (path != "")
            CommonUtil.SetIcon(path, m_cIconImage);
    }

    public void SetSprtieGrade(GradeType grade)
    {
        if (grade != GradeType.NONE)
            CommonUtil.SetGrade(grade, m_cGradeImage);
    }

    public void SetLock(bool isLock) => m_goLock.Show(isLock);

    public void SetUse(bool isUse) => m_goUse.Show(isUse);
}
