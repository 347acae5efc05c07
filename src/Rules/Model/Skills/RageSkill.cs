using Rules.Tables;

namespace Rules.Model;

/// <summary>A skill for the rage mode: bought or earned, set into one of two places, and enhanced with a material.</summary>
public sealed class RageSkill : BaseDrawable, ISkillEntity
{
    /// <summary>Throws when no table knows the skill at its level.</summary>
    public RageSkill(OvrinCommon.PatternSkill netData)
    {
        ServerIdx = netData.SkillIdx;
        UpdateRageSkill(netData);
    }

    /// <summary>A skill that the hero doesn't have yet.</summary>
    public RageSkill(PatternSkillInfo info) => PatternSkillContext = info;

    public long ServerIdx { get; }

    public PatternSkillInfo PatternSkillContext { get; private set; }

    /// <summary>The row of what it does in battle.</summary>
    public SkillInfo? Context => VezTemplateManager.Skill.FindContext(PatternSkillContext.m_uPatternSkillTIDRef);

    /// <summary>The row of the next level; none at the last. The levels have ids in a row.</summary>
    public PatternSkillInfo? NextLevel =>
        VezTemplateManager.PatternSkill.GetPatternSkillInfo(TemplateId + 1, Level + 1);

    public int Level { get; private set; }

    public PCSkillSet SkillSetType { get; private set; }

    public bool IsOpened { get; private set; }

    public bool IsUpdated { get; set; }

    public uint TemplateId => PatternSkillContext.m_uID;

    public int LevelMax => Context?.m_iLevelMax ?? 0;

    public SkillType SkillType => SkillType.PATTERN_SKILL;

    public CharacterType OwnerType => CharacterType.NONE;

    public SkillData.DbType DbType => SkillData.DbType.None;

    public SkillData.TabType TabType => SkillData.TabType.Rage;

    public int SlotIndex => (int)SkillSetType;

    public PassiveSubType PassiveSubType => PassiveSubType.NONE;

    public override uint NameStringId => Context?.m_uNameStringTIDRef ?? 0;

    public override uint DescStringId => Context?.m_uDescStringTIDRef ?? 0;

    public override string IconPath => Context?.m_szSkillIcon ?? "";

    public void UpdateRageSkill(OvrinCommon.PatternSkill netData)
    {
        if (netData.SkillIdx != ServerIdx)
            return;
        var level = netData.SkillLevel;
        PatternSkillContext = VezTemplateManager.PatternSkill.GetPatternSkillInfo((uint)netData.SkillId, level)
            ?? throw new KeyNotFoundException($"There is no rage skill {netData.SkillId} of level {level}");
        Level = level;
        SkillSetType = (PCSkillSet)netData.EquipSkillsetType;
        IsOpened = netData.Activated;
    }

    /// <summary>A skill that needn't be bought opens with its level. No reply tells of that.</summary>
    internal void OpenAt(int heroLevel) =>
        IsOpened |= !PatternSkillContext.m_bisBuy && PatternSkillContext.m_iOpenLv <= heroLevel;

    /// <summary>Whether the hero has what the next level takes.</summary>
    public bool GetIsUpgrageable(HeroData hero) => IsOpened && NextLevel != null
        && hero.GetMaterial(PatternSkillContext.m_uEnchantStorageTIDRef) is { } material
        && material.Count >= PatternSkillContext.m_iEnchantMaterialValue
        && hero.gold >= PatternSkillContext.m_iEnchantGold;
}
