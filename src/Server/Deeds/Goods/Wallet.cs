using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Web;

namespace Server.Deeds;

/// <summary>
/// What players earn and pay: money, points, stamina and tickets. It counts towards their missions by itself.
/// </summary>
static class Wallet
{
    sealed record Purse(Func<User, Hero, int> Get, Action<User, Hero, int> Set,
        ErrorCode Empty = ErrorCode.MoneyShortage,
        AchieveType Earned = AchieveType.NONE, AchieveType Spent = AchieveType.NONE);

    static readonly Purse cash = new((u, _) => u.CashPoint, (u, _, n) => u.CashPoint = n, ErrorCode.CashShortage,
        AchieveType.CASH_GET, AchieveType.CASH_USE);

    static readonly Dictionary<MoneyType, Purse> purses = new()
    {
        [MoneyType.GOLD] = new((_, h) => h.Gold, (_, h, n) => h.Gold = n, ErrorCode.GoldShortage,
            AchieveType.GOLD_GET, AchieveType.GOLD_USE),
        [MoneyType.CASH] = cash,
        [MoneyType.CASH_BONUS] = cash,
        [MoneyType.MILEAGE] = new((u, _) => u.Mileage, (u, _, n) => u.Mileage = n),
        [MoneyType.HONOR_POINT] = new((_, h) => h.HonorPoint, (_, h, n) => h.HonorPoint = n,
            Earned: AchieveType.HONOR_POINT_GET, Spent: AchieveType.HONOR_POINT_USE),
        [MoneyType.GUILD_COIN] = new((_, h) => h.GuildCoin, (_, h, n) => h.GuildCoin = n, ErrorCode.NotEnoughGuildCoin),
        [MoneyType.FRIEND_POINT] = new((_, h) => h.FriendPoint, (_, h, n) => h.FriendPoint = n,
            ErrorCode.FriendPointShortage),
        [MoneyType.SKILL_POINT] = new((_, h) => h.HaveSkillPoint, (_, h, n) => h.HaveSkillPoint = n,
            ErrorCode.InsufficientSkillPoint),
        [MoneyType.STAMINA] = new((_, h) => h.Stamina, (_, h, n) => h.Stamina = n, ErrorCode.StaminaShortage,
            Spent: AchieveType.STAMINA_USE),
        [MoneyType.RAID_TICKET] = new((_, h) => h.RaidTicket, (_, h, n) => h.RaidTicket = n,
            ErrorCode.RaidTicketShortage),
        [MoneyType.DAILY_TICKET] = new((_, h) => h.DailyInvasionCount, (_, h, n) => h.DailyInvasionCount = n,
            ErrorCode.DailyInvasionTicketShortage),
        [MoneyType.INFINITE_TOWER_TICKET] = new((_, h) => h.InfiniteTowerTicket, (_, h, n) => h.InfiniteTowerTicket = n,
            ErrorCode.InfiniteTowerTicketShortage),
        [MoneyType.PVP_TICKET] = OfBattle(BattleType.DUEL),
        [MoneyType.TEAM_TICKET] = OfBattle(BattleType.TEAM),
        [MoneyType.SYNC_DUEL_TICKET] = OfBattle(BattleType.SYNC_DUEL),
        [MoneyType.WORLDBOSS_TICKET] = OfBattle(BattleType.WORLDBOSS),
    };

    static Purse OfBattle(BattleType type) => new((_, h) => h.Notify.MapBattleNotify[(int)type].BattleTicket,
        (_, h, n) => h.Notify.MapBattleNotify[(int)type].BattleTicket = n, ErrorCode.BattleTicketShortage);

    /// <summary>How much the hero has of it, with what has come back by now.</summary>
    public static int Balance(Call call, MoneyType type)
    {
        Refills.Ask(call.Account, call.Hero, type);
        return Balance(call.User, call.Hero, type);
    }

    public static bool Has(Call call, MoneyType type, int amount) => Balance(call, type) >= amount;

    /// <summary>
    /// For what a reply tells by its totals alone; what it lists as a
    /// reward is for <see cref="Rewards.Grant(Call, Reward)"/>.
    /// </summary>
    public static void Earn(Call call, MoneyType type, int amount)
    {
        Add(call.User, call.Hero, type, amount);
        Progress.Count(call, purses[type].Earned, amount);
    }

    /// <summary>Takes a price. Refuses the request if there is not enough.</summary>
    public static void Pay(Call call, MoneyType type, long price)
    {
        Call.Require(price >= 0 && Balance(call, type) >= price, purses[type].Empty);
        Add(call.User, call.Hero, type, -(int)price);
        Progress.Count(call, purses[type].Spent, (int)price);
    }

    public static int Balance(User user, Hero hero, MoneyType type) => purses[type].Get(user, hero);

    /// <summary>
    /// Adds an amount, or takes one. That counts towards no mission, and what no purse can hold is lost.
    /// </summary>
    public static void Add(User user, Hero hero, MoneyType type, int amount) =>
        purses[type].Set(user, hero, (int)Math.Clamp((long)Balance(user, hero, type) + amount, 0, int.MaxValue));
}
