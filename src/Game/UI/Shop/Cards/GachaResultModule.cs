using System.Collections;
using System.Runtime.InteropServices;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>
/// A board of drawn cards. They may be blessed for a while, they are turned, and only then it can be left.
/// </summary>
public sealed class GachaResultModule : Component
{
    const uint OpenAll = 200010006, SeeBlessing = 208000037, MinutesAndSeconds = 208000029;
    const float SecondsBeforeAll = 0.4f, SecondsToLook = 0.9f;

    /// <summary>The first is turned last.</summary>
    [Content] List<GachaCardItem> m_GachaCardItemList = [];
    [Content] ExtendedButton m_OpenButton, m_BuyButton, m_BlessButton, m_InventoryButton;
    [Content] Text m_cTimeText;

    /// <summary>Takes all clicks while a blessing is on its way.</summary>
    [Content] GameObject m_FullScreenCanvas;

    /// <summary>Its effect calls <see cref="StartCardBless"/>.</summary>
    [Content] EffectSpot GachaEffectScreen;

    GachaResultPopupUI m_popup = null!;
    bool IsReadyBackToGachaPopup;

    bool IsSingle => m_GachaCardItemList.Count == 1;

    bool AreAllOpen => m_GachaCardItemList.TrueForAll(card => card.IsOpen);

    bool IsRemainBlessCard => m_GachaCardItemList.Exists(card => card.IsBless);

    public void SetInfo(GachaResultPopupUI popup)
    {
        m_popup = popup;
        IsReadyBackToGachaPopup = false;
        GameObject.SetActive(true);
        Uncover();
        m_BuyButton.SetActive(false);
        m_InventoryButton.SetActive(false);
        m_BlessButton.SetActive(MyHero.IsGradeGacha);
        m_BlessButton.SetPrice(MoneyType.CASH, MyHero.GachaStroe?.m_iBlessCashValue ?? 0);
        SetItem(false);
    }

    public void SetItem(bool IsBless)
    {
        foreach (var (index, card) in m_GachaCardItemList.Index())
            if (MyHero.IsGradeGacha)
                card.SetCardGachaGrade(MyHero.GachaGradelist.ElementAtOrDefault(index));
            else
                card.SetCardGacha(MyHero.GachaReward?.ElementAtOrDefault(index), IsBless);
        if (AreAllOpen) // all of them came by mail
            ChangeButtonText();
        else
            NameTheNextStep();
    }

    void NameTheNextStep()
    {
        var open = IsSingle ? Texts.Ok : OpenAll;
        m_OpenButton.SetText(IsRemainBlessCard ? SeeBlessing : open);
    }

    // ---- The blessing

    protected override void OnFrame()
    {
        if (!m_BlessButton.GameObject.ActiveSelf)
            return;
        var left = GachaRules.SecondsToBless - (Time.RealNow - MyHero.blessClientTime);
        m_cTimeText.SetTextFormat(MinutesAndSeconds, 0, (int)left);
        m_BlessButton.SetActive(left > 0 && MyHero.IsGradeGacha);
    }

    public void OnclickBlessButton()
    {
        if (!MyHero.IsGradeGacha || MyHero.GachaStroe is not { } offer || Refuse.Cash(offer.m_iBlessCashValue))
            return;
        m_FullScreenCanvas.SetActive(true);
        Web?.ReqGachaBless();
    }

    public void StartBlessEffect()
    {
        GachaEffectScreen.Play();
        VezSoundManager.Instance.PlayUISound("gotcha_blessing");
        m_GachaCardItemList.ForEach(card => card.StartBless());
    }

    /// <summary>The blessing covers the cards: now they are exchanged.</summary>
    public void StartCardBless()
    {
        SetItem(true);
        Uncover();
    }

    public void Uncover() => m_FullScreenCanvas.SetActive(false);

    // ---- Turning

    public void OnClickCard(GachaCardItem card)
    {
        if (card.IsBless)
        {
            card.RevealBless();
            NameTheNextStep();
        }
        else if (!IsRemainBlessCard)
            m_popup.WithRewards(() => Open(card));
    }

    public void OnClickOpenGachaItem()
    {
        if (AreAllOpen)
            GotoGachaShop();
        else
            m_popup.WithRewards(() => StartRoutine(OpenGachaItem(IsRemainBlessCard)));
    }

    /// <param name="IsRemainBless">The cards only show what the blessing has done, and stay closed.</param>
    IEnumerator OpenGachaItem(bool IsRemainBless)
    {
        if (!IsSingle)
            yield return Wait.Seconds(SecondsBeforeAll);
        var waiting = m_GachaCardItemList.Skip(1)
            .Append(m_GachaCardItemList[0])
            .Where(card => IsRemainBless ? card.IsBless : !card.IsOpen);
        foreach (var card in waiting.ToList())
            if (IsRemainBless)
                card.RevealBless();
            else
                Open(card);
        if (IsRemainBless)
            NameTheNextStep();
    }

    void Open(GachaCardItem card)
    {
        if (card.IsOpen)
            return;
        card.OpenCard();
        if (AreAllOpen)
            ChangeButtonText();
    }

    // ---- Afterwards

    void ChangeButtonText()
    {
        m_OpenButton.SetText(Texts.Back);
        m_InventoryButton.SetActive(m_GachaCardItemList.Exists(card => card.Reward?.SavedType == RewardType.ITEMEQUIP));
        m_BuyButton.SetActive(MyHero.GachaStroe != null);
        ShowPriceOfNext();
        StartRoutine(ChangeReBuyButton());
    }

    /// <summary>A ticket goes before the price.</summary>
    public void ShowPriceOfNext()
    {
        if (MyHero.GachaStroe is not { } offer)
            return;
        if (GachaRoad.TicketFor(offer) is { } ticket)
            m_BuyButton.SetPrice(Content.Load<Sprite>(ticket.IconPath), 1);
        else
            m_BuyButton.SetPrice(offer.m_eMoney, offer.m_iMoneyValue);
    }

    IEnumerator ChangeReBuyButton()
    {
        yield return Wait.Seconds(SecondsToLook);
        IsReadyBackToGachaPopup = true;
    }

    public void GotoGachaShop()
    {
        if (IsReadyBackToGachaPopup)
            GachaRoad.GotoGachaShop();
    }

    /// <summary>Its way back leads to the offers.</summary>
    public void GoToInventory()
    {
        if (!IsReadyBackToGachaPopup)
            return;
        GachaRoad.GotoGachaShop();
        Bus?.ShowPopupUI(PopupUIType.LobbyInventoryUI);
    }

    public void OnClickReBuyButton()
    {
        if (IsReadyBackToGachaPopup && MyHero.GachaStroe is { } offer && GachaRoad.HasRoom(offer))
            GachaRoad.AskToPay(offer);
    }

    /// <summary>The first stays where it is.</summary>
    public static void ShuffleCardItem<T>(List<T> cards)
    {
        if (cards.Count > 1)
            Random.Shared.Shuffle(CollectionsMarshal.AsSpan(cards)[1..]);
    }
}
