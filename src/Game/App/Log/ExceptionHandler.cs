using System.Collections;
using Engine.Core;

namespace Game.App;

/// <summary>
/// After an exception that nobody caught, nothing in the game can be relied on: the makers are told of the first one,
/// and the game ends half a second later.
/// </summary>
public sealed class ExceptionHandler : Component, ILogObserver
{
    const float SecondsToQuit = 0.5f;

    readonly HashSet<string> reported = [];
    bool m_bSendException;

    public void OnEvent(Logger logger, LogItemInfo info)
    {
        if (info.Level != LogLevel.Exception || m_bSendException)
            return;
        m_bSendException = true;
        Web?.ReqClientErrorTxt(info.Log, info.StackTrace);
        StartRoutine(ForceQuit(LogMail.Send($"{info.Log}\n{info.StackTrace}")));
    }

    /// <summary>Of an exception that the game outlives. What comes again and again is told once.</summary>
    public void Report(string text, string stackTrace)
    {
        if (!reported.Add(stackTrace))
            return;
        Web?.ReqClientErrorTxt(text, stackTrace);
        LogMail.Send($"{text}\n{stackTrace}");
    }

    static IEnumerator ForceQuit(Task report)
    {
        yield return Wait.RealSeconds(SecondsToQuit); // game time may stand still
        yield return Wait.Until(() => report.IsCompleted);
        World.Current.Quit();
    }
}
