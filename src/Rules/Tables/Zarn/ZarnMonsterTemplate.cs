namespace Rules.Tables;

public sealed class ZarnMonsterInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public ThemeMapType m_eMapType;
    public uint m_uMonsterResourceTIDRef;
    public float m_fDelay;
    public int m_iSpawnAni;
}

public sealed class ZarnMonsterTemplate : BaseStandardTemplate<ZarnMonsterInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eZarnMonster;
}
