using Engine.Animation;
using Engine.Core;
using Game.Render;

namespace Game.Battle;

/// <summary>
/// What is seen of missiles and their explosions is used again: a volley would otherwise make it anew for each arrow.
/// </summary>
sealed class SpareEffects(Transform shelf)
{
    /// <summary>What an effect is given to close by itself.</summary>
    public const float ClosingSeconds = 2;

    readonly Dictionary<GameObject, Stack<GameObject>> spares = [];
    readonly List<(GameObject Effect, GameObject Template, double Until, bool Closes)> lent = new(256);

    /// <summary>
    /// An effect of that template: switched on, and otherwise as its template is. Without a parent it stays on the
    /// shelf.
    /// </summary>
    public GameObject Take(GameObject template, Transform? parent)
    {
        var effect = spares.TryGetValue(template, out var ready) && ready.TryPop(out var spare)
            ? spare
            : EngineObject.Instantiate(template);
        effect.Transform.SetParent(parent ?? shelf, keepWorld: false);
        effect.Transform.LocalRotation = template.Transform.LocalRotation;
        effect.Transform.LocalScale = template.Transform.LocalScale;
        effect.SetActive(true);
        if (ready == null)
            spares[template] = new(64);
        return effect;
    }

    public void GiveBack(GameObject effect, GameObject template)
    {
        if (!effect)
            return;
        effect.SetActive(false);
        effect.Transform.SetParent(shelf, keepWorld: false);
        spares[template].Push(effect);
    }

    /// <summary>Takes an effect back after a while, whatever has become of the projectile that left it.</summary>
    /// <param name="closes">It is told to close then, and not just taken away.</param>
    public void GiveBack(GameObject effect, GameObject template, float after, bool closes) =>
        lent.Add((effect, template, Time.Now + after, closes));

    /// <summary>Takes back those whose time is over; to be called in each frame.</summary>
    public void Collect()
    {
        for (var i = lent.Count - 1; i >= 0; i--)
        {
            var (effect, template, until, closes) = lent[i];
            if (until > Time.Now)
                continue;
            lent.RemoveAt(i);
            if (closes && effect && Close(effect))
                GiveBack(effect, template, ClosingSeconds, closes: false);
            else
                GiveBack(effect, template);
        }
    }

    /// <summary>
    /// Lets an effect close, by a state that is called like its template with "_Close", or by fading. False if it can
    /// do neither.
    /// </summary>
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
