/*
 * Holds the gifts of arenas, grouped for BattleBuffBaseInfo, with chance and condition.
 */
namespace Rules.Tables;

/// <summary>A gift that may appear in an arena.</summary>
public sealed class BattleBuffInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public int m_iBuffChance;
    /// <summary>
    /// Refers to its effect by text, not by a numeric id.
    /// </summary>
    [To(eTemplateType.eCommonEffect)] public string m_szBuffResource = "";
    public uint m_uConditionTIDRef;
}

public sealed class BattleBuffTemplate : BaseStandardTemplate<BattleBuffInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eBattleBuff;
}
