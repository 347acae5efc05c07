using System.Numerics;
using Engine.Core;

namespace Game.Render;

/// <summary>Takes the effects of a panel out of sight and back, while they go on.</summary>
public sealed class UIEffectAutoHide : Component
{
    static readonly Vector3 away = new(0, -10000, 0);

    public List<GameObject> m_arrEffect = [];

    bool isAway;

    public void SetActiveEffect(bool bActive)
    {
        if (isAway != bActive)
            return;
        isAway = !bActive;
        foreach (var effect in m_arrEffect)
            if (effect)
                effect.Transform.LocalPosition += isAway ? away : -away;
    }
}
