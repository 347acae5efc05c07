using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

public enum InfiniteTowerFloorState { None, Lock, TimeAttack }

/// <summary>One floor in the picture of a tower: its number, or a sign in place of that.</summary>
[Record]
public sealed class InfiniteTowerData
{
    const string LockIcon = "UI/UI_popup/popup_Icon_Lock_On_Off", ClockIcon = "UI/UI_InfiniteTower/Icon_Tower_Time";

    static readonly Color grey = new(0.5f, 0.5f, 0.5f);

    [Content] Text m_txtTowerNumber = null!;
    [Content] Image m_imgState = null!, m_imgFloor = null!;

    /// <param name="row">None where the tower has ended.</param>
    public void SetInfo(InfiniteTowerInfo? row, InfiniteTowerFloorState state, Sprite look, bool isCleared)
    {
        m_imgFloor.Show(row != null);
        if (row == null)
            return;
        m_imgFloor.Sprite = look;
        m_txtTowerNumber.Value = state == InfiniteTowerFloorState.None ? row.m_iFloorString.ToString() : "";
        m_txtTowerNumber.Color = isCleared ? grey : Color.White;
        if (state != InfiniteTowerFloorState.None)
            CommonUtil.SetIcon(state == InfiniteTowerFloorState.Lock ? LockIcon : ClockIcon, m_imgState);
        m_imgState.Show(state != InfiniteTowerFloorState.None);
    }
}
