using Engine.UI;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Says what a button without words is for, to a mouse that rests on it.</summary>
public sealed class ButtonToolTip : ToolTipArea
{
    /// <summary>0 for a button that says enough.</summary>
    public uint Words;

    /// <summary>For what looks like a button and does nothing any more.</summary>
    public bool IsToldByClick;

    protected override bool IsToldByPress => IsToldByClick;

    protected override void Tell(PointerEvent e) => MessagePopupExtension.ToolTip(TemplateExtension.GetText(Words), e);
}
