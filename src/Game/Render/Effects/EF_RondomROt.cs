using Engine.Core;
using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>Gives each use of an effect a turn and a size of its own.</summary>
[Order(800)] // when the effect is in place
public sealed class EF_RondomROt : PosedEffect
{
    /// <summary>0 leaves the size as it is.</summary>
    public Between ScaleXYZ;

    /// <summary>From how many to how many degrees it turns round each of its own axes.</summary>
    public Between RotX, RotY, RotZ;

    protected override void Begin()
    {
        Transform.LocalRotation = Rest * Throw(RotX, RotY, RotZ);
        if (Throw(ScaleXYZ) is not 0 and var size)
            Transform.LocalScale = new(size);
    }
}
