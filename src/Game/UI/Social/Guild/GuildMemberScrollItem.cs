using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>
/// A member, or somebody who asks to be one. Its one button leaves the guild, manages a member, or answers a request.
/// </summary>
public sealed class GuildMemberScrollItem : BaseScrollItem
{
    const uint Manage = 209000062, Leave = 209000067, ReallyLeave = 209000088;
    const uint WouldLikeToJoin = 209000118, Accept = 209000068, Reject = 209000069, ReallyReject = 209000096;

    /// <summary>By <see cref="GuildPosition"/>.</summary>
    static readonly string[] signs =
        ["UI/UI_Guild/Icon_Master_gold", "UI/UI_Guild/Icon_Master_silver", "UI/UI_Guild/Icon_Master_copper"];

    [Content] Image m_HeroIcon, m_GuildGradeIcon;
    [Content] Text m_LevelText, m_NickNameText, m_ContributionValueText;
    [Content] Text? m_LastLoginDataValueText;
    [Content] ExtendedButton? m_GuildSettingButton;

    bool m_IsWaiting;

    public GuildMemberData Member { get; private set; } = null!;

    bool IsSelf => Member.HeroIdx == MyHero.hero_idx;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not GuildMemberScrollDataBase(var member, var isWaiting))
            return;
        Member = member;
        m_IsWaiting = isWaiting;
        itemIDX = member.HeroIdx;
        m_HeroIcon.Sprite = GameData.FaceSmallImg((CharacterConstant)member.HeroId);
        m_LevelText.Value = member.MasterLevel > 0
            ? Words(Texts.LevelAndMasterLevel, member.Level, member.MasterLevel)
            : Words(Texts.Level, member.Level);
        m_NickNameText.Value = member.HeroNickName;
        m_ContributionValueText.Value = member.WeeklyContribution.ToString("N0");
        if (m_LastLoginDataValueText)
            m_LastLoginDataValueText.Value = Ago(VezDataManager.NetData.ServerTimeUTC - member.LastLogin);
        SetGuildPositionIcon();
        SetJoinButton();
    }

    void SetGuildPositionIcon()
    {
        var sign = m_IsWaiting ? null : signs.ElementAtOrDefault((int)Member.GuildPositionType);
        m_GuildGradeIcon.Show(sign != null);
        if (sign != null)
            m_GuildGradeIcon.Sprite = Content.Load<Sprite>(sign);
    }

    void SetJoinButton()
    {
        if (!m_GuildSettingButton)
            return;
        var mayManage = OwnGuild.Position == GuildPosition.MASTER && Member.GuildPositionType != GuildPosition.MASTER;
        m_GuildSettingButton.SetActive(m_IsWaiting || IsSelf || mayManage);
        m_GuildSettingButton.SetText(IsSelf ? Leave : Manage);
    }

    public void OnClickDetail() => Web?.ReqCommonOtherHeroInfo(Member.HeroIdx, Member.Hero_db_idx, Member.HeroNickName);

    public void OnClickGuildSetting()
    {
        if (m_IsWaiting)
            AnswerRequest(Member);
        else if (IsSelf)
            OnClickSecession();
        else
            GuildMasterPopupUI.Open(Member);
    }

    static void OnClickSecession()
    {
        if (!Refuse.If(OwnGuild.Position == GuildPosition.MASTER, Texts.MasterCannotLeave))
            Ask(static () => Web?.ReqLeaveGuild(), ReallyLeave);
    }

    static void AnswerRequest(GuildMemberData applicant)
    {
        if (Refuse.If(MyHero.GuildMemberList.Count >= OwnGuild.Guild.MemberLimit, Texts.GuildIsFull))
            return;
        var question = Words(WouldLikeToJoin, applicant.HeroNickName);
        MessagePopupExtension.ConfirmDlg(question, Words(Accept), Words(Reject), true,
            () => Web?.ReqManagementJoinWaitingUser(applicant.HeroIdx, true),
            () => OnRejectButton(applicant));
    }

    static void OnRejectButton(GuildMemberData applicant) =>
        Ask(() => Web?.ReqManagementJoinWaitingUser(applicant.HeroIdx, false), ReallyReject, applicant.HeroNickName);
}
