namespace Engine.UI;

/// <summary>From where an <see cref="Image"/> is uncovered as its <see cref="Image.FillAmount"/> grows.</summary>
public enum Fill
{
    None,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,
    /// <summary>Round the middle, from the top and clockwise.</summary>
    Clockwise,
    /// <summary>Round the middle, from the top and against the clock.</summary>
    Counterclockwise,
}
