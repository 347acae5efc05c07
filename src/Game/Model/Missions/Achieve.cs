namespace Game.Model;

/// <summary>One tier of a chain of achievements.</summary>
public sealed class Achieve : MissionData
{
}
