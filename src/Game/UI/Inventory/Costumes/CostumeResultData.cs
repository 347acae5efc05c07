using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>What a work has made of a costume.</summary>
/// <param name="costume1">As it was before.</param>
/// <param name="costume2">As it is now; after a change of its look, the one that lent it.</param>
public sealed record CostumeResultData(Costume? costume1, Costume? costume2, CostumeSelectMode type);
