using Engine.Animation;
using Engine.Core;

namespace Game.UI.Lobby;

/// <summary>The buttons along the bottom of the lobby. They slide out of sight for whoever only wants to look.</summary>
public sealed class LobbyBottomUI : Component
{
    /// <summary>From where they are seen to where they are not.</summary>
    [Content] TweenPosition m_tween;
    [Content] GameObject m_goOpenButton, m_goCloseButton;

    protected override void OnEnable() => ShowHandle(isOpen: true);

    public void OnClickOpenBotMenu()
    {
        m_tween.PlayBack();
        ShowHandle(isOpen: true);
    }

    public void OnClickCloseBotMenu()
    {
        m_tween.PlayForward();
        ShowHandle(isOpen: false);
    }

    void ShowHandle(bool isOpen)
    {
        m_goOpenButton.SetActive(!isOpen);
        m_goCloseButton.SetActive(isOpen);
    }
}
