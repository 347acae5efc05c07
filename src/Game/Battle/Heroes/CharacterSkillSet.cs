using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

/// <summary>
/// The skills of a hero: chains of up to three links, which of them it and its partner know, and which go off by
/// themselves.
/// </summary>
public sealed class CharacterSkillSet : SkillSet
{
    // What the hero itself knows, and what its partner does, by PCSkillSet. At first that is everything.
    readonly bool[] m_arrPlayerIsLearnSkill = AllKnown(), m_arrChangePlayerIsLearnSkill = AllKnown();

    readonly HashSet<ActiveSlotType> m_listActiveAutoSkillSlot = [];

    public CharacterSkillSet(SkillLifeObject skillObj, float fSkillCycleTime) : base(skillObj, fSkillCycleTime) =>
        m_fInterval = 0.8f;

    public int SkillSlotCount => m_listSkill.Count;

    /// <param name="uiSkillID">0 leaves the slot empty.</param>
    /// <param name="changeStack">Who is told how long the slot has to wait.</param>
    public void AddSkill(uint uiSkillID, ActiveSlotType eSkillSlot, SkillData.OnChange? changeStack,
        uint uiNextSkillID1, uint uiNextSkillID2, PCSkillSet ePcSkillSet)
    {
        if (uiSkillID == 0)
            return;
        AddSkill(uiSkillID, eSkillSlot, uiNextSkillID1, uiNextSkillID2, ePcSkillSet);
        SetChargeSkillData(eSkillSlot, changeStack);
        foreach (var skill in m_listSkill[^1].arrSkillID) // an account names them by their levels
            VezMissileManager.PreloadForSkill(skill);
    }

    public void SetChargeSkillData(ActiveSlotType eSkillSlot, SkillData.OnChange? chargeStack) =>
        GetSkill(eSkillSlot)?.DEventChangeSkillData += chargeStack;

    // ---- What is known

    /// <param name="ePcSkillSet">The first skill of a chain.</param>
    public void SetPlayerIsLearnSkill(PCSkillSet ePcSkillSet, bool bSkillBasic, bool bNextSkill1, bool bNextSkill2) =>
        Learn(m_arrPlayerIsLearnSkill, ePcSkillSet, bSkillBasic, bNextSkill1, bNextSkill2);

    /// <inheritdoc cref="SetPlayerIsLearnSkill"/>
    public void SetChangerPlayerIsLearnSkill(PCSkillSet ePcSkillSet, bool bSkillBasic, bool bNextSkill1, bool bNextSkill2) =>
        Learn(m_arrChangePlayerIsLearnSkill, ePcSkillSet, bSkillBasic, bNextSkill1, bNextSkill2);

    static void Learn(bool[] known, PCSkillSet first, params ReadOnlySpan<bool> links)
    {
        for (var i = 0; i < (first == PCSkillSet.UNIQUE_BASIC ? 2 : 3); i++)
            known[(int)first + i] = links[i];
    }

    static bool[] AllKnown() => [.. Enumerable.Repeat(true, (int)Enum.GetValues<PCSkillSet>().Max() + SkillData.Links)];

    public override bool IsLearnSkill(PCSkillSet ePcSkillSet, bool bChangerPlayer) =>
        (bChangerPlayer ? m_arrChangePlayerIsLearnSkill : m_arrPlayerIsLearnSkill)[(int)ePcSkillSet];

    // ---- Chains

    public override ActiveSlotType GetSlot(uint uiSkillID)
    {
        foreach (var skill in m_listSkill)
            if (uiSkillID != 0
                && (skill.SkillID == uiSkillID || skill.NextSkillID1 == uiSkillID || skill.NextSkillID2 == uiSkillID))
                return skill.SkillSlot;
        return ActiveSlotType.NONE;
    }

    /// <summary>Which link of its chain comes after that skill.</summary>
    public override SkillSequence GetNextSkillSequence(uint uiSkillID)
    {
        foreach (var skill in m_listSkill)
            if (skill.SkillID == uiSkillID)
                return SkillSequence.LINK_1ST;
            else if (skill.NextSkillID1 == uiSkillID)
                return SkillSequence.LINK_2ND;
        return SkillSequence.NONE;
    }

    public override uint GetSkillID(ActiveSlotType eSlot, int iSequence) =>
        iSequence is >= (int)SkillSequence.BASIC and <= (int)SkillSequence.LINK_2ND && GetSkill(eSlot) is { } skill
            ? skill.arrSkillID[iSequence]
            : 0;

    // ---- Time

    public void SetCoolTime(ActiveSlotType eSlotType, float fCoolTime, float fCurTime) =>
        GetSkill(eSlotType)?.ApplyCoolTime(fCoolTime, fCurTime);

    public void ApplyUptime()
    {
        foreach (var skill in m_listSkill)
            skill.ApplyUptime();
    }

    public void ActiveAutoSkillSlot(ActiveSlotType eActiveSlot) => m_listActiveAutoSkillSlot.Add(eActiveSlot);

    /// <summary>The skills of one who waits off the field recover too.</summary>
    public override void Update()
    {
        base.Update();
        if (m_goOwner && m_goOwner.ActiveInHierarchy)
            UpdateAutoSkill();
    }

    /// <summary>Now and then the first skill that can be used is used, or else the rage.</summary>
    public override void UpdateAutoSkill()
    {
        if (!m_cAuto.IsAutoSkill || m_listActiveAutoSkillSlot.Count == 0 || (m_fCurDelta += Time.Delta) < m_fInterval)
            return;
        m_fCurDelta = 0;
        foreach (var skill in m_listSkill)
        {
            if (m_listActiveAutoSkillSlot.Contains(skill.SkillSlot)
                && m_cAuto.CheckTerms(skill)
                && m_cAuto.UseSkill(skill))
            {
                if (skill.SkillSlot == ActiveSlotType.TAG)
                    skill.CoolDown(skill.CoolTime);
                return;
            }
            m_cAuto.UseRageModeSkill();
        }
    }
}
