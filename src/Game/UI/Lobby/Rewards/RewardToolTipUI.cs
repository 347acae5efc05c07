using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>Lets any widget tell of a reward.</summary>
public sealed class RewardToolTipUI : ToolTipArea
{
    RewardInfo? m_rewardInfo;

    public void SetInfo(RewardInfo? rewardInfo) => m_rewardInfo = rewardInfo;

    protected override void Tell(PointerEvent e)
    {
        if (m_rewardInfo != null)
            MessagePopupExtension.ToolTip(m_rewardInfo.Name, m_rewardInfo.ToolTip, m_rewardInfo.IconPath, e);
    }
}
