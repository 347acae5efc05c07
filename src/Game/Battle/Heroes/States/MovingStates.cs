/*
 * Covers a hero that stands, runs or rolls. NIdle hands over to BIdle at once, and BIdle gives way
 * to Run either when the stick asks for it through PlayerTransitions or when Parent finds a path
 * for a hero that moves by itself. While it runs, Parent is asked again and again whether to run
 * on, stop or do something else. A roll keeps its one direction and ends with its clip.
 */
using System.Numerics;
using Game.App;
using Rules.Fight;
using static Rules.Fight.eInputType;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

/// <summary>The state in which a hero is made. It lasts for one frame.</summary>
sealed class FsmPlayerNidleState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, NIdle)
{
    protected override void Enter(object? oParam)
    {
        Parent.OnEnterNidleState();
        Play(Soft);
    }

    public override void Reason() => Go(BIdle);

    protected override void Exit() => Parent.OnExitNidleState();
}

/// <summary>The hero stands ready to fight. All other states end here.</summary>
sealed class FsmPlayerBidleState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, BIdle)
{
    protected override void Enter(object? oParam)
    {
        if (Parent.OnEnterBidleState())
            Play(Soft);
    }

    public override void OnFixedUpdate() => Parent.UpdatePositionDownMove(Sinking);

    public override void Reason()
    {
        // Comes before the path, so that a dying hero does not run off. The table has no rule for
        // eDead from INSMain, for one, so a death there is caught up with here.
        if (Parent.IsDying())
            Go(Dead); // in a state that took no notice
        else if (Parent.CheckAutoMoveResetPath())
            Go(Run);
    }

    /// <summary>
    /// A stun is refused while the object is not active; other inputs go on to the table.
    /// </summary>
    protected override bool Answer(eInputType input, object? oParam) =>
        (input != eSDamageStun || Parent.GameObject.ActiveInHierarchy) && base.Answer(input, oParam);

    protected override void Exit() => Parent.OnExitBidleState();
}

/// <summary>The hero runs, by the stick or by itself. After a while with nobody near, it runs faster.</summary>
sealed class FsmPlayerRunState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, Run)
{
    const float m_fFastRunChangeTime = 1.2f, m_fCheckResetPathTime = 0.3f, NobodyNear = 17;

    float m_fFastRunAccumTime, m_fCheckResetPathAccumTime;
    /// <summary>
    /// While m_bPlayMotion is false the clip is still owed, and Reason starts it once the hero is
    /// sure to run on.
    /// </summary>
    bool m_bFastRun, m_bPreAutoModeInputRun, m_bPlayMotion;

    protected override void Enter(object? oParam)
    {
        m_fCheckResetPathAccumTime = 0;
        m_fFastRunAccumTime = 0;
        m_bFastRun = false;
        m_bPreAutoModeInputRun = false;
        m_bPlayMotion = Parent.CheckAutoMoveRunState(false) == null; // otherwise it is there already
        Parent.StopMoving();
        if (m_bPlayMotion)
            Play(0.1f);
    }

    /// <summary>
    /// Time counts only while the first test holds, and monsters are looked for only after 1.2
    /// seconds. One that is near does not set the time back, so the hero speeds up as soon as none
    /// is within 17 units.
    /// </summary>
    bool IsAloneForLong() => CheckFastRunAble()
        && (m_fFastRunAccumTime += Time.Delta) > m_fFastRunChangeTime
        && !Actors.IsNearAliveMonster(Parent.GameObject, NobodyNear);

    bool CheckFastRunAble() =>
        VezGameSystem.IsStandAlone
            || (VezSceneManager.Instance.IsCurrentSceneType(SceneType.GameScene) && !Parent.IsSpiritMob());

    public override void OnUpdate()
    {
        // A hero off to open ground speeds up without the wait. Once fast, it stays so until the
        // state is entered anew.
        if (m_bFastRun || !Parent.IsOffToOpenGround && !IsAloneForLong())
            return;
        Parent.ChangeMotion(Parent.GetFastRunAniName(), Soft);
        m_bFastRun = true;
    }

    public override void OnFixedUpdate() => Parent.UpdatePositionDownMove(Sinking);

    public override void Reason()
    {
        var next = Parent.CheckAutoMoveRunState(m_bFastRun);
        if (next == BIdle)
        {
            // Before it stops, the hero drops its target and looks for a new path; if there is
            // one, it runs on without passing through BIdle.
            Parent.AutoRunTarget = null;
            if (Parent.CheckAutoMoveResetPath())
                next = null;
        }
        else if (next == null && (m_fCheckResetPathAccumTime += Time.Delta) > m_fCheckResetPathTime)
        {
            Parent.CheckAutoMoveResetPath();
            m_fCheckResetPathAccumTime = 0;
        }
        if (next is { } instead)
        {
            Go(instead);
        }
        else if (!m_bPlayMotion)
        {
            Play(Soft);
            m_bPlayMotion = true;
        }
    }

    protected override bool Answer(eInputType input, object? oParam)
    {
        switch (input)
        {
            case ePadRunToDir:
                Parent.StopMoving();
                Parent.OnInputRunningToDir(Parent.RunInfo, m_bFastRun);
                m_bPreAutoModeInputRun |= Parent.IsAutoMoving;
                return false;
            // The table would lead to BIdle here. A hero that moves by itself runs on instead, and
            // has its path point looked up again if the stick has led it meanwhile.
            case ePadCenter when Parent.IsAutoMoving:
                if (m_bPreAutoModeInputRun)
                    Parent.CheckResetNearPathPoint();
                m_bPreAutoModeInputRun = false;
                return false;
            case eSDamageStopFreeze: // in the ice it has not heard of the stick
                return Go(BIdle);
            // A press during the fade is dropped, not kept for later.
            case ePadNAtkClick when Parent.IsAnimationCrossFading():
                return false;
            default:
                return base.Answer(input, oParam);
        }
    }

    protected override void Exit() => Parent.OnExitRunState();
}

/// <summary>A roll, through whoever is in the way. The clip says for how long nothing can hurt.</summary>
sealed class FsmPlayerDodgeState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, Dodge)
{
    Vector3 m_v3DodgeDir = Vector3.UnitZ;

    protected override uint? GetSkill(object? oParam) => Parent.GetSpeDFSKill();

    protected override void Enter(object? oParam)
    {
        Play();
        Parent.OnEnterDodgeState();
        // Read once on entry, so the stick cannot bend a roll that has begun.
        m_v3DodgeDir = Parent.GetDodgeDir();
    }

    public override void OnFixedUpdate() => Parent.OnUpdatePosDodge(0.1f, 0.8f, 6.5f, m_v3DodgeDir);

    protected override void Exit() => Parent.OnExitDodgeState();
}
