namespace Game.Net;

public enum Reaction
{
    /// <summary>The reply goes to its operation, which knows the code.</summary>
    Pass,
    Ignore,
    /// <summary>A message with a button.</summary>
    Dialog,
    /// <summary>A message that goes by itself.</summary>
    Notice,
}
