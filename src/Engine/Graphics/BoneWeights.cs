using System.Numerics;

namespace Engine.Graphics;

/// <summary>
/// The bones that a corner follows, by their places in the renderer's list, and how much. The weights add up to 1.
/// </summary>
public record struct BoneWeights(Vector4 Bones, Vector4 Weights)
{
    /// <summary>All of the weight on one bone.</summary>
    public BoneWeights(int bone) : this(new(bone, 0, 0, 0), Vector4.UnitX) { }
}
