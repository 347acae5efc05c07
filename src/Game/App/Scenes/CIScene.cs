using System.Collections;
using Engine.Core;
using Engine.Input;
using Game.UI.Account;

namespace Game.App;

/// <summary>The first scene: the maker's logo, which its canvas shows. Any key or touch passes by it.</summary>
public sealed class CIScene : BaseScene
{
    const float LogoSeconds = 2.6f;

    public override SceneType GetSceneType() => SceneType.CI;

    public override void InitScene() => StartRoutine(CISceneProcess());

    static IEnumerator CISceneProcess()
    {
        VezGameSystem.CountFirstTime(AdjustEventType.FIRST_OPEN);
        VezGameSystem.CountFirstTime(AdjustEventType.TAVOLENMOK_LOGO);
        var end = Time.RealNow + LogoSeconds;
        while (Time.RealNow < end && !Keys.AnyWentDown)
            yield return Wait.Frame;
        VezSceneManager.Instance.LoadScene(SceneType.SplashScene, 0);
    }
}
