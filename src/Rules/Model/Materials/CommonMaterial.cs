namespace Rules.Model;

/// <summary>A material that needs no row of its own kind: for crafting, skills and sale, and the money of events.</summary>
public sealed class CommonMaterial(OvrinCommon.Material netData) : BaseMaterial(netData);
