using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.App;
using Game.UI.Framework;

namespace Game.Render;

/// <summary>
/// Plays before a popup shows its result, and tells when it is over. Begun anew, it forgets whom it had to tell before.
/// Without its popup nothing is seen, but it is over at the same time.
/// </summary>
public abstract class StagedEffect : Component
{
    Routine? sequence;

    protected abstract PopupUIType Popup { get; }

    /// <summary>Made when it is first needed, in front of what the popup shows.</summary>
    protected void Make(ref GameObject? effect, string path, Transform? parent = null)
    {
        if (effect || Screens.FindPopupUI(Popup) is not { } popup)
            return;
        effect = VezAssetBundleManager.Instantiate(path, parent ?? Transform);
        if (!effect)
            return;
        effect.Transform.LocalPosition = default;
        effect.Transform.LocalScale = Vector3.One;
        effect.SetActive(false);
        Screens.SetPopupOrderNumber(popup, effect);
    }

    protected void Play(IEnumerator steps)
    {
        sequence?.Stop();
        sequence = StartRoutine(steps);
    }

    public static void SetActiveEffect(GameObject? go, bool isActive)
    {
        if (go)
            go.SetActive(isActive);
    }
}
