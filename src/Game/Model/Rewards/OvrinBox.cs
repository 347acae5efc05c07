namespace Game.Model;

/// <summary>Boxes of one kind, won in the Zarn dungeon.</summary>
public sealed class OvrinBox : BaseNetData
{
}
