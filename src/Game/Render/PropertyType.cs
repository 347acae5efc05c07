namespace Game.Render;

/// <summary>The pictures that a material of effects lays over each other.</summary>
public enum PropertyType
{
    MainTex = 0,
    Layer1 = 1,
    Layer2 = 2,
    Layer3 = 3,
}
