using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A material of a work: one that is needed, or one of several to choose from.</summary>
public sealed class EnhanceMaterialItem : Component
{
    [Content] Image m_imgGrade, m_imgIcon;
    [Content] Text m_txtCount;
    [Content] GameObject m_blindObject;
    [Content] Toggle? m_tglMaterial;

    Action<long>? m_action;
    long m_idx;

    public string MaterialName { get; private set; } = "";

    /// <param name="mat">None hides it.</param>
    /// <param name="callback">Hears the server's index when it is chosen.</param>
    public void SetInfo(IMaterial? mat, Action<long>? callback)
    {
        GameObject.SetActive(mat != null);
        if (mat == null)
            return;
        SetInfo(mat.TemplateId);
        m_idx = mat.ServerIdx;
        m_action = callback;
        if (m_tglMaterial)
            m_tglMaterial.IsOn = false;
    }

    /// <summary>A row of the storage table, with how many of it the hero has.</summary>
    public void SetInfo(uint TID)
    {
        var row = Tables.Storage.FindContext(TID);
        GameObject.SetActive(row != null);
        MaterialName = row == null ? "" : TemplateExtension.GetText(row.m_uNameStringTIDRef);
        if (row == null)
            return;
        CommonUtil.SetIcon(row.m_szIcon, m_imgIcon);
        CommonUtil.SetGrade(row.m_eGrade, m_imgGrade);
        CommonUtil.SetCount(MyHero.GetMaterialCount(TID), m_txtCount);
    }

    /// <summary>There is too little of it.</summary>
    public void SetBlind(bool isBlind) => m_blindObject.SetActive(isBlind);

    public void OnToggleSetEvent(bool isSelect)
    {
        if (isSelect)
            m_action?.Invoke(m_idx);
    }
}
