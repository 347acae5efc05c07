namespace Rules.Tables;

/// <summary>What a stage of the story gives, by hero.</summary>
public sealed class ScenarioRewardInfo : BaseStandardContext
{
    public uint m_uStorageTIDRef1;
    public int m_iValue1;
    public uint m_uStorageTIDRef2;
    public int m_iValue2;
}

public sealed class ScenarioRewardTemplate : BaseStandardTemplate<ScenarioRewardInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eScenarioReward;
}
