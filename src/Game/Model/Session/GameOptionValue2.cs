namespace Game.Model;

/// <summary>An option that the player is asked about once.</summary>
public enum GameOptionValue2
{
    /// <summary>Not asked yet.</summary>
    None = 0,
    Off = 1,
    On = 2,
}
