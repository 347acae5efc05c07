using Engine.Core;

namespace Game.UI.Shop;

/// <summary>
/// On the presentation of a blessing, below a board of drawn cards: tells the board when to show the blessed ones.
/// </summary>
public sealed class AnimationBlessEffect : Component
{
    /// <summary>Content binds it to the moment, such as the end of a tween: <c>on.Finished="StartCardBless"</c>.</summary>
    public void StartCardBless() => GetAbove<GachaResultModule>()?.StartCardBless();
}
