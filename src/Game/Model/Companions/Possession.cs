namespace Game.Model;

/// <summary>A possession spirit that a hero has summoned.</summary>
public sealed class Possession : BaseNetData
{
}
