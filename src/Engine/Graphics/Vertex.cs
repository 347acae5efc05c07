using System.Numerics;

namespace Engine.Graphics;

/// <summary>
/// A corner of a triangle, and the point of a picture that is seen there (0 0 is its lower left corner).
/// </summary>
public record struct Vertex(Vector3 Position, Vector3 Normal, Vector2 Picture, Color Color)
{
    public Vertex(Vector3 position, Vector3 normal, Vector2 picture = default)
        : this(position, normal, picture, Color.White) { }
}
