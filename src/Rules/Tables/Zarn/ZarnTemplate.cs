namespace Rules.Tables;

/// <summary>A stage of Zarn.</summary>
public sealed class ZarnInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uOpenZarnTIDRef;
    public uint m_uOpenScenarioTIDRef;
    public ZarnCategory m_eZarnCategory;
    public ZarnLevel m_eZarnLevel;
    public ModeType m_eModeType;
    public int m_iLevel;
    public int m_iConsumeStamina;
    public uint m_uMonsterStatusTIDRef;
    public int m_iTimeLimit;
    public string m_szClearPopUpIcon = "";
    public uint m_uTitleStringTIDRef;
    public uint m_uNameStringTIDRef;
    public int m_iOfferPower;
    public StarTermsType m_eStarType1;
    public int m_iStarValue1;
    public StarTermsType m_eStarType2;
    public int m_iStarValue2;
    public int m_iHellOpenPoint;
    public int m_iExp;
    public int m_iGold;
    public int m_iHellPointMin;
    public int m_iHellPointMax;
    [Drawn] public uint m_uZarnRewardTIDRef;
    [ToGroup(eTemplateType.eRewardInfo)] public uint m_uRewardInfoTIDRef;
    public RewardType m_eFirstRewardType;
    [By(nameof(m_eFirstRewardType))] public uint m_uFirstRewardTIDRef;
    public int m_iFirstRewardValue;
    public int m_iRepeatNeedValue;
    public RewardType m_eRepeatRewardType;
    [By(nameof(m_eRepeatRewardType))] public uint m_uRepeatRewardTIDRef;
    public int m_iRepeatRewardValue;
    public uint m_uClearPopUpStringTIDRef;
    public string m_szClearContantPopUpIcon = "";
}

public sealed class ZarnTemplate : BaseStandardTemplate<ZarnInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eZarn;
}
