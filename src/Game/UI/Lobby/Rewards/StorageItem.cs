using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>A material, or something to use up, in its slot.</summary>
public sealed class StorageItem : Component
{
    [Content] Image m_imgGrade, m_imgIcon;
    [Content] Text m_txtCount;
    /// <summary>Says that it is new.</summary>
    [Content] Image? m_imgBadge;
    [Content] Image? m_imgSelect, m_imgRarity;

    /// <summary>What the hero has of something.</summary>
    public void SetInfo(IStorable data)
    {
        CommonUtil.SetIcon(data.IconPath, m_imgIcon);
        CommonUtil.SetGrade(data.Grade, m_imgGrade);
        m_txtCount.Value = data.Count.ToString();
        SetNewActive(VezBadgeManager.Instance.GetIsNewStorage(data.ServerIdx));
        RewardItem.SetRarity(m_imgRarity, data.TemplateId);
    }

    /// <summary>Any amount of a row of the storage; without such a row it is hidden.</summary>
    public void SetInfo(uint tID, int count, bool isSelect)
    {
        var row = tID == 0 ? null : Tables.Storage.FindContext(tID);
        GameObject.SetActive(row != null);
        if (row == null)
            return;
        CommonUtil.SetIcon(row.m_szIcon, m_imgIcon);
        CommonUtil.SetGrade(row.m_eGrade, m_imgGrade);
        m_txtCount.Value = count.ToString();
        m_txtCount.Show(count != 0);
        SetSelectActive(isSelect);
    }

    public void SetSelectActive(bool isActive) => m_imgSelect.Show(isActive);

    public void SetNewActive(bool isActive) => m_imgBadge.Show(isActive);

    /// <summary>False leaves an empty slot.</summary>
    public void SetIconActive(bool isActive)
    {
        if (!isActive)
        {
            CommonUtil.SetGrade(GradeType.NONE, m_imgGrade);
            m_imgRarity.Show(false);
        }
        m_imgIcon.Show(isActive);
        m_txtCount.Show(isActive);
    }
}
