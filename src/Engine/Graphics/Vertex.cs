using System.Numerics;

namespace Engine.Graphics;

/// <summary>A corner of a triangle, and the point of a picture that is seen there (0 0 is its lower left corner).</summary>
readonly record struct Vertex(Vector3 Position, Vector2 Picture);
