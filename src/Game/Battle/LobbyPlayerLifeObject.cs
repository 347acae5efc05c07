using System.Numerics;
using Engine.Animation;
using Engine.Assets;
using Engine.Device;
using Engine.Graphics;
using Engine.Space;
using Game.App;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Lobby;
using static Game.Battle.eLobbyPlayerFsm;

namespace Game.Battle;

/// <summary>A hero, its partner or its follower, standing in the lobby. Touched while it stands, it answers.</summary>
public sealed class LobbyPlayerLifeObject : BaseLifeObject
{
    // At this pace the clips put one foot before the other.
    const float WalkSpeed = 2.2f;
    const float TurnByScreen = 1280;

    readonly Dictionary<eLobbyPlayerFsm, FsmLobbyPlayerState> m_dicFsmState = [];
    readonly List<Renderer> renderers = [];
    ClipPlayer? m_cAnimation;
    CapsuleCollider? m_cTouched;
    string m_szAniNamePre = "";
    float m_fCurAniLastTime;

    /// <summary>The account's index of it; below 0 for somebody who is only looked at.</summary>
    public long SerialID { get; private set; }

    /// <summary>None for a follower.</summary>
    public PCInfo? PcInfo { get; private set; }

    public bool IsHero => PcInfo?.m_eChangeType == CharacterType.HERO;

    /// <summary>In this frame its clip began anew.</summary>
    public bool IsCurAniLooped { get; private set; }

    /// <summary>Its clip has come to its end, or there is none.</summary>
    public bool IsMotionOver => m_cAnimation?.Current is not { IsPlaying: true };

    /// <param name="_bPlayer">A hero or a partner; otherwise the unit is a monster's body.</param>
    public void SetInfo(long lSerialID, uint uiUnitCode, bool _bPlayer)
    {
        (SerialID, UnitID) = (lSerialID, uiUnitCode);
        PcInfo = _bPlayer ? VezTemplateManager.PC.GetPCInfo(uiUnitCode) : null;
        if (PcInfo != null)
            Transform.LocalScale = new(PcInfo.m_fLobbyScale);
        else if (VezTemplateManager.Monster.GetMonsterResInfo(uiUnitCode) is { m_fLobbyScale: > 0 } body)
            Transform.LocalScale = new(body.m_fLobbyScale);
        m_cAnimation = GetBelow<ClipPlayer>();
        if (m_cAnimation?.DefaultClip is { } first)
            m_szAniNamePre = first.Name[..(first.Name.LastIndexOf('_') is > 0 and var end ? end : first.Name.Length)];
        GameObject.GetAllBelow(renderers, inactive: true);
        InitFsmSystem();
        SetComponets();
    }

    public void ChangeSerialID(long lSerialID) => SerialID = lSerialID;

    void InitFsmSystem()
    {
        foreach (var (state, clip) in (ReadOnlySpan<(eLobbyPlayerFsm, string)>)[
            (NIdle, "_NIDL"), (BIdle, "_BIDL"), (Walk, "_LOBBY_WALK"), (WalkEnd, "_LOBBY_WALK_END"), (Walk1, "_LOBBY_WALK1"),
            (Tag, "_CHOICE"), (Lobby1, "_CHOICE"), (Lobby2, "_LOBBY_WALK1"), (Matching, "_BIDL"), (Event1, "_EVENT1"), (Spawn1, "_SPAWN1")])
            AddState(new(this, state, m_szAniNamePre + clip));
    }

    public void AddState(FsmLobbyPlayerState state)
    {
        m_dicFsmState[state.StateType] = state;
        base.AddState(state);
    }

    /// <summary>Makes it answer to a touch.</summary>
    void SetComponets()
    {
        m_cTouched = GameObject.GetOrAdd<CapsuleCollider>();
        (m_cTouched.Center, m_cTouched.Height, m_cTouched.Radius) = (new(0, 1, 0), 2, 0.5f);
        GameObject.GetOrAdd<ObjectButton>().AddClickEventListener(OnUIClick);
    }

    /// <summary>All that it can do here, so that nothing has to be read at its first step.</summary>
    public void LoadAnimationClips()
    {
        if (m_cAnimation?.DefaultClip is not { } first)
            return;
        var folder = first.Path[..(first.Path.LastIndexOf('/') + 1)];
        foreach (var state in m_dicFsmState.Values)
            if (!m_cAnimation.Has(state.StateAniName) && VezAssetBundleManager.ResourcesLoad<Clip>(folder + state.StateAniName) is { } clip)
                m_cAnimation.AddClip(clip);
    }

    // ---- What it does

    public eLobbyPlayerFsm GetCurrentStateType() => (CurrentState as FsmLobbyPlayerState)?.StateType ?? NIdle;

    public void GoToState(eLobbyPlayerFsm _stateType, object? oParam)
    {
        if (m_dicFsmState.TryGetValue(_stateType, out var state))
            GoToState(state, oParam);
    }

    /// <summary>Asks for a state. True if it is there at once.</summary>
    public bool SetFsmInputMsg(eLobbyPlayerFsm input, object? oParam) => CurrentState?.OnInput(input, oParam) ?? false;

    /// <summary>How fast the ground has to go by below its feet.</summary>
    public float GetCurrentMoveSpeed() => GetCurrentStateType() == Walk ? WalkSpeed : 0;

    public bool HasAnimationClip(string szAniName) => m_cAnimation?.Has(szAniName) ?? false;

    public void ResetAnimationWrapMode(string szAniName, Wrap eWrapMode) => m_cAnimation?[szAniName]?.Wrap = eWrapMode;

    public void ChangeMotion(string szAniMotionName, float fFadeLength)
    {
        m_fCurAniLastTime = 0;
        IsCurAniLooped = false;
        m_cAnimation?.CrossFade(szAniMotionName, fFadeLength);
    }

    protected override void OnLateFrame()
    {
        CheckAnimLooped();
        base.OnLateFrame();
        if (m_cTouched)
            m_cTouched.Enabled = GetCurrentStateType() is NIdle or BIdle; // whoever walks lets a touch through
    }

    void CheckAnimLooped()
    {
        IsCurAniLooped = false;
        if (m_cAnimation?.Current is not { } state)
            return;
        var time = state.Time % state.Length;
        IsCurAniLooped = time <= m_fCurAniLastTime;
        m_fCurAniLastTime = time;
    }

    // ---- Where it stands, and how it is seen

    public void SetLobbySector(LobbySectorInfo? sectorInfo)
    {
        if (!sectorInfo)
            return;
        var place = PcInfo == null ? sectorInfo.GetFollwerSpwanInfo(UnitID)?.spawnPoint
            : sectorInfo.GetSpawnInfo(PcInfo.m_eCharacterConstant)?.spawnPoint;
        if (place)
            StandAt(place);
    }

    public void StandAt(Engine.Core.Transform place) => (Transform.Position, Transform.Rotation) = (place.Position, place.Rotation);

    public void SetVisible(bool isVisible)
    {
        foreach (var renderer in renderers)
            if (renderer)
                renderer.Enabled = isVisible;
    }

    void OnUIClick()
    {
        if (GetCurrentStateType() is NIdle or BIdle)
            SetFsmInputMsg(Random.Shared.Next(2) == 0 ? Lobby1 : Lobby2, null);
    }

    /// <summary>A finger is drawn over it.</summary>
    /// <param name="m_vtRotation">By how many pixels.</param>
    public void OnUIRotateSet(Vector2 m_vtRotation) => Transform.LocalYaw -= TurnByScreen * m_vtRotation.X / Screen.Size.X;
}
