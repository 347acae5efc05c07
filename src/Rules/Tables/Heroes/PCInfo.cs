/*
 * Holds the row of one character: its looks, base values, default gear, skills, and the points and
 * conditions tied to rage, blitz and tags. PCTemplate reads these rows and keeps them by m_uID.
 * The methods only look things up in the row: the named skill getters all go through GetSkillID,
 * and GetComboStackCondition picks one of three condition ids by the size of the combo.
 */
using System.Numerics;

namespace Rules.Tables;

/// <summary>A hero, its partner, or a form that a hero changes into.</summary>
public sealed class PCInfo
{
    /// <summary>
    /// The key in PCTemplate. GetBaseEquipInfo casts a CharacterConstant to uint and searches with
    /// it, so a hero's id has to equal the number of its constant.
    /// </summary>
    public uint m_uID;
    public CharacterConstant m_eCharacterConstant;
    public CharacterType m_eChangeType;
    public bool m_bIsPossession;
    /// <summary>
    /// Points at another row of this same table.
    /// </summary>
    [To(eTemplateType.ePC)] public uint m_uChangeTargetID;
    [In("Player/", "Monster/")] public string m_szModelFile = "";
    public float m_fScale;
    public float m_fLobbyScale;
    public int m_iDefaultAtk;
    public int m_iDefaultDef;
    public int m_iDefaultHp;
    public float m_fCriticalRate;
    public float m_fCriticalDamage;
    public float m_fDamageMin;
    public float m_fDamageMax;
    public float m_fAttackSpeed;
    public float m_fMoveSpeed;
    // Worn where nothing else is.
    [To(eTemplateType.eItemEquip)] public uint m_uiBaseWeaponID;
    [To(eTemplateType.eItemEquip)] public uint m_uiBaseHelmetID;
    [To(eTemplateType.eItemEquip)] public uint m_uiBaseClothID;
    [To(eTemplateType.eItemEquip)] public uint m_uiBaseGlovesID;
    [To(eTemplateType.eItemEquip)] public uint m_uiBaseShoesID;
    [To(eTemplateType.eItemEquip)] public uint m_uiBaseNecklaceID;
    [To(eTemplateType.eItemEquip)] public uint m_uiBaseRingID;
    [To(eTemplateType.eItemEquip)] public uint m_uiBaseDecoID;
    /// <summary>
    /// Twelve entries from 1 on match the keys SKILL1_BASIC to BLITZ_ATTACK; the two pattern
    /// skills, 13 and 14, lie beyond them.
    /// </summary>
    [Count(12, From = 1), To(eTemplateType.eSkill)]
    public Dictionary<PCSkillSet, uint> m_dicSkillTID = [];
    /// <summary>
    /// The 8 in new(8) only reserves room: the list is empty until it is filled, so check its count
    /// before using an index.
    /// </summary>
    [Count(8), To(eTemplateType.ePassiveSkill)] public List<uint> m_listPassiveSkillTIDRef = new(8);
    [Count(8), To(eTemplateType.ePassiveSkill)] public List<uint> m_listMaster1PassiveSkillTIDRef = new(8);
    [To(eTemplateType.eString)] public uint m_uiTIDClassNameRef;
    [To(eTemplateType.eString)] public uint m_uiTIDDescriptionRef;
    [Colour] public Vector4 m_v4DefaultRimlightColor;
    public Vector4 m_v4DefaultSpeRimInfo;
    public int m_iGetRagePerSec;
    public int m_iGetRageAttack;
    public int m_iGetRageSkill;
    public int m_iRageModeTime;
    public int m_iRagePointMax;
    public int m_iGetBlitzNormal;
    public int m_iGetBlitzRage;
    public int m_iBlitzPointMax;
    public int m_i1stTagPoint;
    /// <summary>
    /// Given for a combo of 1 or 2 tags; a combo of 0 gives the id 0 instead.
    /// </summary>
    public uint m_ui1stConditionTIDRef;
    public string m_s1stIcon = "";
    public uint m_ui1stDescStringTIDRef;
    public int m_i2stTagPoint;
    /// <summary>
    /// Given for a combo of 3 or 4 tags.
    /// </summary>
    public uint m_ui2stConditionTIDRef;
    public string m_s2stIcon = "";
    public uint m_ui2stDescStringTIDRef;
    public int m_i3stTagPoint;
    /// <summary>
    /// Given from 5 tags on, with no upper end.
    /// </summary>
    public uint m_ui3stConditionTIDRef;
    public string m_s3stIcon = "";
    public uint m_ui3stDescStringTIDRef;
    public uint m_uiChangeGuardianTIDRef;
    public uint m_uTutorialItemEquipTIDRef;
    public int m_iTutorialItemEquipValue;
    public uint m_uTutorialEnchantItemEquipTIDRef;
    public int m_iTutorialEnchantItemEquipValue;
    public int m_iAliveTime;
    public float m_fCoolTime;
    [In("Player/Texture/")] public string m_szTextureName = "";
    public float m_fNavMeshAgentRadius;
    public float m_fSpawnAniRotation;
    public string m_szAudioPrefab = "";
    [Heard] public string m_szWeaponSoundID = "";

    public uint GetTagSkillID() => GetSkillID(PCSkillSet.TAG);

    public uint GetSpecialDODSkillID() => GetSkillID(PCSkillSet.DODGE);

    public uint GetSpecialDFSkillID() => GetSkillID(PCSkillSet.DEFENCE);

    public uint GetBlitzSkillID() => GetSkillID(PCSkillSet.BLITZ_ATTACK);

    /// <summary>
    /// Returns 0 both for a skill set that the row lacks and for one stored with the id 0, but only
    /// the first is logged. Callers that ask for a set which a character may not have will
    /// therefore write an error each time.
    /// </summary>
    public uint GetSkillID(PCSkillSet eSkillSet)
    {
        if (m_dicSkillTID.TryGetValue(eSkillSet, out var skill))
            return skill;
        VezLogManager.Error("Invalid skill set ({0})", eSkillSet);
        return 0;
    }

    /// <summary>What the hero gets for coming in on a combo of so many tags.</summary>
    public uint GetComboStackCondition(int iComboStack) => iComboStack switch
    {
        0 => 0,
        <= 2 => m_ui1stConditionTIDRef,
        <= 4 => m_ui2stConditionTIDRef,
        _ => m_ui3stConditionTIDRef,
    };
}
