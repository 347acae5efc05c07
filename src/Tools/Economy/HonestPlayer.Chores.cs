using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Arena;
using Server.Deeds;
using Server.Social;

namespace Tools.Economy;

/// <summary>What takes a few clicks a day: rewards, the shops, friends and the guild.</summary>
partial class HonestPlayer
{
    /// <summary>Much stamina for garnet.</summary>
    const uint Feast = 403;

    /// <summary>In this order, each as long as so much of its money is left. The limits of the products do the rest.</summary>
    static readonly (uint Product, int Left)[] shoppingList =
    [
        // Subscriptions, bread, the satchel, garnet for gold.
        (1002, 0), (801, 0), (1001, 0), (901, 0), (1101, 0), (104, 100), (101, 300), (201, 300_000),
        // For honor, mileage and lantern coins.
        (603, 0), (602, 0), (601, 0), (702, 0), (1201, 0), (1203, 0), (1202, 0), (1204, 0),
        (102, 1500), (Feast, 900), (103, 2000),
    ];

    /// <summary>What the guild's shelf has, the rarest first. He saves for it.</summary>
    static readonly uint[] guildShelf = [8, 7, 9, 5, 6, 3, 4, 2, 1];

    void TakeWhatIsDue()
    {
        foreach (var calendar in account.User.Notify?.Attendance.ToList() ?? [])
            Did(new AttendanceRequest { AttendanceIdx = (int)calendar.AttendanceIdx });
        foreach (var errand in H.RequestForFollowerMap.Values.Where(place => place.Requesting).ToList())
            Did(new ClearRequestForFollowerRequest { RequestForFollowerIdx = errand.FollowerRequestIdx });
        foreach (var product in (uint[])[801, 901, 1002, 1001, 1101])
        {
            Did(new RequireSubscriptionProductReuqest { ShopProductTemplateId = product, RecvImmediately = true });
            while (Did(new RequireSubscriptionProductReuqest { ShopProductTemplateId = product })) ;
        }
        Missions();
        ZarnRewards();
        RaidRewards();
        CollectionRewards();
        LeagueRewards();
        MakeRoom();
        Did(new ReceiveMailRequest());
    }

    void RaidRewards()
    {
        foreach (var mission in H.Notify.RaidMissionListNotify.ToList())
            if (mission is { IsCleared: true, IsRewardDone: false })
                Did(new RaidMissionRewardRequest { RaidId = mission.MissionGroupId, MissionId = mission.MissionId });
        foreach (var raid in H.ClearRaidList.ToList())
            for (var n = raid.ClearCount / ChallengeRules.ClearsForReward; n > 0; n--)
                Did(new RaidRepeatCountRewardRequest { RaidId = raid.ClearRaidId });
    }

    void CollectionRewards()
    {
        foreach (var row in Tables.CodexReward.Collection.Values.OrderBy(row => row.m_iRewardOrder))
        {
            var page = H.Notify.CodexRewardInfoList.FirstOrDefault(page =>
                page.CodexType == (int)row.m_eCodexType && page.Grade == (int)row.m_eGradeType);
            if (page?.RewardOrder == row.m_iRewardOrder - 1 && page.CollectCount >= row.m_iCollectValue)
                Did(new GetCodexRewardRequest { CodexType = page.CodexType, Grade = page.Grade, Order = row.m_iRewardOrder });
        }
    }

    void LeagueRewards()
    {
        foreach (var type in Leagues.All)
            while (IsDailyRewardDue(type) && Did(new RequireDailyRewardRequest { BattleType = (int)type })) ;
        foreach (var type in Leagues.All.Append(BattleType.WORLDBOSS))
            if (Leagues.DayOf(Look, type) is { IsLeagueGetItReward: true })
                Did(new RequireLeagueRewardRequest { BattleType = (int)type });
    }

    bool IsDailyRewardDue(BattleType type)
    {
        var day = Leagues.DayOf(Look, type);
        if (day.DailyPlayCount == 0)
            return false;
        var grade = (RankGrade)Math.Max(1, day.DailyRewardGrade);
        var next = Tables.BattleDailyReward.GetBattleDailyRewardList(grade, type, BattleRewardType.DAILY)
            .ElementAtOrDefault(day.DailyReceiveRewardCount);
        return next != null && day.DailyPlayCount >= next.m_iPlayValue;
    }

    void Missions()
    {
        for (var pass = 0; pass < 2; pass++) // some are for having done others
            foreach (var quest in H.QuestList.Values.Where(IsQuestDone).Select(quest => quest.QuestId).ToList())
                Did(new CompleteQuestRequest { QuestId = quest });
        while (H.AchieveList.Values.FirstOrDefault(IsAchieved) is { } achieve
            && Did(new CompleteAchieveRequest { AchieveIdx = achieve.AchieveIdx })) ;
        while (H.JourneyEventList.FirstOrDefault(task => task.Complete > 0 && !task.Rewarded) is { } task
            && Did(new CompleteJourneyEventRequest { JourneyEventId = task.JourneyId, GroupId = task.GroupId })) ;
        foreach (var play in H.ContentPlayEventList.Where(IsPlayedEnough).Select(count => count.TemplateID).ToList())
            Did(new CompleteContentPlayEventRequest { ContentPlayEventTemplateID = play });

        static bool IsQuestDone(OvrinCommon.Quest quest) =>
            !quest.IsComplete && quest.ProcessValue >= Tables.Quest.Collection[(uint)quest.QuestId].m_iClearValue;

        static bool IsAchieved(OvrinCommon.Achieve one) =>
            !one.IsComplete && one.ProcessValue >= Tables.Achieve.Collection[(uint)one.AchieveId].m_iClearValue;

        static bool IsPlayedEnough(ContentPlayEvent play) =>
            !play.Rewarded
            && play.CurrentValue >= Tables.ContentPlayEvent.Collection[(uint)play.TemplateID].m_iClearValue;
    }

    /// <summary>For stars, first clears and repeated ones.</summary>
    void ZarnRewards()
    {
        foreach (var row in Tables.ZarnStarReward.Collection.Values)
        {
            var region = H.ZarnCategoryInfo[(int)row.m_eZarnCategory];
            var place = (int)row.m_eZarnLevel - 1;
            var (stars, taken) = row.m_eModeType == ModeType.ZARN_HELL
                ? (region.HellStarList, region.HellStarReceiveCountList)
                : (region.NormalStarList, region.NormalStarReceiveCountList);
            for (var n = taken[place]; n < row.Steps().Length && stars[place] >= row.Steps()[n].Stars; n++)
                Did(new StarZarnRequest
                {
                    ZarnCategory = (int)row.m_eZarnCategory,
                    ZarnLevel = place + 1,
                    ModeType = (int)row.m_eModeType,
                });
        }
        foreach (var clears in H.InfoList.ToList())
        {
            var stage = Tables.Zarn.Collection[(uint)clears.ZarnId];
            if (clears is { IsClear: true, ReceiveFirstReward: false })
                Did(Claim(ZarnFirstAndRepeatReward.First));
            for (var n = clears.ClearCount / Math.Max(1, stage.m_iRepeatNeedValue); n > 0; n--)
                Did(Claim(ZarnFirstAndRepeatReward.Repeat));

            ZarnGetFirstAndRepeadRewardRequest Claim(ZarnFirstAndRepeatReward kind) => new()
            {
                RewardType = (int)kind,
                ModeType = (int)stage.ClaimMode(),
                ZarnCategory = (int)stage.m_eZarnCategory,
                ZarnLevel = stage.ClaimLevel(),
                ZarnId = clears.ZarnId,
            };
        }
    }

    // ---- Money

    void Shop()
    {
        foreach (var stack in H.Material.Values.ToList())
            if (stack.MaterialEa > 0
                && Tables.Storage.Collection[(uint)stack.MaterialId].m_eMaterialSubType == MaterialSubType.FOR_SELL)
                Did(new SellStorageItemRequest { MaterialIdx = stack.MaterialIdx, Count = stack.MaterialEa });
        if (Diary.Days.Count == 0)
            Did(new UseCouponRequest { CouponCode = "WELCOMETRAVELLER" });
        foreach (var (id, left) in shoppingList)
            if (Tables.ShopProduct.Collection.GetValueOrDefault(id) is { } product)
                for (var n = 0; n < 10 && Wants(product, left); n++)
                    if (!Did(new PurchaseShopRequest { ShopProductTemplateId = id }))
                        break;
        foreach (var row in Tables.GachaStore.Collection.Values)
        {
            if (row.m_bIsFree)
                Wish(row, GachaTicketType.FREE);
            while (TicketFor(row) is { } ticket && Wish(row, ticket)) ;
        }
        // Nothing else gives him costumes
        while (Garnet > 2300
            && H.CostumeList.Count < H.CostumeInventoryCount - 12
            && Wish(Tables.GachaStore.Collection[5], GachaTicketType.MONEY)) ;
    }

    bool Wants(ShopProductInfo product, int left) =>
        MoneyFor(product) >= product.m_iPurchasePrice + left && (product.m_uID != Feast || H.Stamina < 40);

    long MoneyFor(ShopProductInfo product) => product.m_ePurchasesPriceType switch
    {
        PurchasePriceType.CASH => Garnet,
        PurchasePriceType.GOLD => H.Gold,
        PurchasePriceType.HONOR_POINT => H.HonorPoint,
        PurchasePriceType.MILEAGE => account.User.Mileage,
        PurchasePriceType.EVENT_MONEY => Bag.Count(Look, product.m_uPurchasePriceTIDRef),
        _ => product.m_iPurchasePrice,
    };

    /// <summary>Tickets go for the bright wishes. One for any kind brings costumes.</summary>
    GachaTicketType? TicketFor(GachaStoreInfo row)
    {
        if (row.m_eMoney != MoneyType.CASH)
            return null;
        var isSingle = row.m_eGachaType == GachaType.SINGLE;
        var own = row.m_eCategory switch
        {
            GachaCategory.EQUIP =>
                isSingle ? MaterialSubType.FREE_GACHA_EQUIP_SINGLE : MaterialSubType.FREE_GACHA_EQUIP_MULTIPLE,
            GachaCategory.COSTUME =>
                isSingle ? MaterialSubType.FREE_GACHA_COSTUME_SINGLE : MaterialSubType.FREE_GACHA_COSTUME_MULTIPLE,
            _ => isSingle ? MaterialSubType.FREE_GACHA_SOULSTONE_SINGLE : MaterialSubType.FREE_GACHA_SOULSTONE_MULTIPLE,
        };
        if (Has(own))
            return GachaTicketType.TICKET;
        var any = isSingle ? MaterialSubType.FREE_GACHA_CHOICE_SINGLE : MaterialSubType.FREE_GACHA_CHOICE_MULTIPLE;
        return row.m_eCategory == GachaCategory.COSTUME && Has(any) ? GachaTicketType.CHOICE : null;

        bool Has(MaterialSubType kind) => Tables.Storage.Collection.Values.Any(item =>
            item.m_eMaterialSubType == kind && Bag.Count(Look, item.m_uID) > 0);
    }

    bool Wish(GachaStoreInfo row, GachaTicketType payment)
    {
        MakeRoom();
        if (!Did(new GachaStoreRequest { GachaStoreID = (int)row.m_uID, GachaType = (int)payment }))
            return false;
        if (H.HaveGachaToTake)
            Did(new GachaRewardGetRequest());
        return true;
    }

    // ---- People

    void MeetPeople()
    {
        Diary.Mode = "friends";
        var friends = Named(E_FRIEND_LIST_TYPE.FriendList);
        for (var page = 1; page <= 4 && friends.Count < 30; page++)
            if (Named(E_FRIEND_LIST_TYPE.FriendListRecommand) is { Count: > 0 } strangers)
                Did(new FriendRequestRequest { RequestType = E_FRIEND_REQUEST_TYPE.FriendRequest, RequestList = { strangers } });
        if (Named(E_FRIEND_LIST_TYPE.FriendList) is { Count: > 0 } all)
        {
            Did(new FriendSendGoldRequest { RequestList = { all } });
            Did(new FriendReceiveGoldRequest { RequestList = { all } });
        }
        while (H.FriendPoint >= FriendRules.PointsToExchange && Did(new FriendUseFriendPointRequest())) ;

        Diary.Mode = "guild";
        if (H.GuildIdx == 0 && H.Level >= 10)
        {
            var guilds = Ask<RecommendGuildResponse>(new RecommendGuildRequest())?.RecommendedGuild;
            if (guilds?.Where(guild => guild.IsFreeJoin).MaxBy(guild => guild.Level) is { } best)
                Did(new JoinGuildRequest { GuildIdx = best.GuildIdx });
        }
        if (H.GuildIdx != 0)
        {
            Did(new GuildAttendanceReqeust());
            Did(new GetGuildAttendanceRewardRequest());
            for (var n = 0; n < 2 && H.Gold > 500_000; n++)
                Did(new GuildDonationRequest());
            var level = StoredGuild.Own(Look).Guild.Level;
            var bought = Look.State<GuildDays>().Purchases;
            foreach (var product in guildShelf.Select(id => Tables.GuildStore.Collection[id]))
                if (product.m_iOpenLevel <= level
                    && bought.GetValueOrDefault((int)product.m_uID) < product.m_iLimitCount)
                {
                    while (Did(new BuyGuildShopItemRequest { ItemId = (int)product.m_uID })) ;
                    if (H.GuildCoin < product.m_iGuildCoinValue)
                        break;
                }
        }
        Diary.Mode = "";

        List<CommonOtherHeroInfoBase> Named(E_FRIEND_LIST_TYPE list)
        {
            var reply = Ask<FriendListResponse>(new FriendListRequest { FriendListType = list, RecommandPageCount = 1 });
            return
            [
                .. from friend in reply?.FriendListMap.Values ?? []
                   select new CommonOtherHeroInfoBase
                   {
                       HeroIdx = friend.HeroIdx,
                       HeroDbIdx = friend.HeroDbIdx,
                       Nickname = friend.Nickname,
                       HeroId = friend.HeroId,
                   },
            ];
        }
    }

    /// <summary>All but his companion go on the longest errands until he comes again.</summary>
    void SendFollowersOut()
    {
        for (var first = true; Free() is { Count: Errands.Party } party; first = false)
        {
            if (Waiting().Count == 0 && !Did(new ExtendRequestForFollowerListRequest()))
                return;
            if (first && H.FollowerRequestRenewalCount == 0)
                Did(new RenewalRequestForFollowerRequest());
            var longest = Waiting().MaxBy(place => Tables.FollowerRequest.Collection[(uint)place.RequestId].m_iRequestTime)!;
            var start = new StartRequestForFollowerRequest
            {
                RequestForFollowerIdx = longest.FollowerRequestIdx,
                FollowerIdxList = { party },
            };
            if (!Did(start))
                return;
        }

        List<long> Free() =>
        [
            .. H.FollowerList.Values.Where(follower => follower is { Requesting: false, Equipped: false })
                .OrderByDescending(follower => follower.Grade)
                .Select(follower => follower.FollowerIdx)
                .Take(Errands.Party),
        ];

        List<OvrinCommon.RequestForFollower> Waiting() =>
            [.. H.RequestForFollowerMap.Values.Where(place => place is { Opened: true, Requesting: false })];
    }
}
