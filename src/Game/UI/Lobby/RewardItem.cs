using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Inventory;

namespace Game.UI.Lobby;

/// <summary>A reward in its slot, wherever there are any. Held, it tells what it is.</summary>
public sealed class RewardItem : Component, IPointerDown, IPointerUp
{
    [Content] Image? m_imgGrade;
    [Content] Text? m_txtGrade;
    [Content] Image m_imgIcon;
    [Content] Text? m_txtCount, m_textName;
    [Content] Image? m_imgSelect;
    RewardInfo? m_rewardInfo;
    bool m_isUseToolTip = true;

    /// <param name="data">None hides it.</param>
    public void SetInfo(RewardInfo? data, bool usetooltip)
    {
        GameObject.SetActive(data != null);
        if (data == null)
            return;
        (m_rewardInfo, m_isUseToolTip) = (data, usetooltip);
        SetIcon(data.Icon);
        SetName(data.Name);
        SetCount(data.Value);
        CommonUtil.SetGrade(data.Grade is GradeType.NONE ? GradeType.GRADE_NORMAL : data.Grade, m_imgGrade, m_txtGrade);
    }

    public void SetActive(bool isActive) => GameObject.SetActive(isActive);

    public void SetIcon(Sprite? sprite) => (m_imgIcon.Sprite, m_imgIcon.Enabled) = (sprite, sprite);

    public void SetName(string name)
    {
        if (m_textName)
            m_textName.Value = name;
    }

    /// <summary>Seen above 0.</summary>
    public void SetCount(int value)
    {
        if (!m_txtCount)
            return;
        m_txtCount.GameObject.SetActive(value > 0);
        m_txtCount.Value = value.ToString();
    }

    public void SetSelect(bool isActive)
    {
        if (m_imgSelect)
            m_imgSelect.GameObject.SetActive(isActive);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (m_rewardInfo == null || !m_isUseToolTip)
            return;
        if (m_rewardInfo.SavedType is RewardType.ITEMEQUIP or RewardType.ITEMRUNE or RewardType.ITEMCORE)
            MessagePopupExtension.ToolTip(m_rewardInfo.Name, e);
        else
            MessagePopupExtension.ToolTip(m_rewardInfo.Name, m_rewardInfo.ToolTip, m_rewardInfo.IconPath, e);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (m_isUseToolTip)
            VezUIManager.Instance.HidePopupUI(PopupUIType.MsgToolTip);
    }
}
