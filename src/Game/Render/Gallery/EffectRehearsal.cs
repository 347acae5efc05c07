using System.Numerics;
using Rules.Tables;

namespace Game.Render.Gallery;

/// <summary>Plays a common effect on its object.</summary>
public sealed class EffectRehearsal : Rehearsal
{
    const float ClosingSeconds = 2;

    public eCommonEffect Effect;
    public Vector3 Size = Vector3.One;
    public float Delay;

    /// <summary>Seconds until one that would stay is told to close; 0 for never.</summary>
    public float Lasts;

    protected override void Play()
    {
        var name = Effect.ToString();
        Effects.StopEffectContext(GameObject, name);
        Effects.PlayEffectCommonRef(Effect, Delay, GameObject, name, default, Size);
        if (Lasts > 0)
            After(Lasts, () => Effects.StopEffectContextWithAnimator(GameObject, name, ClosingSeconds));
    }
}
