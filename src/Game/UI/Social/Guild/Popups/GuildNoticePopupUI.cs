using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>
/// Writes a page of the guild's board anew. It is opened with the <see cref="GuildNoticeInfo"/> of that page.
/// </summary>
public sealed class GuildNoticePopupUI : UIPopup
{
    [Content] Text m_GuildNoticeTitleText;
    [Content] ExtendedInputField m_GuildNoticeInputField;
    [Content] BannedWordFillter m_WordFillter;

    GuildNoticeInfo m_NotiInfo = GuildNoticeInfo.Notice;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuildNoicePopupUI;

    public static void Open(GuildNoticeInfo page) => Bus?.ShowHighPopupUI(PopupUIType.LobbyGuildNoicePopupUI, page);

    protected override void OnShowPopup(object? obj)
    {
        m_NotiInfo = obj as GuildNoticeInfo ?? GuildNoticeInfo.Notice;
        m_GuildNoticeTitleText.Value = Words(m_NotiInfo.Title);
        m_GuildNoticeInputField.Value = "";
        m_GuildNoticeInputField.Limit = m_NotiInfo.Limit;
        m_GuildNoticeInputField.SetPlaceHolder(m_NotiInfo.Written == "" ? m_NotiInfo.Msg : m_NotiInfo.Written);
    }

    public void OnConfirmButton()
    {
        if (m_GuildNoticeInputField.Value is not "" and var text)
        {
            if (!m_WordFillter.Accepts(text))
                return;
            if (m_NotiInfo.NoticeType == GuildNoticeType.Notice)
                OwnGuild.Modify(notice: text);
            else
                OwnGuild.Modify(introduce: text);
        }
        OnClickHidePopupUI();
    }
}
