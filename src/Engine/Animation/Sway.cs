using System.Numerics;
using Engine.Core;

namespace Engine.Animation;

/// <summary>
/// Moves its object softly to and fro about where it stands: what floats, flaps or bends in the wind.
/// </summary>
public sealed class Sway : Component
{
    /// <summary>How far it goes to either side.</summary>
    public Vector3 Way;

    /// <summary>Degrees that it turns to either side.</summary>
    public Vector3 Turn;

    /// <summary>How long it takes to go there and back once.</summary>
    public float Seconds = 4;

    /// <summary>Where it begins, from 0 to 1, so that many do not move as one.</summary>
    public float Phase;

    Vector3 place;
    Quaternion rotation;
    float time;

    protected override void OnCreate()
    {
        place = Transform.LocalPosition;
        rotation = Transform.LocalRotation;
    }

    protected override void OnFrame()
    {
        if (Seconds <= 0)
            return;
        time = (time + Time.Delta / Seconds) % 1;
        var side = MathF.Sin((time + Phase) * 2 * MathF.PI);
        if (Way != default)
            Transform.LocalPosition = place + Way * side;
        if (Turn != default)
            Transform.LocalRotation = rotation * Angles.Rotation(Turn * side);
    }
}
