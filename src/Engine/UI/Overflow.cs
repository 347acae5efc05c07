namespace Engine.UI;

/// <summary>What becomes of a text that is too long for its rectangle.</summary>
public enum Overflow
{
    /// <summary>It stands out.</summary>
    Show,
    /// <summary>It ends with dots.</summary>
    Shorten,
    /// <summary>It gets smaller, down to two thirds, and then ends with dots.</summary>
    Shrink,
}
