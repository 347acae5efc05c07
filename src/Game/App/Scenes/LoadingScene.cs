using System.Collections;
using Engine.Core;
using Game.UI.Framework;

namespace Game.App;

/// <summary>The picture between two scenes. It owns nothing.</summary>
public class LoadingScene : BaseScene
{
    const float SecondsToSeeIt = 0.5f;

    public override SceneType GetSceneType() => SceneType.LoadingScene;

    public override void ClearScene() { }

    public override void OnSceneLoadComplate(SceneType type, uint uContextID)
    {
        if (type == SceneType.LoadingScene)
            StartRoutine(GoOn());

        static IEnumerator GoOn()
        {
            yield return Wait.Seconds(SecondsToSeeIt);
            VezSceneManager.Instance.LoadNextScene();
        }
    }

    protected override void OnDisconnect()
    {
        if (VezUIManager.IsInstance())
            Screens.RemovePopupsOfLastScene();
    }
}
