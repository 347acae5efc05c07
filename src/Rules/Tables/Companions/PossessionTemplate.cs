/*
 * Defines the spirits, one row for each grade, with their strength and the costs of summoning and
 * promotion. Rows of this table form a chain through m_uPromotionID, and each can lead to a group
 * of awakening steps.
 */
namespace Rules.Tables;

/// <summary>A spirit at one grade.</summary>
public sealed class PossessionInfo : BaseStandardContext
{
    public uint m_uPCTIDRef;
    public string m_szIconImage = "";
    public string m_szIconImagePopup = "";
    public uint m_uNameStringTIDRef;
    public GradeType m_eGradeType;
    public int m_iGradeNum;
    public PossessionType m_ePossessionType;
    public float m_fTime;
    public int m_iAttack;
    public int m_iDefence;
    public int m_iHealth;
    public bool m_bIsProgress;
    public bool m_bIsAwake;
    public uint m_uSummonStorageTIDRef1;
    public int m_iSummonValue1;
    public uint m_uSummonStorageTIDRef2;
    public int m_iSummonValue2;
    public uint m_uSummonStorageTIDRef3;
    public int m_iSummonValue3;
    public uint m_uSummonStorageTIDRef4;
    public int m_iSummonValue4;
    public int m_iSummonGold;
    public uint m_uPromotionStorageTIDRef;
    public int m_iPromotionValue;
    public int m_iPromotionGold;
    /// <summary>
    /// [To] is needed here, since "m_uPromotionID" has none of the endings that Reference.Of knows
    /// and would pass for a plain number. It names a row of this same table; 0 names none, so test
    /// for it before FindContext, which would warn and answer null.
    /// </summary>
    [To(eTemplateType.ePossession)] public uint m_uPromotionID;
    public GradeType m_e1stSkillGrade;
    public GradeType m_e2ndSkillGrade;
    public GradeType m_e3rdSkillGrade;
    /// <summary>
    /// A group despite its TIDRef ending: it is compared with PossessionAwakeInfo.m_uGroupID.
    /// </summary>
    [ToGroup(eTemplateType.ePossessionAwake)] public uint m_uPossessionAwakeTIDRef;
}

public sealed class PossessionTemplate : BaseStandardTemplate<PossessionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.ePossession;
}
