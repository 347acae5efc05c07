using System.Numerics;
using Engine.Core;
using Game.Battle;

namespace Game.UI.Account;

/// <summary>Hangs an effect on a point of the model that stands on or below its object by the time it starts.</summary>
public sealed class IntroCharacterEffect : Component
{
    /// <summary>Without such a point, the effect goes to this object.</summary>
    public string m_EffectDummyName = "";

    public GameObject m_EffectObject;

    protected override void OnStart()
    {
        if (!m_EffectObject)
            return;
        var point = GetBelow<ObjectDummyList>() is { } points ? points.GetDummyTransfom(m_EffectDummyName) : null;
        var effect = m_EffectObject.Transform;
        effect.SetParent(point ? point : Transform, false);
        effect.LocalPosition = Vector3.Zero;
        effect.LocalRotation = Quaternion.Identity;
    }
}
