using System.Diagnostics;

namespace Game.App;

/// <summary>
/// Hands log lines to observers: the exception handler and the developers' console. <see cref="LogDistributeLevel"/>
/// decides which of the program's own lines they get; a terminal shows lines whatever the level is.
/// </summary>
public sealed class Logger : MonoSingleton<Logger>
{
    readonly List<ILogObserver> m_listLogObservers = [];
    int mainThread;

    public LogDistributeLevelType LogDistributeLevel { get; set; }

    protected override void Init()
    {
        mainThread = Environment.CurrentManagedThreadId;
        Log.Written += EngineLogHandler;
        VezLogManager.IsWanted = IsWanted;
        VezLogManager.Observed = Observe;
        ConnectObserver(GameObject.GetOrAdd<ExceptionHandler>());
    }

    protected override void OnDestroy()
    {
        Log.Written -= EngineLogHandler;
        if (ReferenceEquals(VezLogManager.Observed?.Target, this))
        {
            VezLogManager.IsWanted = null;
            VezLogManager.Observed = null;
        }
    }

    /// <summary>An exception was caught, so that the game can go on. The makers are told of it all the same.</summary>
    public static void Caught(Exception exception, string what)
    {
        VezLogManager.Error("{0}: {1}", what, exception);
        if (IsInstance())
            Instance.Get<ExceptionHandler>()?.Report($"{what}: {exception.Message}", exception.StackTrace ?? "");
    }

    /// <summary>From now on the observer gets every line. One that connects twice gets everything twice.</summary>
    public void ConnectObserver(ILogObserver observer)
    {
        m_listLogObservers.Add(observer);
        observer.OnConnectObserver(this);
    }

    public void DisconnectObserver(ILogObserver observer)
    {
        observer.OnDisconnectObserver(this);
        m_listLogObservers.Remove(observer);
    }

    public void RenewalObserver(ILogObserver observer) => observer.OnRenewalObserver(this);

    public void UpdateObserver(LogItemInfo info)
    {
        for (var i = 0; i < m_listLogObservers.Count; i++)
            m_listLogObservers[i].OnEvent(this, info);
    }

    /// <summary>What the engine reports. Lines of other threads stay in its own log.</summary>
    void EngineLogHandler(Severity level, string text, Exception? exception)
    {
        if (Environment.CurrentManagedThreadId == mainThread)
            UpdateObserver(new(ToLogLevel(level, exception), DateTime.Now, text, exception?.StackTrace ?? ""));
    }

    static LogLevel ToLogLevel(Severity level, Exception? exception) => level switch
    {
        _ when exception != null => LogLevel.Exception,
        Severity.Error => LogLevel.Error,
        Severity.Warning => LogLevel.Warning,
        _ => LogLevel.Debug,
    };

    // ---- Levels as a console lists them

    static readonly LogLevel[] listed =
    [
        LogLevel.None, LogLevel.Info, LogLevel.Debug, LogLevel.Warning, LogLevel.Error, LogLevel.Exception, LogLevel.Command,
    ];

    /// <summary>The place of a level in a console's list, from 1 to 6; 0 for what is not listed.</summary>
    public static int LogLevelToIndex(LogLevel level) => Math.Max(0, Array.IndexOf(listed, level));

    public static LogLevel IndexToLogLevel(int index) => listed.ElementAtOrDefault(index);

    // ---- The program's own lines

    /// <summary>Lines of other threads reach no observer.</summary>
    bool IsWanted(LogLevel level) => Passes(level) && Environment.CurrentManagedThreadId == mainThread;

    void Observe(LogLevel level, string text) => UpdateObserver(new(level, DateTime.Now, text, WhereFrom(level)));

    bool Passes(LogLevel level) => LogDistributeLevel switch
    {
        LogDistributeLevelType.Simple or LogDistributeLevelType.FullLog => (level & LogLevel.CRITICAL) == 0,
        LogDistributeLevelType.CriticalOnly => (level & LogLevel.CRITICAL) != 0,
        LogDistributeLevelType.All => true,
        _ => false,
    };

    string WhereFrom(LogLevel level)
    {
        if (LogDistributeLevel != LogDistributeLevelType.FullLog || level == LogLevel.Packet)
            return "";
        var own = new StackTrace().GetFrames().TakeWhile(IsOwn).Count();
        if ((level & LogLevel.ENGINE_DEFINED) != 0)
            return new StackTrace(own, fNeedFileInfo: true).ToString();
        var frame = new StackFrame(own, needFileInfo: true);
        return $"time={DateTime.Now}, method={frame.GetMethod()?.Name}, "
            + $"file={Path.GetFileName(frame.GetFileName())}, line={frame.GetFileLineNumber()}\n";

        static bool IsOwn(StackFrame frame) =>
            frame.GetMethod()?.DeclaringType is { } type && (type == typeof(Logger) || type == typeof(VezLogManager));
    }
}
