using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Device;
using Engine.Space;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Fight;
using Rules.Tables;
using static Game.Battle.eLobbyPlayerFsm;
using static Rules.Fight.eAniName;

namespace Game.Battle;

/// <summary>A hero, a partner, a follower or a spirit, standing in the lobby. Touched while it stands, it answers.</summary>
public sealed partial class LobbyPlayerLifeObject : EventLifeObject
{
    // At this pace the clips put one foot before the other.
    const float WalkSpeed = 1.9f;
    const float TurnByScreen = 1280;
    const float SecondsTurnedAway = 1, DegreesBackPerSecond = 240;

    static readonly (eLobbyPlayerFsm State, eAniName Clip)[] clips =
    [
        (NIdle, eNIDL), (BIdle, eBIDL), (Walk, eLOBBY_WALK), (WalkEnd, eLOBBY_WALK_END), (Walk1, eLOBBY_WALK1),
        (Tag, eCHOICE), (Lobby1, eCHOICE), (Lobby2, eLOBBY_WALK1), (Matching, eBIDL), (Event1, eEVENT1), (Spawn1, eSPAWN1),
    ];

    readonly Dictionary<eLobbyPlayerFsm, FsmLobbyPlayerState> m_dicFsmState = [];
    Transform? m_trCurrentPlacement;
    float m_fCurAniLastTime;
    double turnedAt;

    /// <summary>What follows the name of a model in the names of the clips that are played here.</summary>
    public static IEnumerable<string> ClipEndings => clips.Select(state => Motions.GetAniSuffix(state.Clip)).Distinct();

    /// <summary>Its row among the heroes; none for a follower.</summary>
    public PCInfo? PcInfo { get; private set; }

    /// <summary>In this frame its clip began anew.</summary>
    public bool IsCurAniLooped { get; private set; }

    /// <summary>How fast the ground has to go by below its feet. A clip may say otherwise than its state.</summary>
    public float MoveSpeed { get; private set; }

    /// <summary>
    /// How far to the right of the picture's middle, and above it, it is to be seen when it is looked at alone.
    /// </summary>
    public Vector2 ViewOffset { get; private set; }

    /// <param name="lSerialID">The account's index of it; below 0 for somebody who is only looked at.</param>
    /// <param name="_bPlayer">A hero, a partner or a spirit; otherwise the unit is a monster's body.</param>
    public void SetInfo(long lSerialID, uint uiUnitCode, long lTagSerialID, bool _bPlayer)
    {
        m_lSerialID = lSerialID;
        m_uiUnitID = uiUnitCode;
        m_lTagSerialID = lTagSerialID;
        PcInfo = _bPlayer ? Tables.PC.GetPCInfo(uiUnitCode) : null;
        var body = PcInfo == null ? Tables.Monster.GetMonsterResInfo(uiUnitCode) : null;
        m_eCharType = PcInfo?.m_eChangeType ?? CharacterType.NONE;
        if ((PcInfo?.m_fLobbyScale ?? body?.m_fLobbyScale) is > 0 and var scale)
            ObjectScale = scale;
        m_szAniNamePre = GetAniNamePrefix(m_cAnimationComponent);
        m_szExcelSheetName = body?.m_szSheetName ?? Path.GetFileName(PcInfo?.m_szModelFile ?? "");
        InitAniNamePlayer();
        SetObjectContext();
        m_cEffectInfo.PreloadEffectResources([.. m_arrAniName.OfType<string>()]);
        InitFsmSystem();
        SetComponets();
        Dress();
    }

    void InitFsmSystem()
    {
        foreach (var (state, clip) in clips)
            AddState(new(this, state, GetAniName(clip)));
    }

    public override void InitAniNamePlayer() => AddAniNames([.. clips.Select(state => state.Clip)]);

    /// <summary>Who only waits for a match needs no more than its idles.</summary>
    public void InitAniNameMatchingPlayer()
    {
        Array.Clear(m_arrAniName);
        AddAniNames(eNIDL, eBIDL);
    }

    public void AddState(FsmLobbyPlayerState state)
    {
        m_dicFsmState[state.StateType] = state;
        base.AddState(state);
    }

    /// <summary>Makes it answer to a touch.</summary>
    public override void SetComponets()
    {
        var touched = GameObject.GetOrAdd<CapsuleCollider>();
        var height = m_cNavMeshAgent?.Height ?? 2;
        SetActiveNavMeshAgnent(false); // here everybody is put in place
        touched.Center = new(0, height / 2, 0);
        touched.Height = height;
        touched.Radius = 0.6f;
        GameObject.GetOrAdd<ObjectButton>().AddClickEventListener(OnUIClick);
    }

    // ---- What it does

    public eLobbyPlayerFsm GetCurrentStateType() => (CurrentState as FsmLobbyPlayerState)?.StateType ?? NIdle;

    public bool IsCurrentState(params ReadOnlySpan<eLobbyPlayerFsm> _stateTypes) =>
        _stateTypes.Contains(GetCurrentStateType());

    public void GoToState(eLobbyPlayerFsm _stateType, object? oParam)
    {
        if (m_dicFsmState.TryGetValue(_stateType, out var state))
            GoToState(state, oParam);
    }

    /// <summary>Asks for a state. True if it is there at once.</summary>
    public bool SetFsmInputMsg(eLobbyPlayerFsm input, object? oParam) => CurrentState?.OnInput(input, oParam) ?? false;

    public float GetCurrentMoveSpeed() => MoveSpeed;

    internal void OnEnterState(eLobbyPlayerFsm state) => MoveSpeed = state == Walk ? WalkSpeed : 0;

    protected override void OnEvent_LobbyMoveSpeed(float fSpeed) => MoveSpeed = fSpeed;

    public void ResetAnimationWrapMode(string szAniName, Wrap eWrapMode) =>
        m_cAnimationComponent?[szAniName]?.Wrap = eWrapMode;

    public override void ChangeMotion(string szAniMotionName, float fFadeLength)
    {
        m_fCurAniLastTime = 0;
        IsCurAniLooped = false;
        base.ChangeMotion(szAniMotionName, fFadeLength);
    }

    protected override void OnLateFrame()
    {
        CheckAnimLooped();
        base.OnLateFrame();
        if (GetCurrentStateType() == Walk)
            TurnToTheWay();
    }

    /// <summary>Who has been turned round does not walk backwards for long.</summary>
    void TurnToTheWay()
    {
        if (!m_trCurrentPlacement || Time.Now < turnedAt + SecondsTurnedAway)
            return;
        var now = Transform.Rotation;
        var way = m_trCurrentPlacement.Rotation;
        var degrees = float.RadiansToDegrees(2 * MathF.Acos(Math.Min(1, Math.Abs(Quaternion.Dot(now, way)))));
        if (degrees > 0.1f)
            Transform.Rotation = Quaternion.Slerp(now, way, Math.Min(1, DegreesBackPerSecond * Time.Delta / degrees));
    }

    void CheckAnimLooped()
    {
        IsCurAniLooped = false;
        if (CurClip is not { } state)
            return;
        var time = state.Time % state.Length;
        IsCurAniLooped = time <= m_fCurAniLastTime;
        m_fCurAniLastTime = time;
    }

    // ---- Where it stands

    /// <summary>While a spirit is looked at, all take the place that is for anybody, if there is one.</summary>
    public void SetLobbySector(LobbySectorInfo? sectorInfo)
    {
        if (!sectorInfo)
            return;
        var place = PcInfo == null ? sectorInfo.GetFollwerSpwanInfo(UnitID)?.spawnPoint
            : sectorInfo.GetSpawnInfo(PcInfo.m_eCharacterConstant)?.spawnPoint;
        if (!place)
            return;
        SetActiveNavMeshAgnent(false);
        if (PcInfo != null && Actors.GetPlayer(Now.PossessionModelSerialID)
            && sectorInfo.GetSpawnInfo(CharacterConstant.NONE) is { type: CharacterConstant.NONE, spawnPoint: var middle })
        {
            Transform.Position = middle.Position;
            Transform.Rotation = middle.Rotation;
            ViewOffset = default;
            return;
        }
        StandAt(place);
        ViewOffset = VezCameraManager.Instance.UiHDROutput is { ViewSectorType: ELobbySectorType.CharacterView } view
            ? view.CalculateOffset(PcInfo?.m_eCharacterConstant ?? CharacterConstant.ALL, CharType) : default;
    }

    public void SetActiveNavMeshAgnent(bool isActive) => m_cNavMeshAgent?.Enabled = isActive;

    void StandAt(Transform place)
    {
        Transform.Position = place.Position;
        Transform.Rotation = place.Rotation;
        m_trCurrentPlacement = place;
    }

    /// <summary>Takes a place among others.</summary>
    public void WaitAt(Transform place, eLobbyPlayerFsm state)
    {
        GameObject.SetActive(true);
        StandAt(place);
        GoToState(state, 0f);
    }

    /// <summary>It is touched.</summary>
    public void OnUIClick()
    {
        if (IsCurrentState(NIdle, BIdle))
            SetFsmInputMsg(Random.Shared.Next(2) == 0 ? Lobby1 : Lobby2, null);
    }

    /// <summary>A finger is drawn over it.</summary>
    /// <param name="m_vtRotation">By how many pixels.</param>
    public void OnUIRotateSet(Vector2 m_vtRotation)
    {
        Transform.LocalYaw -= TurnByScreen * m_vtRotation.X / Screen.Size.X;
        turnedAt = Time.Now;
    }
}
