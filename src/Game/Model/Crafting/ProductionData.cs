namespace Game.Model;

/// <summary>One recipe.</summary>
public sealed class ProductionData
{
}
