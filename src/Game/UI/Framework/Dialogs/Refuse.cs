using Game.App;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>
/// Reasons not to ask the server. Each answers true if it holds, and then has told the player why, so that a screen lists them
/// in their order: <c>if (Refuse.If(item.isLock, Locked) || Refuse.Gold(price)) return;</c>
/// </summary>
public static class Refuse
{
    public const uint LockedForSale = 200020063, WornForSale = 200020061, NotForSale = 200020123, NothingChosen = 200020078;
    const uint NoGold = 200020035, NoCash = 208000009, PurseFull = 200020065;

    /// <summary>Refuses with a dialog that wants an answer.</summary>
    public static bool If(bool holds, uint text)
    {
        if (holds)
            MessagePopupExtension.ConfirmDlg(text);
        return holds;
    }

    /// <summary>Refuses with words that go away by themselves.</summary>
    public static bool Briefly(bool holds, uint text)
    {
        if (holds)
            MessagePopupExtension.SystemDlg(text);
        return holds;
    }

    public static bool Gold(long price) => OfferShop(MyHero.gold < price, NoGold, ShopTapType.GOLD_TAP);

    public static bool Cash(long price) =>
        OfferShop(VezDataManager.User.cash_point < price, NoCash, ShopTapType.CASH_TAP);

    /// <param name="id">A row of the storage table.</param>
    public static bool Material(uint id, long count)
    {
        if (MyHero.GetMaterialCount(id) >= count)
            return false;
        if (Tables.Storage.FindContext(id) is { } row)
        {
            var name = TemplateExtension.GetText(row.m_uNameStringTIDRef);
            MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(Texts.NotEnoughOf, name));
        }
        return true;
    }

    /// <param name="bag">NONE asks for room in all of them.</param>
    public static bool Room(RewardType bag, int count = 1) => !MyHero.InventorySlotCheck(bag, count);

    /// <summary>The hero could not carry that much more gold.</summary>
    public static bool Purse(long gain) => If(!Bags.HasRoomForGold(MyHero.gold, gain), PurseFull);

    /// <summary>What keeps a rune, a core or a costume from being sold.</summary>
    /// <param name="forbidden">The flag of its row: 1 forbids.</param>
    public static bool Sale(int forbidden, bool isLock, bool isWorn) =>
        If(forbidden == 1, NotForSale) || If(isLock, LockedForSale) || If(isWorn, WornForSale);

    static bool OfferShop(bool isShort, uint text, ShopTapType tab)
    {
        if (isShort)
            MessagePopupExtension.ConfirmDlg(new ConfirmMessageDialog
            {
                message = TemplateExtension.GetText(text),
                confirmText = TemplateExtension.GetText(Texts.Shop),
                showCancelButton = true,
                confirmAction = () => Deal.OpenShop(tab),
            });
        return isShort;
    }
}
