using Engine.Core;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;
using GUILD_JOIN_STATUS = OvrinCommon.GUILD_JOIN_STATUS;

namespace Game.UI.Social;

/// <summary>
/// The guild's window: three tabs for a hero without a guild, three others for a member. The one that is open hears the
/// news.
/// </summary>
public sealed class GuildPopupUI : UIPopup
{
    const int Guild_Contents_Category_Count = 3;

    static readonly PopupUIType[] dialogs =
    [
        PopupUIType.LobbyGuildAttendancePopupUI, PopupUIType.LobbyGuildDonationPopupUI, PopupUIType.LobbyGuildNoicePopupUI,
        PopupUIType.LobbyGuildSettingPopupUI, PopupUIType.LobbyGuildJoinSettingPopupUI, PopupUIType.LobbyGuildPatternPopupUI,
    ];

    /// <summary>Both in the order of <see cref="GuildContentsType"/>.</summary>
    [Content] List<TabToggle> m_GuildToggles = [];
    [Content] List<GuildContentsModule> m_GuildContentsList = [];

    GuildContentsModule? open;
    bool showsOwnGuild;

    static bool KnowsOwnGuild => MyHero.IsJoinGuild() && MyHero.HeroJoinGuildData != null;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuildPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        GameObject.SetActive(true);
        ShowTitle(Texts.Guild);
        InitToggle(KnowsOwnGuild);
        Bus?.OnSetActiveMoneyType(MoneyType.GUILD_COIN);
    }

    protected override void OnHidePopup()
    {
        Open(null);
        Bus?.OnSetInactiveMoneyType();
    }

    void InitToggle(bool isGuild)
    {
        showsOwnGuild = isGuild;
        var first = (int)(isGuild ? GuildContentsType.GuildInfo : GuildContentsType.GuildSearch);
        m_GuildToggles.Number((int)GuildContentsType.GuildSearch, id => Open(m_GuildContentsList[id - 1]));
        foreach (var tab in m_GuildToggles)
            tab.Show(tab.TabID >= first && tab.TabID < first + Guild_Contents_Category_Count);
        m_GuildToggles.Choose(first);
    }

    void Open(GuildContentsModule? tab)
    {
        open?.OnDispose();
        open = tab;
        open?.OnEnter();
    }

    public override void ExchangeGuildPopup()
    {
        if (showsOwnGuild != KnowsOwnGuild)
            CloseDialogs();
        if (showsOwnGuild && !KnowsOwnGuild)
            MessagePopupExtension.ConfirmDlg(Texts.NoLongerInGuild);
        InitToggle(KnowsOwnGuild);
    }

    /// <summary>All that is open over the window was about a guild that the hero is no longer in, or about none.</summary>
    static void CloseDialogs()
    {
        WithdrawQuestion();
        foreach (var dialog in dialogs)
            if (Screens.FindActivePopupUI(dialog))
                Screens.HidePopupUI(dialog);
    }

    public override void OnRefreshGuild()
    {
        if (showsOwnGuild != KnowsOwnGuild)
            ExchangeGuildPopup();
        else
            open?.RefreshGuild();
    }

    /// <summary>
    /// What it offers is no longer so: the hero has another place in its guild by now, was sent away, or somebody else
    /// was quicker.
    /// </summary>
    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (code == ErrorCode.DonotHaveGuild && id != MsgID.MsgGetMyGuildInfo)
            Web?.ReqGetMyGuildInfo(true);
        else if (showsOwnGuild && id is not (MsgID.MsgGetMyGuildInfo or MsgID.MsgGetGuildMemberInfo))
            Web?.ReadGuildAgain();
    }

    /// <summary>With a new week, the guild's shop sells anew.</summary>
    public override void OnResQuestRemainSec()
    {
        if (open is GuildShop)
            open.OnEnter();
    }

    public override void OnSerachGuild(GuildData data) => open?.SearchGuild(data);

    public override void ClearGuildList() => open?.ClearGuildList();

    public override void OnReceiveGuildMember() => open?.InitSubToggle();

    public override void OnGuildAttendance(int iAttendanceState) => open?.OnGuildAttendance(iAttendanceState);

    public override void OnGuildMarkSetting(GuildMarkInfo markInfo) => open?.OnGuildMarkSetting(markInfo);

    public override void OnResGetMyGuildInfo() => (open as GuildInfo)?.RefreshGuild();

    public override void OnLeaveGuild() => Screens.GetPopupTitleInfoUI()?.OnClickHidePopupUI();

    public override void OnRequestJoinGuild(GUILD_JOIN_STATUS joinType, long lGuildIdx)
    {
        switch (joinType)
        {
            case GUILD_JOIN_STATUS.Success:
                MyHero.GuildIdx = lGuildIdx;
                Web?.ReqGetMyGuildInfo(true);
                break;
            case GUILD_JOIN_STATUS.Waiting:
                MyHero.CheckRecommendGuildList(lGuildIdx, true);
                open?.RefreshSearchGuild(lGuildIdx);
                break;
            default:
                Tell(Texts.GuildHasChanged);
                Web?.ReqRecommendGuild();
                break;
        }
    }
}
