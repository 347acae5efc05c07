using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Events;
using Server.Web;
using static OvrinCommon.HOT_TIME_EVENT_BUFF;

namespace Server.Shop;

/// <summary>
/// Draws of cards. Those that may be blessed are held until the hero takes them, however long that is.
/// </summary>
[Family]
static class Wishes
{
    /// <summary>What a request may be late or early by: it may be slow, or the client's clock ahead.</summary>
    const int SecondsOfGrace = 10;
    const double BlessChance = 0.3;
    const GradeType WorthTelling = GradeType.GRADE_LEGENDARY;

    sealed class HeldWish
    {
        public uint Offer;
        public long Since;
        public List<Reward> Cards = [];
    }

    public static GachaStoreResponse Wish(Call call, GachaStoreRequest request)
    {
        var offer = Tables.GachaStore.Collection.GetValueOrDefault((uint)request.GachaStoreID);
        Call.Require(offer != null, ErrorCode.GachaTypeUnknown);
        Call.Require(!call.Hero.HaveGachaToTake, ErrorCode.ThereIsGachatoReceive);
        var reply = new GachaStoreResponse { GachaStoreID = request.GachaStoreID };
        Pay(call, offer, (GachaTicketType)request.GachaType, reply);
        reply.GachaPointData = call.Hero.GachaPointData ??= new();

        // The best comes first, where the board turns it last.
        List<Reward> cards = [.. Enumerable.Range(0, offer.Cards()).Select(_ => DrawCard(call, offer))];
        var best = cards.IndexOf(cards.MaxBy(Rewards.GradeOf));
        (cards[0], cards[best]) = (cards[best], cards[0]);
        Call.Require(Rewards.Fit(call, cards), Refusal.Silently);
        if (offer.m_bIsBless)
        {
            var held = call.State<HeldWish>();
            held.Offer = offer.m_uID;
            held.Since = Calendar.UnixSeconds;
            held.Cards = cards;
            call.Hero.HaveGachaToTake = true;
            reply.GradeList.AddRange(cards.Select(card =>
                new GachaGradeInfo
                {
                    Grade = (int)Rewards.GradeOf(card), ItemAttribute = (int)GachaRules.AttributeOf(card.Type, card.Id),
                }));
        }
        else
        {
            Give(call, cards);
        }
        return call.Tell(reply);
    }

    internal static Reward DrawCard(Call call, GachaStoreInfo offer)
    {
        var gear = Favour(EquipLegendary);
        var costumes = Favour(CostumeHero);
        return Rewards.Draw(call, offer.m_uRandomRewardTGIDRef, card => (card.Type, Rewards.GradeOf(card)) switch
        {
            (RewardType.ITEMEQUIP, GradeType.GRADE_LEGENDARY) => gear,
            (RewardType.ITEMCOSTUME, GradeType.GRADE_HERO) => costumes,
            _ => 1,
        });
    }

    static double Favour(HOT_TIME_EVENT_BUFF bonus) =>
        HotTimes.Rate(HOT_TIME_EVENT_CONTENT.HotTimeEventGacha, bonus) / 100 ?? 1;

    /// <summary>Takes money, a ticket or the free turn. Only money leaves points.</summary>
    static void Pay(Call call, GachaStoreInfo offer, GachaTicketType payment, GachaStoreResponse reply)
    {
        switch (payment)
        {
            case GachaTicketType.MONEY:
                Wallet.Pay(call, offer.m_eMoney, offer.m_iMoneyValue);
                AddPoints(call, offer.m_eGachaPoint, offer.m_iGachaPointValue);
                break;
            case GachaTicketType.FREE:
                var id = (int)offer.m_uID;
                var now = Calendar.UnixSeconds;
                var due = call.Hero.GachaFree.GetValueOrDefault(id)?.Resettime ?? 0;
                Call.Require(offer.m_bIsFree && due <= now + SecondsOfGrace, Refusal.Silently);
                reply.IsFreeOpen = true;
                reply.Gachafree = call.Hero.GachaFree[id] = new()
                {
                    GachaID = id, Resettime = now + offer.m_iFreeResetTime, RequireTime = offer.m_iFreeResetTime,
                };
                break;
            default:
                var kind = GachaRules.TicketOf(payment, offer.m_eCategory, offer.m_eGachaType);
                Call.Require(kind != MaterialSubType.NONE && offer.m_eMoney == MoneyType.CASH,
                    ErrorCode.GachaTypeUnknown);
                var ticket = Tables.Storage.Collection.Values
                    .FirstOrDefault(row => row.m_eMaterialSubType == kind && Bag.Count(call, row.m_uID) > 0);
                Call.Require(ticket != null, ErrorCode.NotEnoughMaterial);
                Bag.Use(call, ticket.m_uID, 1);
                break;
        }
    }

    [At(Moment.ClockSetBack)]
    static void WaitFromNow(Call call)
    {
        foreach (var (offer, free) in call.Hero.GachaFree)
        {
            var longest = Tables.GachaStore.Collection.GetValueOrDefault((uint)offer)?.m_iFreeResetTime ?? 0;
            free.Resettime = Math.Min(free.Resettime, Calendar.UnixSeconds + longest);
        }
    }

    [At(Moment.Login)]
    static void TellWhenFree(Call call)
    {
        foreach (var free in call.Hero.GachaFree.Values)
            free.RequireTime = Math.Max(0, free.Resettime - Calendar.UnixSeconds);
    }

    // ---- What is held

    public static GachaRewardGetResponse Take(Call call, GachaRewardGetRequest request)
    {
        Call.Require(call.Hero.HaveGachaToTake, Refusal.Silently);
        return call.Tell(new GachaRewardGetResponse { GachaStoreID = Release(call) });
    }

    /// <summary>
    /// Each card may become one of a better grade; as many as the offer
    /// promises do, the weakest first. None becomes worse.
    /// </summary>
    public static GachaBlessResponse Bless(Call call, GachaBlessRequest request)
    {
        var held = call.State<HeldWish>();
        var offer = Tables.GachaStore.Collection.GetValueOrDefault(held.Offer);
        var isInTime = Calendar.UnixSeconds - held.Since <= GachaRules.SecondsToBless + SecondsOfGrace;
        Call.Require(call.Hero.HaveGachaToTake && offer != null && isInTime, ErrorCode.YouCanNotGiveBlessings);
        Wallet.Pay(call, MoneyType.CASH, offer.m_iBlessCashValue);
        var weakestFirst = held.Cards.Index().OrderBy(one => Rewards.GradeOf(one.Item)).ToList();
        foreach (var (rank, (place, card)) in weakestFirst.Index())
        {
            if (rank >= offer.m_iBlessFixCount && call.Random.NextDouble() >= BlessChance * Favour(BlessSuccess))
                continue;
            var better = Rewards.Draw(call, offer.m_uBlessRandomRewardTGIDRef,
                other => Rewards.GradeOf(other) > Rewards.GradeOf(card) ? 1 : 0);
            if (!better.IsNothing())
                held.Cards[place] = better;
        }
        return call.Tell(new GachaBlessResponse { GachaStoreID = Release(call) });
    }

    /// <returns>The offer that they were drawn from.</returns>
    static int Release(Call call)
    {
        var held = call.State<HeldWish>();
        Give(call, held.Cards);
        held.Cards = [];
        call.Hero.HaveGachaToTake = false;
        return (int)held.Offer;
    }

    static void Give(Call call, List<Reward> cards)
    {
        Rewards.Grant(call, cards);
        var news = new ItemDropMsg { Nickname = call.Hero.Nickname };
        foreach (var finds in cards.Where(card => card.IsThing() && Rewards.GradeOf(card) >= WorthTelling)
            .GroupBy(card => card.Type))
            news.GlobalItemDropMsg[(int)finds.Key] = new()
            {
                GlobalItemDropMsg = { finds.Select(card => (int)card.Id) },
            };
        if (news.GlobalItemDropMsg.Count > 0)
            call.Afterwards(() => call.Server.Chat.TellAll(news));
    }

    // ---- Points

    public static GachaBonusGetResponse Exchange(Call call, GachaBonusGetRequest request)
    {
        var bonus = Tables.GachaBonus.Collection.GetValueOrDefault((uint)request.GachaBonusTemplateID);
        Call.Require(bonus != null, ErrorCode.GachaTypeUnknown);
        var points = AddPoints(call, bonus.m_eGachaPoint, 0);
        var tier = bonus.TierFor(points);
        Call.Require(tier != null, Refusal.Silently);
        AddPoints(call, bonus.m_eGachaPoint, bonus.m_bIsReset ? -points : -tier.Points);
        Rewards.Grant(call, tier.Gifts.Select(id => Reward.Material(id, 1)));
        return call.Tell(new GachaBonusGetResponse { GachaPointData = call.Hero.GachaPointData });
    }

    /// <returns>What the pool holds then.</returns>
    static int AddPoints(Call call, GachaPoint pool, int more)
    {
        var points = call.Hero.GachaPointData ??= new();
        return pool switch
        {
            GachaPoint.EQUIP => points.EquipGachaPointValue = Sum(points.EquipGachaPointValue),
            GachaPoint.COSTUME => points.CostumeGachaPointValue = Sum(points.CostumeGachaPointValue),
            GachaPoint.SOUL_STONE_AND_MATERIAL =>
                points.SoulStoneAndMaterialGachaPointValue = Sum(points.SoulStoneAndMaterialGachaPointValue),
            _ => 0,
        };

        int Sum(int held) => Math.Min(held + more, GachaRules.MostPoints);
    }
}
