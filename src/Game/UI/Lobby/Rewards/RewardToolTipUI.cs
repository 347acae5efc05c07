using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>Lets any widget tell of a reward while it is held.</summary>
public sealed class RewardToolTipUI : Component, IPointerDown, IPointerUp
{
    RewardInfo? m_rewardInfo;

    public void SetInfo(RewardInfo? rewardInfo) => m_rewardInfo = rewardInfo;

    public void OnPointerDown(PointerEvent e)
    {
        if (m_rewardInfo != null)
            MessagePopupExtension.ToolTip(m_rewardInfo.Name, m_rewardInfo.ToolTip, m_rewardInfo.IconPath, e);
    }

    public void OnPointerUp(PointerEvent e) => VezUIManager.Instance.HidePopupUI(PopupUIType.MsgToolTip);
}
