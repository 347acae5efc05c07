using System.Numerics;
using Rules.Fight;

namespace Rules.Tables;

/// <summary>A monster, a follower's body or another actor that is no hero.</summary>
public sealed class MonsterResInfo
{
    public uint m_uiID;
    [In("Monster/")] public string m_szModelFile = "";
    /// <summary>Under this name stand its animation events, effects and sounds.</summary>
    public string m_szSheetName = "";
    [In("Monster/Texture/")] public string m_szTextureName = "";
    public string m_szIconIMG = "";
    [To(eTemplateType.eString)] public uint m_uiStringTIDNameRef;
    public MonsterType m_eMonsterType;
    [Heard] public string m_szWeaponSoundID = "";
    /// <summary>Seconds that it lives; 0 for as long as it can.</summary>
    [Whole] public float m_fAliveTime;
    [To(eTemplateType.eCommonEffect)] public string m_szSummonEffect = "";
    /// <summary>A number of <see cref="eMobDmgMotion"/>.</summary>
    public int m_iDamageMotion;
    // Its share of the attack, defence and health that the stage gives.
    public float m_fAbilityAT;
    public float m_fAbilityDF;
    public float m_fAbilityHP;
    /// <summary>1 turns to its target.</summary>
    public int m_iUseRotate;
    [Signed] public float m_fNatkHitRange;
    [Signed] public float m_fNatkUseRange;
    /// <summary>How often the first of its normal attacks is chosen.</summary>
    [Whole(0.001f)] public float m_fNatk1Chance;
    public float m_fAttackSpeed;
    public float m_fAttackCycleTime;
    public float m_fSkillCycleTime;
    public float m_fMoveSpeed;
    public float m_fSightRange;
    public float m_fScale;
    public float m_fLobbyScale;
    /// <summary>A number of <see cref="eMonsterAI"/>.</summary>
    public int m_iAIType;
    public uint m_uiNormalAttackMissileTIDRef;
    public uint m_uiConditionTIDRef;
    /// <summary>So many more skills are drawn for it between the two ids.</summary>
    public int m_iEliteMonsterSkillNum;
    [To(eTemplateType.eSkill)] public uint m_uiEliteSkillIDMin;
    [To(eTemplateType.eSkill)] public uint m_uiEliteSkillIDMax;
    [Count(MonsterResourceTemplate.m_iMaxSkillCount)]
    public uint[] m_arrSkillTIDRef = new uint[MonsterResourceTemplate.m_iMaxSkillCount];
    [Colour] public Vector4 m_v4DefaultRimlightColor;
    public Vector4 m_v4DefaultSpeRimInfo;
    public float m_fNavMeshAgentRadius;

    public bool CanBePushed => (eMobDmgMotion)m_iDamageMotion is
        eMobDmgMotion.eDmgMotionAll or eMobDmgMotion.eDmgMotionAllExceptNor or eMobDmgMotion.eDmgMotionBack;

    public bool CanFall => (eMobDmgMotion)m_iDamageMotion is
        eMobDmgMotion.eDmgMotionAll or eMobDmgMotion.eDmgMotionAllExceptNor or eMobDmgMotion.eDmgMotionDown;
}
