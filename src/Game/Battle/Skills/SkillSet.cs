using Engine.Core;
using Game.App;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

/// <summary>The skills of one actor with their cool-downs. Heroes and monsters each add how they choose among them.</summary>
public partial class SkillSet(SkillLifeObject skillObj, float fSkillCycleTime)
{
    protected readonly GameObject m_goOwner = skillObj.GameObject;
    protected readonly List<SkillData> m_listSkill = [];
    protected readonly AutoSkillChecker m_cAuto = new(skillObj);

    /// <summary>Seconds from one look for a skill to use to the next.</summary>
    protected float m_fInterval = 1;

    /// <summary>Seconds since it last looked for a skill to use.</summary>
    protected float m_fCurDelta;

    /// <summary>Least seconds from one skill that it uses by itself to the next, and since the last.</summary>
    protected float m_fSkillCycleTime = fSkillCycleTime, m_fAccumSkillCycleTime;

    public IReadOnlyList<SkillData> Skills => m_listSkill;

    /// <inheritdoc cref="SkillData(GameObject, uint, ActiveSlotType, uint, uint, PCSkillSet)"/>
    public void AddSkill(uint uiSkillID, ActiveSlotType eSkillslot, uint uiNextSkillID1 = 0, uint uiNextSkillID2 = 0,
        PCSkillSet ePcSkillSet = PCSkillSet.NONE)
    {
        var skill = new SkillData(m_goOwner, uiSkillID, eSkillslot, uiNextSkillID1, uiNextSkillID2, ePcSkillSet);
        m_listSkill.Add(skill);
        foreach (var id in skill.arrSkillID)
            skillObj.GetReadyFor(id);
    }

    /// <summary>Lets nothing of it listen to the battle any longer, since its owner goes.</summary>
    public void Clear()
    {
        foreach (var skill in m_listSkill)
            if (skill.SkillTermsOption is { } option && VezTermsOptionManager.IsInstance())
                VezTermsOptionManager.Instance.UnRegisterTermsOption(option);
    }

    // ---- Finding

    /// <summary>Finds a skill by the first of its links.</summary>
    public SkillData? GetSkill(uint uiSkillID)
    {
        foreach (var skill in m_listSkill)
            if (skill.SkillID == uiSkillID)
                return skill;
        return null;
    }

    public SkillData? GetSkill(ActiveSlotType eSkillSlot)
    {
        foreach (var skill in m_listSkill)
            if (skill.SkillSlot == eSkillSlot)
                return skill;
        return null;
    }

    /// <summary>Finds a skill by any of its links, and says which one that is.</summary>
    protected SkillData? FindLink(uint uiSkillID, out int iSequence)
    {
        foreach (var skill in m_listSkill)
        {
            iSequence = Array.IndexOf(skill.arrSkillID, uiSkillID, 1);
            if (iSequence > 0)
                return skill;
        }
        iSequence = 0;
        return null;
    }

    public uint GetSkillID(ActiveSlotType eSkillslot) => GetSkill(eSkillslot)?.SkillID ?? 0;

    public bool ContainsSkill(uint uiSkillID) => GetSkill(uiSkillID) != null;

    public virtual uint GetNextSkillID(uint uiSkillID) =>
        FindLink(uiSkillID, out var at) is { } skill && at < SkillData.Links ? skill.arrSkillID[at + 1] : 0;

    public virtual bool HasNextSkillID(uint uiSkillID) => GetNextSkillID(uiSkillID) != 0;

    public float GetSkillCoolTime(uint uiSkillID) => FindLink(uiSkillID, out var at)?.arrSkillCoolTime[at] ?? 1;

    /// <summary>Skills of rage stand in no slot, and count as their rows say.</summary>
    public float GetSkillDmgPer(uint uiSkillID) => FindLink(uiSkillID, out var at)?.arrSkillDmgPer[at]
        ?? Tables.Skill.Collection.GetValueOrDefault(uiSkillID)?.m_fDamage ?? 1;

    public PCSkillSet GetPcSkillSet(uint uiSkillID) =>
        FindLink(uiSkillID, out var at)?.arrPcSkillSet[at] ?? PCSkillSet.NONE;

    public virtual bool IsLearnSkill(PCSkillSet ePcSkillSet, bool bChangerPlayer) => true;

    public virtual ActiveSlotType GetSlot(uint uiSkillID) => ActiveSlotType.NONE;

    public virtual SkillSequence GetNextSkillSequence(uint uiSkillID) => SkillSequence.NONE;

    public virtual uint GetSkillID(ActiveSlotType eSlot, int iSequence) => 0;

    // ---- Time

    public bool IsReady(ActiveSlotType eSkillslot) => GetSkill(eSkillslot) is { IsReady: true };

    public virtual void CoolDown(ActiveSlotType eSlotType, float fCoolTime) => GetSkill(eSlotType)?.CoolDown(fCoolTime);

    public virtual void Update()
    {
        foreach (var skill in m_listSkill)
            skill.UpdateCoolTime(Time.Delta);
    }

    public virtual void UpdateAutoSkill() { }

    public void SetAutoSkillUse(bool bEnable) => m_cAuto.IsAutoSkill = bEnable;

    public void ResetAutoSkillInterval() => m_fCurDelta = 0;

    // ---- What stats and options make of them

    public void SetStatusCoolTimeDownPer(float fCoolTimeDownPer)
    {
        foreach (var skill in m_listSkill)
            for (var i = 1; skill.eSkillType == SkillType.ACTIVE_SKILL && i <= SkillData.Links; i++)
                skill.arrSkillCoolTime[i] -= skill.arrSkillCoolTime[i] * fCoolTimeDownPer;
    }

    public void SetGrowthOption(uint uiSkillID, GrowthOption eType, float fValue)
    {
        foreach (var skill in m_listSkill)
            for (var i = 1; i <= SkillData.Links; i++)
                if (skill.arrSkillID[i] == uiSkillID)
                {
                    var power = new SkillPower(skill.arrSkillDmgPer[i], skill.arrSkillCoolTime[i]);
                    (skill.arrSkillDmgPer[i], skill.arrSkillCoolTime[i]) = power.With(eType, fValue);
                }
    }

    /// <summary>
    /// Adds up the waiting along the chains: who goes on to a link waits for those before it, too. To be called once,
    /// after all else.
    /// </summary>
    public void ReSetSkillCoolTime()
    {
        foreach (var skill in m_listSkill)
        {
            var last = skill.SkillSlot switch
            {
                ActiveSlotType.SKILL_1ST or ActiveSlotType.SKILL_2ND => 3,
                ActiveSlotType.SKILL_3RD => 2,
                _ => 1,
            };
            for (var i = 2; i <= last; i++)
                if (skill.arrSkillCoolTime[i] != 0)
                    skill.arrSkillCoolTime[i] += skill.arrSkillCoolTime[i - 1];
        }
    }

    /// <summary>Whether an actor may use a skill by itself now.</summary>
    public sealed class AutoSkillChecker(SkillLifeObject skillObj)
    {
        public bool IsAutoSkill { get; set; }

        public bool CheckTerms(SkillData skill) =>
            skill.IsReady && !skillObj.IsNextSkillLock(skill.SkillID) && skill.CheckTerms();

        /// <summary>Uses a skill. Its cool-down is the caller's to begin.</summary>
        public bool UseSkill(SkillData skilldata) => skillObj.UseAutoSkill(skilldata.SkillID);

        public bool UseRageModeSkill() => skillObj.UseRageModeAutoSkill();
    }
}
