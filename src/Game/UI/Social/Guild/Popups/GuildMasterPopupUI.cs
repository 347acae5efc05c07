using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>The member that the master is about to manage.</summary>
public sealed record GuildMasterPopupInfo(long uGuildMemberIdx, string strGuildMemberNickName, bool bIsSubGuildMaster)
{
    public static GuildMasterPopupInfo Of(GuildMemberData member) =>
        new(member.HeroIdx, member.HeroNickName, member.GuildPositionType == GuildPosition.SECOND_MASTER);
}

/// <summary>What the master can do to a member: send away, appoint or dismiss, hand the guild over.</summary>
public sealed class GuildMasterPopupUI : UIPopup
{
    const uint Appoint = 209000065, Dismiss = 209000066, ReallyExile = 209000090, ReallyAppoint = 209000091,
        ReallyDismiss = 209000092, ReallyHandOver = 209000094;

    [Content] Text m_NickNameText;
    [Content] ExtendedButton m_MandateButton, m_AppointmentButton;

    GuildMasterPopupInfo m_GuildMasterPopupInfo = new(0, "", true);

    long MemberIdx => m_GuildMasterPopupInfo.uGuildMemberIdx;

    string NickName => m_GuildMasterPopupInfo.strGuildMemberNickName;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuildSettingPopupUI;

    public static void Open(GuildMemberData member) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyGuildSettingPopupUI, GuildMasterPopupInfo.Of(member));

    protected override void OnShowPopup(object? obj) => Show((GuildMasterPopupInfo)obj!);

    /// <summary>Somebody may have changed the member's place meanwhile, or the hero's own.</summary>
    public override void OnReceiveGuildMember()
    {
        if (OwnGuild.Position == GuildPosition.MASTER
            && MyHero.GuildMemberList.Find(member => member.HeroIdx == MemberIdx) is { } member)
            Show(GuildMasterPopupInfo.Of(member));
        else
            OnClickHidePopupUI();
    }

    void Show(GuildMasterPopupInfo info)
    {
        m_GuildMasterPopupInfo = info;
        m_NickNameText.Value = NickName;
        m_AppointmentButton.SetText(info.bIsSubGuildMaster ? Dismiss : Appoint);
        m_MandateButton.SetActive(OwnGuild.Position == GuildPosition.MASTER);
        m_AppointmentButton.SetActive(OwnGuild.Position == GuildPosition.MASTER);
    }

    public void OnClickExile() => Ask(() => Web?.ReqKickGuildMember(MemberIdx), ReallyExile, NickName);

    public void OnClickMandate() => Assign(GuildPosition.MASTER, ReallyHandOver);

    public void OnClickAppointment()
    {
        var seconds = MyHero.GuildMemberList.Count(member => member.GuildPositionType == GuildPosition.SECOND_MASTER);
        if (m_GuildMasterPopupInfo.bIsSubGuildMaster)
            Assign(GuildPosition.MEMBER, ReallyDismiss);
        else if (!Refuse.If(seconds >= (int)GuildLimitType.GUILD_SUBMASTER_HEADCOUNT, Texts.EnoughDeputyMasters))
            Assign(GuildPosition.SECOND_MASTER, ReallyAppoint);
    }

    void Assign(GuildPosition position, uint question) =>
        Ask(() => Web?.ReqGuildPositionAssignment(MemberIdx, position), question, NickName);
}
