namespace Game.Model;

/// <summary>Whether a stage is followed by itself, by the next one, or by none.</summary>
public enum ConsecutiveModeType
{
    No = 0,
    Repeat = 1,
    Sequence = 2,
}
