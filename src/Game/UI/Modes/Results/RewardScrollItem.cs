using Engine.Core;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;

namespace Game.UI.Modes;

/// <summary>A reward as the row of a recycled list.</summary>
public sealed class RewardScrollItem : BaseScrollItem
{
    [Content] RewardItem m_cRewardItem;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver) =>
        m_cRewardItem.NoEffectSetInfo(data as RewardInfo, true);
}
