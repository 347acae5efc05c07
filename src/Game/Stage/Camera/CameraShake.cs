using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Stage;

[Record]
public sealed class CameraShakeProperty(int _count, Vector3 _amount, float _dist, float _speed, float _decay)
{
    // By eShakeType. Shared, since every strong blow asks for one.
    static readonly CameraShakeProperty[] presets =
    [
        new(3, Vector3.One, 0.13f, 90, 1),
        new(3, Vector3.One, 0.23f, 90, 1),
        new(3, Vector3.One, 0.33f, 90, 1),
        new(2, new(0, 1.5f, 0), 1, 100, 1),
        new(1, new(0.05f, 0.1f, 1), 2, 60, 1),
        new(5, new(0.03f, 0.03f, 0.02f), 1, 50, 1),
    ];

    public CameraShakeProperty() : this(3, Vector3.One, 0.13f, 90, 1) { }

    public int numberOfShake = _count;

    /// <summary>How far the picture goes each way, in shares of the distance.</summary>
    public Vector3 amount = _amount;

    /// <summary>Units of the world.</summary>
    public float distance = _dist;

    /// <summary>Radians a second.</summary>
    public float speed = _speed;

    /// <summary>How much of the shaking is gone at its end, from 0 to 1.</summary>
    public float decay = Math.Clamp(_decay, 0, 1);

    public static CameraShakeProperty? GetPresetProperty(eShakeType eType)
    {
        if ((uint)eType < presets.Length)
            return presets[(int)eType];
        VezLogManager.Error("Invalid shake type : {0}", eType);
        return null;
    }
}

/// <summary>
/// Shakes the picture of the camera on its object, which itself stays where it is. Of two shakes the stronger is seen.
/// </summary>
public sealed class CameraShake : Component
{
    // Halves of the picture's height for a unit, about where the hero stands.
    const float ShiftPerUnit = 0.11f;

    // More than this in a frame would only be seen as noise.
    const float MostTurnInFrame = 2.6f;

    CameraShakeProperty? shake;
    float angle, time;

    float Part => time * shake!.speed / (shake.numberOfShake * MathF.Tau);

    float Strength => shake == null ? 0 : shake.distance * shake.amount.Length() * (1 - shake.decay * Part);

    public void Shake(CameraShakeProperty how)
    {
        if (how.numberOfShake > 0 && how.speed > 0 && how.distance * how.amount.Length() >= Strength)
        {
            shake = how;
            angle = 0;
            time = 0;
        }
    }

    protected override void OnLateFrame()
    {
        if (shake == null || !TryGet<Camera>(out var camera))
            return;
        angle += Math.Min(shake.speed * Time.Delta, MostTurnInFrame);
        var way = new Vector2(shake.amount.X * MathF.Cos(angle * 0.7f), shake.amount.Y * MathF.Sin(angle));
        way.X *= camera.PictureSize.Y / camera.PictureSize.X;
        camera.Shift = Part < 1 ? way * shake.distance * (1 - shake.decay * Part) * ShiftPerUnit : default;
        if (Part >= 1)
            shake = null;
        time += Time.Delta;
    }
}
