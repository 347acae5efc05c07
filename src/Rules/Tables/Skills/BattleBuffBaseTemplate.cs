/*
 * Holds the places for gifts in arenas, with the first delay and the later wait.
 */
namespace Rules.Tables;

/// <summary>A place in an arena where gifts appear.</summary>
public sealed class BattleBuffBaseInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public BuffNode m_eBuffNode;
    public string m_szBuffNodeCoordinate = "";
    /// <summary>
    /// Names a group of BattleBuffInfo rows, so one place can have several gifts to choose from.
    /// </summary>
    [ToGroup(eTemplateType.eBattleBuff)] public uint m_uBattleBuffTIDRef;
    public int m_iFirstRegenDelayTime;
    public int m_iRegenCoolTime;
}

public sealed class BattleBuffBaseTemplate : BaseStandardTemplate<BattleBuffBaseInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eBattleBuffBase;
}
