using System.Numerics;

namespace Engine.UI;

/// <summary>Places its children from top to bottom.</summary>
public sealed class Column : LineGroup
{
    protected override Vector2 Turn(Vector2 value) => new(value.Y, value.X);
}
