using System.Numerics;

namespace Engine.Space;

/// <summary>Has the last word on where an object stands.</summary>
interface IPlaceKeeper
{
    /// <summary>The local position that the object gets when it is placed at <paramref name="local"/>.</summary>
    Vector3 Keep(Vector3 local);
}
