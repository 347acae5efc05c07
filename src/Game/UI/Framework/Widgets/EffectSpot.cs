using System.Numerics;
using Engine.Core;
using Game.App;

namespace Game.UI.Framework;

/// <summary>Where an effect plays on a popup. It is made when it is needed first, and ends with the popup.</summary>
public sealed class EffectSpot : Component
{
    [Content] string m_effectPath = "";

    GameObject? effect;

    /// <summary>Takes another effect in place of that of its template.</summary>
    public EffectSpot Choose(string path)
    {
        if (path != m_effectPath && effect)
        {
            Destroy(effect);
            effect = null;
        }
        m_effectPath = path;
        return this;
    }

    /// <summary>Plays the effect from its beginning.</summary>
    public void Play()
    {
        if (!effect)
        {
            effect = VezAssetBundleManager.Instantiate(m_effectPath, Transform);
            if (!effect)
                return;
            effect.Transform.LocalPosition = default;
            effect.Transform.LocalScale = Vector3.One;
            if (GetAbove<IPopupUI>() is { } popup)
                Screens.SetPopupOrderNumber(popup, effect);
        }
        effect.Replay();
    }

    /// <summary>Plays an effect that goes on and on, or stops it. One that plays already is not begun anew.</summary>
    public void Keep(bool isPlaying)
    {
        if (!isPlaying)
            Stop();
        else if (!effect || !effect.ActiveSelf)
            Play();
    }

    public void Stop() => effect.Show(false);

    protected override void OnDisable() => Stop();
}
