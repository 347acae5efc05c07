using Engine.Animation;

namespace Game.UI.Lobby;

/// <summary>What opens beside a button. Its player knows the parameter "state": 1 opens it, 2 shuts it.</summary>
static class FoldOut
{
    const string State = "state";
    const int Open = 1, Shut = 2;
    const float NearlyDone = 0.8f;

    /// <summary>What is shut stays as it is: it would have to be seen to shut again.</summary>
    /// <param name="openState">The name of the state in which it is open.</param>
    public static void Set(StatePlayer player, string openState, bool open)
    {
        if (!player.IsActive || open == (player.Current == openState))
            return;
        player[State] = 0; // hidden meanwhile, it has begun anew and kept the old value
        player[State] = open ? Open : Shut;
    }

    public static bool IsOpen(StatePlayer player, string openState) => player.IsActive && player.Current == openState;

    /// <summary>Its button was pressed. That counts when it has nearly come to rest.</summary>
    public static void Flip(StatePlayer player, string openState)
    {
        if (player.NormalizedTime > NearlyDone)
            Set(player, openState, player.Current != openState);
    }
}
