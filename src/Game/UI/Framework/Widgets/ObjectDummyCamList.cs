using Engine.Core;

namespace Game.UI.Framework;

/// <summary>Places for a camera, by their numbers.</summary>
public sealed class ObjectDummyCamList : Component
{
    public Transform?[] dummyList = [];
}
