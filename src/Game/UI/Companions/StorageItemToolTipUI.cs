using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>A material, with how much there is of what is needed.</summary>
public sealed class StorageItemToolTipUI : ToolTipArea
{
    [Content] Image m_imgGrade, m_imgIcon;
    [Content] Text m_txtCount;
    [Content] Text? m_txtName;

    StorageInfo? m_cStorageInfo;

    protected override void Tell(PointerEvent e)
    {
        if (m_cStorageInfo is { } row)
            MessagePopupExtension.ToolTip(row.m_uNameStringTIDRef, row.m_uInfoStringTIDRef, row.m_szIcon, e);
    }

    /// <param name="id">Without such a row it is hidden.</param>
    public void SetInfo(uint id, int amount, int need) => SetInfo(id, CommonUtil.GetNeedText(amount, need));

    /// <inheritdoc cref="SetInfo(uint, int, int)"/>
    public void SetInfo(uint id, string count)
    {
        m_cStorageInfo = Tables.Storage.Collection.GetValueOrDefault(id);
        GameObject.SetActive(m_cStorageInfo != null);
        if (m_cStorageInfo == null)
            return;
        CommonUtil.SetIcon(m_cStorageInfo.m_szIcon, m_imgIcon);
        CommonUtil.SetGrade(m_cStorageInfo.m_eGrade, m_imgGrade);
        m_txtName.SetText(m_cStorageInfo.m_uNameStringTIDRef);
        m_txtCount.Value = count;
    }
}
