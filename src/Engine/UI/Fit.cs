namespace Engine.UI;

/// <summary>Which sides of a rectangle follow from what is in it.</summary>
[Flags]
public enum Fit
{
    None = 0,
    Width = 1,
    Height = 2,
    Both = Width | Height,
}
