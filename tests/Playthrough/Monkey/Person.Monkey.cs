namespace Playthrough.Tests;

// For a player who follows no plan, and may end the game himself.
partial class Person
{
    public bool HasLeft => client.World.IsQuitting;

    public static bool WaitsForServer => IsAsking;

    public void Look() => critic.Look(Texts());

    /// <summary>Ends the game and starts it again, up to its logo.</summary>
    public void Relaunch(Action? meanwhile = null)
    {
        client.Dispose();
        meanwhile?.Invoke();
        StartGame();
    }
}
