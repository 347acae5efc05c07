namespace Game.Model;

/// <summary>A core of a hero.</summary>
public sealed class Core : BaseNetData
{
}
