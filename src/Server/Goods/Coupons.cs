using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Goods;

/// <summary>Codes that pay once to each account. Content lists them, each with its money.</summary>
[Family]
static class Coupons
{
    const string File = "Coupons";

    static readonly Lazy<Dictionary<string, Dictionary<MoneyType, int>>> all = new(
        static () => JsonContent.Read<Dictionary<string, Dictionary<MoneyType, int>>>(File));

    [ContentRule]
    static void PaySomething(ContentReport report)
    {
        foreach (var (code, worth) in all.Value)
            if (worth.Count == 0 || worth.Values.Any(amount => amount <= 0))
                report.Add(new Place(File + ".json", 1), $"{code} has to pay something");
    }

    public static UseCouponResponse Use(Call call, UseCouponRequest request)
    {
        Call.Require(all.Value.TryGetValue(request.CouponCode, out var worth), ErrorCode.InvalidCoupon);
        Call.Require(!call.Account.Record.Coupons.Contains(request.CouponCode), ErrorCode.UsedCoupon);
        call.Account.Record.Coupons.Add(request.CouponCode);
        foreach (var (money, amount) in worth!)
            Wallet.Earn(call, money, amount);
        return new() { UserUpdateInfos = call.UserChanges, HeroUpdateInfos = call.HeroChanges };
    }
}
