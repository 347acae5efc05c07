using Engine.Core;
using Engine.UI;
using Game.Battle;

namespace Game.UI.Lobby;

/// <summary>Lies over the hero and its partner in the lobby, and turns whom a finger is drawn over. Two fingers turn nobody.</summary>
public sealed class LobbyTouchBoardUI : Component, IPointerDown, IPointerUp, IPointerDrag
{
    [Content] Image m_imgTouchField_player, m_imgTouchField_creature;
    LobbyPlayerLifeObject? m_cSelectedObject;

    public void OnPointerDown(PointerEvent e)
    {
        var players = VezPlayerManager.Instance;
        m_cSelectedObject = m_cSelectedObject ? null
            : e.Hit == m_imgTouchField_player.GameObject ? players.GetHeroScript<LobbyPlayerLifeObject>()
            : e.Hit == m_imgTouchField_creature.GameObject ? players.GetSpiritScript<LobbyPlayerLifeObject>() : null;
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
