using System.Numerics;

namespace Game.Render.Gallery;

/// <summary>
/// Outlines an attack of its object: a rectangle if it has a size, else a fan if it has an angle, else a circle.
/// </summary>
public sealed class GuideRehearsal : Rehearsal
{
    public Vector2 Size;
    public float Angle, Radius = 2;

    protected override void Play()
    {
        var guide = GameObject.GetOrAdd<AngleGuide>();
        guide.m_fRadius = Radius;
        if (Size != default)
            guide.ShowSquareGuide(Size.X, Size.Y, GameObject);
        else if (Angle > 0)
            guide.ShowAngleGuide(Radius, Angle, GameObject);
        else
            guide.SetCircleGuide();
    }
}
