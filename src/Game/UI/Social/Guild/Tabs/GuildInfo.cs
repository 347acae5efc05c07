using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;
using static OvrinCommon.GUILD_ATTENDANCE_TYPE;

namespace Game.UI.Social;

/// <summary>The guild's own page: its card, its board, who gave most, and what a member does every day.</summary>
public sealed class GuildInfo : GuildContentsModule
{
    const uint NotToday = 209000125, Welcome = 209000083;

    [Content] MyGuildInfoUI m_GuildinfoUI = new();
    [Content] GuildNotice m_GuildNotice = new();
    [Content] GuildScrollModule m_GuildScrollModule = new();
    [Content] GameObject m_guildAttendanceBadge;

    public override void OnEnter()
    {
        base.OnEnter();
        m_GuildScrollModule.OnEnter();
        RefreshGuild();
    }

    public override void OnDispose()
    {
        m_GuildScrollModule.OnDispose();
        base.OnDispose();
    }

    public override void RefreshGuild()
    {
        m_GuildScrollModule.ShowMembers(
            MyHero.GuildContributionRankerList.OrderByDescending(member => member.WeeklyContribution));
        m_GuildNotice.IniGuildNotice();
        m_GuildinfoUI.SetMyGuildInfo(OwnGuild.Standing);
        SetBadge();
    }

    void SetBadge() => m_guildAttendanceBadge.SetActive(OwnGuild.Standing.AttendanceState == (int)Available);

    public void OnClickGuildAttendance()
    {
        switch ((OvrinCommon.GUILD_ATTENDANCE_TYPE)OwnGuild.Standing.AttendanceState)
        {
            case Notavailable:
                MessagePopupExtension.ConfirmDlg(NotToday);
                break;
            case Available:
                Web?.ReqGuildAttendance();
                break;
            case Complete:
                Bus?.ShowHighPopupUI(PopupUIType.LobbyGuildAttendancePopupUI);
                break;
        }
    }

    public override void OnGuildAttendance(int iAttendanceState)
    {
        if (iAttendanceState == (int)Notavailable)
            Bus?.ShowHighPopupUI(PopupUIType.LobbyGuildAttendancePopupUI);
        else if (iAttendanceState == (int)Complete)
            Tell(Welcome);
        SetBadge();
    }

    public void OnClickGuildDonation() => Bus?.ShowHighPopupUI(PopupUIType.LobbyGuildDonationPopupUI);

    public void OnClickSetNotice() => GuildNoticePopupUI.Open(m_GuildNotice.Page);

    public void OnClickGuildSetting() => Bus?.ShowHighPopupUI(PopupUIType.LobbyGuildJoinSettingPopupUI);
}

/// <summary>The guild's card.</summary>
[Record]
public sealed class MyGuildInfoUI
{
    const uint TopLevel = 213000504;

    [Content] Image m_GuildImage;
    [Content] Slider m_GuildExp;
    [Content] Text m_LevelText, m_GuildNameText, m_GuildExpText;
    [Content] Text m_GuildMasterValueText, m_GuildMemberCountValueText, m_MyContributionValueText;

    public void SetMyGuildInfo(JoinGuildData standing)
    {
        var guild = standing.GuildData;
        var isTop = guild.Level >= (int)GuildLimitType.GUILD_MAX_LEVEL;
        var next = Math.Max(1, GuildRules.NextExp(guild.Level));
        m_GuildImage.Sprite = OwnGuild.MarkOf(guild.Arms);
        m_LevelText.Value = Words(Texts.Level, guild.Level);
        m_GuildNameText.Value = guild.GuildName;
        m_GuildMasterValueText.Value = guild.MasterName;
        m_GuildExp.Value = isTop ? 1 : guild.Exp / (float)next;
        m_GuildExpText.Value = isTop ? Words(TopLevel) : $"{guild.Exp}/{next}";
        m_GuildMemberCountValueText.Value = $"{guild.MemberCount}/{guild.MemberLimit}";
        m_MyContributionValueText.Value = standing.AccumulatedContribution.ToString("N0");
    }
}
