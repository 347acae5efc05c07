using System.Numerics;
using Engine.UI;

namespace Game.UI.Lobby;

/// <summary>Whom the lobby shows in its room for looking at somebody.</summary>
/// <param name="rt">Where the screen shows it.</param>
/// <param name="bPlayer">A hero of the player's own.</param>
public sealed class CharacterViewContext(RectTransform rt, long idx, eViewType type, bool bPlayer)
{
    public RectTransform viewRT => rt;
    public Vector2 viewSize { get; } = new(1920, 1080);
    public long characterIdx => idx;
    public eViewType ViewType => type;
    public bool m_bPlayer => bPlayer;
}
