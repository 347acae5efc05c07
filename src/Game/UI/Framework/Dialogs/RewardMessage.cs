using Rules.Model;

namespace Game.UI.Framework;

/// <summary>Several things that the player has got.</summary>
public sealed class RewardMessage() : BaseMessage(PopupUIType.MsgReward)
{
    public IEnumerable<RewardInfo> Rewards = [];
}
