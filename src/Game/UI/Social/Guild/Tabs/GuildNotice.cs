using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>The two pages of the guild's board.</summary>
public enum GuildNoticeType
{
    Notice = 0,
    Introduce = 1,
    Max = 2,
}

/// <summary>A page of the guild's board.</summary>
/// <param name="Limit">Letters.</param>
public sealed record GuildNoticeInfo(GuildNoticeType NoticeType, uint Title, int Limit)
{
    const uint WriteSomething = 209000027;

    public static readonly GuildNoticeInfo Notice =
        new(GuildNoticeType.Notice, 209000026, (int)GuildLimitType.GUILD_BOARD_NOTICE_TEXT_LIMIT);

    public static readonly GuildNoticeInfo Introduction =
        new(GuildNoticeType.Introduce, 209000025, (int)GuildLimitType.GUILD_BOARD_INTRO_TEXT_LIMIT);

    /// <summary>What stands there for those who may write, while nobody has.</summary>
    public string Msg => Words(WriteSomething, Words(Title), Limit);

    public string Written => NoticeType == GuildNoticeType.Notice ? OwnGuild.Guild.Noice : OwnGuild.Guild.Introduce;
}

/// <summary>The guild's board, with the buttons of those who run the guild.</summary>
[Record]
public sealed class GuildNotice
{
    [Content] ExtendedButton m_GuildNoticeButton, m_GuildSetupButton;
    [Content] List<TabToggle> m_GuildNoticeToggles = [];
    [Content] Text m_GuildNoticeText, m_GuildNoticeHint;

    public GuildNoticeInfo Page { get; private set; } = GuildNoticeInfo.Notice;

    public void IniGuildNotice()
    {
        m_GuildNoticeButton.SetActive(OwnGuild.Position != GuildPosition.MEMBER);
        m_GuildSetupButton.SetActive(OwnGuild.Position == GuildPosition.MASTER);
        m_GuildNoticeToggles.Number(0, id => SetNoticeText((GuildNoticeType)id));
        m_GuildNoticeToggles.Choose((int)Page.NoticeType);
    }

    void SetNoticeText(GuildNoticeType type)
    {
        Page = type == GuildNoticeType.Notice ? GuildNoticeInfo.Notice : GuildNoticeInfo.Introduction;
        m_GuildNoticeText.Value = Page.Written;
        m_GuildNoticeHint.Value = Page.Written == "" && OwnGuild.Position != GuildPosition.MEMBER ? Page.Msg : "";
    }
}
