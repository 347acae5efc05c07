using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>Inside the hero's guild: its members, its settings, and what is done there every day.</summary>
partial class WebNet
{
    const uint AttendanceHasPaid = 209000085, BoughtFromGuild = 209000106;

    /// <summary>
    /// The hero may have been sent away while a reply was on its way; that reply then changes nothing that is kept.
    /// </summary>
    static JoinGuildData Membership => MyHero.HeroJoinGuildData ?? new(new());

    // ---- Members

    public void ReqGetGuildMemberInfo(bool _bNeedWarPoint) =>
        SendRequest(MsgID.MsgGetGuildMemberInfo, new GetGuildMemberRequest { NeedWarPoint = _bNeedWarPoint });

    void ResGetGuildMemberInfo(GetGuildMemeberResponse reply)
    {
        MyHero.UpdateGuildMemberList(reply.GuildMember);
        MyHero.UpdateJoinWaitingGuildMemberList(reply.JoinWaitingUser);
        if (MyHero.GuildMemberList.Find(member => member.HeroIdx == MyHero.hero_idx) is { } self)
        {
            Membership.GuildPositionType = self.GuildPositionType;
            Membership.GuildData.Vacant = Membership.GuildData.MemberLimit - MyHero.GuildMemberList.Count;
        }
        Bus?.OnReceiveGuildMember();
    }

    public void ReqGuildPositionAssignment(long lTargetIdx, GuildPosition guildPosition) =>
        SendRequest(MsgID.MsgGuildPositionAssignment,
            new GuildPositionAssignmentRequest { TargetHeroIdx = lTargetIdx, Position = (int)guildPosition });

    void ResGuildPositionAssignment(GuildPositionAssignmentResponse reply)
    {
        if (MyHero.GuildMemberList.Find(member => member.HeroIdx == reply.ChangedHeroIdx) is { } changed)
        {
            changed.GuildPositionType = (GuildPosition)reply.Position;
            if (changed.GuildPositionType == GuildPosition.MASTER)
                Membership.GuildData.MasterName = changed.HeroNickName;
        }
        EndManagingMember();
    }

    public void ReqKickGuildMember(long lTargetIdx) =>
        SendRequest(MsgID.MsgKickGuildMember, new KickGuildMemberRequest { TargetHeroIdx = lTargetIdx });

    void ResKickGuildMember(KickGuildMemberResponse reply)
    {
        Membership.GuildData.Vacant += MyHero.GuildMemberList.RemoveAll(member => member.HeroIdx == reply.KickHeroIdx);
        EndManagingMember();
    }

    /// <summary>The reply says nothing of the old master, nor of the list of who gives most.</summary>
    void EndManagingMember()
    {
        Screens.HidePopupUI(PopupUIType.LobbyGuildSettingPopupUI);
        ReadGuildAgain();
    }

    /// <summary>Somebody has changed something in the guild, of which its window doesn't know.</summary>
    public void ReadGuildAgain()
    {
        Bus?.OnRefreshGuild(); // the list of members asks for itself
        ReqGetMyGuildInfo(false);
    }

    /// <param name="lTargetIdx">0 refuses all.</param>
    public void ReqManagementJoinWaitingUser(long lTargetIdx, bool bIsAccept) =>
        SendRequest(MsgID.MsgManagementJoinWaitingUser,
            new ManagementJoinWaitingUserRequest { TargetHeroIdx = lTargetIdx, IsAccept = bIsAccept });

    void ResManagementJoinWaitingUser(OvrinWebResponse? cResponse)
    {
        if (!IsGuildDone(cResponse))
            return;
        var reply = ParseFrom<ManagementJoinWaitingUserResponse>(cResponse);
        var answered = reply.RejectHeroIdx;
        if (reply is { IsAccept: true, AcceptMemberInfo: { } newcomer })
        {
            answered = newcomer.HeroIdx;
            MyHero.GuildMemberList.Add(new(newcomer));
            MyHero.GuildContributionRankerList.Add(new(newcomer));
            Membership.GuildData.Vacant--;
        }
        MyHero.GuildWaitingUserList.RemoveAll(applicant => answered == 0 || applicant.HeroIdx == answered);
        if (answered == 0)
            ReqGetGuildMemberInfo(false);
        else
            Bus?.OnRefreshGuild();
    }

    public void ReqModifyGuildSetting(string strIntroduce, string strNotice, bool bIsFreeJoin, int iArms) =>
        SendRequest(MsgID.MsgModifyGuildSetting, new ModifyGuildSettingRequest
        {
            Introduce = strIntroduce,
            Notice = strNotice,
            IsFreeJoin = bIsFreeJoin,
            Arms = iArms,
        });

    void ResModifyGuildSetting(ModifyGuildSettingResponse reply)
    {
        MyHero.SetOwnGuild(reply.MyGuildInfo);
        Bus?.ExchangeGuildPopup();
    }

    // ---- Every day

    public void ReqGuildAttendance() => SendRequest(MsgID.MsgGuildAttendance, new GuildAttendanceReqeust());

    void ResGuildAttendance(GuildAttendanceResponse reply)
    {
        Membership.AttendanceState = (int)reply.GuildAttendance;
        if (reply.GuildAttendance == OvrinCommon.GUILD_ATTENDANCE_TYPE.Complete)
            Membership.TodayAttendanceCount++;
        Bus?.OnGuildAttendance(Membership.AttendanceState);
    }

    public void ReqGetGuildAttendanceReward() =>
        SendRequest(MsgID.MsgGetGuildAttendanceReward, new GetGuildAttendanceRewardRequest());

    void ResGetGuildAttendanceReward(GetGuildAttendanceRewardResponse reply)
    {
        Membership.AttendanceRewardAvailable = false;
        MyHero.UpdateGoods(MoneyType.GOLD, reply.Gold, false);
        MyHero.UpdateGoods(MoneyType.GUILD_COIN, reply.GuildCoin, false);
        SetContribution(reply.WeeklyContribution, reply.AccumulatedContribution);
        ReplyChanges.TakeUp(reply);
        Bus?.OnRefreshMoney();
        Bus?.OnRefreshGuild();
        if (GuildRules.AttendanceReward(Membership.GuildData.AttendanceCount) is not { } paid)
            return;
        var gold = paid.m_iRewardGold.ToString("N0");
        MessagePopupExtension.SystemDlg(
            TemplateExtension.GetTextFormat(AttendanceHasPaid, gold, paid.m_iRewardGuildCoin), 2);
    }

    public void ReqGuildDonation() => SendRequest(MsgID.MsgGuildDonation, new GuildDonationRequest());

    void ResGuildDonation(GuildDonationResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        SetContribution(reply.WeeklyContribution, reply.AccumulatedContribution);
        Membership.DonationStep = reply.DonationStep;
        Membership.GuildData.Exp = reply.GuildExp;
        if (reply.IsGuildLevelUp)
            Membership.GuildData.Level++;
        Bus?.OnRefreshMoney();
        Bus?.RefreshDonation();
    }

    static void SetContribution(int weekly, int accumulated)
    {
        Membership.WeeklyContribution = weekly;
        Membership.AccumulatedContribution = accumulated;
        MyHero.GuildContributionRankerList
            .Find(member => member.HeroIdx == MyHero.hero_idx)?.WeeklyContribution = weekly;
    }

    // ---- Its shop

    public void ReqGuildShopBuyCount() => SendRequest(MsgID.MsgGuildShopBuyCount, new GuildShopBuyCountRequest());

    void ResGuildShopBuyCount(GuildShopBuyCountResponse reply)
    {
        MyHero.UpdateGuildProductPurchaseCount(reply.BuyCount);
        Bus?.OnRefreshGuild();
    }

    public void ReqBuyGuildShopItem(int itemId)
    {
        MyHero.GuildProductPurchaseID = itemId;
        SendRequest(MsgID.MsgBuyGuildShopItem, new BuyGuildShopItemRequest { ItemId = itemId });
    }

    void ResBuyGuildShopItem(BuyGuildShopItemResponse reply)
    {
        var id = MyHero.GuildProductPurchaseID;
        ReplyChanges.TakeUp(reply);
        if (Tables.GuildStore.FindContext((uint)id) is { } product)
        {
            var name = TemplateExtension.GetText(product.m_uNameStringTIDRef);
            MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(BoughtFromGuild, name), product.m_szIcon);
        }
        MyHero.DicGuildProductPurchaseCount[id] = MyHero.DicGuildProductPurchaseCount.GetValueOrDefault(id) + 1;
        Bus?.OnRefreshMoney();
        Bus?.OnRefreshGuild();
    }
}
