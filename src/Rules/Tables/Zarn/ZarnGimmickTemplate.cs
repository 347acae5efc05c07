namespace Rules.Tables;

/// <summary>A monster that comes into a Zarn stage at its trap.</summary>
public sealed class ZarnGimmickInfo : BaseStandardContext
{
    public uint m_uMonsterResourceTIDRef;
    public uint m_uGimmickGroupID;
    public int m_iGroupChanceCheck;
    [To(eTemplateType.eString)] public uint m_uStringTIDNameRef;
}

public sealed class ZarnGimmickTemplate : BaseStandardTemplate<ZarnGimmickInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eZarnGimmick;
}
