using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.UI;
using Game.App;

namespace Game.UI.Framework;

/// <summary>Opens at the finger, to the side where there is room.</summary>
public sealed class ToolTipPopupUI : UIMessagePopup<ToolTipDialog>
{
    const float xSizeMax = 480, ySizeMin = 100;
    const float Margins = 30, FromFinger = 24;

    [Content] RectTransform m_toolTipRect;
    [Content] MessageMemo m_cTooltip_NoIconMemo = new(), m_cTooltip_IconMemo = new();
    [Content] MessageMemo m_cTooltip_NoIcon = new(), m_cTooltip_Icon = new();
    [Content] GameObject? m_goIconPos;
    Image? m_imgIcon;

    public override PopupUIType GetPopupUIType() => PopupUIType.MsgToolTip;

    protected override void OnShowMessage()
    {
        SetInfo();
        base.OnShowMessage();
        if (m_imgIcon && VezAssetBundleManager.ResourcesLoad<Sprite>(m_cMessage.iconPath) is { } icon)
            m_imgIcon.Sprite = icon;
        SetToolTipSize();
        SetDirStart();
    }

    protected override void OnHideMessage()
    {
        DisconnectButtonListener();
        foreach (var layout in Layouts)
            layout.m_goPanel.SetActive(false);
        m_imgIcon = null;
    }

    MessageMemo[] Layouts => [m_cTooltip_NoIconMemo, m_cTooltip_IconMemo, m_cTooltip_NoIcon, m_cTooltip_Icon];

    /// <summary>Chooses a layout for what there is to tell.</summary>
    void SetInfo()
    {
        var hasIcon = m_cMessage.iconPath != "";
        var hasTitle = m_cMessage.title != "";
        if (hasIcon && !hasTitle)
        {
            m_cMessage.title = m_cMessage.message;
            m_cMessage.message = "";
        }
        var layout = (hasIcon, hasTitle) switch
        {
            (false, true) => m_cTooltip_NoIcon,
            (false, false) => m_cTooltip_NoIconMemo,
            (true, true) => m_cTooltip_Icon,
            (true, false) => m_cTooltip_IconMemo,
        };
        foreach (var other in Layouts)
            other.m_goPanel.SetActive(other == layout);
        m_imgIcon = layout.m_imgIcon;
        m_cTitleText = layout.m_txtTitle;
        m_cMessageText = layout.m_txtMessage;
        if (m_goIconPos)
            m_goIconPos.SetActive(hasIcon);
    }

    void SetToolTipSize()
    {
        var icon = m_cMessage.iconPath != "" && m_imgIcon && m_imgIcon.Transform.Parent is RectTransform frame
            ? frame.Size.X
            : 0;
        var words = Math.Max(WidthOf(m_cTitleText), WidthOf(m_cMessageText));
        // First the width: lines break by it.
        m_toolTipRect.Size = new(Math.Min(words + icon + Margins, xSizeMax), ySizeMin);
        var height = HeightOf(m_cTitleText) + HeightOf(m_cMessageText) + Margins;
        m_toolTipRect.Size = m_toolTipRect.Size with { Y = icon > 0 ? Math.Max(height, ySizeMin) : height };
    }

    static float WidthOf(Text? label) => label && label.Value != "" ? label.PreferredWidth : 0;
    static float HeightOf(Text? label) => label && label.Value != "" ? label.PreferredHeight : 0;

    void SetDirStart()
    {
        if (Canvas.Above(Transform) is not { } canvas)
            return;
        m_toolTipRect.Pivot = new(1, 0);
        m_toolTipRect.Position = canvas.ScreenToWorld(m_cMessage.position);
        var (min, max) = m_toolTipRect.WorldCorners;
        var isTooFarLeft = canvas.WorldToScreen(min).X < 0;
        var isTooHigh = canvas.WorldToScreen(max).Y > Screen.Size.Y - FromFinger * canvas.PixelsPerUnit;
        m_toolTipRect.Pivot = new(isTooFarLeft ? 0 : 1, isTooHigh ? 1 : 0);
        // What it tells about stays in sight.
        m_toolTipRect.AnchoredPosition += new Vector2(0, m_toolTipRect.Pivot.Y == 0 ? FromFinger : -FromFinger);
    }
}
