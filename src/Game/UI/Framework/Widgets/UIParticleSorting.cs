using Engine.Core;
using Engine.Graphics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Draws the effects of a canvas at its place, each by its own order on top.</summary>
public sealed class UIParticleSorting : Component
{
    [Content] Canvas? canvas;

    protected override void OnStart()
    {
        if (!canvas)
            canvas = Get<Canvas>() ?? Transform.Parent?.Get<Canvas>();
        SetParticleSortingLayer();
    }

    public void SetParticleSortingLayer()
    {
        if (!canvas)
            return;
        foreach (var renderer in canvas.GameObject.GetAllBelow<Renderer>())
        {
            renderer.SortingLayer = canvas.SortingLayer;
            renderer.Order += canvas.SortingOrder;
            renderer.GameObject.Layer = Layers.UI;
        }
    }
}
