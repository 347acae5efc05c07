using Game.App;

namespace Game.Battle;

/// <summary>Brings monsters into a stage. It goes with its scene.</summary>
public sealed class VezSpawnManager : MonoSingleton<VezSpawnManager>
{
    /// <summary>Nothing more comes.</summary>
    public void CleanUp() => StopRoutines();
}
