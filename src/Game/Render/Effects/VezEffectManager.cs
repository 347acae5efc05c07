using Game.App;

namespace Game.Render;

/// <summary>Effects: made, followed and used again.</summary>
public sealed class VezEffectManager : MonoSingleton<VezEffectManager>
{
    /// <summary>Destroys every effect, those that wait for their next use too.</summary>
    public void RemoveAllEffect() { }
}
