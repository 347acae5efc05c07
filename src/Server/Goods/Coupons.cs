using System.Text.Json;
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

    static readonly Lazy<Dictionary<string, Dictionary<string, int>>> all =
        new(static () => JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, int>>>(Content.Load<string>(File) ?? "{}")!);

    public static UseCouponResponse Use(Call call, UseCouponRequest request)
    {
        Call.Require(all.Value.TryGetValue(request.CouponCode, out var worth), ErrorCode.InvalidCoupon);
        Call.Require(!call.Account.Record.Coupons.Contains(request.CouponCode), ErrorCode.UsedCoupon);
        call.Account.Record.Coupons.Add(request.CouponCode);
        foreach (var (money, amount) in worth!)
            Wallet.Earn(call, Enum.Parse<MoneyType>(money), amount);
        return new() { UserUpdateInfos = call.UserChanges, HeroUpdateInfos = call.HeroChanges };
    }
}
