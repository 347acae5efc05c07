using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>A recycled list that goes on to the right.</summary>
public sealed class HScrollViewController<T> : PagedRing<T>
{
    public void OnInit(ScrollView? rect, GameObject? template) => Init(rect, template, eScrollPattern.Left);
}
