namespace Engine.UI;

/// <summary>Where something stands in a space that is larger, along one axis: at its left or upper end, and so on.</summary>
public enum Align
{
    Start,
    Middle,
    End,
}
