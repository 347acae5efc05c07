using Engine.Core;

namespace Game.Render;

/// <summary>A picture that moves: its texture holds the moments as tiles, from left to right, the top row first.</summary>
[Record]
public sealed class SpriteAniInfo
{
    public AnimationType animationType;
    public PropertyType propertyType;

    /// <summary>Seconds for all tiles.</summary>
    public float playTime = 1;

    /// <summary>Seconds before it begins.</summary>
    public float delayTime;

    /// <summary>The tile with which each round begins.</summary>
    public int jumpTile;

    public int uvTileX = 1;
    public int uvTileY = 1;

    /// <summary>Rounds after the first.</summary>
    public int addCount;

    /// <summary>The last tile comes first.</summary>
    public bool reverse;

    public string GetTextureProperty() => propertyType == PropertyType.MainTex ? "_MainTex" : $"_{propertyType}Tex";

    public string GetColorProperty() =>
        propertyType == PropertyType.MainTex ? "_TintColor" : $"_TintColor{propertyType}";
}
