/*
 * Holds the options that skills gain, with their levels and strength, and binds them to
 * eActiveOption.
 */
namespace Rules.Tables;

/// <summary>What a skill gains at some of its levels.</summary>
public sealed class ActiveOptionInfo : BaseStandardContext
{
    public uint m_uNameStringTIDRef;
    public uint m_uDescStringTIDRef;
    public string m_szSkillIcon = "";
    public int m_iNextLevel;
    public int m_iLevel;
    public int m_iLevelMax;
    /// <summary>
    /// A plain int, not an enum, so the compiler does not catch an unknown option.
    /// </summary>
    public int m_iActiveOption;
    public float m_fOptionValue;
}

public sealed class ActiveOptionTemplate : BaseStandardTemplate<ActiveOptionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eActiveOption;
}
