using System.Collections;
using Engine.Core;

namespace Game.App;

/// <summary>
/// After an exception that nobody caught, nothing in the game can be relied on: it ends half a second later.
/// </summary>
public sealed class ExceptionHandler : Component, ILogObserver
{
    const float SecondsToQuit = 0.5f;

    public void OnEvent(Logger logger, LogItemInfo info)
    {
        if (info.Level == LogLevel.Exception)
            StartRoutine(ForceQuit());
    }

    static IEnumerator ForceQuit()
    {
        yield return Wait.RealSeconds(SecondsToQuit); // game time may stand still
        World.Current.Quit();
    }
}
