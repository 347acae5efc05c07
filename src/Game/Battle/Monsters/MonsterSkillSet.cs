using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

/// <summary>
/// The skills of a monster or a follower. Once a second it uses the first one that is ready, if its last was long
/// enough ago.
/// </summary>
public sealed class MonsterSkillSet : SkillSet
{
    readonly SkillLifeObject owner;

    public MonsterSkillSet(SkillLifeObject skillObj, float fSkillCycleTime) : base(skillObj, fSkillCycleTime)
    {
        owner = skillObj;
        SetAutoSkillUse(true);
    }

    /// <summary>With the skills that a row lists, and those that it draws.</summary>
    public static MonsterSkillSet Of(SkillLifeObject owner, MonsterResInfo row)
    {
        var set = new MonsterSkillSet(owner, row.m_fSkillCycleTime);
        var skills = Tables.Skill.Collection;
        foreach (var id in row.m_arrSkillTIDRef)
            if (skills.GetValueOrDefault(id) is { m_uLinkSkillTIDRef: var link })
                set.AddSkill(id, ActiveSlotType.NONE, link, skills.GetValueOrDefault(link)?.m_uLinkSkillTIDRef ?? 0);
        if (row.m_iEliteMonsterSkillNum > 0)
            set.Draw(row.m_iEliteMonsterSkillNum, row.m_uiEliteSkillIDMin, row.m_uiEliteSkillIDMax);
        return set;
    }

    void Draw(int count, uint first, uint last)
    {
        var ids = new List<uint>();
        for (long id = first; id <= last; id++)
            ids.Add((uint)id);
        if (ids.Count < count)
            return;
        ids.RemoveAll(ContainsSkill);
        for (; count > 0 && ids.Count > 0; count--)
        {
            var drawn = ids[Dice.Range(0, ids.Count)];
            ids.Remove(drawn);
            AddSkill(drawn, ActiveSlotType.NONE);
        }
    }

    public bool IsSkillUseAbleStatus() => !owner || owner.IsSkillUseAbleStatus();

    /// <summary>Cool-downs run only while it uses skills by itself.</summary>
    public override void Update() => UpdateAutoSkill();

    public override void UpdateAutoSkill()
    {
        if (!m_cAuto.IsAutoSkill || (m_fCurDelta += Time.Delta) < m_fInterval)
            return;
        m_fAccumSkillCycleTime += m_fCurDelta;
        foreach (var skill in m_listSkill)
        {
            skill.UpdateCoolTime(m_fCurDelta);
            if (m_fAccumSkillCycleTime < m_fSkillCycleTime
                || !IsSkillUseAbleStatus()
                || !m_cAuto.CheckTerms(skill)
                || !m_cAuto.UseSkill(skill))
                continue;
            skill.CoolDown(skill.CoolTime);
            m_fAccumSkillCycleTime = 0;
            break;
        }
        m_fCurDelta = 0;
    }
}
