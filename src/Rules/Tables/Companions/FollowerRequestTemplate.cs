/*
 * Defines the errands for followers, with their time, cost and up to six rewards. The rewards are
 * numbered pairs of an id and a value, and each pair belongs together.
 */
namespace Rules.Tables;

/// <summary>An errand that followers can be sent on.</summary>
public sealed class FollowerRequestInfo : BaseStandardContext
{
    public int m_iRequestChance;
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public string m_szImage = "";
    public int m_iRequestTime;
    public int m_iCompleteCash;
    /// <summary>
    /// Reference.Of drops the closing digit, so all six ids point to RandomBoxMaterial. An id of 0
    /// names nothing, which leaves that pair without a reward box.
    /// </summary>
    public uint m_uRewardRandomBoxMaterialTIDRef1;
    public int m_iRewardValue1;
    public uint m_uRewardRandomBoxMaterialTIDRef2;
    public int m_iRewardValue2;
    public uint m_uRewardRandomBoxMaterialTIDRef3;
    public int m_iRewardValue3;
    public uint m_uRewardRandomBoxMaterialTIDRef4;
    public int m_iRewardValue4;
    public uint m_uRewardRandomBoxMaterialTIDRef5;
    public int m_iRewardValue5;
    public uint m_uRewardRandomBoxMaterialTIDRef6;
    public int m_iRewardValue6;
}

public sealed class FollowerRequestTemplate : BaseStandardTemplate<FollowerRequestInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eFollowerRequest;
}
