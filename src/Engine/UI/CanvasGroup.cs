using Engine.Animation;
using Engine.Core;
using Engine.UI.Painting;

namespace Engine.UI;

/// <summary>What holds for all of the UI below an object. Groups inside each other work together.</summary>
[UsesRect]
public sealed class CanvasGroup : Component, IFaded
{
    [Content] float alpha = 1;

    /// <summary>Whether controls answer.</summary>
    public bool Interactable = true;

    /// <summary>Whether the pointer stops here. If not, it goes on to what lies behind.</summary>
    public bool CatchesPointer = true;

    /// <summary>At 0, the pointer doesn't find it either.</summary>
    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value)
                return;
            alpha = value;
            World.Current.Service<Canvases>().MarkStale(Transform);
        }
    }

    protected override void OnEnable() => World.Current.Service<Canvases>().MarkStale(Transform);

    protected override void OnDisable() => World.Current.Service<Canvases>().MarkStale(Transform);
}
