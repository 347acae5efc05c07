using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Engine.UI;
using Game.App;

namespace Game.Render;

// Effects on screens.
public sealed partial class VezEffectManager
{
    const int OrdersInPopup = 100;

    /// <summary>An effect on an element of a screen, in front of its canvas. It is gone when its particles are.</summary>
    /// <param name="sortingOrderBias">How many of the canvas's orders further in front.</param>
    /// <param name="isCanvasActive">False for a panel that is not shown yet.</param>
    /// <param name="particleScale">0 for its own size.</param>
    public EffectInstance? PlayUIEffect(string path, Transform dummy, int sortingOrderBias = 0,
        bool isCanvasActive = true, float particleScale = 0)
    {
        var canvas = isCanvasActive ? Canvas.Above(dummy) : dummy.Parent?.Get<Canvas>();
        if (!canvas)
            return null;
        if (canvas.Transform == Screens.GetDynamicPanel())
        {
            VezLogManager.Error("Dynamic Canvas is Access Denied ");
            return null;
        }
        if (VezAssetBundleManager.ResourcesLoad<GameObject>(path) is not { } template)
            return null;
        var made = Instantiate(template, dummy);
        var scale = particleScale > 0 ? particleScale : 1;
        made.Transform.LocalScale = template.Transform.LocalScale * dummy.LocalScale * scale;
        GameObjectFactory.SetLayerRecursively(made, Layers.UI);
        made.GetOrAdd<FXRendererSetting>().Refresh();
        var effect = new EffectInstance { effResource = template, resObject = made, effDummy = dummy.GameObject };
        var lowest = canvas.SortingOrder - canvas.SortingOrder % OrdersInPopup;
        var order = Math.Clamp(canvas.SortingOrder + sortingOrderBias, lowest, lowest + OrdersInPopup);
        foreach (var renderer in made.GetAllBelow<Renderer>(inactive: true))
        {
            renderer.SortingLayer = canvas.SortingLayer;
            renderer.Order = order;
        }
        foreach (var system in made.GetAllBelow<ParticleSystem>(inactive: true))
        {
            effect.playTime = Math.Max(effect.playTime, system.Length);
            effect.loop |= system.Loop;
        }
        m_ListEffect.Add(effect);
        return effect;
    }
}
