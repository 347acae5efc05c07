using System.Collections;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>
/// The way of a wish: from the offer over the stage to the cards, and back. It is paid when the cards are laid out. The
/// screens hand it on through the hero's data.
/// </summary>
static class GachaRoad
{
    const uint BuyTitle = 208020001, ReallyBuy = 208020002;
    const float SecondsToStage = 1;

    public static string NameOf(GachaStoreInfo offer) =>
        TemplateExtension.GetTextFormat(offer.m_uTitleStringTIDRef, offer.Cards());

    /// <summary>What pays for it in place of its price, if the hero has one.</summary>
    public static CommonMaterial? TicketFor(GachaStoreInfo offer) =>
        offer.m_eMoney == MoneyType.CASH ? MyHero.GetGachaTicket(offer.m_eCategory, offer.m_eGachaType) : null;

    public static bool HasRoom(GachaStoreInfo offer) => offer.m_eCategory switch
    {
        GachaCategory.EQUIP => MyHero.InventorySlotCheck(RewardType.ITEMEQUIP, offer.Cards()),
        GachaCategory.COSTUME => MyHero.InventorySlotCheck(RewardType.ITEMCOSTUME, offer.Cards()),
        _ => true,
    };

    /// <summary>For a ticket, or else for the price.</summary>
    public static void AskToPay(GachaStoreInfo offer)
    {
        var price = offer.m_iMoneyValue;
        if (TicketFor(offer) != null)
        {
            GachaTicketSelectPopupUI.Open(offer);
            return;
        }
        if (offer.m_eMoney == MoneyType.CASH ? Refuse.Cash(price) : Refuse.Gold(price))
            return;
        var title = TemplateExtension.GetTextFormat(BuyTitle, NameOf(offer));
        var question = TemplateExtension.GetTextFormat(ReallyBuy, NameOf(offer));
        MessagePopupExtension.BuyDlg(title, question, offer.m_eMoney, price,
            () => Confirm(offer, GachaTicketType.MONEY), null);
    }

    public static void Confirm(GachaStoreInfo offer, GachaTicketType payment)
    {
        MyHero.GachaStroe = offer;
        MyHero.GachaTicket = payment;
        MyHero.IsFreeGacha = payment == GachaTicketType.FREE;
        GoToGachaLobby();
    }

    /// <summary>For what an earlier wish still holds.</summary>
    public static void FetchCards()
    {
        MyHero.GachaStroe = null;
        GoToGachaLobby();
    }

    static void GoToGachaLobby()
    {
        var isAgain = Screens.FindActivePopupUI(PopupUIType.GachaResultPopupUI);
        if (!MyHero.IsGachaConfirmed)
            AutoFade.Instance.FadeWithAsyncAction(isAgain ? 1 : 0.5f, CoGotoGachaLobby, SecondsToStage);
        MyHero.IsGachaConfirmed = true;
    }

    static IEnumerator CoGotoGachaLobby()
    {
        Screens.HidePopupUI(PopupUIType.GachaResultPopupUI);
        Screens.HidePopupUI(PopupUIType.LobbyGachaUI);
        Screens.HidePopupUI(PopupUIType.WorldBossReceiveInvite); // it would lead away from the stage
        Bus?.ChangeLobbySector(ELobbySectorType.Gacha, null);
        Screens.HideCanvasGroup(CanvasGroupType.Top);
        yield break;
    }

    public static void GotoGachaShop()
    {
        Screens.HidePopupUI(PopupUIType.GachaResultPopupUI);
        MyHero.HaveGachaToTake = false;
        Bus?.ShowPopupUI(PopupUIType.LobbyGachaUI);
    }
}
