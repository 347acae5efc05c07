using Engine.Core;

namespace Game.Render;

/// <summary>On the presentation of a blessing, right below a board of drawn cards: tells the board when to show the blessed ones.</summary>
public sealed class AnimationBlessEffect : Component
{
    /// <summary>Content binds it to the moment, such as the end of a tween: <c>on.Finished="StartCardBless"</c>.</summary>
    public void StartCardBless()
    {
        if (Transform.Parent && Transform.Parent.TryGet<IBlessedBoard>(out var board))
            board.StartCardBless();
    }
}
