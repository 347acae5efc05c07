using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>Beside the friends: gifts for and from all, and the points that giving earns.</summary>
public sealed class MyFriendPage : BaseFriendPage
{
    const uint Advice = 217000007, OutOf = 200020031, NothingToTake = 217001006, NobodyToSendTo = 217001045;

    /// <summary>By <see cref="FriendSortType"/>.</summary>
    static readonly uint[] orders = [217000010, 217000011, 217000012];

    [Content] Slider m_friendshipPoint;
    [Content] Text m_txtAdvice, m_txtFriendshipPoint;
    [Content] GameObject m_goTakeAllBadge, m_goSendAllBadge;
    [Content] ExtendedButton m_btnExchangeCash, m_btnTakeAll, m_btnSendAll;
    [Content] SortMenu m_sortMenu;

    static bool CanSend => MyHero.friendList.Values.Any(friend => friend.IsSendable);

    static bool CanTake => MyHero.friendList.Values.Any(friend => friend.IsReceiveable);

    public override void SetAtivePage(bool isActive)
    {
        base.SetAtivePage(isActive);
        if (!isActive)
            return;
        m_txtAdvice.Value = Words(Advice, FriendRules.PartingsADay);
        m_btnExchangeCash.SetPrice(MoneyType.CASH, FriendRules.CashForPoints);
        m_sortMenu.InitSort(orders, (int)FriendSortType.FriendShip,
            static order => Bus?.OnFriendScrollSort((FriendSortType)order));
    }

    public override void SetCount(int currentCount)
    {
        base.SetCount(currentCount);
        SetFriendPointBar();
        SetButtonBadges();
    }

    void SetButtonBadges()
    {
        m_goTakeAllBadge.SetActive(CanTake);
        m_goSendAllBadge.SetActive(CanSend);
        m_btnTakeAll.SetGrayedOut(!CanTake); // they still say why
        m_btnSendAll.SetGrayedOut(!CanSend);
    }

    public void SetFriendPointBar()
    {
        m_friendshipPoint.Value = MyHero.FriendPoint / (float)FriendRules.PointsToExchange;
        m_txtFriendshipPoint.Value = Words(OutOf, MyHero.FriendPoint, FriendRules.PointsToExchange);
        m_btnExchangeCash.interactable = MyHero.FriendPoint >= FriendRules.PointsToExchange;
    }

    public void OnClickFriendship() => Bus?.ShowHighPopupUI(PopupUIType.LobbyFriendShipUI);

    public void OnClickFriendPointTake() => Web?.ReqFriendUseFriendPoint();

    public void OnClickFriendAllSend()
    {
        if (CanSend)
            Bus?.OnFriendSendAll();
        else
            Tell(NobodyToSendTo);
    }

    public void OnClickFriendAllTake()
    {
        if (CanTake)
            Bus?.OnFriendTakeAll();
        else
            Tell(NothingToTake);
    }
}
