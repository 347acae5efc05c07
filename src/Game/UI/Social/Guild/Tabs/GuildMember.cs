using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>The two lists of the members' tab.</summary>
public enum GuildMemberSubCategory
{
    Join = 0,
    Standby = 1,
    Max = 2,
}

/// <summary>The members, and for those who run the guild, who would like to be one.</summary>
public sealed class GuildMember : GuildContentsModule
{
    /// <summary>Both by <see cref="GuildMemberSubCategory"/>.</summary>
    [Content] List<TabToggle> m_GuildMemberToggles = [];
    [Content] List<GuildSubContents> m_GuildContentsPanelList = [];

    GuildMemberSubCategory m_eGuildMemberSubCategory;

    public override void OnEnter()
    {
        base.OnEnter();
        m_eGuildMemberSubCategory = GuildMemberSubCategory.Join;
        InitSubToggle();
        RefreshGuild();
    }

    public override void OnDispose()
    {
        base.OnDispose();
        m_GuildContentsPanelList.ForEach(static panel => panel.OnDispose());
    }

    public override void RefreshGuild() => Web?.ReqGetGuildMemberInfo(false);

    public override void InitSubToggle()
    {
        var requests = m_GuildMemberToggles[(int)GuildMemberSubCategory.Standby];
        var mayAnswer = OwnGuild.Position != GuildPosition.MEMBER;
        requests.Show(mayAnswer);
        requests.SetBadgeActive(MyHero.GuildWaitingUserList.Count > 0);
        m_GuildMemberToggles.Number(0, id =>
        {
            m_eGuildMemberSubCategory = (GuildMemberSubCategory)id;
            m_GuildContentsPanelList[1 - id].OnDispose();
            m_GuildContentsPanelList[id].OnEnter();
        });
        m_GuildMemberToggles.Choose((int)(mayAnswer ? m_eGuildMemberSubCategory : GuildMemberSubCategory.Join));
    }
}

/// <summary>One of the two lists of the members' tab.</summary>
public abstract class GuildSubContents : MonoUIModule
{
    [Content] protected GuildScrollModule m_GuildScrollModule = new();

    public override void ActivateModule(bool isActive) => GameObject.SetActive(isActive);

    /// <summary>Again after each change: whoever looks at it stays where they are.</summary>
    public override void OnEnter()
    {
        var isOpen = m_bEnabled;
        base.OnEnter();
        if (!isOpen)
            m_GuildScrollModule.OnEnter();
    }
}

/// <summary>The members, in one of several orders.</summary>
public sealed class SubGuildJoin : GuildSubContents
{
    public enum GuildMemberSortType
    {
        Activity = 0,
        Base = 1,
        Weekly_Contribution = 2,
        Level = 3,
        Max = 4,
    }

    static readonly uint[] orders = [209000057, 209000056, 209000040, 209000059];

    [Content] Text m_GuildMemberCountValueText;
    [Content] SortMenu m_sortMenu;

    int chosen = (int)GuildMemberSortType.Base;

    public override void OnEnter()
    {
        if (!m_bEnabled)
            chosen = (int)GuildMemberSortType.Base;
        base.OnEnter();
        m_GuildMemberCountValueText.Value = $"{MyHero.GuildMemberList.Count}/{OwnGuild.Guild.MemberLimit}";
        m_sortMenu.InitSort(orders, chosen, order =>
        {
            var members = SortGuildMember(MyHero.GuildMemberList, (GuildMemberSortType)order);
            m_GuildScrollModule.ShowMembers(members, keepsPlace: order == chosen);
            chosen = order;
        });
    }

    public static IEnumerable<GuildMemberData> SortGuildMember(
        List<GuildMemberData> members, GuildMemberSortType order) => order switch
    {
        GuildMemberSortType.Activity => members.OrderByDescending(member => member.LastLogin),
        GuildMemberSortType.Base => members.OrderBy(member => member.GuildPositionType),
        GuildMemberSortType.Weekly_Contribution => members.OrderByDescending(member => member.WeeklyContribution),
        _ => members.OrderByDescending(member => (member.Level, member.MasterLevel)),
    };
}

/// <summary>Those who ask to be members.</summary>
public sealed class SubGuildRequestJoin : GuildSubContents
{
    const uint RefuseAll = 209000097;

    [Content] ExtendedButton m_GuildJoinAllCancelButton;

    public override void OnEnter()
    {
        base.OnEnter();
        m_GuildScrollModule.ShowMembers(MyHero.GuildWaitingUserList, areWaiting: true, keepsPlace: true);
        m_GuildJoinAllCancelButton.interactable = MyHero.GuildWaitingUserList.Count > 0;
    }

    public void OnClickRejectAll() => Ask(static () => Web?.ReqManagementJoinWaitingUser(0, false), RefuseAll);
}
