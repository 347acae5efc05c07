using System.Collections;
using Engine.Core;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;

namespace Game.App;

/// <summary>
/// What a kind of scene does. It is made when its scene opens and goes when another kind follows; all that belongs to
/// the scene ends with it.
/// </summary>
public abstract partial class BaseScene : EventMessageHandler
{
    /// <summary>The rules of what is played here.</summary>
    protected BaseContentFunction? m_cContentFunction;

    /// <summary>The rules of what is played here; null where nothing is.</summary>
    public BaseContentFunction? contentFuntion => m_cContentFunction;

    public abstract SceneType GetSceneType();

    /// <summary>Called when the scene was made, to say whether the player may be idle here.</summary>
    public virtual void InitSessionCheck() { }

    /// <summary>
    /// Loads what the scene can't begin without. The first that it yields is a <see cref="CoroutineProgress"/>; without
    /// one the scene is ready at once.
    /// </summary>
    public virtual IEnumerator PrepareSceneResource()
    {
        yield return new CoroutineProgress { Progress = 1, IsDone = true };
    }

    /// <summary>Begins the scene, when everything is loaded.</summary>
    public virtual void InitScene() { }

    /// <summary>Clears away what belongs to the scene. It may be told twice.</summary>
    public virtual void ClearScene()
    {
        // What does not exist must not come into being now.
        if (VezTermsOptionManager.IsInstance())
            VezTermsOptionManager.Instance.RemoveAll();
        if (VezPlayerManager.IsInstance())
            Actors.RemoveAllPlayer();
        if (VezEffectManager.IsInstance())
            VezEffectManager.Instance.RemoveAllEffect();
        if (VezUIManager.IsInstance())
            Screens.RemoveAllPopupUI();
        if (VezSoundManager.IsInstance())
            VezSoundManager.Instance.OnClearScene();
        if (VezObjectManager.IsInstance())
            VezObjectManager.Instance.RemoveWorld();
        if (VezControllerManager.IsInstance())
            VezControllerManager.Instance.OnClearScene();
        if (VezEventSceneManager.IsInstance())
            VezEventSceneManager.Instance.ClearGameScene();
        if (VezCameraManager.IsInstance())
            VezCameraManager.Instance.PauseCamera(true);
        if (VezTimeManager.IsInstance())
            VezTimeManager.Instance.ResumeGame();
        if (VezHUDManager.IsInstance())
            VezHUDManager.Instance.ClearHuds();
        if (VezSpawnManager.IsInstance())
            VezSpawnManager.Instance.CleanUp();
    }

    public override void OnShowPopup(PopupUIType type, object? obj) => ShowPopupUI(type, obj, null);

    public override void OnShowHighPopup(PopupUIType type, object? obj) =>
        ShowPopupUI(type, obj, Screens.GetHighPopupPanel());

    public override void OnMobEnterDeadState(MonsterFsmLifeObject mob) => m_cContentFunction?.OnMobDead(mob);

    static void ShowPopupUI(PopupUIType type, object? obj, Transform? parent)
    {
        var name = UtilPopupUI.GetResourcesName(type);
        if (name == "")
            VezLogManager.Error("popupUI resourcesName is empty.{0}: {1} names no template for it", type, nameof(UtilPopupUI));
        else if (Screens.FindPopupUI(type) != null || Screens.CreatePopupUI(name, parent) != null)
            Screens.ShowPopupUI(type, obj);
        else
            VezLogManager.Error("show popup error.{0}: \"{1}\" holds no such popup", type, name);
    }
}
