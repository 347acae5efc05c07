using System.Numerics;

namespace Engine.Space;

/// <summary>
/// A component that has the last word on where its object stands, as a <see cref="NavAgent"/> holds it on the ground.
/// </summary>
interface IPlaceKeeper
{
    /// <summary>The local position that the object gets when it is placed at <paramref name="local"/>.</summary>
    Vector3 Keep(Vector3 local);
}
