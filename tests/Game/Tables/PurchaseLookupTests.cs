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
            VezTemplateManager.String.AddToCollection(new() { m_uID = text, m_szData = text.ToString() });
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
        Fill(VezTemplateManager.PackageProduct,
            new() { m_uGroupID = 7, m_ePurchaseItemType = PurchaseItemType.MATERIAL, m_uPurchaseID = 4, m_iPurchaseValue = 1000 },
            new() { m_uGroupID = 7, m_ePurchaseItemType = PurchaseItemType.MONEY, m_uPurchaseID = (uint)MoneyType.GOLD, m_iPurchaseValue = 1 },
            new() { m_uGroupID = 7, m_ePurchaseItemType = PurchaseItemType.MONEY, m_uPurchaseID = (uint)MoneyType.CASH, m_iPurchaseValue = 1 });

        Assert.Equal("1200109", new ShopProductInfo { m_eShopProductType = ShopProductType.PACKAGE, m_uProductID = 7 }.IsPurchasePriceMax());
        Assert.Equal("", new ShopProductInfo { m_eShopProductType = ShopProductType.PACKAGE, m_uProductID = 8 }.IsPurchasePriceMax());
        Assert.True(TemplateExtension.IsPurchasePriceEnough(PurchasePriceType.INAPP, int.MaxValue));
        Assert.False(TemplateExtension.IsPurchasePriceEnough(PurchasePriceType.EVENT_MONEY, 0));
    }
}
