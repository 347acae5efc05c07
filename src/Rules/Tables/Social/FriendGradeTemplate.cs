namespace Rules.Tables;

/// <summary>How old a friendship is, and what its gifts are worth.</summary>
public sealed class FriendGradeInfo : BaseStandardContext
{
    public string m_szIcon = "";
    public uint m_uRelationStringTIDRef;
    public FriendGradeType m_eFriendGradeType;
    public int m_iMaintainDate;
    public int m_iGold;
    public int m_iFriendPoint;
}

public sealed class FriendGradeTemplate : BaseStandardTemplate<FriendGradeInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eFriendGrade;
}
