namespace Tools.Fights;

/// <summary>
/// How a battle went for the automatic mode, for one who also leaves the red ground, and for one who stands still.
/// Health is in shares of the hero's.
/// </summary>
/// <param name="Power">The hero's.</param>
/// <param name="Boss">Seconds with one.</param>
/// <param name="Lost">Health in all; there is some to be won back on the way.</param>
/// <param name="Blow">The most that went in one frame.</param>
/// <param name="Unwarned">The same, of what came without half a second's warning.</param>
/// <param name="Idle">Seconds until he was dead; 0 if he never was.</param>
sealed record Outcome(
    string Kind, string Name, uint Level, int Power,
    bool IsWon, float Seconds, float Boss, float Lowest, float Lost, float Blow, float Unwarned,
    bool IsWonWithCare, float LostWithCare, float Idle);
