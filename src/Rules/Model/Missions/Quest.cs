using Rules.Tables;

namespace Rules.Model;

/// <summary>A task that comes back each day, week or month, or with the guild. Throws when no table knows it.</summary>
public sealed class Quest : BaseMission, INetData<OvrinCommon.Quest>
{
    public Quest(OvrinCommon.Quest serverData)
    {
        ServerIdx = serverData.QuestIdx;
        UpdateData(serverData);
    }

    public QuestInfo QuestInfo { get; private set; }

    public QuestDivision Division { get; private set; }

    public QuestType QuestType => QuestInfo.m_eQuestType;

    public override uint TemplateId => QuestInfo.m_uID;

    public override int MaxValue => QuestInfo.m_iClearValue;

    public override string Shortcut => QuestInfo.m_szScene;

    public override MissionData.TabType Tab => MissionData.FindTabType(Division);

    public override bool IsActive => QuestInfo.m_bIsProgress;

    public override uint NameStringId => QuestInfo.m_uNameStringTIDRef;

    public override uint DescStringId => QuestInfo.m_uInfoStringTIDRef;

    public override string IconPath => QuestInfo.m_szIcon;

    public void UpdateData(OvrinCommon.Quest data)
    {
        if (data.QuestIdx != ServerIdx)
            return;
        var row = VezTemplateManager.Quest.FindContext((uint)data.QuestId, true)!;
        RewardInfo = new(row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue);
        QuestInfo = row;
        Division = (QuestDivision)data.Division;
        CurrentValue = data.ProcessValue;
        IsComplete = data.IsComplete;
    }

    public void SetAsComplete() => IsComplete = true;

    /// <summary>The quest begins anew, with its day, week or month.</summary>
    public void Reset()
    {
        CurrentValue = 0;
        IsComplete = false;
    }
}
