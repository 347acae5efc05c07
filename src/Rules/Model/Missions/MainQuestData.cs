using Rules.Tables;

namespace Rules.Model;

/// <summary>One task of the line that leads a player through the game.</summary>
public sealed class MainQuestData(MainQuestInfo row) : BaseNetData
{
    public readonly MainQuestInfo MainQuestContext = row;
    public int currentValue;
    public bool isComplete;

    public int ClearValue => MainQuestContext.m_iClearValue;

    public int questId => (int)MainQuestContext.m_uID;

    public int questStep => MainQuestContext.m_iStep;

    public int nextQuestId => (int)MainQuestContext.m_uNextMainQuestTIDRef;

    public int achieveType => (int)MainQuestContext.m_eAchieveType;

    public List<RewardInfo> GetRewardInfoList()
    {
        var row = MainQuestContext;
        List<RewardInfo> rewards = [new(row.m_eRewardType1, row.m_uRewardTIDRef1, row.m_iRewardValue1)];
        if (row.m_eRewardType2 != RewardType.NONE && row.m_iRewardValue2 != 0)
            rewards.Add(new(row.m_eRewardType2, row.m_uRewardTIDRef2, row.m_iRewardValue2));
        return rewards;
    }

    internal void Complete()
    {
        currentValue = ClearValue;
        isComplete = true;
    }
}
