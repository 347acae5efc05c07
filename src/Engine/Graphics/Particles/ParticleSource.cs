namespace Engine.Graphics.Particles;

/// <summary>Where particles begin, and which way they go. What lies flat has the object's up axis above it.</summary>
public enum ParticleSource
{
    /// <summary>In the middle, upwards within the angle.</summary>
    Point,
    /// <summary>Anywhere in a ball, outwards.</summary>
    Ball,
    /// <summary>In the upper half of a ball.</summary>
    Dome,
    /// <summary>In a lying circle, upwards and apart within the angle.</summary>
    Cone,
    /// <summary>On the edge of a lying circle, outwards; the angle lifts them.</summary>
    Ring,
    /// <summary>In a box, upwards.</summary>
    Box,
}
