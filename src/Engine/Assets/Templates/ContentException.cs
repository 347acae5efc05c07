namespace Engine.Assets.Templates;

/// <summary>Content that breaks a rule: where, what, and the way out.</summary>
public sealed class ContentException(string place, string message) : Exception($"{place}: {message}");
