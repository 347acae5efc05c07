/*
 * Puts the camera into a state of its own, with the context object that belongs to that state and
 * is filled with the clip's times just before. States without a context make Prepare fail, which
 * is why Play can take the context for granted.
 */
namespace Game.Stage;

/// <summary>Lets the camera make one of its own moves, which takes as long as the clip.</summary>
public sealed class EventCameraState : EventComponentBase
{
    public eCameraState m_state = eCameraState.Pattern;
    public CameraFsmPatternContext m_patternContext = new();
    public CameraFsmSkillContext m_skillContext = new();
    public CameraFsmPVPContext m_pvpContext = new();

    CameraFsmContextBase? Context => m_state switch
    {
        eCameraState.Pattern => m_patternContext,
        eCameraState.Skill or eCameraState.StageClear => m_skillContext,
        eCameraState.PVPStart or eCameraState.PVPEnd => m_pvpContext,
        _ => null,
    };

    public override eEventComponentType GetEventType() => eEventComponentType.CameraState;

    public override bool Prepare() => Context != null && base.Prepare();

    public override void Play()
    {
        var context = Context!;
        context.length = Length;
        context.endWait = EndWait;
        VezCameraManager.Instance.ChangeCameraState(m_state, context);
        // Only a pattern context brings a time to ease in; zero leaves the ease out.
        if (context is CameraFsmPatternContext { lerpTime: > 0 and var seconds })
            VezCameraManager.Instance.InstantLerp(seconds);
    }

    /// <summary>
    /// The stage clear move never ends by time, so something other than this check has to end the
    /// clip.
    /// </summary>
    public override bool IsOver() => m_state != eCameraState.StageClear && base.IsOver();

    public override void Cleanup()
    {
        base.Cleanup();
        VezCameraManager.Instance.ReturnToNormal();
    }
}
