/*
 * Defines the buffs of followers, grouped so that one follower's rows share a group id and differ
 * by grade.
 */
namespace Rules.Tables;

/// <summary>What a follower does for its hero at a grade.</summary>
public sealed class FollowerBuffInfo : BaseStandardContext
{
    /// <summary>
    /// Matches FollowerBaseInfo.m_uFollowerBuffTIDRef. It may repeat from row to row, whereas m_uID
    /// has to be unique or loading throws MultipleIDFound.
    /// </summary>
    public uint m_uGroupID;
    public GradeType m_eGrade;
    public OptionType m_eOption;
    public float m_fValue;
    public string m_szOptionIcon = "";
    public uint m_uOptionStringTIDRef;
    public uint m_uTermsOptionTIDRef;
    public uint m_uConditionTIDRef;
    public uint m_uSkillTIDRef;
    public string m_szTermsOptionIcon = "";
    public uint m_uConditionStringTIDRef;
    /// <summary>
    /// The digit in the middle of the name does no harm: Reference.Of trims digits at the end only,
    /// and still finds "String" before TIDRef.
    /// </summary>
    public uint m_u1stToolTipTitieStringTIDRef;
    public uint m_u2ndToolTipTitieStringTIDRef;
}

public sealed class FollowerBuffTemplate : BaseStandardTemplate<FollowerBuffInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eFollowerBuff;
}
