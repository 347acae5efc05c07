namespace Game.Render;

/// <summary>Round which axis something turns to the camera: one of the world, or one of its own.</summary>
public enum Billboard_type
{
    /// <summary>The same as <see cref="ALL"/>.</summary>
    None,
    ALL,
    X,
    Y,
    Z,
    /// <summary>Its front looks at the camera, as with all those above.</summary>
    LocalX,
    /// <summary>Its right side looks at the camera.</summary>
    LocalY,
    /// <summary>Its top looks at the camera: for a plane that lies along a beam.</summary>
    LocalZ,
}
