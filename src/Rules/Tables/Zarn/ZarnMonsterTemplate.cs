namespace Rules.Tables;

/// <summary>A monster of a phase in which Zarn's monsters come.</summary>
public sealed class ZarnMonsterInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public ThemeMapType m_eMapType;
    public uint m_uMonsterResourceTIDRef;
    public float m_fDelay;
    /// <summary>The clip that it comes with: a number of eSpawnType.</summary>
    public int m_iSpawnAni;
}

public sealed class ZarnMonsterTemplate : BaseStandardTemplate<ZarnMonsterInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eZarnMonster;
}
