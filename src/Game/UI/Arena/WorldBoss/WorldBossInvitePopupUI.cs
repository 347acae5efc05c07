using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The friends and the guild, to be asked into the party one by one; or the whole channel at once.</summary>
public sealed class WorldBossInvitePopupUI : UIPopup
{
    public const uint PartyIsFull = 257020028;

    const uint NoGuild = 257020015, Call = 257020035, HasCalled = 257020036;

    enum Circle { Friends, Guild }

    [Content] TabRow m_tabs;
    [Content] ListModule<WorldBossInviteListData> m_scrollModule = new();
    [Content] ExtendedButton m_btnCall;

    Circle? shown;

    static WorldBossInfo Row => MyHero.worldBossData.currentSelectedBossInfo!;

    public override PopupUIType GetPopupUIType() => PopupUIType.WorldBossInvite;

    protected override void OnShowPopup(object? obj)
    {
        if (shown == null)
            m_tabs.Listen<Circle>(Turn);
        m_scrollModule.OnEnter();
        m_btnCall.interactable = true;
        Turn(Circle.Friends);
    }

    protected override void OnHidePopup() => m_scrollModule.OnDispose();

    void Turn(Circle to)
    {
        if (to == Circle.Guild && !MyHero.IsJoinGuild())
        {
            MessagePopupExtension.SystemDlg(NoGuild);
            m_tabs.Show(Circle.Friends);
            return;
        }
        shown = to;
        m_tabs.Show(to);
        m_scrollModule.Clear();
        GetRefreshList();
    }

    public void GetRefreshList()
    {
        if (shown == Circle.Friends)
            Web?.ReqFriendList(FriendCategoryType.My_Friend, 1, true);
        else
            Web?.ReqGetGuildMemberInfo(true);
    }

    public override void OnFriendRefresh() => List(Circle.Friends, MyHero.friendList.Values.Select(one => new WorldBossInviteListData
    {
        HeroIdx = one.HeroIdx, UserIdx = one.UserIdx, HeroId = one.HeroId, NickName = one.NickName, HeroLevel = one.HeroLevel,
        HeroMasterLevel = one.FriendMasterLevel, warPoint = one.warPoint, CountryCode = one.countryCode, TemplateId = Row.m_uID,
    }));

    public override void OnReceiveGuildMember() => List(Circle.Guild, MyHero.GuildMemberList.Select(one => new WorldBossInviteListData
    {
        HeroIdx = one.HeroIdx, UserIdx = one.UserIdx, HeroId = one.HeroId, NickName = one.HeroNickName, HeroLevel = one.Level,
        HeroMasterLevel = one.MasterLevel, warPoint = one.WarPoint, CountryCode = one.CountryCode, TemplateId = Row.m_uID,
    }));

    void List(Circle circle, IEnumerable<WorldBossInviteListData> heroes)
    {
        if (circle != shown)
            return;
        var others = heroes.Where(one => one.HeroIdx != MyHero.hero_idx);
        m_scrollModule.Show([.. others.OrderByDescending(one => (one.HeroLevel, one.warPoint))]);
    }

    public void OnClickCall()
    {
        var isFull = MyHero.worldBossData.IsPartyFull;
        MessagePopupExtension.SystemDlg(isFull ? PartyIsFull : HasCalled);
        if (isFull)
            return;
        m_btnCall.interactable = false;
        VezNetworkManger.TCPChatting?.ReqChatting_Public_InviteWorldBoss(TemplateExtension.GetTextFormat(Call,
            TemplateExtension.GetText(Row.m_uTitleStringTIDRef), WorldBossWords.GetDifficultyString(Row.m_eWorldBossLevel)));
    }
}

public sealed class WorldBossInviteScrollItem : BaseScrollItem
{
    const uint HasInvited = 257020010, Invite = 257030023, TooWeak = 257030024;

    [Content] UserInfoModule m_userInfoModule = new();
    [Content] Image m_imgNationalFlag;
    [Content] ExtendedButton m_btninvite;

    WorldBossInviteListData m_scrollData = new();

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not WorldBossInviteListData one)
            return;
        var party = VezDataManager.worldBossData;
        var isStrong = one.warPoint >= party.currentSelectedBossInfo?.m_iBattlePowerLimit;
        m_scrollData = one;
        m_userInfoModule.SetInfo((CharacterConstant)one.HeroId, one.NickName, one.HeroLevel, one.HeroMasterLevel, one.warPoint, true);
        m_imgNationalFlag.Sprite = GameData.GetNationalFlagIcon(one.CountryCode);
        m_btninvite.SetText(isStrong ? Invite : TooWeak);
        m_btninvite.interactable = isStrong && party.GetPvPOtherPlayer(one.HeroIdx) == null;
    }

    public void OnClickInvite()
    {
        if (VezDataManager.worldBossData.IsPartyFull)
        {
            MessagePopupExtension.SystemDlg(WorldBossInvitePopupUI.PartyIsFull);
            return;
        }
        VezNetworkManger.TCPChatting?.ReqTcpchattingInviteToParty(m_scrollData);
        MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(HasInvited, Text.Escape(m_scrollData.NickName)));
        m_btninvite.interactable = false;
    }
}
