namespace Game.UI.Framework;

/// <summary>The panels of a main canvas that fade as a whole.</summary>
[Flags]
public enum CanvasGroupType
{
    None = 0,
    Hud = 1,
    Static = 2,
    Dynamic = 4,
    Top = 8,
    High = 16,
    Message = 32,
    Prevent = 64,
    Tutorial = 128,
    All = -1,
}
