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
    /// <summary>
    /// Nothing was carried out, and the player can mend the reason: the request stays the next until he has tried it
    /// again.
    /// </summary>
    AskAgain,
}
