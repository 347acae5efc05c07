using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Arena;
using Server.Deeds;
using Server.Web;

namespace Server.Goods;

/// <summary>What the game asks by itself as time goes by.</summary>
[Family]
static class Clocks
{
    public static RefreshGoodsResponse Refresh(Call call, RefreshGoodsRequest request)
    {
        var type = (MoneyType)request.MoneyType;
        var hero = call.Hero;
        if (type == MoneyType.DAILY_TICKET)
            return new()
            {
                MoneyType = request.MoneyType, GoodsCount = hero.DailyInvasionCount,
                GoodsRemainSec = Calendar.SecondsOfDay, GoodsBuyCount = hero.DailyInvasionBuyCount,
            };
        var (count, seconds) = Refills.Ask(call.Account, hero, type);
        Call.Require(seconds > 0, Refusal.Silently);
        return new() { MoneyType = request.MoneyType, GoodsCount = count, GoodsRemainSec = seconds };
    }

    public static QuestRemainSecResponse TellQuestTimes(Call call, QuestRemainSecRequest request) =>
        new()
        {
            DailyQuestRemainSec = Calendar.SecondsOfDay, WeeklyQuestRemainSec = Calendar.SecondsOfWeek,
            MonthlyQuestRemainSec = Calendar.SecondsOfMonth,
        };

    [At(Moment.Login)]
    static void Set(Call call)
    {
        var account = call.Account;
        var hero = call.Hero;
        hero.StaminaRemainingTimeSec = Refills.Ask(account, hero, MoneyType.STAMINA).Seconds;
        hero.RaidTicketRemainingTimeSec = (int)Refills.Ask(account, hero, MoneyType.RAID_TICKET).Seconds;
        var towerTickets = Refills.Ask(account, hero, MoneyType.INFINITE_TOWER_TICKET);
        hero.InfiniteTowerTicketRemainingTimeSec = (int)towerTickets.Seconds;
        foreach (var battle in Leagues.All)
            if (hero.Notify?.MapBattleNotify.GetValueOrDefault((int)battle) is { } notice)
                notice.RemainingBattleTicketTimeSec = Refills.Ask(account, hero, HeroData.TicketOf(battle)).Seconds;
        hero.DailyInvationUpdateDateUtc = Calendar.EndOfDay.ToOADate();
        hero.DailyQuestRemainSec = Calendar.SecondsOfDay;
        hero.WeeklyQuestRemainSec = Calendar.SecondsOfWeek;
        hero.MonthlyQuestRemainSec = Calendar.SecondsOfMonth;
        hero.AccessTimeExpireDateUtcSec = Calendar.SecondsOfDay;
    }
}
