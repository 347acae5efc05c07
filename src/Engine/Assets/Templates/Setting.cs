namespace Engine.Assets.Templates;

/// <summary>An attribute of an element. It may come from a style or a cell, so it has a place of its own.</summary>
public sealed record Setting(string Name, string Value, Place Place);
