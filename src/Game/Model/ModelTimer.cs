using Game.App;

namespace Game.Model;

/// <summary>The game's timers. Where no game runs around the data, as in a server, nothing counts and nothing is called.</summary>
static class ModelTimer
{
    public const int None = -1;

    /// <summary>Never a destroyed one, so <c>?.</c> serves here.</summary>
    public static VezTimeManager? Manager => VezTimeManager.IsInstance() ? VezTimeManager.Instance : null;

    /// <summary>Calls back once, after real seconds.</summary>
    public static int Start(double seconds, Action action) => Manager?.RegistTimerAction(action, seconds, false, false) ?? None;

    public static void Stop(ref int timer)
    {
        if (timer != None)
            Manager?.RemoveTimerAction(timer);
        timer = None;
    }
}
