using Engine.Core;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A slot of the list of rewards. Materials and soul stones of one kind gather in one.</summary>
public sealed class ListRewardItem : Component
{
    [Content] RewardItem m_rewardItem;
    [Content] EffectSpot m_effect;

    RewardInfo? m_rewardInfo;
    int m_rewardValue;

    public bool Takes(RewardInfo reward) => m_rewardInfo is not { } held
        || held.SavedType is RewardType.MATERIAL or RewardType.SOULSTONE
            && (held.SavedType, held.TemplateID) == (reward.SavedType, reward.TemplateID);

    public void SetInfo(RewardInfo reward)
    {
        m_rewardInfo = reward;
        m_rewardValue += reward.Value;
        GameObject.SetActive(true);
        m_rewardItem.SetInfo(reward, true);
        m_rewardItem.SetCount(m_rewardValue);
        m_effect.Play();
    }

    public void ClearInActiveReward()
    {
        m_rewardInfo = null;
        m_rewardValue = 0;
        GameObject.SetActive(false);
    }
}
