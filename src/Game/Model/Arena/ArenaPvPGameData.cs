namespace Game.Model;

/// <summary>A team match while it runs.</summary>
public sealed class ArenaPvPGameData
{
}
