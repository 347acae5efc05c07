using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>Tells what it shows while it is held.</summary>
public abstract class HeldToolTip : Component, IPointerDown, IPointerUp
{
    /// <summary>None for nothing to tell.</summary>
    protected abstract (uint Title, string Message, string Icon)? Tip { get; }

    public void OnPointerDown(PointerEvent e)
    {
        if (Tip is var (title, message, icon))
            MessagePopupExtension.ToolTip(TemplateExtension.GetText(title), message, icon, e);
    }

    public void OnPointerUp(PointerEvent e) => VezUIManager.Instance.HidePopupUI(PopupUIType.MsgToolTip);
}
