using System.Numerics;

namespace Engine.UI;

/// <summary>Places its children from left to right.</summary>
public sealed class Row : LineGroup
{
    protected override Vector2 Turn(Vector2 value) => value;
}
