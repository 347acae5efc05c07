using Rules.Tables;

namespace Rules.Model;

/// <summary>Skills of the hero and of the creature.</summary>
partial class HeroData
{
    /// <summary>The skills of the hero and of the creature together.</summary>
    public readonly List<ActiveSkill> ActiveSkillList = [];

    public readonly List<PassiveSkill> PassiveSkillList = [];
    public readonly List<PassiveSkill> MasterPassiveSkillList = [];
    public readonly List<PassiveSkill> Master2PassiveSkillList = [];
    public readonly List<RageSkill> RageSkillList = [];

    public int bought_skill_point;
    public int have_skill_point;
    public int invested_skill_point;

    /// <summary>Points that can be spent.</summary>
    public int GetAvailableSkillPoint() => have_skill_point + bought_skill_point;

    public ActiveSkill? GetActiveSkillData(PCSkillSet skillSet) => GetActiveSkillData(CharacterType.HERO, skillSet);

    public ActiveSkill? GetCreatureSkillData(PCSkillSet skillSet) => GetActiveSkillData(CharacterType.SPIRIT, skillSet);

    public ActiveSkill? GetActiveSkillData(CharacterType chrType, PCSkillSet setType) =>
        ActiveSkillList.Find(skill => skill.OwnerType == chrType && skill.SkillSetType == setType);

    /// <summary>The rage skill that is set into a place.</summary>
    public RageSkill? GetEquipPatternSkill(PCSkillSet eSkillType) =>
        RageSkillList.Find(skill => skill.SkillSetType == eSkillType);

    internal PassiveSkill? GetPassiveSkill(PassiveSubType tier, int slot) =>
        AllPassiveSkills.FirstOrDefault(skill => skill.PassiveSubType == tier && skill.SlotIndex == slot);

    public IEnumerable<PassiveSkill> AllPassiveSkills =>
        [.. PassiveSkillList, .. MasterPassiveSkillList, .. Master2PassiveSkillList];

    /// <summary>Dodge or defence, whichever the hero has chosen; for the hero or the creature.</summary>
    public ActiveSkill? GetEquippedSurvivalSkill(bool bHero)
    {
        var set = GetActiveSkillData(PCSkillSet.DODGE) is { IsEquipped: true } ? PCSkillSet.DODGE : PCSkillSet.DEFENCE;
        return bHero ? GetActiveSkillData(set) : GetCreatureSkillData(set);
    }

    public bool GetEquippedSurvivalSkillDefence() => GetActiveSkillData(PCSkillSet.DEFENCE) is { IsEquipped: true };

    // ---- What replies tell

    public void UpdateSkills(IEnumerable<OvrinCommon.ActiveSkill>? skills) => Each(skills, skill => UpdateSkill(skill));

    public void UpdateSkills(IEnumerable<OvrinCommon.PassiveSkill>? skills) =>
        Each(skills, skill => UpdateSkill(skill));

    /// <summary>Brings the skill of that owner and place up to date, or adds it.</summary>
    public ActiveSkill UpdateSkill(OvrinCommon.ActiveSkill skill)
    {
        var held = GetActiveSkillData(SkillData.FindOwnerType((uint)skill.SkillId), (PCSkillSet)skill.SkillsetType);
        if (held == null)
            ActiveSkillList.Add(held = new(skill));
        else
            held.UpdateData(skill);
        return held;
    }

    /// <summary>Brings the skill of that tier and slot up to date. All of them are there from the start.</summary>
    public PassiveSkill? UpdateSkill(OvrinCommon.PassiveSkill skill)
    {
        var row = VezTemplateManager.PassiveSkill.FindContext((uint)skill.SkillId, true)!;
        var held = GetPassiveSkill(row.m_ePassiveSubType, skill.PassiveSkillSlot);
        held?.UpdateData(skill);
        return held;
    }

    /// <summary>The answer to learning, raising, passing on or choosing a skill.</summary>
    public ISkillEntity? SetUpgradeSkill(OvrinCommon.ResUpgradeSkill resUpSkill)
    {
        if (resUpSkill is { SkillType: (int)SkillType.PASSIVE_SKILL, PassiveSkill: { } passive })
            return UpdateSkill(passive);
        return resUpSkill.ActiveSkill is { } active ? UpdateSkill(active) : null;
    }
}
