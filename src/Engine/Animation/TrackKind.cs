namespace Engine.Animation;

/// <summary>What a track of a clip changes on its object.</summary>
public enum TrackKind
{
    /// <summary>The local position; of a UI element, the way from its anchors.</summary>
    Position,
    Rotation,
    Scale,
    Color,
    Alpha,
    /// <summary>Width and height of a UI element.</summary>
    Size,
    Active,
    /// <summary>One of the clip's sprites.</summary>
    Sprite,
}
