using Engine.Animation;
using Engine.Core;

namespace Game.Render;

/// <summary>At the top of an effect that stays: when it is told to close, it fades away in place of vanishing.</summary>
public sealed class EffectFade : Component
{
    public float Seconds = 0.3f;

    readonly List<(IColored Part, float Alpha)> parts = [];
    float left;

    public void Close()
    {
        if (parts.Count > 0)
            return;
        foreach (var part in GameObject.GetAllBelow<IColored>(inactive: true))
            parts.Add((part, part.Color.A));
        left = 1;
    }

    protected override void OnFrame()
    {
        if (left <= 0)
            return;
        left = Seconds > 0 ? Math.Max(left - Time.Delta / Seconds, 0) : 0;
        foreach (var (part, alpha) in parts)
            part.Color = part.Color with { A = alpha * left };
        if (left == 0)
            GameObject.SetActive(false);
    }
}
