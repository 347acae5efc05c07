namespace Game.UI.Framework;

/// <summary>Where a list goes on.</summary>
public enum eScrollPattern
{
    Down = 0,
    Up = 1,
    Left = 2,
}
