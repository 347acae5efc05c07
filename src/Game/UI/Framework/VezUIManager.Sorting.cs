using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;

namespace Game.UI.Framework;

// What covers what. Each panel is a sorting layer of its name; its popups stand at 100, 200, 300 …, and what is inside one
// keeps its own order from 0 to 99 on top of that.
partial class VezUIManager
{
    const int OrdersInPopup = 100;
    const float PopupFade = 0.14f;

    /// <summary>Puts a popup over its siblings, in its usual place and size.</summary>
    public void SetPopupDepth(IPopupUI popup)
    {
        var place = popup.GetTransform();
        if (!place)
            return;
        place.LocalScale = Vector3.One;
        if (place is RectTransform rect)
            rect.AnchoredPosition = default;
        place.SiblingIndex = int.MaxValue;
    }

    /// <summary>Numbers the popups on the same panel anew.</summary>
    public void SetSortingLayer(IPopupUI popup)
    {
        var panel = PanelOf(popup);
        if (!panel)
            return;
        var count = 0;
        foreach (var other in m_ActivePopupStack)
        {
            var its = PanelOf(other);
            if (!its || its.Name != panel.Name)
                continue;
            if (GetPopupCanvas(other) is not { } canvas)
            {
                VezLogManager.Error("Check Canvas!!");
                continue;
            }
            var order = ++count * OrdersInPopup;
            SetCanvasSortingLayer(canvas, panel.Name, order);
            SetParticleSortingLayer(canvas, panel.Name, order);
            SetInheritCanvasSorting(canvas, panel.Name, order);
        }
    }

    static Transform? PanelOf(IPopupUI popup)
    {
        var place = popup.GetTransform();
        return place ? place.Parent : null;
    }

    /// <summary>The popup's own canvas, added if its template has none. Popups don't just jump in and out.</summary>
    public Canvas? GetPopupCanvas(IPopupUI popup)
    {
        var place = popup.GetTransform();
        if (!place)
            return null;
        var canvas = place.GameObject.GetOrAdd<Canvas>();
        canvas.FadeSeconds = PopupFade;
        return canvas;
    }

    public void SetCanvasSortingLayer(Canvas canvas, string layerName, int order)
    {
        canvas.OverrideSorting = true;
        canvas.SortingLayer = layerName;
        canvas.SortingOrder = order;
    }

    /// <summary>Sorts particles and the like with the canvas that they are on.</summary>
    public void SetParticleSortingLayer(Canvas canvas, string layerName, int order) =>
        SetGuestSorting(canvas.GameObject, layerName, order);

    /// <summary>Sorts the canvases inside a canvas with it.</summary>
    public void SetInheritCanvasSorting(Canvas canvas, string layerName, int order)
    {
        foreach (var inner in canvas.GameObject.GetAllBelow<Canvas>(inactive: true))
            if (inner != canvas)
                SetCanvasSortingLayer(inner, layerName, order + inner.SortingOrder % OrdersInPopup);
    }

    /// <summary>Sorts an effect with the popup that it has been put into while that is shown.</summary>
    public void SetPopupOrderNumber(IPopupUI popup, GameObject effectRoot)
    {
        if (FindActivePopupUI(popup.GetPopupUIType()) && GetPopupCanvas(popup) is { } canvas)
            SetGuestSorting(effectRoot, canvas.SortingLayer, canvas.SortingOrder);
    }

    static void SetGuestSorting(GameObject top, string layerName, int order)
    {
        foreach (var guest in top.GetAllBelow<Renderer>(inactive: true))
        {
            guest.SortingLayer = layerName;
            guest.Order = order + guest.Order % OrdersInPopup;
            guest.GameObject.Layer = Layers.UI;
        }
    }
}
