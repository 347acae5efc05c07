using Game.App;

namespace Game.Stage;

/// <summary>What the player's hands do in a battle, and the back key.</summary>
public sealed partial class VezControllerManager : MonoSingleton<VezControllerManager>
{
    /// <summary>Whether everything that it needs is there.</summary>
    public bool IsDoneLoad => true;

    /// <summary>The hero plays by itself.</summary>
    public bool IsAutoMoveMode => false;

    /// <summary>A scene ends: no button stays pressed, and nothing plays by itself.</summary>
    public void OnClearScene() { }
}
