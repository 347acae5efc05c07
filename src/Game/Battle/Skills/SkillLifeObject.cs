using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Game.Model;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eInputType;

namespace Game.Battle;

/// <summary>Whoever fights: it has skills, and conditions can befall it.</summary>
public partial class SkillLifeObject : EventLifeObject
{
    protected SkillSet? m_cSkillSet;
    protected SkillInfo? m_cCurSkillInfo;
    protected uint m_uiCurSkillCode;

    /// <summary>The share of its usual speed that being slowed leaves it.</summary>
    protected float m_fSlowRate = 1;

    /// <summary>What its stats make of its usual speed.</summary>
    protected float m_fRunSpeedRate = 1;

    /// <summary>What its stats add to the speed of its normal attacks.</summary>
    protected float m_fNatkSpeedRate;

    /// <summary>How far its normal attack pushes, and over how many degrees it hits.</summary>
    protected float m_fNatkPushDist = 10, m_fNatkAngle = 160;

    protected readonly List<GameObject> m_listIgnoreTargets = [];

    static readonly Dictionary<(string Prefix, string Motion), string> skillClips = [];
    (ClipState Clip, float Speed)? halted;
    float secondsHalted;

    public SkillSet? Skillset => m_cSkillSet;

    /// <summary>The skill that it uses, or has used last.</summary>
    public SkillInfo? CurSkillInfo { get => m_cCurSkillInfo; set => m_cCurSkillInfo = value; }

    /// <summary>How many skills and normal attacks it has begun: a server tells its hits apart by these.</summary>
    public int CurSkillSequence { get; private set; }

    /// <inheritdoc cref="CurSkillSequence"/>
    public int CurNatkSequence { get; private set; }

    public uint ReserveNextSkillCode { get; set; }
    public float SlowRate => m_fSlowRate;
    public float NatkPushDist => m_fNatkPushDist;

    protected override void OnCreate()
    {
        base.OnCreate();
        InitBuffEvent();
    }

    // Only its conditions go on while it is frozen.
    protected override void OnFrame()
    {
        if (!IsFrozen)
            base.OnFrame();
        if (halted != null)
            secondsHalted += Time.Delta;
        UpdateBuff();
    }

    protected override void OnPhysicsStep()
    {
        if (!IsFrozen)
            base.OnPhysicsStep();
    }

    protected override void OnLateFrame()
    {
        if (!IsFrozen)
            base.OnLateFrame();
    }

    protected override void OnDestroy() => m_cSkillSet?.Clear();

    // ---- The current skill

    /// <summary>Makes its skill set.</summary>
    public virtual void SetSkill() { }

    public virtual void SetCurSkillInfo(uint uiSkillCode)
    {
        m_uiCurSkillCode = uiSkillCode;
        m_cCurSkillInfo = Tables.Skill.Collection.GetValueOrDefault(uiSkillCode);
    }

    /// <summary>"" if there is no such skill.</summary>
    public string GetSkillAniName(uint uiSkillCode)
    {
        if (!Tables.Skill.Collection.TryGetValue(uiSkillCode, out var row))
            return "";
        var clip = (m_szAniNamePre, row.m_szMotionName);
        if (!skillClips.TryGetValue(clip, out var name))
            skillClips[clip] = name = $"{m_szAniNamePre}_{row.m_szMotionName}";
        return name;
    }

    public string GetSkillAniName() => GetSkillAniName(m_cCurSkillInfo?.m_uID ?? 0);

    /// <param name="uiSkillCode">0 for the current one.</param>
    public float GetSkillDmgPer(uint uiSkillCode = 0) =>
        m_cSkillSet?.GetSkillDmgPer(uiSkillCode != 0 ? uiSkillCode : m_uiCurSkillCode) ?? 1;

    public float GetSkillCoolTime() => GetSkillCoolTime(m_uiCurSkillCode);

    public float GetSkillCoolTime(uint uiSkillCode) => m_cSkillSet?.GetSkillCoolTime(uiSkillCode) ?? 1;

    public bool IsSameSkillSlot(uint uiNextSkill) =>
        m_cCurSkillInfo != null && m_cSkillSet?.GetSlot(m_cCurSkillInfo.m_uID) == m_cSkillSet?.GetSlot(uiNextSkill);

    public void AddSkillSequence() => CurSkillSequence++;

    public void AddNatkSequence() => CurNatkSequence++;

    /// <summary>Those whom its dash has hit already.</summary>
    public List<GameObject> GetIgnoreTargetList() => m_listIgnoreTargets;

    // ---- Using one

    public virtual bool IsSkillUseAbleStatus() => true;

    public virtual bool IsNextSkillLock(uint uiInputSkillID) => false;

    public virtual bool CheckAutoSkillUseRange(uint uiSkillCode) => true;

    public virtual bool InputSkillMainMsg(uint uiSkillCode) => InputSkillMsg(uiSkillCode, ePadSkillMainClick);

    public virtual bool InputSkillMsg(uint uiSkillCode, eInputType ePadInputType) =>
        uiSkillCode != 0 && SetFsmInputMsg(ePadInputType, Boxed.Of(uiSkillCode));

    public void SetForceBIdleState() => SetFsmInputMsg(eForceBIdle);

    /// <summary>Presses the button of a skill by itself.</summary>
    public virtual bool UseAutoSkill(uint uiSkillCode)
    {
        if (!MayActByItself()
            || !CheckAutoSkillUseRange(uiSkillCode)
            || m_cSkillSet?.GetSkill(uiSkillCode) is not { } skill
            || !Tables.Skill.Contains(uiSkillCode))
            return false;
        var leavesItToPartner = IsINSState() && IsRageMode() && IsSameSkillSlot(uiSkillCode);
        return InputSkillMsg(uiSkillCode, skill.SkillSlot switch
        {
            ActiveSlotType.SKILL_1ST or ActiveSlotType.SKILL_2ND when leavesItToPartner => ePadLinkTagSkillClick,
            ActiveSlotType.EVA_SKILL => ePadDodgeClick,
            ActiveSlotType.TAG => ePadTagClick,
            _ => ePadSkillClick,
        });
    }

    public bool UseRageModeAutoSkill() =>
        !IsSpiritMob() && MayActByItself() && !IsRageMode() && IsRagePointMax() && SetFsmInputMsg(ePadRageModeClick);

    bool MayActByItself() =>
        (IsAutoPathMove || !IsBotAll()) && GameObject.ActiveSelf && !IsDebuffStatus(ConditionType.DEBUFF_SILENCE)
        && (!Actors.IsMainPlayer(GameObject) || VezControllerManager.Instance.EAutoMode == eAutoMode.Mode_Skill);

    // ---- Its blows

    /// <summary>The current skill strikes, or fires its missile. False if it strikes nobody.</summary>
    public bool OnInputCheckSkillAtkSuc(eInputType eCurInputType, object? oParam) =>
        eCurInputType != eNull && (m_cCurSkillInfo is { } skill
            ? CheckSkillMissile(eCurInputType) || Actors.CheckAngleSAttackSuc(GameObject, skill, eCurInputType, oParam)
            : HitLog.Note(this, null, Miss.NoSkill));

    public bool CheckSkillMissile(eInputType eCurInputType)
    {
        if (m_cCurSkillInfo is not { m_uMissileTIDRef: not 0 } skill)
            return false;
        VezMissileManager.Instance.AttackMissile(skill.m_uMissileTIDRef, GameObject, TargetObject, skill.m_uID, eCurInputType);
        return true;
    }

    // ---- The speed of its clips

    public virtual void SetSlowAniSpeed(float fSlowRate) => SetMotionSpeeds(eAniName.eRUN, eAniName.eWALKB, fSlowRate);

    public virtual void SetSpeedAttackAni(float fSpeedRate) =>
        SetMotionSpeeds(eAniName.eNATK1, eAniName.eNATK4, fSpeedRate);

    void SetMotionSpeeds(eAniName first, eAniName last, float speed)
    {
        for (var slot = first; slot <= last; slot++)
            SetMotionSpeed(GetAniName(slot), speed);
    }

    public override void SetPauseDelayTime()
    {
        base.SetPauseDelayTime();
        Halt();
        secondsHalted = 0;
    }

    public override void ReSetPauseDelayTime()
    {
        var isOver = m_fNatkSucDelayAccumTime <= 0;
        var clip = halted?.Clip;
        base.ReSetPauseDelayTime();
        if (IsFrozen)
            return;
        GoOn();
        if (isOver) // a clip stands still for whole frames, which may be longer than the freeze was meant to be
            clip?.Time += Math.Max(0, secondsHalted - m_fNatkSucDelayTime) * clip.Speed;
        SetSpeedStateMotion(1);
        if (m_fNatkSpeedRate != 0)
            SetSpeedAttackAni(m_fNatkSpeedRate + 1);
    }

    /// <summary>A clip that is left while it stands still would stand still the next time, too.</summary>
    public override void ChangeMotion(string szAniMotionName, float fFadeLength)
    {
        if (szAniMotionName != m_szCurAniName)
            GoOn();
        base.ChangeMotion(szAniMotionName, fFadeLength);
    }

    void Halt()
    {
        if (CurClip is { Speed: not 0 } clip)
        {
            halted = (clip, clip.Speed);
            clip.Speed = 0;
        }
    }

    void GoOn()
    {
        if (halted is ({ Speed: 0 } clip, var speed))
            clip.Speed = speed;
        halted = null;
    }

    // ---- Being pushed

    /// <summary>Slides back from a hit, slower and slower until the clip ends.</summary>
    public void OnUpdatePosKnockBack(float fSpeed, float fAccumRate, float fDeltaTime)
    {
        if (CurClip is not { Speed: not 0 } clip)
            return;
        var speed = fSpeed * Math.Max(0, 1 - clip.NormalizedTime) * fAccumRate * clip.Speed;
        SetPosition(Transform.Position + DmgMoveBackDir * (speed * fDeltaTime));
    }

    public void SetRotDmgMoveBackDir(float fAngle) => DmgMoveBackDir = DmgMoveBackDir.Turned(fAngle);

    /// <summary>Whether a push leads less than so many degrees aside of the attacker's way.</summary>
    /// <param name="iRotAngle">Then the degrees that it lacks, otherwise those that it has; negative on the left.</param>
    public static bool SetBackMoveDirMinAngleRot(Vector3 v3FaceDir, Vector3 v3MoveBackDir, int iMinAngle, out int iRotAngle)
    {
        var angle = (int)v3FaceDir.AngleTo(v3MoveBackDir);
        iRotAngle = (angle < iMinAngle ? iMinAngle - angle : angle) * (v3FaceDir.SideOf(v3MoveBackDir) < 0 ? -1 : 1);
        return angle < iMinAngle;
    }
}
