namespace Game.Model;

/// <summary>A Zarn stage as the server started it.</summary>
public sealed class ZarnStageContext
{
}
