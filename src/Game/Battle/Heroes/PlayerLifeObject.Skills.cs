using System.Numerics;
using Game.App;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;
using static Rules.Fight.ActiveSlotType;

namespace Game.Battle;

// Which skill lies on which button, and how long each has to wait.
partial class PlayerLifeObject
{
    /// <summary>What a search for somebody to strike leaves out of the hero's sight, so that it is not lost at once.</summary>
    protected const float EdgeOfSight = 0.5f;

    /// <summary>The links of a chain follow its first skill in the numbers of <see cref="PCSkillSet"/>.</summary>
    static readonly (ActiveSlotType Slot, PCSkillSet First, int Length)[] chains =
        [(SKILL_1ST, PCSkillSet.SKILL1_BASIC, 3), (SKILL_2ND, PCSkillSet.SKILL2_BASIC, 3), (SKILL_3RD, PCSkillSet.UNIQUE_BASIC, 2)];

    static ReadOnlySpan<ActiveSlotType> SkillSlots => [SKILL_1ST, SKILL_2ND, SKILL_3RD];

    /// <summary>Its skills; they are there from <see cref="SetInfo"/> on.</summary>
    public CharacterSkillSet Skills => (CharacterSkillSet)m_cSkillSet!;

    public override void SetSkill()
    {
        m_cSkillSet = new CharacterSkillSet(this, 0);
        if (VezGameSystem.IsStandAlone || IsNetPlayer() || IsBotAll() || IsSpiritMob())
            SetSkillsOfTable();
        else
            SetSkillsOfAccount(MyHero);
        Skills.AddSkill(SkillOfTable(PCSkillSet.TAG), TAG, null, 0, 0, PCSkillSet.TAG);
        Skills.AddSkill(SkillOfTable(PCSkillSet.BLITZ_ATTACK), BLITZ_ATTACK, null, 0, 0, PCSkillSet.BLITZ_ATTACK);

        foreach (var (slot, first, _) in chains)
        {
            if (IsHero())
                Hud?.OnNextSkillLock(slot, Skills.GetSkillID(slot), Skills.IsLearnSkill(first, false));
            if (!IsSpiritMob() || MyHero.IsEnablePossessionSkill(slot))
                Skills.ActiveAutoSkillSlot(slot);
        }
        if (IsBotAll() && !IsNetPlayer())
        {
            Skills.ActiveAutoSkillSlot(TAG);
            Skills.ActiveAutoSkillSlot(EVA_SKILL);
        }
        Skills.SetAutoSkillUse(true);
    }

    /// <summary>Everything is known, at its first level.</summary>
    void SetSkillsOfTable()
    {
        foreach (var (slot, first, length) in chains)
        {
            var isChain = SkillOfTable(first + 1) != 0;
            Skills.AddSkill(Link(0), slot, ChangeStackUI, Link(1), Link(2), first);

            uint Link(int i)
            {
                if (i >= length)
                    return 0;
                var skill = SkillOfTable(first + i);
                return isChain ? FirstLevelOf(skill) : skill;
            }
        }
        Skills.AddSkill(SkillOfTable(PCSkillSet.DODGE), EVA_SKILL, ChangeStackUI, 0, 0, PCSkillSet.DODGE);
    }

    /// <summary>0 for none: a spirit has no links and no blitz.</summary>
    uint SkillOfTable(PCSkillSet place) => PcInfo.m_dicSkillTID.GetValueOrDefault(place);

    /// <summary>The links of a chain are named by their levels.</summary>
    static uint FirstLevelOf(uint skill) => Tables.SkillGrowth.GetFirstLevel(skill)?.m_uID ?? 0;

    void SetSkillsOfAccount(HeroData hero)
    {
        var (own, other) = IsHero()
            ? (CharacterType.HERO, CharacterType.SPIRIT)
            : (CharacterType.SPIRIT, CharacterType.HERO);
        foreach (var (slot, first, length) in chains)
        {
            uint Link(int i) => i < length ? hero.GetActiveSkillData(own, first + i)?.GrowthInfoID ?? 0 : 0;
            bool Knows(CharacterType who, int i) =>
                i >= length || hero.GetActiveSkillData(who, first + i) is { IsOpened: true };
            Skills.AddSkill(Link(0), slot, ChangeStackUI, Link(1), Link(2), first);
            Skills.SetPlayerIsLearnSkill(first, Knows(own, 0), Knows(own, 1), Knows(own, 2));
            Skills.SetChangerPlayerIsLearnSkill(first, Knows(other, 0), Knows(other, 1), Knows(other, 2));
        }
        if (hero.GetEquippedSurvivalSkill(IsHero()) is { } way)
            Skills.AddSkill(way.TemplateId, EVA_SKILL, ChangeStackUI, 0, 0, way.SkillSetType);
    }

    // ---- Waiting

    public void UseSkillSlot(ActiveSlotType eSkillSlot, float fSkillCoolTime)
    {
        Hud?.Cooldown((int)eSkillSlot, fSkillCoolTime, IsSpiritMob());
        Skills.CoolDown(eSkillSlot, fSkillCoolTime);
    }

    public void ReSetCoolTime(ActiveSlotType eSkillSlot) => UseSkillSlot(eSkillSlot, 0);

    public void ChangeStackUI(ActiveSlotType eSkillSlot, float fCoolTimeRatio, float fCoolTime) =>
        Hud?.ChangeSkillData(eSkillSlot, fCoolTimeRatio, fCoolTime);

    // ---- Questions

    /// <summary>Whether a skill that is used by itself would reach anybody. A link finds its own way there.</summary>
    public override bool CheckAutoSkillUseRange(uint uiSkillCode)
    {
        if (IsINSState() && Skills.GetSkill(uiSkillCode)?.SkillSlot is SKILL_1ST or SKILL_2ND or SKILL_3RD)
        {
            var sight = m_fDashAbleSightMaxDist - EdgeOfSight;
            return Actors.GetSatkAbleNearTarget(GameObject, ref sight, 0);
        }
        if (!IsAliveTarget()
            || TargetObject.Actor() is not { } target
            || Tables.Skill.FindContext(uiSkillCode) is not { } skill)
            return false;
        var reach = skill.m_fSkillUseRange + GetRange() + target.GetRange() + 0.1f;
        return Vector3.Distance(Transform.Position, target.Transform.Position) < reach;
    }

    /// <summary>Whether the current skill has a next link that is known.</summary>
    /// <param name="bChangePlayer">Known to the partner.</param>
    public bool CheckLearnNextSkill(bool bChangePlayer) =>
        Skills.GetNextSkillID(m_uiCurSkillCode) is not 0 and var next
            && Skills.IsLearnSkill(Skills.GetPcSkillSet(next), bChangePlayer);

    public PCSkillSet GetSkillSet(uint uiSkillCode)
    {
        for (var place = PCSkillSet.PATTERN_SKILL_1; place <= PCSkillSet.PATTERN_SKILL_2; place++)
            if (MyHero.GetEquipPatternSkill(place)?.PatternSkillContext.m_uPatternSkillTIDRef == uiSkillCode)
                return place;
        return Skills.GetPcSkillSet(uiSkillCode);
    }

    /// <summary>The attack that hero and partner do together.</summary>
    public uint GetSpeATSKill() => Skills.GetSkillID(TAG_SKILL);

    /// <summary>Its dodge, or its guard.</summary>
    public uint GetSpeDFSKill() => Skills.GetSkillID(EVA_SKILL);
}
