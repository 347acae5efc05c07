namespace Engine.UI;

/// <summary>What becomes of a text that is too long for its rectangle.</summary>
public enum Overflow
{
    /// <summary>The text stands out of its rectangle.</summary>
    Show,
    /// <summary>The text is cut and ends with dots.</summary>
    Shorten,
    /// <summary>The text gets smaller, down to two thirds, and then ends with dots.</summary>
    Shrink,
}
