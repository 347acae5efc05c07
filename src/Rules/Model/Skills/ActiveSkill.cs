using Rules.Fight;
using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// A skill that a hero or a creature uses by a button. It grows with skill points and can pass into the next one.
/// </summary>
public sealed class ActiveSkill : BaseDrawable, ISkillEntity, INetData<OvrinCommon.ActiveSkill>
{
    /// <summary>Throws when no table knows the skill.</summary>
    public ActiveSkill(OvrinCommon.ActiveSkill netData)
    {
        ServerIdx = netData.SkillIdx;
        UpdateData(netData);
        OwnerType = SkillData.FindOwnerType(TemplateId);
    }

    public long ServerIdx { get; }

    /// <summary>The skill's row. What the server names is the row of its growth, for skills that grow.</summary>
    public SkillInfo Context { get; private set; }

    public SkillGrowthInfo? GrowthInfo { get; private set; }

    /// <summary>0 until it is learned.</summary>
    public int Level { get; private set; }

    public PCSkillSet SkillSetType { get; private set; }

    public CharacterType OwnerType { get; }

    public bool IsEquipped { get; private set; }

    public bool IsUpdated { get; set; }

    public ActiveOptionInfo? Option1Info { get; private set; }

    public ActiveOptionInfo? Option2Info { get; private set; }

    public uint TemplateId => Context.m_uID;

    public int LevelMax => Context.m_iLevelMax;

    public SkillType SkillType => Context.m_eSkillType;

    public SkillData.DbType DbType => SkillData.FindDbType(OwnerType, PassiveSubType.NONE);

    public SkillData.TabType TabType => SkillData.FindSkillTabType(SkillSetType);

    public int SlotIndex => (int)SkillSetType;

    public PassiveSubType PassiveSubType => PassiveSubType.NONE;

    public bool IsOpened => Level > 0;

    public override uint NameStringId => Context.m_uNameStringTIDRef;

    public override uint DescStringId => Context.m_uDescStringTIDRef;

    public override string IconPath => Context.m_szSkillIcon;

    public uint GrowthInfoID => GrowthInfo?.m_uID ?? 0;

    /// <summary>Skill points for the next level.</summary>
    public int ConsumeSkillPoint => GrowthInfo?.m_iConsumeSkillPoint ?? 0;

    /// <summary>What it can pass into; known at its last level.</summary>
    public SkillInfo? NextTier =>
        VezTemplateManager.Skill.Collection.GetValueOrDefault(GrowthInfo?.m_uNextSkillTIDRef ?? 0);

    /// <summary>It has passed into this one from another.</summary>
    public bool IsTranscended =>
        VezTemplateManager.SkillGrowth.Collection.Values.Any(level => level.m_uNextSkillTIDRef == TemplateId);

    public uint LearnMaterialId => Context.m_uLearnItemMaterialTIDRef;

    public int LearnMaterialNeedNum => Context.m_iLearnMaterialNum;

    public void UpdateData(OvrinCommon.ActiveSkill netData)
    {
        if (netData.SkillIdx != ServerIdx)
            return;
        var set = (PCSkillSet)netData.SkillsetType;
        var growth = Grows(set)
            ? VezTemplateManager.SkillGrowth.Collection.GetValueOrDefault((uint)netData.SkillId)
            : null;
        Context = VezTemplateManager.Skill.FindContext(growth?.m_uSkillTIDRef ?? (uint)netData.SkillId, true)!;
        GrowthInfo = growth;
        SkillSetType = set;
        Level = netData.SkillLevel;
        IsEquipped = netData.EquipFlag;
        // 0 means that the option is as it was.
        if (netData.ActiveOption1Tid != 0)
            Option1Info = VezTemplateManager.ActiveOption.FindContext((uint)netData.ActiveOption1Tid);
        if (netData.ActiveOption2Tid != 0)
            Option2Info = VezTemplateManager.ActiveOption.FindContext((uint)netData.ActiveOption2Tid);
    }

    static bool Grows(PCSkillSet set) =>
        set is not (PCSkillSet.NONE or PCSkillSet.DODGE or PCSkillSet.DEFENCE or PCSkillSet.TAG);

    public SkillData.GrowthState GetSkillGrowthState(int ownerLevel)
    {
        if (Level == 0)
            return ownerLevel >= Context.m_iLearnLv ? SkillData.GrowthState.Acquirable : SkillData.GrowthState.Unusable;
        if (LevelMax == 1)
            return SkillData.GrowthState.Transcended;
        if (Level < LevelMax)
            return SkillData.GrowthState.Upgradable;
        return ownerLevel >= NextTier?.m_iLearnLv
            ? SkillData.GrowthState.Transcendible
            : SkillData.GrowthState.Upgraded;
    }

    /// <summary>By how much the sets and cores that a hero wears improve this skill, as a share.</summary>
    public float GetGrowthOptionValue(HeroData hero, GrowthOption optionType) =>
        SkillPower.OptionsOf(new(hero), hero.core_Equipped.Values)
            .Where(option => option.Skill == TemplateId && option.Kind == optionType)
            .Sum(option => option.Value);
}
