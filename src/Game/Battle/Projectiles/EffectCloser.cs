using Engine.Animation;
using Engine.Core;
using Game.Render;

namespace Game.Battle;

/// <summary>Ends the effect that it is on after a while, whatever has become of the projectile that left it.</summary>
sealed class EffectCloser : Component
{
    /// <summary>What an effect is given to close by itself.</summary>
    public const float ClosingSeconds = 2;

    public float Left;

    protected override void OnFrame()
    {
        if ((Left -= Time.Delta) > 0)
            return;
        Enabled = false;
        Destroy(GameObject, Close(GameObject) ? ClosingSeconds : 0);
    }

    /// <summary>By a state that is called like its template with "_Close", or by fading. False if it can do neither.</summary>
    public static bool Close(GameObject effect)
    {
        if (effect.GetBelow<StatePlayer>() is { } player && player.Play(effect.Name.Replace("(Clone)", "") + "_Close"))
            return true;
        if (!effect.TryGet<EffectFade>(out var fade))
            return false;
        fade.Close();
        return true;
    }
}
