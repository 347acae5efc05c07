using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static OvrinCommon.HOT_TIME_EVENT_BUFF;
using static OvrinCommon.HOT_TIME_EVENT_CONTENT;

namespace Game.UI.Shop;

/// <summary>An offer of the wishes, with what it would cost now: nothing, a ticket, or its price.</summary>
public sealed class GachaItem : Component
{
    const uint Free = 208000010, ReallyFree = 208000012, CardsFirst = 208000104;

    [Content] Image IconSprite, m_PirceIcon;
    [Content] Text m_ItemInfoText, m_PriceText, m_FreeGachMessageText, m_cBlessText, m_cBonusText, m_FreeGachaText;
    [Content] GameObject m_BlessIconObject, m_bonusObject, m_FreeGachaObj;
    [Content] GameObject? m_hotTimeIconObject, m_gachaBadge;
    /// <summary>The button's face while it takes no money.</summary>
    [Content] GameObject m_costsNothing;
    [Content] PressedByEnter m_pressedByEnter;

    public GachaStoreInfo? Offer { get; private set; }

    /// <summary>Seconds until it is free again.</summary>
    public double FreeGachaTime => MyHero.GetGachaFreeData((int)Offer!.m_uID) is { } last
        ? last.RequireTime - (Time.RealNow - last.ClientTime)
        : 0;

    bool CheckFreeGachaState() => Offer!.m_bIsFree && FreeGachaTime <= 0;

    public void SetInfo(GachaStoreInfo? offer)
    {
        Disable();
        Offer = offer;
        GameObject.SetActive(offer != null);
        if (offer == null)
        {
            VezLogManager.Error("Gacha Store info is null");
            return;
        }
        IconSprite.Sprite = Content.Load<Sprite>(offer.m_szIcon);
        m_ItemInfoText.Value = GachaRoad.NameOf(offer);
        m_BlessIconObject.SetActive(offer.m_bIsBless);
        m_cBlessText.Value = offer is { m_bIsBless: true, m_iBlessFixCount: > 0 }
            ? TemplateExtension.GetText(offer.m_uDescStringTIDRef)
            : "";
        m_cBonusText.Value = $"+{offer.m_iGachaPointValue}";
        SetButton(offer);
        SetActiveHotTimeObject();
        m_FreeGachaObj.SetActive(offer.m_bIsFree && FreeGachaTime > 0);
        if (!m_FreeGachaObj.ActiveSelf)
            return;
        VezTimeManager.Instance.AddUpdateTimer(PrintFreeGachaTime);
        PrintFreeGachaTime();
    }

    public void Disable() => VezTimeManager.Instance.DeleteUpdateTimer(PrintFreeGachaTime);

    void PrintFreeGachaTime()
    {
        if (!this)
            Disable();
        else if (FreeGachaTime is > 0 and var left)
            m_FreeGachaText.Value = $"{(int)left / 3600:d2}:{(int)left % 3600 / 60:d2}:{(int)left % 60:d2}";
        else
            SetInfo(Offer);
    }

    void SetButton(GachaStoreInfo offer)
    {
        var isFree = CheckFreeGachaState();
        var ticket = GachaRoad.TicketFor(offer);
        var isPaid = !isFree && ticket == null;
        var price = ticket != null ? $"1 × {ticket.Name}" : "";
        m_FreeGachMessageText.Value = isFree ? TemplateExtension.GetText(Free) : price;
        m_PriceText.Show(isPaid);
        m_PirceIcon.Show(isPaid);
        m_PriceText.Value = $"{offer.m_iMoneyValue:N0}";
        m_PirceIcon.Sprite = Tables.Money.GetMoneyIcon(offer.m_eMoney);
        m_bonusObject.SetActive(offer.m_iGachaPointValue > 0 && isPaid);
        m_gachaBadge.Show(!isPaid);
        m_costsNothing.SetActive(!isPaid);
        m_pressedByEnter.Look = isPaid ? "Plain" : "Gold";
    }

    public void SetActiveHotTimeObject() => m_hotTimeIconObject.Show(Offer is { } offer && VezDataManager.HotTimeEvent
        .GetActiveEvents(HotTimeEventGacha).Exists(hotTime => hotTime.BuffType switch
        {
            BlessSuccess => offer.m_bIsBless,
            EquipLegendary => offer.m_eCategory == GachaCategory.EQUIP,
            CostumeHero => offer.m_eCategory == GachaCategory.COSTUME,
            _ => false,
        }));

    public void OnClickBuyBotton()
    {
        if (MyHero.HaveGachaToTake) // they could not be fetched; the server makes no other wish before
        {
            MessagePopupExtension.ConfirmDlg(CardsFirst, GachaRoad.FetchCards, null);
            return;
        }
        if (Offer is not { } offer || !GachaRoad.HasRoom(offer))
            return;
        if (CheckFreeGachaState())
            MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(ReallyFree, GachaRoad.NameOf(offer)),
                () => GachaRoad.Confirm(offer, GachaTicketType.FREE), null);
        else
            GachaRoad.AskToPay(offer);
    }
}
