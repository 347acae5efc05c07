namespace Game.Stage;

/// <summary>The lobby has no rules of its own: nothing is won or lost there.</summary>
public sealed class LobbyFunction : BaseContentFunction;
