using Game.App;

namespace Game.Stage;

/// <summary>Cut-scenes.</summary>
public sealed class VezEventSceneManager : MonoSingleton<VezEventSceneManager>
{
    public bool IsAnyScenePlaying() => false;

    /// <summary>A scene ends, and its cut-scenes with it.</summary>
    public void ClearGameScene() { }
}
