using Engine.Core;
using Engine.UI;
using Game.Model;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The money that a step of the day or a rank of the league brings.</summary>
public sealed class MoneyRow : Component
{
    [Content] List<Image> Reward = [];
    [Content] List<Text> Count = [];

    public static List<RewardInfo> Of(int gold, int cash, int honor) =>
    [
        .. new RewardInfo[] { new(MoneyType.GOLD, gold), new(MoneyType.CASH, cash), new(MoneyType.HONOR_POINT, honor) }
            .Where(one => one.Value != 0),
    ];

    public void Set(List<RewardInfo> rewards)
    {
        for (var i = 0; i < Reward.Count; i++)
        {
            Reward[i].Transform.Parent!.GameObject.SetActive(i < rewards.Count);
            if (i >= rewards.Count)
                continue;
            Reward[i].Sprite = rewards[i].Icon;
            Count[i].Value = rewards[i].Value.ToString("N0");
        }
    }
}
