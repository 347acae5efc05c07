using Game.Tables;
using OvrinProtocol;
using Server.Web;

namespace Server.Rules;

/// <summary>What players earn and pay.</summary>
static class Wallet
{
    sealed record Purse(Func<Call, int> Get, Action<Call, int> Set, ErrorCode Empty = ErrorCode.MoneyShortage);

    static readonly Dictionary<MoneyType, Purse> purses = new()
    {
        [MoneyType.GOLD] = new(c => c.Hero.Gold, (c, amount) => c.Hero.Gold = amount, ErrorCode.GoldShortage),
        [MoneyType.CASH] = new(c => c.User.CashPoint, (c, amount) => c.User.CashPoint = amount),
        [MoneyType.MILEAGE] = new(c => c.User.Mileage, (c, amount) => c.User.Mileage = amount),
        [MoneyType.HONOR_POINT] = new(c => c.Hero.HonorPoint, (c, amount) => c.Hero.HonorPoint = amount),
        [MoneyType.GUILD_COIN] = new(c => c.Hero.GuildCoin, (c, amount) => c.Hero.GuildCoin = amount),
        [MoneyType.FRIEND_POINT] = new(c => c.Hero.FriendPoint, (c, amount) => c.Hero.FriendPoint = amount),
    };

    /// <summary>What no purse can hold is lost.</summary>
    public static void Earn(Call call, MoneyType type, int amount)
    {
        var purse = purses[type];
        purse.Set(call, (int)Math.Min(int.MaxValue, (long)purse.Get(call) + amount));
    }

    /// <summary>Refuses the request if there is not enough.</summary>
    public static void Pay(Call call, MoneyType type, int price)
    {
        var purse = purses[type];
        Call.Require(price >= 0 && purse.Get(call) >= price, purse.Empty);
        purse.Set(call, purse.Get(call) - price);
    }
}
