using System.Numerics;
using Game.Model;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;

namespace Game.Battle;

/// <summary>What the stick says: a direction in the world, its angle, and for how many seconds.</summary>
public readonly record struct sVector3Float2(Vector3 v3Value, float fValue, float fValue2);

public enum eLockOnDir { eLockOnDirFront = 1, eLockOnDirBack, eLockOnDirLeft, eLockOnDirRight }

// Stick and buttons. Each becomes an input for the current state, which takes it or drops it.
partial class PlayerLifeObject
{
    const uint NoSpiritInRage = 200020133;
    const uint LessonOfAttack = 10020, LessonOfPartner = 10050, LessonOfSpirit = 13012;

    static readonly uint[] lessonsOfSkills = [10030, 10040, 10060, 10070];

    bool m_bInputEnable = true;

    /// <summary>Goes with <see cref="ePadRunToDir"/>, which comes each frame and so has no parameter of its own.</summary>
    public sVector3Float2 RunInfo { get; private set; }

    /// <summary>
    /// Tells the current state of something. A frozen hero hears nothing but that the ice is gone, or that it has died.
    /// </summary>
    public override bool SetFsmInputMsg(eInputType eInput, object? oParam = null) =>
        (eInput is eDead or eSDamageStopFreeze || !IsFrozen) && base.SetFsmInputMsg(eInput, oParam);

    public void SetPadEnable(bool bEnable)
    {
        m_bInputEnable = bEnable;
        PadCenterStopMoving();
    }

    public bool PadRunningToDir(Vector3 v3Dir, float fAngle, float fAccumDeltaTime)
    {
        if (!m_bInputEnable || IsBotAll())
            return false;
        RunInfo = new(v3Dir, fAngle, fAccumDeltaTime);
        SetFsmInputMsg(ePadRunToDir);
        return true;
    }

    public void PadCenterStopMoving()
    {
        if (!IsBotAll())
            SetFsmInputMsg(ePadCenter);
    }

    public bool PadWalkToDir(float fAngle)
    {
        SetFsmInputMsg(ePadWalkToDir, fAngle switch
        {
            > -45 and <= 45 => eLockOnDir.eLockOnDirFront,
            > 45 and <= 135 => eLockOnDir.eLockOnDirRight,
            > -135 and <= -45 => eLockOnDir.eLockOnDirLeft,
            _ => eLockOnDir.eLockOnDirBack,
        });
        return true;
    }

    public void PadNAttackClick()
    {
        if (!m_bInputEnable)
            return;
        SetFsmInputMsg(ePadNAtkClick);
        EndLesson(LessonOfAttack);
    }

    public void PadDodgeClick()
    {
        if (m_bInputEnable)
            SetFsmInputMsg(ePadDodgeClick);
    }

    /// <summary>By what ails it.</summary>
    public bool IsKeptFromSkills =>
        CheckNoActionStateWithDebuff() || IsFrozen || IsDebuffStatus(ConditionType.DEBUFF_SILENCE);

    /// <param name="bForce">Also while the skill has to wait.</param>
    /// <returns>The skill has begun, or will follow the one that plays.</returns>
    public bool PadSkillClick(ActiveSlotType eSkillSlot, bool bForce)
    {
        if (IsINSPSState() || !(bForce || Skills.IsReady(eSkillSlot)) || !m_bInputEnable)
            return false;
        if (IsKeptFromSkills)
            return Refuse(Texts.NotRightNow);
        foreach (var lesson in lessonsOfSkills)
            EndLesson(lesson);
        if (IsRageMode() && IsINSState() && eSkillSlot is ActiveSlotType.SKILL_1ST or ActiveSlotType.SKILL_2ND)
        {
            PadLinkTagSkillClick(); // in rage it is the partner who goes on
            return false;
        }
        var skill = Skills.GetSkillID(eSkillSlot);
        var input = ePadSkillClick;
        if (eSkillSlot == ActiveSlotType.EVA_SKILL && Skills.GetSkill(skill) is { } way)
            input = way.eSkillType == SkillType.DEFENCE_SKILL ? ePadSkillDefClick : ePadDodgeClick;
        if (!InputSkillMsg(skill, input))
            return false;
        Skills.ResetAutoSkillInterval();
        return true;
    }

    public bool PadSkillRelease(ActiveSlotType eSkillSlot) => SetFsmInputMsg(ePadSkillRelease);

    public bool PadSkillMainClick() =>
        m_bInputEnable && Skills.IsReady(ActiveSlotType.TAG_SKILL) && InputSkillMainMsg(GetSpeATSKill());

    /// <summary>A spirit has no rage.</summary>
    public void PadRageModeClick() => _ = !IsSpiritMob() && SetFsmInputMsg(ePadRageModeClick);

    public void PadBlitzAttackClick()
    {
        if (InputSkillMsg(Skills.GetSkillID(ActiveSlotType.BLITZ_ATTACK), ePadBlitzAttackClick))
            ClearBlitzAttackUI(true);
    }

    public void PadFollowerAttackClick() => Actors.SetFollowerAttack(GameObject);

    public void PadLinkTagSkillClick()
    {
        if (SetFsmInputMsg(ePadLinkTagSkillClick))
            Skills.ResetAutoSkillInterval();
    }

    /// <param name="bSpiritMobTag">To the spirit; otherwise to the partner, or back.</param>
    public bool PadTransClick(bool bSpiritMobTag)
    {
        if (bSpiritMobTag && IsSpiritMob())
            return false;
        if (bSpiritMobTag && IsRageMode())
            return Refuse(NoSpiritInRage);
        if (bSpiritMobTag && Actors.FindSpirit() is { AliveTime: > 0, AliveAccumTime: 0 })
            return Refuse(Texts.SpiritIsTired);
        EndLesson(bSpiritMobTag ? LessonOfSpirit : LessonOfPartner);
        return SetFsmInputMsg(ePadTagClick, Boxed.Of(bSpiritMobTag));
    }

    /// <summary>A hand takes over: the hero no longer plays by itself.</summary>
    public bool PadClickCheck()
    {
        if (VezControllerManager.Instance.IsAutoMoveMode)
            VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
        return true;
    }

    static bool Refuse(uint why)
    {
        Bus?.OnShowUnserviceabillitySkillMsg(TemplateExtension.GetText(why));
        return false;
    }

    /// <summary>A lesson of the tutorial that waits for this button is over.</summary>
    protected static void EndLesson(uint id) => Tutorials.CheckEndTutorial(id, TutoTermsType.BUTTON_CLICK, true);
}
