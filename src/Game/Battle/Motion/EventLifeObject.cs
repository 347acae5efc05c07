using System.Numerics;
using Engine.Animation;
using Game.Render;
using Rules.Fight;

namespace Game.Battle;

/// <summary>An actor whose clips do things: strike, move it, sound, show effects, shake the camera.</summary>
public partial class EventLifeObject : BaseLifeObject
{
    /// <summary>The name under which the effects stand that it always has.</summary>
    const string Always = "LOOP";

    protected readonly EventInfo m_cEventInfo = new();
    protected readonly EffectInfo m_cEffectInfo = new();
    protected readonly SoundInfo m_cSoundInfo = new();

    /// <summary>How far the clip had come at the physics step before; 0 when it has just begun.</summary>
    protected float m_fPreNormalizedTime;

    string playedAs = NoAniName;

    /// <summary>Under this name the tables know its motions and their sounds.</summary>
    public string m_szExcelSheetName { get; set; } = "";

    /// <summary>Once, when its sheet is known.</summary>
    public void SetObjectContext()
    {
        if (m_szExcelSheetName == "")
            return;
        ReSetEventEffectContext();
        ReSetEventAniContext();
        ReSetEventSoundContext();
        InitAnimationEvent();
        m_cEffectInfo.PlayEternalEffect(Always, GameObject, Vector3.One);
    }

    public bool ReSetEventAniContext() => m_cEventInfo.SetMotionEventContext(m_szExcelSheetName);

    public bool ReSetEventEffectContext() => m_cEffectInfo.SetMotionEffectContext(m_szExcelSheetName, GameObject);

    public bool ReSetEventSoundContext() => m_cSoundInfo.SetMotionSoundContext(m_szExcelSheetName, GameObject);

    public void InitAnimationEvent()
    {
        m_cEventInfo.PlayAnimationEvent -= EventPlayFromAnimaion;
        m_cEventInfo.EndAnimationEvent -= EventEndFromAnimaion;
        m_cEventInfo.PlayAnimationEvent += EventPlayFromAnimaion;
        m_cEventInfo.EndAnimationEvent += EventEndFromAnimaion;
    }

    /// <summary>
    /// Plays a clip with all that belongs to it. One that is looping goes on; one that is under way begins anew.
    /// </summary>
    public override void ChangeMotion(string szAniMotionName, float fFadeLength)
    {
        var sheetName = m_szCurAniSheetName ?? szAniMotionName;
        m_szCurAniSheetName = null;
        var running = szAniMotionName == m_szCurAniName && CurClip is { IsPlaying: true } same ? same : null;
        if (running?.Wrap == Wrap.Loop)
            return;
        var late = SecondsLate;
        m_cEffectInfo.StopMotionEffect(playedAs, GameObject);
        if (running != null)
            m_cAnimationComponent!.Rewind(szAniMotionName);
        else if (m_cAnimationComponent?.CrossFade(szAniMotionName, fFadeLength) == false)
            ReportMissingClip(szAniMotionName);
        m_szCurAniName = szAniMotionName;
        playedAs = sheetName;
        m_fPreNormalizedTime = 0;
        m_bIsAnimPlaying = true;
        m_cEffectInfo.PlayMotionEffect(sheetName);
        m_cSoundInfo.PlayMotionSound(sheetName);
        m_cEventInfo.PlayMotionEvent(sheetName, CurClip);
        CurClip?.Time = late * CurClip.Speed;
    }

    /// <summary>
    /// How much of the last frame lies behind the moment that a clip's event, or its end, calls for the next one. Without it, a
    /// chain of blows would be the slower the longer frames are.
    /// </summary>
    float SecondsLate
    {
        get
        {
            var late = m_cEventInfo.Late;
            if (late == 0 && CurClip is { Wrap: Wrap.Once, Speed: > 0 } last)
            {
                var over = last.Time - last.Length;
                if (over <= Time.Delta * last.Speed)
                    late = over / last.Speed;
            }
            return Math.Clamp(late, 0, Time.Delta);
        }
    }

    public void ChangeMotion(eAniName eAni, float fFadeLength) => ChangeMotion(GetAniName(eAni), fFadeLength);

    protected override void OnFrame()
    {
        if (CurClip is { } clip)
            m_cEventInfo.CheckMotionEvent(clip);
        if (CurClip is { } stillOrNow) // an event may have begun another one
        {
            m_cSoundInfo.CheckMotionSound(stillOrNow);
            m_cEffectInfo.CheckMotionEffect(stillOrNow, GameObject, Vector3.One);
        }
        base.OnFrame();
    }

    protected override void OnPhysicsStep()
    {
        base.OnPhysicsStep();
        if (CurClip is { } clip)
            m_fPreNormalizedTime = clip.NormalizedTime;
    }

    /// <inheritdoc cref="EventInfo.CheckMotionEventFrameState"/>
    public eAniFrameState CheckMotionEventFrameState(string szEventFunc) =>
        CurClip is { } clip ? m_cEventInfo.CheckMotionEventFrameState(clip, szEventFunc) : eAniFrameState.AniFrame_None;

    /// <inheritdoc cref="EventInfo.CheckMotionEventAniFrame_In"/>
    public bool CheckMotionEventAniFrame_In(string szEventFunc) =>
        CurClip is { } clip && m_cEventInfo.CheckMotionEventAniFrame_In(clip, szEventFunc);

    /// <inheritdoc cref="EventInfo.GetMotionEventTime"/>
    public void CheckGetMotionEventTime(string szEventFunc, ref float fDelayTime, ref float fDuration) =>
        m_cEventInfo.GetMotionEventTime(szEventFunc, ref fDelayTime, ref fDuration);

    /// <inheritdoc cref="EventInfo.SecondsToBlow"/>
    protected float? SecondsToBlow => CurClip is { } clip ? m_cEventInfo.SecondsToBlow(clip) : null;

    /// <inheritdoc cref="EventInfo.PlaySkippedMotionEvent"/>
    public void PlaySkippedMotionEvent(string szEventFunc) => m_cEventInfo.PlaySkippedMotionEvent(szEventFunc);

    /// <summary>The current clip doesn't move it over the ground.</summary>
    public bool EmptyMotionEventMoveInfo() => !m_cEventInfo.IsCurListMotionEventMoveToTargets();
}
