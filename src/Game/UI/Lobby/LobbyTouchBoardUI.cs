using Engine.Core;
using Engine.UI;
using Game.Battle;

namespace Game.UI.Lobby;

/// <summary>
/// Lies over the hero and its partner in the lobby, and turns whom a finger is drawn over. Two fingers turn nobody.
/// </summary>
public sealed class LobbyTouchBoardUI : Component, IPointerDown, IPointerUp, IPointerDrag, IPointerClick
{
    [Content] Image m_imgTouchField_player, m_imgTouchField_creature;
    LobbyPlayerLifeObject? m_cSelectedObject;

    public void OnPointerDown(PointerEvent e) => m_cSelectedObject = m_cSelectedObject ? null : FindTouched(e);

    /// <summary>It covers their bodies, so it passes on what a touch of those would do.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (FindTouched(e) is { } one)
            one.OnUIClick();
        else
            Bus?.OnClickNothing();
    }

    LobbyPlayerLifeObject? FindTouched(PointerEvent e)
    {
        if (e.Hit == m_imgTouchField_player.GameObject)
            return Actors.GetHeroScript<LobbyPlayerLifeObject>();
        if (e.Hit == m_imgTouchField_creature.GameObject)
            return Actors.GetSpiritScript<LobbyPlayerLifeObject>();
        return null;
    }

    public void OnPointerUp(PointerEvent e) => m_cSelectedObject = null;

    public void OnDragBegin(PointerEvent e) { }

    public void OnDrag(PointerEvent e)
    {
        if (m_cSelectedObject)
            m_cSelectedObject.OnUIRotateSet(e.Movement);
    }

    public void OnDragEnd(PointerEvent e) { }
}
