using System.Collections;
using Engine.Core;
using Engine.Space;

namespace Game.Stage;

public enum eEventSceneAttatchType { None, Player, Camera }

/// <summary>A cut-scene: it starts each clip below it at its time, and is over when all of them are.</summary>
public sealed partial class EventScene : Component
{
    // What the battle's camera turns by to look along z.
    const float CameraYaw = 135;

    /// <summary>To whom the scene goes when it begins.</summary>
    public eEventSceneAttatchType m_attatchType;

    /// <summary>Like whom it turns when it begins.</summary>
    public eEventSceneAttatchType m_rotateBy;

    /// <summary>Seconds between being played and its first moment.</summary>
    public float m_startTime;

    /// <summary>No further clip begins; those that play go on.</summary>
    public bool m_bPause;

    /// <summary>It holds its last moment until it is stopped.</summary>
    public bool m_waitBeforeStop;

    public bool m_disableAfterStop, m_ignoreTrigger;

    /// <summary>It was played, and waits for its first moment.</summary>
    public readonly Signal m_eventPlayCallback = new();

    /// <summary>Its first moment has come.</summary>
    public readonly Signal m_eventDelayPlayCallback = new();

    public readonly Signal m_eventStopCallback = new();

    readonly Queue<EventComponentBase> m_prepared = [];
    readonly List<EventComponentBase> m_playing = [], m_completed = [];
    List<EventComponentBase> m_events = [];
    Routine? m_playback;
    float m_seekTime;

    public float StartTime { get => m_startTime; set => m_startTime = Math.Max(0, value); }

    public float CurrentTime => m_seekTime;

    /// <summary>Seconds, if all goes by the clock.</summary>
    public float Length => m_events.Count > 0 ? m_events.Max(clip => clip.EndTime) : 0;

    public bool IsPlaying { get; private set; }

    public bool IsOver() => m_playing.Count == 0 && m_prepared.Count == 0;

    public void AddCallbackToPlay(Action func) => m_eventPlayCallback.Add(func);

    public void AddCallbackToDelayPlay(Action func) => m_eventDelayPlayCallback.Add(func);

    public void AddCallbackToStop(Action func) => m_eventStopCallback.Add(func);

    /// <summary>For a gate, to play it when somebody comes through from the front.</summary>
    public void DoActivateTrigger(Collider trig, Collider hit, bool isPositiveDirection, int idx)
    {
        if (!m_ignoreTrigger && isPositiveDirection)
            PlayScene(false);
    }

    /// <param name="force">One that plays begins anew.</param>
    public void PlayScene(bool force)
    {
        if (IsPlaying && !force)
            return;
        if (IsPlaying)
            StopScene();
        GameObject.SetActive(true);
        UpdatePosition();
        UpdateRotation();
        ValidateEventList();
        foreach (var clip in m_events)
            if (clip.Prepare())
                m_prepared.Enqueue(clip);
        IsPlaying = true;
        VezEventSceneManager.Instance.RegistPlayScene(this);
        m_eventPlayCallback.Raise();
        m_playback = StartRoutine(Run());
    }

    /// <summary>Finds its clips. Those that begin together keep the order in which they are written.</summary>
    public void ValidateEventList()
    {
        m_events = [.. GameObject.GetAllBelow<EventComponentBase>().OrderBy(clip => clip.StartTime)];
        m_events.ForEach(clip => clip.Measure());
    }

    public void UpdatePosition()
    {
        if (Find(m_attatchType) is { } host)
            Transform.Position = host.Transform.Position;
    }

    public void UpdateRotation()
    {
        if (Find(m_rotateBy)?.Transform.Rotation is { } turn)
            Transform.Rotation = m_rotateBy == eEventSceneAttatchType.Camera
                ? Angles.Yaw(Angles.Of(turn).Y + CameraYaw)
                : turn;
    }

    static GameObject? Find(eEventSceneAttatchType host) => host switch
    {
        eEventSceneAttatchType.Player => Actors.GetMainPlayer(),
        eEventSceneAttatchType.Camera => VezCameraManager.Instance.CameraObject,
        _ => null,
    };

    IEnumerator Run()
    {
        if (m_startTime > 0)
            yield return Wait.Seconds(m_startTime);
        m_eventDelayPlayCallback.Raise();
        while (!IsOver())
        {
            Tick();
            yield return Wait.Frame;
        }
        if (!m_waitBeforeStop && IsPlaying)
            StopScene();
    }

    void Tick()
    {
        // One that stops may end the scene, and all others with it.
        for (var i = m_playing.Count - 1; i >= 0; i = Math.Min(i, m_playing.Count) - 1)
            if (m_playing[i].IsOver())
                Retire(i);
        if (!m_bPause)
            m_seekTime += Time.Delta;
        for (var i = 0; i < m_playing.Count; i++)
            m_playing[i].Forward(Time.Delta);
        while (m_prepared.TryPeek(out var due) && due.StartTime <= CurrentTime)
        {
            m_playing.Add(m_prepared.Dequeue());
            due.Play();
        }
    }

    void Retire(int index)
    {
        var clip = m_playing[index];
        m_playing.RemoveAt(index);
        m_completed.Add(clip);
        clip.Stop();
    }

    public void StopScene()
    {
        m_playback?.Stop();
        IsPlaying = false;
        m_eventStopCallback.Raise();
        Cleanup();
        VezEventSceneManager.Instance.UnregistPlayScene(this);
        m_seekTime = 0;
        if (m_disableAfterStop)
            GameObject.SetActive(false);
    }

    /// <summary>Stops every clip that plays, and lets all put back what they have changed.</summary>
    public void Cleanup()
    {
        while (m_prepared.TryDequeue(out var waiting))
            m_completed.Add(waiting);
        while (m_playing.Count > 0)
            Retire(0);
        m_completed.ForEach(clip => clip.Cleanup());
        m_completed.Clear();
    }

    /// <summary>Ends without putting anything back.</summary>
    internal void Abandon()
    {
        m_playback?.Stop();
        IsPlaying = false;
    }

    protected override void OnQuit() => Abandon();

    // One that is switched off half way must not keep the hands off.
    protected override void OnDisable()
    {
        if (IsPlaying)
            StopScene();
    }
}
