using Engine.Core;
using Game.Stage;
using Rules.Model;

namespace Game.App;

/// <summary>
/// The game's clock: timers, countdowns, the length of a battle, and how fast game time passes. It goes first in a
/// frame, and <see cref="Time"/> holds the values that all others read.
/// </summary>
[Order(-1000)]
public sealed partial class VezTimeManager : MonoSingleton<VezTimeManager>, IModelTimers
{
    const int FirstTimer = 1_000_000_000;
    const float SlowestScale = 0.001f, FastestScale = 10, UsualSpeed = 10, Settled = 0.0001f;

    sealed class TimerAction
    {
        public int Idx;
        public bool Repetitive, UseScaledTime;
        public double Interval, LastInvoked;
        public Action Action = null!;

        public double Now => UseScaledTime ? Time.Now : Time.RealNow;
    }

    static int s_currentIdx = FirstTimer;

    readonly List<TimerAction> m_listTimerAction = [];
    bool m_isPlayingGameScene, isHeld;

    protected override void Init() => ModelTimer.Manager = this;

    protected override void OnDestroy()
    {
        if (ReferenceEquals(ModelTimer.Manager, this))
            ModelTimer.Manager = null;
    }

    protected override void OnFrame()
    {
        isHeld = IsBattleHeld;
        if (m_isPlayingGameScene
            && !m_pauseGame
            && !isHeld
            && !(VezControllerManager.IsInstance() && VezControllerManager.Instance.IsWarping()))
        {
            RealPlayTime += Time.UnscaledDelta;
            ScaledPlayTime += Time.Delta;
        }
        RunTimerActions();
        UpdateAccessTimeAccumulatedMin();
        foreach (var slot in m_countdowns)
            slot.Run();
        UpdateWorldBossEventTime();
        EaseTimeScale();
    }

    static bool IsBattleHeld => VezSceneManager.CurrentScene is BattleScene { IsHeld: true };

    /// <summary>Begins a new session: nothing that was counted goes on.</summary>
    public void CleanUp()
    {
        VezLogManager.Debug("VezTimeManager CleanUp()");
        m_listTimerAction.Clear();
        foreach (var slot in m_countdowns)
            if (slot != ChattingProhibitionTime) // who has to be silent doesn't wait longer for having signed out
                slot.Clear();
        OnEndGameScene();
        bUpdateAccessTime = bUpdateWorldBossEventTime = false;
        RealPlayTime = 0;
        ScaledPlayTime = 0;
        m_pauseGame = false;
        m_currentUsage = eTimeScaleUsage.General;
        m_endTime = 0;
        m_targetScale = 1;
        m_currentScale = 1;
        m_speed = UsualSpeed;
        Time.Scale = 1;
    }

    // ---- The length of a battle

    /// <summary>
    /// Seconds on the player's watch in which the hands were free: pauses, talks and cut-scenes don't count.
    /// </summary>
    public float RealPlayTime { get; set; }

    /// <summary>Seconds of game time that the battle has lasted.</summary>
    public float ScaledPlayTime { get; set; }

    public int RealPlayTimeInSecond => (int)RealPlayTime;
    public int ScaledPlayTimeInSecond => (int)ScaledPlayTime;

    public void OnStartGameScene()
    {
        RealPlayTime = 0;
        ScaledPlayTime = 0;
        m_isPlayingGameScene = true;
    }

    /// <summary>Stops the clocks of play; their values stay.</summary>
    public void OnEndGameScene() => m_isPlayingGameScene = false;

    /// <summary>The actors are cleared away, whether or not the battle came to its end.</summary>
    public void OnClearGameScene() => OnEndGameScene();

    // ---- Timers

    /// <summary>
    /// Calls back when more than <paramref name="interval"/> seconds have passed, and answers how to stop that.
    /// </summary>
    public int RegistTimerAction(Action callback, double interval, bool repetitive, bool useScaledTime)
    {
        var timer = new TimerAction
        {
            Idx = s_currentIdx++,
            Interval = interval,
            Repetitive = repetitive,
            UseScaledTime = useScaledTime,
            Action = callback,
        };
        timer.LastInvoked = timer.Now;
        m_listTimerAction.Add(timer);
        return timer.Idx;
    }

    public bool RemoveTimerAction(int idx) => m_listTimerAction.RemoveAll(t => t.Idx == idx) > 0;

    void RunTimerActions()
    {
        for (var i = m_listTimerAction.Count - 1; i >= 0; i--)
        {
            if (i >= m_listTimerAction.Count)
                continue; // an action has removed others
            var timer = m_listTimerAction[i];
            if (timer.Now - timer.LastInvoked <= timer.Interval)
                continue;
            timer.LastInvoked = timer.Now;
            if (!timer.Repetitive)
                m_listTimerAction.RemoveAt(i);
            timer.Action();
        }
    }

    // ---- How fast game time passes

    /// <summary>How fast a developer wants game time to pass, on top of all else.</summary>
    public float ConsoleScale { get; set; } = 1;

    eTimeScaleUsage m_currentUsage;
    float m_targetScale = 1, m_currentScale = 1, m_speed = UsualSpeed;
    double m_endTime;
    bool m_pauseGame;

    /// <summary>
    /// Eases to another speed of game time, by <paramref name="fSpeed"/> in a second, and back after
    /// <paramref name="fLength"/> seconds of game time. Ignored while something of more weight, or as much and longer,
    /// lasts.
    /// </summary>
    public void TimeScaleEvent(eTimeScaleUsage eUsage, float fLength, float fTimeScale, float fSpeed)
    {
        var end = Time.Now + fLength;
        if (!Enum.IsDefined(eUsage) || m_currentUsage > eUsage || (m_currentUsage == eUsage && end <= m_endTime))
            return;
        if (fTimeScale > FastestScale)
            VezLogManager.Warning("{0} : 지정된 타임스케일 값이 너무 큽니다({1}). 값을 10으로 조정합니다", this, fTimeScale);
        else if (fTimeScale < Settled / 10)
            VezLogManager.Warning("{0} : 0 혹은 마이너스 값의 타임스케일은 사용할 수 없습니다({1}). 값을 0.001로 조정합니다", this, fTimeScale);
        m_currentUsage = eUsage;
        m_targetScale = Math.Clamp(fTimeScale, SlowestScale, FastestScale);
        m_speed = fSpeed;
        m_endTime = end;
    }

    public void StopTimeScaleEvent(float fSpeed)
    {
        m_speed = fSpeed;
        m_targetScale = 1;
        m_currentUsage = eTimeScaleUsage.General;
    }

    /// <summary>Stops game time. What was slowed down goes on later for as long as it had left.</summary>
    public void PauseGame()
    {
        VezLogManager.Debug("PauseGame()");
        m_pauseGame = true;
        Time.Scale = 0;
    }

    public void ResumeGame()
    {
        VezLogManager.Debug("ResumeGame()");
        m_pauseGame = false;
        Time.Scale = IsBattleHeld ? 0 : m_currentScale * ConsoleScale;
    }

    void EaseTimeScale()
    {
        if (m_pauseGame)
            return;
        if (isHeld)
        {
            Time.Scale = 0;
            return;
        }
        if (m_endTime < Time.Now)
        {
            m_currentUsage = eTimeScaleUsage.General;
            m_targetScale = 1;
        }
        var way = m_targetScale - m_currentScale;
        var step = Time.Delta * m_speed;
        m_currentScale = Math.Abs(way) <= Math.Max(step, Settled)
            ? m_targetScale
            : m_currentScale + Math.Sign(way) * step;
        Time.Scale = m_currentScale * ConsoleScale;
    }
}
