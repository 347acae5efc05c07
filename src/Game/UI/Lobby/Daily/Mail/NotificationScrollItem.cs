using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Arena;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.NoticeType;

namespace Game.UI.Lobby;

/// <summary>Something to act on; a click leads there. Words that don't fit pass by, again and again.</summary>
public sealed class NotificationScrollItem : BaseScrollItem
{
    /// <summary>Of the window's width, in a second.</summary>
    const float Pace = 0.25f;

    [Content] Text m_textTitle, m_textMessage;
    [Content] RectTransform m_messageMask;
    [Content] Image m_icon;

    NoticeType type;
    float m_scrollMove;

    RectTransform Message => (RectTransform)m_textMessage.Transform;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not NotificationData notice)
            return;
        type = notice.Type;
        m_scrollMove = -m_messageMask.Size.X;
        m_icon.Sprite = notice.Icon;
        m_textTitle.SetText(notice.TitleId);
        m_textMessage.SetText(notice.MessageId);
        Message.AnchoredPosition = Message.AnchoredPosition with { X = 0 };
    }

    protected override void OnFrame()
    {
        var width = Message.Size.X;
        var window = m_messageMask.Size.X;
        if (width <= window)
            return;
        m_scrollMove += Time.Delta * window * Pace;
        if (m_scrollMove > width)
            m_scrollMove -= width + window; // it rests at its beginning
        Message.AnchoredPosition = Message.AnchoredPosition with { X = -Math.Clamp(m_scrollMove, 0, width) };
    }

    public void GotoUI()
    {
        var mode = type switch
        {
            GACHA_EQUIP_FREE or GACHA_SOULSTONE_FREE => LobbyModeType.MODE_GACHA,
            >= ACHIEVE_COMPLETE and <= QUEST_UNCOMPLETED_GUILD => LobbyModeType.MODE_MISSON,
            SKILL_LEVEL or SKILL_ACQUIRE => LobbyModeType.MODE_SKILL,
            FOLLOWER_SUMMON_POSSIBLE or FOLLOWER_PROMOTION_POSSIBLE => LobbyModeType.MODE_FOLLOWER,
            FOLLOWER_REQUEST_COMPLETE => LobbyModeType.MODE_FOLLOWERREQUEST,
            _ => LobbyModeType.NONE,
        };
        if (mode == LobbyModeType.NONE || ArenaMatchingPopupUI.IsRoomFull)
            return;
        Screens.HideAllPopupUI();
        Bus?.GotoLobbyUI(mode);
    }
}
