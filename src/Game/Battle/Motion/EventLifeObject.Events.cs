using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Render;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eAniEventType;
using static Rules.Fight.MotionParam;

namespace Game.Battle;

// The events that mean the same for everybody. Blows and what may follow them are up to each kind of actor.
partial class EventLifeObject
{
    protected const float FramesPerSecond = 30;

    /// <summary>The camera belongs to this player: what others do far away doesn't move it.</summary>
    VezCameraManager? OwnCamera => IsNetPlayer() ? null : VezCameraManager.Instance;

    /// <inheritdoc cref="MotionEventPlayDelegate"/>
    public virtual bool EventPlayFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        switch (eEventType)
        {
            case Event_MoveUpDown: OnEvent_MoveUpDown(); break;
            case Event_CamShake: OnEvent_CamShake(Int(szParam)); break;
            case Event_CamIn: OnEvent_CamIn(Float(szParam), Float(szParam2)); break;
            case Event_CamOut: OnEvent_CamOut(Float(szParam)); break;
            case Event_TimeScale when TryFloat(szParam, out var frames): OnEvent_TimeScale(frames, Int(szParam2)); break;
            case Event_Scale: OnEvent_Scale(Float(szParam), Float(szParam2)); break;
            case Event_Teleport: OnEvent_Teleport(Float(szParam)); break;
            case Event_TeleportNode: OnEvent_TeleportNode(Int(szParam, -1), Int(szParam2, -1)); break;
            case Event_Summon: OnEvent_Summon(szParam, Float(szParam2)); break;
            case Event_SummonNode: OnEvent_SummonNode(szParam); break;
            case Event_MotionBlur: OnEvent_MotionBlur(); break;
            case Event_RadialBlur: OnEvent_RadialBlur(Float(szParam)); break;
            case Event_FindTarget: OnEvent_FindTarget(); break;
            case Event_ChaseTarget: OnEvent_ChaseTarget(); break;
            case Event_VisibleWeapon: OnEvent_VisibleWeapon(Int(szParam, -1), Int(szParam2, -1)); break;
            case Event_Visible: OnEvent_Visible(Int(szParam, -1), szParam2); break;
            case Event_VisibleLoopEffect: OnEvent_VisibleLoopEffect(Int(szParam, -1), szParam2); break;
            case Event_PlayEventScene: OnEvent_PlayEventScene(szParam); break;
            case Event_NoCollision: SetNoCollision(false); break;
            case Event_AddHitDist: m_v3AddHitPos = new(Float(szParam2), 0, Float(szParam)); break;
            case Event_AddHitAngle: m_fAddHitAngle = Float(szParam); break;
            case Event_PlayMovie: OnEvent_PlayMovie(szParam); break;
            case Event_LoadTutorialScene: OnEvent_LoadTutorialScene((uint)Int(szParam)); break;
            case Event_ClippingPlanes: OnEvent_ClippingPlanes(Float(szParam), Float(szParam2)); break;
            case Event_LoadLobbyScene: VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0); break;
            case Event_AnimationSpeed: OnEvent_AnimationSpeed(Float(szParam)); break;
            case Event_LobbyMoveSpeed: OnEvent_LobbyMoveSpeed(Float(szParam)); break;
        }
        return false;
    }

    /// <inheritdoc cref="MotionEventPlayDelegate"/>
    public virtual bool EventEndFromAnimaion(eAniEventType eEventType, string szParam, string szParam2)
    {
        switch (eEventType)
        {
            case Event_Attack_Dash or Event_NoCollision: SetNoCollision(true); break;
            case Event_AddHitDist: m_v3AddHitPos = default; break;
            case Event_AddHitAngle: m_fAddHitAngle = 0; break;
            case Event_AnimationSpeed: OnEvent_AnimationSpeed(1); break;
        }
        return false;
    }

    /// <summary>Shows on the ground where its skill will strike.</summary>
    public virtual void SetShowSkillAngleGuide(float fHideDelayTime, bool bFollow) { }

    public virtual void SetCamShake(int iParam) => VezCameraManager.Instance.PlayShake((eShakeType)iParam);

    /// <summary>Turns to somebody whom it can attack. False if there is nobody.</summary>
    public virtual bool SetAttackTargetDirection() => false;

    /// <summary>Turns to somebody who is further away than it strikes. False if there is nobody.</summary>
    public virtual bool SetChaseTargetDirection() => false;

    public virtual GameObject? CheckFrontNearTarget() => null;

    /// <summary>Sends off a soul; only for the hero who keeps some.</summary>
    public virtual void OnEvent_FireSoul() { }

    /// <summary>Says how fast the ground goes by; only for those who walk in the lobby.</summary>
    protected virtual void OnEvent_LobbyMoveSpeed(float fSpeed) { }

    public void OnEvent_MoveUpDown() => m_fAccumUpDownMoveTime = 0;

    public void OnEvent_CamIn(float fSeconds, float fDegrees) => OwnCamera?.FovZoomIn(fDegrees, fSeconds);

    public void OnEvent_CamOut(float fSeconds) => OwnCamera?.FovZoomOut(fSeconds);

    public void OnEvent_Scale(float fSeconds, float fScale) => StartRoutine(ScaleCoroutine(fSeconds, fScale));

    /// <summary>A group of the layout appears round it, so far from its skin.</summary>
    public void OnEvent_Summon(string szGroup, float fDist) =>
        VezStageManager.Instance.SpawnEventSummon(szGroup, GameObject, GetRange(), fDist);

    public static void OnEvent_SummonNode(string szGroup) => VezStageManager.Instance.SpawnEventNodeSummon(szGroup);

    public void OnEvent_MotionBlur() => Actors.MotionBlurEffect(SerialID, new(0, 0.5f, 0.5f, 0.5f), "");

    public static void OnEvent_RadialBlur(float fSeconds) => Actors.RaialBlurEffect(new(0, fSeconds, 0, 0));

    public void OnEvent_FindTarget() => SetAttackTargetDirection();

    public void OnEvent_ChaseTarget() => _ = IsTarget() ? SetAttackTargetDirection() : SetChaseTargetDirection();

    /// <param name="iState">1 shows it, 0 hides it.</param>
    public void OnEvent_VisibleWeapon(int iState, int iHand)
    {
        if (iState is 0 or 1)
            SetWeaponState(iState == 1, iHand);
    }

    public void OnEvent_Visible(int iState, string szParts) => SetVisible(iState != 0, szParts);

    public static void OnEvent_PlayMovie(string szName) => Bus?.OnPlayMovie(szName);

    public void OnEvent_CamShake(int iParam)
    {
        if (!IsNetPlayer())
            SetCamShake(iParam);
    }

    /// <param name="fParam">Frames for which it is shown.</param>
    public void OnEvent_ShowSkillGuide(float fParam, bool bFollow) =>
        SetShowSkillAngleGuide(fParam / FramesPerSecond, bFollow);

    /// <summary>The game slows down for some frames, at most until the clip ends.</summary>
    public void OnEvent_TimeScale(float fParam, int iParam2)
    {
        var left = CurClip is { } clip ? clip.Length - clip.Time : 0;
        VezTimeManager.Instance.TimeScaleEvent((eTimeScaleUsage)iParam2, Math.Min(fParam / FramesPerSecond, left), 0.3f, 4);
    }

    /// <summary>Appears so far from its target, on a side where there is ground, and no fence between them.</summary>
    public void OnEvent_Teleport(float fParam)
    {
        if (TargetObject.Actor() is not { Transform.Position: var middle } target)
            return;
        for (var quarter = 0; quarter < 4; quarter++)
        {
            var way = Transform.Right.Turned(-90 * (quarter + Dice.Value)).Unit();
            if (!CheckValidPosition(middle + way * (GetRange() + target.GetRange() + fParam), out var place, 1)
                || !target.CheckValidPath(place))
                continue;
            LeapTo(place);
            SetLookAt(middle);
            return;
        }
    }

    /// <summary>Appears at a node of the stage, or at any from the first number to the second.</summary>
    public void OnEvent_TeleportNode(int iParam, int iParam2)
    {
        if (iParam == 0)
            return;
        var number = iParam < iParam2 ? Dice.Range(iParam, iParam2 + 1) : iParam;
        if (VezStageManager.Instance.GetEventNode(number) is not { } node)
            return;
        LeapTo(node.Transform.Position);
        SetLerpTargetLook(node.Transform.Forward);
    }

    /// <summary>Puts it at a place, even if it is anchored.</summary>
    void LeapTo(Vector3 place)
    {
        var mask = m_cNavMeshAgent?.AreaMask ?? 0;
        SetNavWalkAbleLayerPre();
        SetPosition(place);
        SetNavWalkAbleLayer(mask);
        m_cCharacterController?.HasLeapt = true;
    }

    public void OnEvent_VisibleLoopEffect(int iParam, string szParam2)
    {
        var name = szParam2 == "" ? "" : szParam2 + "(Clone)";
        if (iParam == 1)
            VezEffectManager.Instance.ShowLoopEffectRef(GameObject, name);
        else
            VezEffectManager.Instance.HideLoopEffectRef(GameObject, name);
    }

    public void OnEvent_PlayEventScene(string szParam)
    {
        if (!IsNetPlayer() && VezEventSceneManager.Instance.LoadEventScene(szParam) is { IsPlaying: false } scene)
            scene.PlayScene(false);
    }

    public static void OnEvent_LoadTutorialScene(uint uiParam)
    {
        Tutorials.CheckStartTutorial(11000, TutoTermsType.CHAR_CREATE_PUSH, "20000");
        Now.SetGamePlayInfo(ContentType.TUTORIAL, uiParam);
        VezSceneManager.Instance.LoadScene(SceneType.GameScene, uiParam);
    }

    public static void OnEvent_ClippingPlanes(float fParam, float fParam2)
    {
        if (fParam == 0 || fParam2 == 0)
            VezCameraManager.Instance.ReSetCameraClippingPlane();
        else
            VezCameraManager.Instance.SetCameraClippingPlane(fParam, fParam2);
    }

    /// <summary>A possessed body plays a monster's clips, and parts of them faster.</summary>
    public void OnEvent_AnimationSpeed(float fParam)
    {
        if (fParam != 0 && IsSpiritMob())
            SetMotionSpeed(m_szCurAniName, fParam);
    }
}
