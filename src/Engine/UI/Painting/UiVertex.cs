using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.UI.Painting;

/// <summary>A corner of a quad as the card gets it.</summary>
/// <param name="Place">In the world.</param>
/// <param name="Spot">In the picture, from its upper left corner.</param>
/// <param name="Color">A byte for red, green, blue and alpha, from the lowest.</param>
/// <param name="Kind">
/// A byte each: the place of the picture among those of the batch; what it is (<see cref="Painter.Plain"/> and so on);
/// how grey it becomes; how much it only adds light.
/// </param>
[StructLayout(LayoutKind.Sequential)]
readonly record struct UiVertex(Vector3 Place, Vector2 Spot, uint Color, uint Kind)
{
    public const int Size = 28;
}
