/*
 * Holds each level of each raid as a row: what opens it, what it costs, where it is fought and
 * what it gives. A row leads on to other tables by id or by group, among them RaidRandomInfo,
 * RaidRewardInfo and RaidMissionInfo. RaidTemplate itself only names its type.
 */
namespace Rules.Tables;

/// <summary>A level of a raid.</summary>
public sealed class RaidInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uGroupID;
    /// <summary>
    /// Points back into this same table, at the raid that opens this one; 999 is excepted and isn't
    /// the id of a raid.
    /// </summary>
    [To(eTemplateType.eRaid, Except = 999)] public uint m_uOpenRaidTIDRef;
    [To(eTemplateType.eZarn, Except = 999)] public uint m_uOpenZarnTIDRef;
    public string m_szCardResource = "";
    public string m_szCardEffect = "";
    public ContentType m_eContents;
    public RaidType m_eRaidType;
    public RaidLevel m_eRaidLevel;
    public int m_iConsumeRaidTicket;
    public int m_iTimeLimit;
    public uint m_uMonsterStatusTIDRef;
    public int m_iOfferPower;
    public uint m_uTitleStringTIDRef;
    public uint m_uNameStringTIDRef;
    public string m_szReadyPrefab = "";
    [In("Scene/")] public string m_szIngameScene = "";
    public string m_szIngamePrefab = "";
    public string m_szAudioPrefab = "";
    [Heard] public string m_szBGM = "";
    public uint m_uRewardInfoTGIDRef;
    public int m_iGold;
    public int m_iExp;
    public uint m_uRaidRewardTIDRef;
    [Drawn] public uint m_uRepeatGachaTGIDRef;
    public int m_iHiddenRate;
    /// <summary>
    /// Holds a group in spite of TIDRef in its name: match it with RaidRandomInfo.m_uGroupID, which
    /// several rows can share, not with a row's id.
    /// </summary>
    [ToGroup(eTemplateType.eRaidRandom)] public uint m_uNormalRaidRandomTIDRef;
    [ToGroup(eTemplateType.eRaidRandom)] public uint m_uHiddenRaidRandomTIDRef;
    public uint m_uRaidMissionTGIDRef;
}

public sealed class RaidTemplate : BaseStandardTemplate<RaidInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eRaid;
}
