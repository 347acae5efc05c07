namespace Rules.Tables;

/// <summary>A level of heroes, or a master level.</summary>
public sealed class PCLevelInfo
{
    public uint m_uiID;
    public LevelType m_eLevelType;
    public int m_iLevel;
    /// <summary>Experience from this level to the next.</summary>
    public uint m_uiNextExp;
    public int m_iAddGrowlPoint;
    /// <summary>The most stamina that a hero of this level has.</summary>
    public int m_iStamina;
    public int m_iAttack;
    public int m_iDefence;
    public int m_iHealth;
    public string m_szBadgeResource = "";

    /// <summary>Experience of all rows before this one in the file.</summary>
    [Computed] public long m_lNeedExpTotal;
}
