using System.Numerics;
using Engine.Core;
using Engine.Device;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

// Changing places with the partner or the spirit. The registry does the change itself.
partial class PlayerFsmLifeObject
{
    /// <summary>The point beside the camera from which it comes into a chain, and the one to which it leaves.</summary>
    internal int NodeOfArrival => IsHero() ? 2 : 1;

    internal int NodeOfLeaving => IsHero() ? 4 : 3;

    /// <summary>Whether the other one is there and free to come. Otherwise nobody would be left on the field.</summary>
    internal bool CanTag(bool bSpiritMob)
    {
        var other = Actors.FindSuccessor(GameObject, bSpiritMob && !IsBotAll()) as PlayerFsmLifeObject;
        if (other && other != this)
            return other.CurFsm is NIdle or BIdle
                && !(other.IsSpiritMob() && other.AliveTime > 0 && other.AliveAccumTime == 0);
        if (IsFirstComplaint(bSpiritMob ? "spirit" : "partner"))
            VezLogManager.Warning("{0} has no {1} to change places with", m_szAniNamePre, bSpiritMob ? "spirit" : "partner");
        return false;
    }

    /// <summary>A spirit whose time is over goes as soon as it is between two things.</summary>
    void UpdateAliveTime()
    {
        if (!IsSpiritMob() || AliveTime <= 0 || m_fAccumAliveTime == 0)
            return;
        if (m_fAccumAliveTime > Time.Delta)
            m_fAccumAliveTime -= Time.Delta;
        else
            m_fAccumAliveTime = PadTransClick(false) ? 0 : float.Epsilon; // in the next frame it tries again
    }

    /// <summary>On the body, which may be in the air; or on its place, while the body flies in or out.</summary>
    void SetCameraOnBody(bool isOnBody)
    {
        if (!IsBotAll())
            VezCameraManager.Instance.SetCameraLookMode(isOnBody ? eCameraLookMode.TPose : eCameraLookMode.GameObject);
    }

    // ---- Going

    public override void OnEnterTagOutState()
    {
        base.OnEnterTagOutState();
        m_cIndicatorManager?.HideAll();
        if (!IsBotAll())
            VezCameraManager.Instance.InstantLerp(0.5f);
        ClearBlitzAttackUI(false);
    }

    public override float OnEnterINSTagOutState()
    {
        base.OnEnterINSTagOutState();
        m_cIndicatorManager?.HideAll();
        SetCameraOnBody(false);
        VezCameraManager.Instance.SetFreezeEventNodePos();
        var way = GetWayToNode(NodeOfLeaving);
        Face(way);
        ClearBlitzAttackUI(false);
        return way.Length();
    }

    internal void SetTagIn(bool bSpiritMobTagIn)
    {
        var stack = m_iComboStack;
        ApplyComboStack(0);
        Actors.TagIn(GameObject, stack, bSpiritMobTagIn);
    }

    /// <summary>The partner comes, and uses the link that follows that skill.</summary>
    internal void SetTagInINS(uint uiCurSkillCode)
    {
        var stack = m_iComboStack;
        ClearComboStackUI(UnitID);
        if (VezDataManager.Option.Vibrates == GameOptionValue.On && !IsBotAll())
            IPlatformServices.Current.Vibrate();
        Actors.TagInINS(Skills.GetSlot(uiCurSkillCode), Skills.GetNextSkillSequence(uiCurSkillCode), stack, GameObject);
    }

    public override void OnExitTagOutState()
    {
        OpenTargets();
        ShowRage(false);
        base.OnExitTagOutState();
    }

    /// <summary>Ends the moment of a change, in which nobody can be aimed at.</summary>
    internal static void OpenTargets() => Actors.IsTargetsWithTag = true;

    // ---- Coming

    public override void OnEnterTagInState()
    {
        base.OnEnterTagInState();
        if (UnitID is (uint)CharacterConstant.RESIAK or (uint)CharacterConstant.SINA)
            Face(CameraForward);
        if (UnitID == (uint)CharacterConstant.SHADOW && m_cRendererSetting)
            m_cRendererSetting.ChangeBurnShader(false, 1.5f, false);
    }

    public override void OnEnterINSTagInState(int iNextSkillParam)
    {
        ReserveNextSkillCode = Skills.GetSkillID((ActiveSlotType)(iNextSkillParam / 100), iNextSkillParam % 100 / 10);
        ReserveComboStackCondition = (iNextSkillParam % 10) switch
        {
            0 => 0,
            1 or 2 => PcInfo.m_ui1stConditionTIDRef,
            3 or 4 => PcInfo.m_ui2stConditionTIDRef,
            _ => PcInfo.m_ui3stConditionTIDRef,
        };
        Hud?.OnShowComboStackString(ReserveComboStackCondition);
        SetCurSkillInfo(ReserveNextSkillCode);
        base.OnEnterINSTagInState(iNextSkillParam);
        FaceAwayFromNode();
        SetCameraOnBody(false);
        VezCameraManager.Instance.SetFreezeEventNodePos();
        INSTagMode = true;
    }

    internal void FaceAwayFromNode() => Face(-GetWayToNode(NodeOfArrival));

    /// <summary>None if the camera has no such node, and then nobody turns.</summary>
    Vector3 GetWayToNode(int iNodeNum) =>
        VezCameraManager.Instance.GetEventNode(iNodeNum)
            ? VezCameraManager.Instance.GetFreezeEventNodePos(iNodeNum) - Transform.Position
            : default;

    public override void OnExitTagInState()
    {
        base.OnExitTagInState();
        SetCameraOnBody(true);
        m_cIndicatorManager?.ShowAll();
        ShowRage(IsRageMode());
        if (!IsBotAll() && DirectionGuideHUD.IsInstance) // a duel has none, and asking would make one
            DirectionGuideHUD.Instance!.Show(Transform);
    }

    internal void OnExitINSTagInState()
    {
        OpenTargets();
        OnExitTagInState();
        if (ReserveNextSkillCode == 0)
            CoolDownSlotOf(m_uiCurSkillCode);
        if (Next is not (INS or NAtkDash))
            INSTagMode = false;
    }

    // ---- One blow from off the field

    internal void OnEnterNatkTagState()
    {
        GameObject.SetActive(true);
        SetVisible(true);
        StopMoving();
    }

    internal void OnExitNatkTagState()
    {
        PlayOnSelf(eCommonEffect.AfterImage);
        LeaveField();
    }
}
