namespace Engine.Animation;

/// <summary>Fades a group with all that is in it, or a single graphic.</summary>
public sealed class TweenAlpha : Tween
{
    public float From, To = 1;

    protected override void Apply(float part)
    {
        var alpha = Math.Clamp(float.Lerp(From, To, part), 0, 1);
        if (TryGet<IFaded>(out var group))
            group.Alpha = alpha;
        else if (TryGet<IColored>(out var target))
            target.Color = target.Color with { A = alpha };
    }
}
