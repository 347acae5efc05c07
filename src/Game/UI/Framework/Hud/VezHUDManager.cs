using Game.App;

namespace Game.UI.Framework;

/// <summary>Numbers and bars that float over actors. It goes with its scene.</summary>
public sealed class VezHUDManager : MonoSingleton<VezHUDManager>
{
    public void ClearHuds() { }
}
