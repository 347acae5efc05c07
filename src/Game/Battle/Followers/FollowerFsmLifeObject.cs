using System.Numerics;
using Engine.Core;
using Game.Stage;
using Rules.Fight;
using static Game.Battle.eFollowerFsm;

namespace Game.Battle;

public enum eFollowerFsm { NIdle, BIdle, Spawn, Run, INSRun, INS, INSTagIn, INSTagOut, Cutscene, Emotion, Max }

/// <summary>A follower waits unseen. Called, it appears near its hero, runs up, uses its skill and is gone again.</summary>
public sealed class FollowerFsmLifeObject : FollowerLifeObject
{
    /// <summary>Gaps to its owner: at which it has arrived, and beyond which it is left behind.</summary>
    const float m_fMinDistFromOwner = 4, m_fMaxDistFromOwner = 5;

    readonly FsmFollowerState[] m_listFsmState = new FsmFollowerState[(int)Max];

    public eFollowerFsm CurFsm => ((FsmFollowerState)CurrentState!).Fsm;

    static Vector3 CameraRight => (VezCameraManager.Instance.Camera?.Transform.Right ?? Vector3.UnitX).Flat();

    protected override void OnCreate()
    {
        base.OnCreate();
        for (var state = NIdle; state < Max; state++)
            AddState(m_listFsmState[(int)state] = new(this, state));
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (CurFsm == NIdle)
            GoToState(m_eSpawnAni == eSpawnType.None ? NIdle : Spawn);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_cSkillSet?.Update();
    }

    public void GoToState(eFollowerFsm eFsm, object? oParam = null) => GoToState(m_listFsmState[(int)eFsm], oParam);

    public override bool IsNatkAbleTarget() => !IsDying();

    public override bool IsSkillUseAbleStatus() => CurFsm is NIdle or BIdle;

    public string GetFsmAniName(eFollowerFsm eFsm) => eFsm switch
    {
        Spawn => GetSpawnAniName(m_eSpawnAni),
        INS => GetSkillAniName(),
        Run or INSRun => GetAniName(eAniName.eRUN),
        INSTagIn => GetAniName(eAniName.eTAGIN),
        INSTagOut => GetAniName(eAniName.eTAGOUT),
        Emotion => GetAniName(eAniName.eEMOTION),
        _ => GetAniName(eAniName.eNIDL),
    };

    /// <summary>Of the blows in its clips only the plain ones count.</summary>
    public override bool EventPlayFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        base.EventPlayFromAnimaion(eEventType, szParam, szParam2);
        if (eEventType == eAniEventType.Event_ShowSkillGuide)
            OnEvent_ShowSkillGuide(MotionParam.Float(szParam), MotionParam.Int(szParam2) != 0);
        if (Motions.GetInputTypeFromEventType(eEventType) is (eInputType.eEventNatk or eInputType.eEventOnlyDmg) and var input)
            SetFsmInputMsg(input, Boxed.Of(MotionParam.Int(szParam)));
        return IsDying();
    }

    /// <summary>It goes for whom its hero is fighting, or else for the nearest.</summary>
    public override bool SetAttackTargetDirection()
    {
        var owner = Owner.Actor();
        SetTarget(owner && owner.IsAliveTarget() ? owner.TargetObject : Actors.GetNearTarget(GameObject, 4 * m_fMaxDistFromOwner));
        if (TargetObject && FaceRotate)
            Face(TargetObject.Transform.Position - Transform.Position);
        return true;
    }

    void Face(Vector3 way) => SetLookAt(Transform.Position + way);

    // ---- Coming and going

    /// <summary>It appears where there is ground round its owner, on the left of the picture if it can.</summary>
    internal void OnEnterINSTagInState()
    {
        Face(CameraRight);
        if (Owner.Actor() is { } owner)
            SetForcePosition(FindPlace(owner.Transform.Position, m_fMinDistFromOwner + owner.GetRange() + 1));
        StartRoutine(SetVisibleEndOfFrame(true));
    }

    Vector3 FindPlace(Vector3 middle, float distance)
    {
        for (var quarter = 0; quarter < 4; quarter++)
            if (middle - distance * CameraRight.Turned(Dice.Range(-45f, 45f) + 90 * quarter) is var place
                && CheckValidPosition(place, out _, 1))
                return place;
        return middle - distance * CameraRight;
    }

    internal void OnEnterINSTagOutState() => Face(CameraRight);

    internal void OnExitINSState()
    {
        m_v3AddHitPos = default;
        m_fAddHitAngle = 0;
    }

    internal void SetOnGround(bool isOnGround)
    {
        if (m_cNavMeshAgent)
            m_cNavMeshAgent.Enabled = isOnGround;
    }

    internal bool CheckDistFromOwner() =>
        Owner.Actor() is { } owner && DistanceTo(owner) - owner.GetRange() > m_fMaxDistFromOwner;

    /// <summary>The farther behind it is, the faster it runs.</summary>
    /// <returns>It is there.</returns>
    internal bool Approach(BaseLifeObject owner)
    {
        var lag = DistanceTo(owner) / (m_fMinDistFromOwner + owner.GetRange()) - 1;
        if (lag > 0)
            SetMoveToPoint(owner.Transform.Position, (m_fCurRunSpeed + MathF.Pow(lag, 4)) * m_fSlowRate);
        return lag <= 0;
    }

    float DistanceTo(BaseLifeObject other) => Vector3.Distance(Transform.Position, other.Transform.Position);
}
