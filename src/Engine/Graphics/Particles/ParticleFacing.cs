namespace Engine.Graphics.Particles;

/// <summary>How the picture of a particle is turned.</summary>
public enum ParticleFacing
{
    /// <summary>Towards the eye.</summary>
    Eye,
    /// <summary>Along the way that it flies, and stretched by its speed; its front is where the particle is.</summary>
    Way,
    /// <summary>Flat on the ground.</summary>
    Ground,
    /// <summary>Upright like the object, in the plane across its forward axis.</summary>
    Object,
    /// <summary>Standing, and turned towards the eye as far as that goes.</summary>
    Upright,
}
