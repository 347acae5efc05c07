using Engine.Graphics;
using Rules.Fight;
using static Rules.Fight.eInputType;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

/// <summary>The hero makes room for its partner or its spirit, at the end of this frame.</summary>
sealed class FsmPlayerTagOutState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, TagOut)
{
    bool m_bSpiritMobTagIn;

    protected override void Enter(object? oParam)
    {
        Parent.OnEnterTagOutState();
        m_bSpiritMobTagIn = oParam is true;
    }

    public override void Reason()
    {
        Parent.SetTagIn(m_bSpiritMobTagIn);
        Go(BIdle);
    }

    protected override void Exit() => Parent.OnExitTagOutState();
}

/// <summary>Whoever comes in takes the field with a blow, and nothing can hurt it meanwhile.</summary>
sealed class FsmPlayerTagInState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, TagIn)
{
    protected override uint? GetSkill(object? oParam) => Parent.PcInfo.GetTagSkillID();

    protected override void Enter(object? oParam)
    {
        Parent.OnEnterTagInState();
        Play();
    }

    public override void OnFixedUpdate() => OnUpdatePosNAttack(Parent.Transform.Forward);

    protected override bool Answer(eInputType input, object? oParam)
    {
        if (!IsBlowOrGrab(input))
            return base.Answer(input, oParam);
        PlayerFsmLifeObject.OpenTargets();
        return HitWithSkill(input, oParam);
    }

    protected override void Exit() => Parent.OnExitTagInState();
}

/// <summary>In the midst of a chain of skills the hero's body flies out of the picture, and the partner is called.</summary>
sealed class FsmPlayerINSTagOutState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, INSTagOut)
{
    const float m_fTagDelayTime = 0.35f, UsualWay = 42;

    // With these it is out of the picture before the clip ends, from wherever it starts.
    const float Power = 2.6f, PowerOfWay = 0.8f;

    uint m_uiCurSkillCode;
    float m_fTagDelayAccumTime, m_fPlayerToNodeRate;
    bool hasCalled;

    protected override void Enter(object? oParam)
    {
        m_uiCurSkillCode = oParam as uint? ?? 0;
        m_fTagDelayAccumTime = 0;
        hasCalled = false;
        m_fPlayerToNodeRate = Parent.OnEnterINSTagOutState() / UsualWay;
        Play(Soft);
    }

    public override void OnFixedUpdate()
    {
        if (Parent.UpdatePositionToNode(0.2f, 0.8f, 0.5f, m_fPlayerToNodeRate * PowerOfWay + Power, Parent.NodeOfLeaving))
            Parent.SetVisible(false);
    }

    public override void Reason()
    {
        if (!hasCalled && ((m_fTagDelayAccumTime += Time.Delta) > m_fTagDelayTime || IsClipOver))
        {
            hasCalled = true;
            Parent.SetTagInINS(m_uiCurSkillCode);
        }
        base.Reason();
    }

    protected override void Exit() => Parent.OnExitTagOutState();
}

/// <summary>Whoever was called comes flying into the picture, and goes on with the chain that its partner began.</summary>
sealed class FsmPlayerINSTagInState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, INSTagIn)
{
    /// <summary>Shares of the clip. Its flight takes nearly all the time between them, so that it is seen.</summary>
    const float SetsOff = 0.05f, Arrived = 0.51f;

    bool m_bVisible, m_bMoveEnd;

    protected override void Enter(object? oParam)
    {
        Parent.OnEnterINSTagInState(oParam as int? ?? 0);
        Play();
        m_bVisible = m_bMoveEnd = false;
    }

    public override void OnFixedUpdate()
    {
        if (!m_bVisible && Parent.UpdatePositionToNode(0, 1, 100, 100, Parent.NodeOfArrival))
        {
            Parent.FaceAwayFromNode();
            // It was put there.
            Parent.GameObject.GetAllBelow<TrailRenderer>(inactive: true).ForEach(blade => blade.Clear());
            m_bVisible = true;
            Parent.SetVisible(true);
        }
        if (m_bVisible && Parent.UpdatePositionToZero(SetsOff, Arrived, 18, 2.8f) > Arrived)
        {
            Parent.SetVisible(false);
            m_bMoveEnd = true;
        }
    }

    public override void Reason()
    {
        if (!m_bMoveEnd && !IsClipOver)
            return;
        var link = Parent.ReserveNextSkillCode;
        Go(Parent.ReasonINSAfter() ?? BIdle, link);
    }

    protected override void Exit() => Parent.OnExitINSTagInState();
}

/// <summary>The one who waits shows up beside a monster for a single blow.</summary>
sealed class FsmPlayerNatkTagState(PlayerFsmLifeObject parent) : FsmPlayerState(parent, NAtkTag)
{
    protected override void Enter(object? oParam)
    {
        Parent.OnEnterNatkTagState();
        Play(Soft);
    }

    public override void OnFixedUpdate() => OnUpdatePosNAttack(Parent.Transform.Forward);

    protected override bool Answer(eInputType input, object? oParam) =>
        IsBlow(input)
            ? Parent.OnInputCheckNatkSuc(eEventAirAtk, oParam)
            : input == eEventPause && Parent.OnInputEventPause(oParam);

    protected override void Exit() => Parent.OnExitNatkTagState();
}
