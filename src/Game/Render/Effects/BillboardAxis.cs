namespace Game.Render;

/// <summary>Round which axis of the world something turns.</summary>
public enum BillboardAxis
{
    All,
    X,
    Y,
    Z,
}
