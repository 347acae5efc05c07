using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>The board of errands: its places at the left, and the one that was picked beside them.</summary>
public sealed class FollowerRequestPopupUI : UIPopup
{
    const uint FreeCount = 214000008, OtherErrands = 214001012, AskAround = 214001013, AllAreOut = 214001016;

    /// <summary>The places of the board, in their order.</summary>
    [Content] List<FollowerRequestModule> m_listRequestModule = [];
    [Content] GameObject m_goTextNone;
    [Content] ExtendedButton m_goRefreshFreeButton, m_goRefreshCashButton;
    [Content] Text m_txtRefeeshFreeCount;

    long m_lSelectRequestIDX;

    static int m_iRefresCash => Errands.GetRenewalPrice(MyHero.followerRequestRenewalCount);

    static bool m_bIsFreeRefresh => m_iRefresCash == 0;

    /// <summary>An errand waits for followers, and so could be replaced.</summary>
    static bool CheckFreeRenewalableQuest() =>
        MyHero.RequestForFollowerMap.Values.Any(place => place is { Opened: true, Requesting: false });

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFollowerRequestPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Texts.Errands);
        Refresh();
    }

    protected override void OnHidePopup() => ClosePanel();

    protected override void OnFrame() => UpdateRfreshResetTime();

    /// <summary>With a new day, renewing is free again.</summary>
    void UpdateRfreshResetTime()
    {
        if (MyHero.FollowerRequestRenewalRemainSec is var left and <= 0)
        {
            MyHero.SetFollowerRequestRenewal(0, TimeSpan.SecondsPerDay + left % TimeSpan.SecondsPerDay);
            Refresh();
        }
    }

    void Refresh()
    {
        SetRequestList();
        SetRefreshButton();
    }

    void SetRequestList()
    {
        var places = MyHero.RequestForFollowerMap.Values.OrderBy(place => place.SlotId).ToList();
        var next = places.Find(place => !place.Opened);
        foreach (var (i, view) in m_listRequestModule.Index())
        {
            var place = places.ElementAtOrDefault(i);
            view.SetInfo(place, isNext: place == next, isChosen: place?.FollowerRequestIdx == m_lSelectRequestIDX);
        }
        m_goTextNone.SetActive(m_lSelectRequestIDX == 0);
    }

    void SetRefreshButton()
    {
        m_goRefreshFreeButton.SetActive(m_bIsFreeRefresh);
        m_goRefreshCashButton.SetActive(!m_bIsFreeRefresh);
        m_goRefreshCashButton.SetPrice(MoneyType.CASH, m_iRefresCash);
        m_txtRefeeshFreeCount.SetTextFormat(FreeCount, 1, 1);
    }

    static void ClosePanel() => Screens.HidePopupUI(PopupUIType.LobbyFollowerRequestInfo);

    /// <summary>A panel of this screen, if it is open.</summary>
    static T? Opened<T>(PopupUIType type) where T : ModulePopup =>
        Screens.FindPopupUI<T>(type) is { IsModuleActive: true } panel ? panel : null;

    public void OnClickRefresh()
    {
        if (!CheckFreeRenewalableQuest())
            MessagePopupExtension.SystemDlg(AllAreOut, 2);
        else if (m_bIsFreeRefresh)
            Renew();
        else
            Deal.AskToPay(OtherErrands, AskAround, MoneyType.CASH, m_iRefresCash, Renew);

        static void Renew() => Web?.ReqRenewalRequestForFollower();
    }

    public void OnClickGoToFollower() => FollowerPopupUI.GoOverTo(PopupUIType.LobbyFollowerPopupUI, this);

    // ---- What happens

    public override void OnSelectFollowerRequest(SelectItemData selectData)
    {
        m_lSelectRequestIDX = selectData.IDX;
        FollowerRequestInfoUI.Open(MyHero.GetFollowerRequest(selectData.IDX));
        Refresh();
    }

    public override void OnRefreshRequestFollower()
    {
        Opened<FollowerRequestInfoUI>(PopupUIType.LobbyFollowerRequestInfo)?.OnRefresh();
        Refresh();
    }

    public override void OnEquipUpdate(List<long> itemList) =>
        Opened<FollowerRequestSelectFollowerScroll>(PopupUIType.LobbyFollowerRequestSelectFollowerScroll)?.OnCompanyChanged();

    public override void OnClearRequestFollower() => OnRequestFollowerRefreshUpdate();

    /// <summary>The errands have changed, or the panel has closed.</summary>
    public override void OnRequestFollowerRefreshUpdate()
    {
        m_lSelectRequestIDX = 0;
        ClosePanel();
        Refresh();
    }
}
