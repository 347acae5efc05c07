using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>Tells between which values an option lies.</summary>
public sealed class RangeToolTip : ToolTipArea
{
    public string Words = "";

    protected override void Tell(PointerEvent e) => MessagePopupExtension.ToolTip(Words, e);
}
