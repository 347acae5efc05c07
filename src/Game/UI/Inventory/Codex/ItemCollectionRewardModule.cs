using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>A reward of the codex, and what it takes.</summary>
public sealed class ItemCollectionRewardModule : BaseScrollItem
{
    const uint SoManyOfGrade = 216001008;

    [Content] RewardItem m_reward;
    [Content] Text m_txtRewardText, m_txtRewardValue;
    [Content] GameObject m_goRewardGetIcon;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not CollectionRewardDataSet.RewardData { RewardInfo: var row } step)
            return;
        var (type, id, amount) = CollectionRewardDataSet.RewardOf(row, MyHero.Type);
        var reward = new RewardInfo(type, id, 0);
        m_reward.SetInfo(reward, true);
        m_txtRewardValue.Value = amount > 0 ? $"{reward.Name} {amount:n0}" : reward.Name;
        m_txtRewardText.SetTextFormat(SoManyOfGrade, CommonUtil.GetGradeText(row.m_eGradeType), row.m_iCollectValue);
        m_goRewardGetIcon.SetActive(step.IsComplate);
    }
}
