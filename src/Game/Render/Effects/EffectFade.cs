/*
 * Fades the coloured parts on its object by scaling their alpha, then switches the object off.
 * OnCreate gathers the parts once, Close notes their alphas and starts the fade, and OnFrame
 * carries it out. Switching the object on again restores the noted alphas.
 */
using Engine.Animation;
using Engine.Core;

namespace Game.Render;

/// <summary>At the top of an effect that stays: when it is told to close, it fades away in place of vanishing.</summary>
public sealed class EffectFade : Component
{
    public float Seconds = 0.3f;

    static readonly List<IColored> found = [];

    (IColored Part, float Alpha)[] parts = [];
    float left;
    bool isClosed;

    protected override void OnCreate()
    {
        GameObject.GetAllBelow(found, inactive: true);
        parts = new (IColored, float)[found.Count];
        for (var i = 0; i < parts.Length; i++)
            parts[i].Part = found[i];
        found.Clear();
    }

    /// <summary>It is used again.</summary>
    protected override void OnEnable()
    {
        if (isClosed)
            Show(1);
        isClosed = false;
    }

    public void Close()
    {
        // A second call would note alphas that are already partly faded.
        if (isClosed)
            return;
        foreach (ref var part in parts.AsSpan())
            part.Alpha = part.Part.Color.A;
        isClosed = true;
        left = 1;
    }

    protected override void OnFrame()
    {
        if (!isClosed)
            return;
        // With 0.3 seconds, a frame of 0.03 takes off a tenth; zero or less ends it at once.
        left = Seconds > 0 ? Math.Max(left - Time.Delta / Seconds, 0) : 0;
        Show(left);
        if (left == 0)
            GameObject.SetActive(false);
    }

    void Show(float share)
    {
        foreach (var (part, alpha) in parts)
            part.Color = part.Color with { A = alpha * share };
    }
}
