namespace Engine.UI;

/// <summary>
/// Where something stands in a space that is larger, along one axis; its start is the left or upper end.
/// </summary>
public enum Align
{
    Start,
    Middle,
    End,
}

static class Alignment
{
    /// <summary>How much of the room that is left lies before what stands there.</summary>
    public static float Before(this Align align, float rest) =>
        align switch { Align.Start => 0, Align.Middle => rest / 2, _ => rest };
}
