namespace Game.Model;

/// <summary>What quests and achievements have in common.</summary>
public abstract class MissionData : BaseNetData
{
}
