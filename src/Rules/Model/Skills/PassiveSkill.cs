/*
 * Holds one passive skill as the server last reported it, joined to its table row, and judges
 * whether it can be raised. The constructor and later replies both go through UpdateData, which
 * swaps the row, level, slot and option; names, icon, costs and limits are read from that row.
 * GetSkillGrowthState fetches the skill one tier below in the same slot from the hero and lets
 * CanRise decide.
 */
using Rules.Tables;

namespace Rules.Model;

/// <summary>A skill that always works, in one of three tiers. Its option counts as the server sent it, at level 0 too.</summary>
public sealed class PassiveSkill : BaseDrawable, ISkillEntity, INetData<OvrinCommon.PassiveSkill>
{
    /// <summary>Throws when no table knows the skill.</summary>
    public PassiveSkill(OvrinCommon.PassiveSkill netData)
    {
        // Has to come before UpdateData, which drops a record whose index differs from this one.
        ServerIdx = netData.SkillIdx;
        UpdateData(netData);
    }

    public long ServerIdx { get; }

    public PassiveSkillInfo Context { get; private set; }

    /// <summary>0 until it is learned.</summary>
    public int Level { get; private set; }

    public int SlotIndex { get; private set; }

    public OptionType OptionType { get; private set; }

    public float OptionValue { get; private set; }

    public bool IsUpdated { get; set; }

    public uint TemplateId => Context.m_uID;

    public int LevelMax => Context.m_iLevelMax;

    public SkillType SkillType => SkillType.PASSIVE_SKILL;

    public PCSkillSet SkillSetType => PCSkillSet.NONE;

    public CharacterType OwnerType => CharacterType.NONE;

    /// <summary>
    /// Follows the tier, while TabType follows attack or defence, so skills of different tiers can
    /// share a tab.
    /// </summary>
    public SkillData.DbType DbType => SkillData.FindDbType(PassiveSubType);

    public SkillData.TabType TabType => SkillData.FindSkillTabType(PassiveType);

    public PassiveSubType PassiveSubType => Context.m_ePassiveSubType;

    public PassiveType PassiveType => Context.m_ePassiveType;

    public bool IsOpened => Level > 0;

    public override uint NameStringId => Context.m_uNameStringTIDRef;

    public override uint DescStringId => Context.m_uDescStringTIDRef;

    public override string IconPath => Context.m_szSkillIcon;

    public int ConsumeGold => Context.m_iConsumeGold;

    public int LearnMasterLv => Context.m_iMasterLevel;

    /// <summary>
    /// Leaves IsUpdated as it was; a record of another skill changes nothing.
    /// </summary>
    public void UpdateData(OvrinCommon.PassiveSkill netData)
    {
        if (netData.SkillIdx != ServerIdx)
            return;
        // Looked up first, so that if it throws, level, slot and option keep their old values.
        Context = VezTemplateManager.PassiveSkill.FindContext((uint)netData.SkillId, true)!;
        Level = netData.SkillLevel;
        SlotIndex = netData.PassiveSkillSlot;
        OptionType = (OptionType)netData.OptionType;
        OptionValue = netData.OptionValue;
    }

    /// <summary>Acquirable or not.</summary>
    public SkillData.GrowthState GetSkillGrowthState(HeroData hero, int iOwnerLevel, int iOwnerMasterLevel) =>
        CanRise(hero.GetPassiveSkill(PassiveSubType - 1, SlotIndex), iOwnerLevel, iOwnerMasterLevel)
            ? SkillData.GrowthState.Acquirable
            : SkillData.GrowthState.Unusable;

    /// <param name="below">A master skill opens when this one, of the tier below in the same slot, is at its end.</param>
    public bool CanRise(PassiveSkill? below, int ownerLevel, int ownerMasterLevel)
    {
        if (Level >= LevelMax)
            return false;
        // A base skill stays at or below its owner's level: with an owner at 5, level 4 may rise
        // and level 5 may not. The tier below is not looked at.
        if (PassiveSubType == PassiveSubType.BASE)
            return Level < ownerLevel;
        // Without a next row the comparison is with null, which gives false.
        if (Level > 0)
            return ownerMasterLevel >= VezTemplateManager.PassiveSkill.FindNextLevelInfo(TemplateId)?.m_iMasterLevel;
        return below != null && below.Level == below.LevelMax && ownerMasterLevel >= LearnMasterLv;
    }
}
