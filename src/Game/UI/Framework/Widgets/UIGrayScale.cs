using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Takes the colours from a part of the UI and gives them back.</summary>
public sealed class UIGrayScale : Component
{
    [Content] bool m_bIncludeChildren;
    bool m_bGrayedOut;

    public bool GrayedOut
    {
        get => m_bGrayedOut;
        set => SetGrayedOut(m_bGrayedOut = value);
    }

    public void SetGrayedOut(bool isGray)
    {
        if (!m_bIncludeChildren)
        {
            if (TryGet<Graphic>(out var own))
                own.Gray = isGray ? 1 : 0;
            return;
        }
        foreach (var graphic in GameObject.GetAllBelow<Graphic>(inactive: true))
            graphic.Gray = isGray ? 1 : 0;
    }
}
