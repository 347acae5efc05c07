/*
 * Holds the plans of Zarn stages as rows: for which land, part, level and mode they are, and which
 * monsters come. Ordinary phases, the boss, special monsters and gimmicks each have their own
 * fields. Monsters are named by group, so one reference can bring several rows.
 */
namespace Rules.Tables;

/// <summary>A plan that a Zarn stage can have, and how many phases of monsters each of its triggers releases.</summary>
public sealed class ZarnSpawnInfo : BaseStandardContext
{
    public string m_szIngamePrefab = "";
    public uint m_uGroupID;
    public int m_iGroupChance;
    public ThemeMapType m_eMapType;
    public ZarnCategory m_eZarnCategory;
    public ZarnLevel m_eZarnLevel;
    public ModeType m_eModeType;
    public int m_iSpecialMobLimit;
    public int m_iSpecialMobChance;
    public uint m_uSpecialMonsterTGIDRef;
    /// <summary>
    /// Counts phases, not monsters. The row has eight groups for ordinary phases, so counts of 2,
    /// 2, 2 and 2 use them up.
    /// </summary>
    public int m_iTriggerSpawn1;
    public int m_iTriggerSpawn2;
    public int m_iTriggerSpawn3;
    public int m_iTriggerSpawn4;
    public uint m_uZarnMonsterTGIDRef1;
    public uint m_uZarnMonsterTGIDRef2;
    public uint m_uZarnMonsterTGIDRef3;
    public uint m_uZarnMonsterTGIDRef4;
    public uint m_uZarnMonsterTGIDRef5;
    public uint m_uZarnMonsterTGIDRef6;
    public uint m_uZarnMonsterTGIDRef7;
    public uint m_uZarnMonsterTGIDRef8;
    /// <summary>
    /// Kept apart from the eight ordinary groups, as the boss has its own trigger count and two
    /// further groups beside it.
    /// </summary>
    public uint m_uBossZarnMonsterTGIDRef;
    public int m_iBossTriggerSpawn;
    public uint m_uBossSubZarnMonsterTGIDRef1;
    public uint m_uBossSubZarnMonsterTGIDRef2;
    public int m_iGimmickChance;
    /// <summary>
    /// Matches ZarnGimmickInfo.m_uGimmickGroupID, not a row's id.
    /// </summary>
    public uint m_uZarnGimmickGroupIDRef;
}

public sealed class ZarnSpawnTemplate : BaseStandardTemplate<ZarnSpawnInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eZarnSpawn;
}
