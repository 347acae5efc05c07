/*
 * Pairs a codex type, a grade and a number of collected things with a reward, and holds these rows
 * in a table that reports itself as eCodexReward.
 */
namespace Rules.Tables;

/// <summary>What a collection of so many things gives.</summary>
public sealed class CodexRewardInfo : BaseStandardContext
{
    public CodexType m_eCodexType;
    public GradeType m_eGradeType;
    public int m_iRewardOrder;
    public int m_iCollectValue;
    public CodexRewardType m_eCodexRewardType;
    public int m_iRewardValue;
}

public sealed class CodexRewardTemplate : BaseStandardTemplate<CodexRewardInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eCodexReward;
}
