/*
 * Holds tower floors as plain rows, each with its place in a tower, its limits, its rewards and
 * the scene it is played in. InfiniteTowerTemplate adds nothing but its type to
 * BaseStandardTemplate, which does the work of a table. A floor is described by main type, sub
 * type, difficulty and floor number together, so no one of these tells it apart.
 */
namespace Rules.Tables;

/// <summary>A floor of a tower.</summary>
public sealed class InfiniteTowerInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uOpenInfiniteTowerTIDRef;
    public int m_iOpenItemCount;
    public ContentType m_eContents;
    public InfiniteTowerMainType m_eInfiniteTowerMainType;
    public InfiniteTowerSubType m_eInfiniteTowerSubType;
    public int m_iDifficulty;
    public ModeType m_eModeType;
    public int m_iFloor;
    public int m_iFloorString;
    public int m_iOfferPower;
    public int m_iTimeLimit;
    public uint m_uConditionTIDRef;
    public int m_iDebuffUITime;
    public string m_szDebuffUIIcon = "";
    public float m_fDebuffUIValue;
    public uint m_uAquireKeyCount;
    public RewardType m_eClear1Reward;
    /// <summary>
    /// Means nothing without m_eClear1Reward, which decides what kind of thing the id names; change
    /// the two together.
    /// </summary>
    [By(nameof(m_eClear1Reward))] public uint m_uClear1RewardID;
    public int m_iClear1RewardCount;
    public RewardType m_eClear2Reward;
    /// <summary>
    /// Goes with m_eClear2Reward, not with the kind of the first reward, so the two rewards may be
    /// of different kinds.
    /// </summary>
    [By(nameof(m_eClear2Reward))] public uint m_uClear2RewardID;
    public int m_iClear2RewardCount;
    public float m_fDefeatAttBuff;
    public float m_fDefeatDefBuff;
    public float m_fDefeatHpBuff;
    public uint m_uMonsterStatusTIDRef;
    [In("Scene/")] public string m_szIngameScene = "";
    public string m_szIngamePrefab = "";
    public string m_szAudioPrefab = "";
    [Heard] public string m_szBGM = "";
}

public sealed class InfiniteTowerTemplate : BaseStandardTemplate<InfiniteTowerInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eInfiniteTower;
}
