using System.Collections;
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Tells more about what it shows: as long as it is held, and when a mouse rests on it.</summary>
public abstract class ToolTipArea : Component, IPointerDown, IPointerUp, IPointerHover
{
    const float RestSeconds = 0.35f;

    Routine? rest;
    bool isTelling;

    /// <summary>
    /// Opens a <see cref="MessagePopupExtension.ToolTip(string, string, string, PointerEvent)"/> if there is anything to tell.
    /// </summary>
    protected abstract void Tell(PointerEvent e);

    /// <summary>Whether it also tells while it is held. A press on a button has another meaning.</summary>
    protected virtual bool IsToldByPress => true;

    public void OnPointerDown(PointerEvent e)
    {
        LetGo();
        if (!IsToldByPress)
            return;
        isTelling = true;
        Tell(e);
    }

    public void OnPointerUp(PointerEvent e) => LetGo();

    public void OnPointerEnter(PointerEvent e)
    {
        if (e.Finger == 0 && e.Pressed == null)
            rest = StartRoutine(Rest(e));
    }

    public void OnPointerLeave(PointerEvent e)
    {
        if (e.Pressed == null)
            LetGo();
    }

    IEnumerator Rest(PointerEvent e)
    {
        yield return Wait.RealSeconds(RestSeconds);
        isTelling = true;
        Tell(e);
    }

    /// <summary>Those who override it call it, too: what is told about may vanish under the pointer.</summary>
    protected override void OnDisable() => LetGo();

    void LetGo()
    {
        rest?.Stop();
        if (isTelling && VezUIManager.IsInstance())
            Screens.HidePopupUI(PopupUIType.MsgToolTip);
        isTelling = false;
    }
}
