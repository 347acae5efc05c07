/*
 * Describes a league in one row of plain fields, from tickets, matching and times to points,
 * honor, scene and music. BattleTemplate binds this row type to the table eBattle and inherits the
 * rest of its behavior.
 */
namespace Rules.Tables;

/// <summary>A league: the duel, the live duel, the team arena, and what their matches are played by.</summary>
public sealed class BattleInfo : BaseStandardContext
{
    public ContentType m_eContentType;
    public BattleType m_eBattleType;
    public int m_iMaxPlayer;
    public uint m_uOpenZarnTIDRef;
    public int m_iTicketMax;
    public TicketChargeType m_eTicketChargeType;
    public int m_iTicketChargeLimit;
    public int m_iTicketRegenTime;
    public int m_iTicketRegenValue;
    public int m_iConsumeTicket;
    public int m_iChargeCash;
    public int m_iChargeValue;
    public int m_iMatchRange;
    public MatchExtendType m_eMatchExtendType;
    public int m_iMatchExtendValue;
    public int m_iWaitSec;
    public int m_iLoading;
    public int m_iViewWait;
    public int m_iPlayTime;
    /// <summary>
    /// The number is a plain uint, so only the attribute ties it to eBattleBuffBase; the compiler
    /// doesn't check that such an entry exists.
    /// </summary>
    [ToGroup(eTemplateType.eBattleBuffBase)] public uint m_uBattleBuffBaseTIDRef;
    public float m_fBattleHPValue;
    public float m_fBattleATKValue;
    public int m_iRankPointFormulaFactor;
    public int m_iWinMin;
    public int m_iLoseMin;
    public int m_iWinningStreak;
    public int m_iMaxWinningStreak;
    public int m_iWinHonor;
    public int m_iLoseHonor;
    public int m_iDrawHonor;
    public int m_iPlacementMatch;
    public float m_fPlacementRankPointValue;
    public int m_iResignCount;
    public int m_iResignCountMax;
    public int m_iResignPenaltyTime;
    /// <summary>
    /// This and the other texts start as "" instead of null, so a row in which nothing sets them
    /// still reads as empty text.
    /// </summary>
    [In("Scene/")] public string m_szIngameScene = "";
    public string m_szIngamePrefab = "";
    public string m_szAudioPrefab = "";
    [Heard] public string m_szBGM = "";
}

public sealed class BattleTemplate : BaseStandardTemplate<BattleInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eBattle;
}
