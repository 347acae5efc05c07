using System.Collections;
using Engine.Core;

namespace Game.Render.Gallery;

/// <summary>For the galleries of ./tool view: does again and again what a battle or a screen would ask of effects.</summary>
public abstract class Rehearsal : Component
{
    /// <summary>Seconds from one time to the next.</summary>
    public float Every = 4;

    protected static VezEffectManager Effects => VezEffectManager.Instance;

    protected abstract void Play();

    protected override void OnStart() => StartRoutine(Repeat());

    IEnumerator Repeat()
    {
        while (true)
        {
            Play();
            yield return Wait.Seconds(Every);
        }
    }
}
