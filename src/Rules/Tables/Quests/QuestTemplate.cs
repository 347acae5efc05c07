/*
 * Holds missions with the value that clears them and a single reward. QuestDivision sorts them,
 * and QuestTemplate binds the rows to eQuest.
 */
namespace Rules.Tables;

/// <summary>A mission of the day, the week or the month.</summary>
public sealed class QuestInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uNameStringTIDRef;
    public uint m_uInfoStringTIDRef;
    public string m_szIcon = "";
    public QuestDivision m_eDivision;
    public QuestType m_eQuestType;
    public int m_iClearValue;
    public string m_szScene = "";
    public RewardType m_eRewardType;
    /// <summary>
    /// Read by m_eRewardType: the same number means one thing under MONEY and another under
    /// MATERIAL.
    /// </summary>
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iRewardValue;
    public bool m_bIsProgress;
}

public sealed class QuestTemplate : BaseStandardTemplate<QuestInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eQuest;
}
