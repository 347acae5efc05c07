namespace Game.Model;

/// <summary>A task that comes back each day, week or month.</summary>
public sealed class Quest : MissionData
{
}
