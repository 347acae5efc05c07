namespace Engine.Animation;

/// <summary>How a movement is spread over its time.</summary>
public enum Ease
{
    /// <summary>Starts and ends softly.</summary>
    Soft,
    Linear,
    /// <summary>Gathers speed: a strike, a fall.</summary>
    In,
    /// <summary>Fast at first: what arrives.</summary>
    Out,
    /// <summary>Goes a little too far and comes back.</summary>
    Back,
    /// <summary>Bounces off its end.</summary>
    Bounce,
    /// <summary>Stays, and jumps at the end.</summary>
    Hold,
}

public static class Easing
{
    /// <summary>How far a movement has come (0 to 1, or a little beyond) at a part of its time.</summary>
    public static float At(this Ease ease, float part) => ease switch
    {
        Ease.Soft => part * part * (3 - 2 * part),
        Ease.In => part * part * part,
        Ease.Out => 1 - Cube(1 - part),
        Ease.Back => 1 + 2.7f * Cube(part - 1) + 1.7f * (part - 1) * (part - 1),
        Ease.Bounce => Bounce(part),
        Ease.Hold => part < 1 ? 0 : 1,
        _ => part,
    };

    static float Cube(float x) => x * x * x;

    static float Bounce(float part)
    {
        // Four arcs, each lower than the one before.
        const float arc = 2.75f, steep = 7.5625f;
        var (middle, height) = part switch
        {
            < 1 / arc => (0f, 0f),
            < 2 / arc => (1.5f / arc, 0.75f),
            < 2.5f / arc => (2.25f / arc, 0.9375f),
            _ => (2.625f / arc, 0.984375f),
        };
        return steep * (part - middle) * (part - middle) + height;
    }
}
