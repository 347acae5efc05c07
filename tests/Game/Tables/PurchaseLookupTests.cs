using Game.App;
using Game.Model;
using Rules.Tables;
using static Game.Tests.TableRows;

namespace Game.Tests;

public sealed class PurchaseLookupTests
{
    readonly SampleAccount account = new();

    public PurchaseLookupTests()
    {
        foreach (var text in new uint[] { 1200108, 1200109, 1200111 })
            Tables.String.AddToCollection(new() { m_uID = text, m_szData = text.ToString() });
    }

    void SignIn() => VezDataManager.NetData.SetUserData(account.Record);

    [Theory]
    [InlineData(MoneyType.HONOR_POINT, 489, 10, "")]
    [InlineData(MoneyType.HONOR_POINT, 490, 10, "1200108")]
    [InlineData(MoneyType.GOLD, 999_999_990, 9, "1200109")]
    [InlineData(MoneyType.GOLD, 999_999_990, int.MaxValue, "1200109")] // more than a whole number holds
    [InlineData(MoneyType.STAMINA, 0, int.MaxValue, "")]
    public void What_would_not_fit_the_purse_cannot_be_bought(MoneyType type, int owned, int amount, string expected)
    {
        account.Hero.HonorPoint = owned;
        account.Hero.Gold = owned;
        SignIn();

        Assert.Equal(expected, TemplateExtension.PurchaseMoneyCheck(type, amount));
    }

    [Fact]
    public void A_package_is_refused_for_the_first_money_that_does_not_fit()
    {
        account.Hero.Gold = 999_999_998;
        account.Record.CashPoint = 99_999_998;
        SignIn();
        Fill(Tables.PackageProduct,
            Content(PurchaseItemType.MATERIAL, 4, 1000),
            Content(PurchaseItemType.MONEY, (uint)MoneyType.GOLD, 1),
            Content(PurchaseItemType.MONEY, (uint)MoneyType.CASH, 1));

        Assert.Equal("1200109", Package(7).IsPurchasePriceMax());
        Assert.Equal("", Package(8).IsPurchasePriceMax());
        Assert.True(TemplateExtension.IsPurchasePriceEnough(PurchasePriceType.INAPP, int.MaxValue));
        Assert.False(TemplateExtension.IsPurchasePriceEnough(PurchasePriceType.EVENT_MONEY, 0));

        static PackageProductInfo Content(PurchaseItemType type, uint id, int count) =>
            new() { m_uGroupID = 7, m_ePurchaseItemType = type, m_uPurchaseID = id, m_iPurchaseValue = count };

        static ShopProductInfo Package(uint group) =>
            new() { m_eShopProductType = ShopProductType.PACKAGE, m_uProductID = group };
    }
}
