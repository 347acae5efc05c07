using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Questions about money that many screens ask.</summary>
public static class Deal
{
    const uint ReallySell = 212000006, Chance = 207090028, MayFail = 207090062;

    /// <summary>How likely an attempt is to succeed, and what is lost if it doesn't.</summary>
    public static string TellChance(float chance) =>
        TemplateExtension.GetTextFormat(chance < 1 ? MayFail : Chance, $"{Math.Min(1, chance) * 100:0.#}");

    /// <summary>The general shop, at the shelf that has what is missing.</summary>
    public static void OpenShop(ShopTapType tab)
    {
        Now.MoveNormalShopTabType = tab;
        Web?.ReqEnterPurchaseNormalShop();
    }

    /// <summary>Names the price, unless the hero could not carry it.</summary>
    /// <param name="sell">Must know by itself what was asked about: the screen may show something else by then.</param>
    public static void AskToSell(int count, long gold, Action sell, uint title = 0)
    {
        if (Refuse.Purse(gold))
            return;
        var heading = title == 0 ? "" : TemplateExtension.GetText(title);
        var question = TemplateExtension.GetTextFormat(ReallySell, count);
        MessagePopupExtension.BuyDlg(heading, question, MoneyType.GOLD, (int)gold, sell, null);
    }

    /// <summary>Names the price in gold or cash, unless the player can't pay it.</summary>
    public static void AskToPay(uint title, uint message, MoneyType money, int price, Action pay)
    {
        var isShort = money == MoneyType.GOLD ? Refuse.Gold(price) : Refuse.Cash(price);
        if (!isShort)
            MessagePopupExtension.BuyDlg(title, message, money, price, pay, null);
    }
}
