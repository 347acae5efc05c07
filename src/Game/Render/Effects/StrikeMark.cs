using Engine.Core;
using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>
/// On the particle that shows how far something strikes. The effect that it is a part of never grows with whoever
/// strikes.
/// </summary>
public sealed class StrikeMark : Component
{
    /// <summary>
    /// The share of its life after which a particle has filled its outline. At the end of that life it would be gone.
    /// </summary>
    const float Full = 0.95f;

    /// <summary>It comes before the blow, and not with it.</summary>
    public bool Warns = true;

    /// <summary>Seconds until it is full; endless for one that nobody has told when to be.</summary>
    float left;

    bool isHeld;

    /// <summary>Whoever will strike can't go on, and neither does the mark.</summary>
    public bool IsHeld
    {
        get => isHeld;
        set
        {
            isHeld = value;
            if (isHeld)
                Get<ParticleSystem>()!.Pause();
            else if (left > 0)
                Get<ParticleSystem>()!.Play();
        }
    }

    protected override void OnEnable()
    {
        left = float.PositiveInfinity;
        isHeld = false;
    }

    /// <summary>Fills it in so many seconds. From then on it stays full, as long as it is shown.</summary>
    public void FillIn(float seconds)
    {
        var front = Get<ParticleSystem>()!;
        front.Pace = front.Life.Highest * Full / seconds;
        left = seconds;
    }

    protected override void OnFrame()
    {
        if (!isHeld && left > 0 && (left -= Time.Delta) <= 0)
            Get<ParticleSystem>()!.Pause();
    }
}
