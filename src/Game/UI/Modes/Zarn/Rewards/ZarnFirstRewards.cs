using Engine.Core;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>What first clears bring on one map: the one that matters now, and a drawer with all of them.</summary>
[Record]
public sealed class ZarnFirstRewards
{
    [Content] ZarnRewardItem m_ZarnRewardItemFirst;
    [Content] List<ZarnRewardItem> m_listZarnRewardItem = [];
    [Content] GameObject m_ZarnRewardPosition, m_FirstRewardBadge;

    public bool IsOpen
    {
        get => m_ZarnRewardPosition.ActiveSelf;
        set => m_ZarnRewardPosition.SetActive(value);
    }

    public void SetInfo(List<ZarnInfo> stages)
    {
        var quests = stages.ConvertAll(MyHero.GetZarnRewardQuest);
        foreach (var (i, row) in m_listZarnRewardItem.Index())
            row.SetInfo(quests.ElementAtOrDefault(i));
        var rewarding = quests.FindAll(quest => quest.ZarnContext.m_eFirstRewardType != RewardType.NONE);
        var due = rewarding.FindLast(quest => quest is { isRepeatComplate: true, isFirstComplate: false });
        var next = rewarding.Find(quest => !quest.isRepeatComplate);
        m_ZarnRewardItemFirst.SetInfo(due ?? next ?? rewarding.LastOrDefault());
        m_FirstRewardBadge.SetActive(due != null);
    }
}
