namespace Rules.Tables;

/// <summary>A skill of a hero, partner, spirit or monster.</summary>
public sealed class SkillInfo : BaseStandardContext
{
    public uint m_uNameStringTIDRef;
    public uint m_uDescStringTIDRef;
    public string m_szSkillIcon = "";
    public SkillType m_eSkillType;
    public SkillSequence m_eSequence;
    public int m_iSkillLv;
    public int m_iLevelMax;
    public int m_iLearnLv;
    public string m_szCastingMotion = "";
    public float m_fCastingLoopTime;
    [To(eTemplateType.eCommonEffect)] public string m_szAreaPreEffect = "";
    public string m_szMotionName = "";
    public float m_fSkillMotionSpeed;
    /// <summary>How near the target has to be, from body to body.</summary>
    public float m_fSkillUseRange;
    /// <summary>Times the attack.</summary>
    public float m_fDamage;
    // Seconds until it can be used for the first time, and then again.
    public float m_fPreCoolTime;
    public float m_fCoolTime;
    public uint m_uMissileTIDRef;
    // Whom a blow hits: in a sector or circle of a radius, or in a strip (QUAD) of a width and length. Missiles have
    // rows of their own.
    public GridType m_eGridType;
    public float m_fHitWidth;
    public float m_fHitRange;
    public float m_fHitHeight;
    /// <summary>Degrees of the area in front of who strikes; 360 is all round. A QUAD is a strip, and has none.</summary>
    public int m_iHitAngle;
    /// <summary>Whom the skill is for: a number of eSkillTargetType.</summary>
    public int m_iTargetType;
    public uint m_uConditionTIDRef;
    [To(eTemplateType.eCommonEffect)] public string m_szHitEffect = "";
    public uint m_uTermsOptionTIDRef;
    public uint m_uLinkSkillTIDRef;
    public float m_fDmgResValue;
    [To(eTemplateType.eStorage)] public uint m_uLearnItemMaterialTIDRef;
    public int m_iLearnMaterialNum;
    public int m_iLearnGold;
    public string m_szUICutScene = "";
    public bool m_bIsPhase1Use;
    public bool m_bIsPhase2Use;
    public bool m_bIsPhase3Use;
    [To(eTemplateType.eCommonEffect)] public string m_szTagEffect = "";
    /// <summary>How a monster comes to it: 0 runs there, 1 steps through the air, 2 leaps away first.</summary>
    public int m_iPreSkillAI;
}

public sealed class SkillTemplate : BaseStandardTemplate<SkillInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eSkill;
}
