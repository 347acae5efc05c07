using Engine.Core;

namespace Game.Battle;

/// <summary>What is seen of missiles and their explosions is used again: a volley would otherwise make it anew for each arrow.</summary>
sealed class SpareEffects(Transform shelf)
{
    readonly Dictionary<GameObject, Stack<GameObject>> spares = [];
    readonly List<(GameObject Effect, GameObject Template, double Until)> lent = [];

    /// <summary>Switched on, and otherwise as its template is.</summary>
    public GameObject Take(GameObject template, Transform? parent)
    {
        var effect = spares.TryGetValue(template, out var ready) && ready.TryPop(out var spare) ? spare : EngineObject.Instantiate(template);
        effect.Transform.SetParent(parent, keepWorld: false);
        (effect.Transform.LocalRotation, effect.Transform.LocalScale) = (template.Transform.LocalRotation, template.Transform.LocalScale);
        effect.SetActive(true);
        return effect;
    }

    public void GiveBack(GameObject effect, GameObject template)
    {
        if (!effect)
            return;
        effect.SetActive(false);
        effect.Transform.SetParent(shelf, keepWorld: false);
        if (!spares.TryGetValue(template, out var ready))
            spares[template] = ready = [];
        ready.Push(effect);
    }

    public void GiveBack(GameObject effect, GameObject template, float after) => lent.Add((effect, template, Time.Now + after));

    /// <summary>For each frame.</summary>
    public void Collect()
    {
        for (var i = lent.Count - 1; i >= 0; i--)
            if (lent[i].Until <= Time.Now)
            {
                GiveBack(lent[i].Effect, lent[i].Template);
                lent.RemoveAt(i);
            }
    }
}
