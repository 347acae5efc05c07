using Engine.Animation;
using Rules.Fight;
using static Rules.Fight.eAniEventType;

namespace Game.Battle;

/// <summary>
/// Hears that an event of a clip begins or ends. True lets the other events of the clip wait for the next frame.
/// </summary>
public delegate bool MotionEventPlayDelegate(eAniEventType eEventType, string szParam, string szParam2);

/// <summary>Tells one actor of the events of its clips, at their moments.</summary>
public sealed class EventInfo
{
    const float FramesPerSecond = 30;

    static readonly EventContext none = new();

    readonly List<sExcelMoveInfo> m_listMotionEventMoveToTargets = [];
    EventContext[] m_arrOutMotionEventContext = [];
    EventContext current = none;
    Pass[] passes = [];
    int clipsBegun;

    /// <summary>How far an event of the current clip has come.</summary>
    struct Pass
    {
        public bool IsPlayed;

        /// <summary>In lengths of the clip, when it was last looked at.</summary>
        public float PlayedTime;

        /// <summary>Seconds by which repeats have put off its beginning.</summary>
        public float DelayAddTime;
    }

    public event MotionEventPlayDelegate? PlayAnimationEvent, EndAnimationEvent;

    /// <summary>Seconds since the event was due that is being told of; 0 while none is.</summary>
    public float Late { get; private set; }

    public EventContext GetCurEventContext() => current;

    public List<sExcelMoveInfo> GetCurListMotionEventMoveToTargets() => m_listMotionEventMoveToTargets;

    public bool IsCurListMotionEventMoveToTargets() =>
        m_listMotionEventMoveToTargets.Exists(static move => move.Event == Event_MoveToTarget);

    /// <summary>Takes the events of a model. False if it has none.</summary>
    public bool SetMotionEventContext(string szObjName)
    {
        m_arrOutMotionEventContext = Tables.MotionEvent.GetEventAniContext(szObjName) ?? [];
        // By what they do, not by their names: that is worked out now, and not when a clip is first played in a fight.
        passes = new Pass[m_arrOutMotionEventContext.Select(context => context.Kinds.Length).DefaultIfEmpty().Max()];
        PlayMotionEvent("", null);
        return m_arrOutMotionEventContext.Length > 0;
    }

    /// <summary>A clip begins. Nothing happens in one that is missing.</summary>
    public void PlayMotionEvent(string szAniName, ClipState? cCurAniMation)
    {
        clipsBegun++;
        current = cCurAniMation == null ? none : EventsOf(szAniName);
        Array.Clear(passes);
        m_listMotionEventMoveToTargets.Clear();
        if (cCurAniMation == null)
            return;
        for (var i = 0; i < current.Kinds.Length; i++)
        {
            var kind = current.Kinds[i];
            if (kind is not (Event_MoveToTarget or Event_MoveNode or Event_MoveUpDown)
                || !MotionParam.TryFloat(current.arrParam[i], out var speed))
                continue;
            var unit = kind == Event_MoveUpDown ? 1 : cCurAniMation.Length;
            var start = current.arrDelayTime[i] / unit;
            var end = current.arrEndTime[i] / unit;
            m_listMotionEventMoveToTargets.Add(new(kind, start, end, speed, MotionParam.Int(current.arrParam2[i])));
        }
    }

    /// <summary>Empty for a clip in which nothing happens.</summary>
    public EventContext EventsOf(string szAniName)
    {
        foreach (var context in m_arrOutMotionEventContext)
            if (context.arrAniName[0] == szAniName)
                return context;
        return none;
    }

    /// <summary>Each frame: tells of what has come due. An event that begins another clip is the last of this one.</summary>
    public void CheckMotionEvent(ClipState cCurAniMation)
    {
        if (cCurAniMation.Speed == 0)
            return;
        var now = cCurAniMation.NormalizedTime;
        var length = cCurAniMation.Length;
        var speed = cCurAniMation.Speed;
        var loops = cCurAniMation.Wrap == Wrap.Loop;
        if (loops)
            now -= MathF.Floor(now);
        for (var i = 0; i < current.Kinds.Length; i++)
        {
            ref var pass = ref passes[i];
            if (loops && pass.PlayedTime > now)
            {
                pass.IsPlayed = false;
                pass.DelayAddTime = 0;
            }
            var start = (current.arrDelayTime[i] + pass.DelayAddTime) / length;
            var end = current.arrEndTime[i] / length;
            var ends = pass.IsPlayed && now >= end && pass.PlayedTime < end;
            if (!pass.IsPlayed && now >= start)
            {
                pass.IsPlayed = true;
                ends = end != 0
                    && (Repeats(current.Kinds[i]) ? !Rearm(ref pass, MotionParam.Float(current.arrParam2[i])) : now >= end);
                if (!Tell(PlayAnimationEvent, i, (now - start) * length / speed))
                    return;
            }
            if (ends && !Tell(EndAnimationEvent, i, (now - end) * length / speed))
                return;
            pass.PlayedTime = now;

            bool Rearm(ref Pass pass, float interval)
            {
                var isAgain = end > start + interval / length;
                pass.IsPlayed = !isAgain;
                pass.DelayAddTime = isAgain ? pass.DelayAddTime + interval : 0;
                return isAgain;
            }
        }
    }

    static bool Repeats(eAniEventType kind) => Motions.IsAttackEvent(kind) || kind == Event_CamShake;

    /// <summary>False if the others are not to be told now.</summary>
    bool Tell(MotionEventPlayDelegate? listener, int i, float late = 0)
    {
        var begun = clipsBegun;
        Late = late;
        var goesOn = listener?.Invoke(current.Kinds[i], current.arrParam[i], current.arrParam2[i]) != true
            && begun == clipsBegun;
        Late = 0;
        return goesOn;
    }

    /// <summary>The clip is cut short, but these events must have begun and ended.</summary>
    public void PlaySkippedMotionEvent(string szEventFunc)
    {
        var begun = clipsBegun;
        for (var i = 0; begun == clipsBegun && i < current.arrFunc.Length; i++)
        {
            if (current.arrFunc[i] != szEventFunc)
                continue;
            if (!passes[i].IsPlayed)
            {
                passes[i].IsPlayed = true;
                Tell(PlayAnimationEvent, i);
            }
            if (begun == clipsBegun)
                Tell(EndAnimationEvent, i);
        }
    }

    /// <summary>Whether the clip is before, within or behind an event; of several of a kind, the first counts.</summary>
    public eAniFrameState CheckMotionEventFrameState(ClipState cCurAniMation, string szEventFunc) =>
        Array.IndexOf(current.arrFunc, szEventFunc) is >= 0 and var i
            ? StateOf(i, cCurAniMation)
            : eAniFrameState.AniFrame_None;

    /// <summary>Whether the clip is within any event of a kind.</summary>
    public bool CheckMotionEventAniFrame_In(ClipState cCurAniMation, string szEventFunc)
    {
        for (var i = 0; i < current.arrFunc.Length; i++)
            if (current.arrFunc[i] == szEventFunc && StateOf(i, cCurAniMation) == eAniFrameState.AniFrame_In)
                return true;
        return false;
    }

    eAniFrameState StateOf(int i, ClipState clip)
    {
        if (clip.Time < current.arrDelayTime[i])
            return eAniFrameState.AniFrame_Pre;
        return clip.Time <= current.arrEndTime[i] ? eAniFrameState.AniFrame_In : eAniFrameState.AniFrame_Post;
    }

    /// <summary>
    /// Seconds until the last event of that kind, and how long it lasts. They stay as they are if there is none.
    /// </summary>
    public void GetMotionEventTime(string szEventFunc, ref float fDelayTime, ref float fDuration)
    {
        if (Array.LastIndexOf(current.arrFunc, szEventFunc) is >= 0 and var i)
        {
            fDelayTime = current.arrDelayTime[i];
            fDuration = Math.Max(0, current.arrEndTime[i] - current.arrDelayTime[i]);
        }
    }

    /// <summary>Until the clip's next blow begins; null behind the last one.</summary>
    public float? SecondsToBlow(ClipState cCurAniMation)
    {
        float? least = null;
        for (var i = 0; i < current.Kinds.Length; i++)
            if (Motions.IsAttackEvent(current.Kinds[i])
                && current.arrDelayTime[i] - cCurAniMation.Time is > 0 and var left
                && !(left > least))
                least = left;
        return least;
    }

    /// <summary>The clip is set back by hand, which is not to count as a new round.</summary>
    public void ReSetPlayeredTime(string szCurAniName)
    {
        for (var i = 0; i < current.arrAniName.Length; i++)
            if (current.arrAniName[i] == szCurAniName)
                passes[i].PlayedTime = 0;
    }

    /// <summary>Counts all events of the clip as begun; or lets those begin again that come after a frame of it.</summary>
    public void ReSetPlayered(string szCurAniName, bool bPlayed, int iCurFrame)
    {
        for (var i = 0; i < current.arrAniName.Length; i++)
            if (current.arrAniName[i] == szCurAniName
                && (bPlayed || iCurFrame < (int)(current.arrDelayTime[i] * FramesPerSecond)))
                passes[i].IsPlayed = bPlayed;
    }
}
