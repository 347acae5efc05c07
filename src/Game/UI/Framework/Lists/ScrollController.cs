using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>A recycled list that content sets up: which way it goes, its row and its window.</summary>
[Record]
public sealed class ScrollController : PagedRing<BaseScrollData>
{
    [Content] eScrollPattern type;
    [Content] GameObject? ItemReousrce;
    [Content] ScrollView? scrollView;

    public void OnInit() => Init(scrollView, ItemReousrce, type);
}
