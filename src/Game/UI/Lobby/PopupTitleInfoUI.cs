/*
 * Drives the bar by the stack of open popups. OnRefreshUITitle reads the top of that stack and
 * goes to ShowInfo, which puts up a title and the back button, or to HideInfo, which brings back
 * the player's card and the static canvas. The back button runs a single replaceable action, by
 * default OnClickHidePopupUI, which closes the top screen and refreshes the title. Apart from
 * that, the money slots are switched by events to fit the screen.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Arena;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// The bar at the top of the lobby: who plays, and what there is to spend. While a popup is open, it bears its name and
/// the way back.
/// </summary>
public sealed partial class PopupTitleInfoUI : UIEventMessageHandler
{
    /// <summary>
    /// Whether m_goUserInfo is active also decides, in OnActiveHelpButton, if the help button is
    /// shown.
    /// </summary>
    [Content] GameObject m_goUserInfo, m_goPopupTitlePanel, m_goRightTopUI, m_goButtonMenu, m_goButtonAlram;
    [Content] ExtendedButton m_goBackButton;
    [Content] Text m_cTextPopupName;
    [Content] GameObject m_goWorldBossUi;
    [Content] GoodsModule m_cGoodsViewer = new();
    [Content] UserInfoModule m_cUserInfoViewer = new();

    public GoodsModule Goods => m_cGoodsViewer;

    /// <summary>A notice that is still read has no title, and goes by itself.</summary>
    static IPopupUI? TopScreen => Screens.GetActivePopup() >= PopupUIType.UIType_Message
        ? Screens.GetPrevActivePopup()
        : Screens.GetLastActivePopup();

    protected override void OnStart()
    {
        // The button has no action until this is called.
        ReSetBackButton();
        m_cUserInfoViewer.OnEnter();
        m_cGoodsViewer.OnEnter();
        m_MenuBar.OnEnter();
        if (TopScreen == null) // else a shortcut has opened one already, and that has chosen its goods
            OnSetInactiveMoneyType();
        Now.isRemainStart_Stamina = true;
        OnRefreshUITitle();
    }

    protected override void OnDestroy()
    {
        m_cGoodsViewer.OnDestroy();
        m_cUserInfoViewer.OnDestroy();
    }

    protected override void OnFrame() => m_cGoodsViewer.Update();

    // ---- Whose title it is

    /// <param name="showPopupName">"" for that of the popup on top.</param>
    public void ShowInfo(string showPopupName)
    {
        // A tooltip belongs to the screen that is being left or covered.
        Screens.HidePopupUI(PopupUIType.MsgToolTip);
        if (showPopupName == "")
        {
            // The detailed stats do not give their own name; the popup beneath them lends its
            // name.
            var isBelowStats = Screens.GetActivePopup() == PopupUIType.LobbyDetailStatViewUI;
            var named = isBelowStats ? Screens.GetPrevActivePopup() : Screens.GetLastActivePopup();
            showPopupName = named?.GetPopupName() ?? "";
        }
        m_cTextPopupName.Value = showPopupName;
        m_goUserInfo.SetActive(false);
        m_goButtonMenu.SetActive(false);
        m_goPopupTitlePanel.SetActive(showPopupName != "");
        // The result of a gacha has no way back by this button, and the right side of the bar goes
        // as well.
        var isGachaResult = Screens.GetActivePopup() == PopupUIType.GachaResultPopupUI;
        m_goBackButton.SetActive(!isGachaResult);
        if (isGachaResult)
            SetActiveTopRight(false, false);
        Screens.HideCanvasGroup(CanvasGroupType.Static);
    }

    /// <summary>For the popup that is on top now.</summary>
    public void OnRefreshUITitle()
    {
        // The menu is gone at once, without its slide, as the screen has changed under it.
        m_MenuBar.ResetPlay(false);
        // Three cases. No screen: the bar shows the player. A screen with a title, or one of two
        // gacha screens without: ShowInfo, given "" if it may look up the name itself, or the name
        // when a message lies on top. Any other untitled panel: only the text changes, to the
        // nearest title below.
        var top = TopScreen;
        if (top == null)
            HideInfo();
        else if (top.GetPopupName() != ""
            || top.GetPopupUIType() is PopupUIType.GachaResultPopupUI or PopupUIType.GachaSkipPopupUI)
            ShowInfo(top == Screens.GetLastActivePopup() ? "" : top.GetPopupName());
        else if (Screens.ActivePopups.LastOrDefault(static popup => popup.GetPopupName() != "") is { } below)
            m_cTextPopupName.Value = below.GetPopupName(); // a panel without a title lies over a screen that has one
    }

    /// <summary>
    /// Undoes what ShowInfo has set; whatever is switched there has to be switched back here.
    /// </summary>
    void HideInfo()
    {
        m_cTextPopupName.Value = "";
        m_goUserInfo.SetActive(true);
        m_cUserInfoViewer.OnEnter(); // a costume may have been put on
        m_goButtonMenu.SetActive(true);
        m_goPopupTitlePanel.SetActive(false);
        m_goBackButton.SetActive(false);
        m_ButtonHelp.SetActive(false);
        Screens.ShowCanvasGroup(CanvasGroupType.Static);
    }

    /// <summary>
    /// With a battle type other than these two, the text stays as it was.
    /// </summary>
    public void SetTitleArena()
    {
        m_goPopupTitlePanel.SetActive(true);
        if (MyHero.currentBattleType == BattleType.TEAM)
            m_cTextPopupName.SetText(Texts.TeamArena);
        else if (MyHero.currentBattleType == BattleType.SYNC_DUEL)
            m_cTextPopupName.SetText(Texts.LiveDuel);
    }

    /// <summary>
    /// The alarm button follows IsFromShop alone, whatever isActive says.
    /// </summary>
    public void SetActiveTopRight(bool isActive, bool IsFromShop)
    {
        m_goRightTopUI.SetActive(isActive);
        m_goButtonAlram.SetActive(!IsFromShop);
    }

    public void SetActiveTopWorldBossUi(bool isActive) => m_goWorldBossUi.SetActive(isActive);

    public void OnChangeActiveIcon() => m_cUserInfoViewer.OnEnter();

    // ---- The way back

    public void OnClickHidePopupUI()
    {
        // While the screen fades, a click would close a popup in the middle of a change.
        if (AutoFade.isFade)
            return;
        // Tooltip and system message go first, so that the screen beneath them is the one that
        // closes.
        Screens.HidePopupUI(PopupUIType.MsgToolTip);
        if (Screens.GetActivePopup() == PopupUIType.MsgSystem)
            Screens.HidePopupUI(PopupUIType.MsgSystem); // whoever goes back has read it
        // The world boss lobby may have a step of its own to leave first. It then handles the
        // click, and no screen is closed here.
        if (TopScreen is WorldBossLobbyUI party && party.IsGoToEnterState())
        {
            party.OnUiclickLeave();
            return;
        }
        if (TopScreen is { } top)
            Screens.HidePopupUI(top.GetPopupUIType());
        // Only after the popup is hidden does the stack show whose title is due.
        OnRefreshUITitle();
    }

    /// <summary>Something else happens on the way back, until <see cref="ReSetBackButton"/>.</summary>
    public void AddBackButtonEvent(Action action)
    {
        // Old actions go first; otherwise a click would run the new one and also close the popup.
        m_goBackButton.RemoveAllListener();
        m_goBackButton.AddListener(action);
    }

    public void ReSetBackButton() => AddBackButtonEvent(OnClickHidePopupUI);

    /// <summary>
    /// Takes both the action and the button away. ShowInfo brings back only the button and
    /// ReSetBackButton only the action, so both are needed afterwards.
    /// </summary>
    public void HideBackButton()
    {
        m_goBackButton.RemoveAllListener();
        m_goBackButton.SetActive(false);
    }

    // ---- What there is to spend

    public override void OnSetActiveMoneyType(MoneyType m) => ShowGoods(m, m);

    public override void OnSetActiveMoneyType(MoneyType a, MoneyType b) => ShowGoods(a, b);

    /// <summary>
    /// Gold and cash are always shown, other kinds only if named. PVP_TICKET and HONOR_POINT thus
    /// leave four kinds visible; a single kind is passed twice. Kinds without a slot are passed
    /// over.
    /// </summary>
    void ShowGoods(MoneyType a, MoneyType b)
    {
        foreach (var (type, slot) in m_cGoodsViewer.GetMoneys)
            if (slot)
                slot.SetActive(type is MoneyType.GOLD or MoneyType.CASH || type == a || type == b);
    }

    /// <summary>
    /// Unlike ShowGoods, this leaves slots of other kinds alone. With MILEAGE and false, gold and
    /// cash come on and mileage goes off.
    /// </summary>
    public override void OnSetActiveShopMoneyType(MoneyType m, bool active)
    {
        foreach (var (type, slot) in m_cGoodsViewer.GetMoneys)
            if (slot && (type is MoneyType.GOLD or MoneyType.CASH || type == m))
                slot.SetActive(type != m || active);
    }

    /// <summary>The popup on top closes: the goods of the one below it come back.</summary>
    public override void OnSetInactiveMoneyType()
    {
        // The closing popup still counts as the top one, so the one before it decides. With none
        // before it, as at the start, the last arm gives stamina.
        var (a, b) = Screens.GetPrevActivePopup()?.GetPopupUIType() switch
        {
            PopupUIType.LobbyShopNormalPopupUI => (MoneyType.MILEAGE, MoneyType.MILEAGE),
            PopupUIType.ArenaPopupUI => (MoneyType.HONOR_POINT, MyHero.SyncPvpInfo.battleType switch
            {
                BattleType.TEAM => MoneyType.TEAM_TICKET,
                BattleType.SYNC_DUEL => MoneyType.SYNC_DUEL_TICKET,
                _ => MoneyType.HONOR_POINT,
            }),
            PopupUIType.RaidLobby => (MoneyType.RAID_TICKET, MoneyType.RAID_TICKET),
            PopupUIType.LobbyGuildPopupUI => (MoneyType.GUILD_COIN, MoneyType.GUILD_COIN),
            PopupUIType.PvPPopupUI => (MoneyType.PVP_TICKET, MoneyType.HONOR_POINT),
            PopupUIType.LobbyDailyDungeonUI => (MoneyType.DAILY_TICKET, MoneyType.DAILY_TICKET),
            PopupUIType.LobbyInfiniteTowerPopupUI or PopupUIType.LobbyInfinityEntrancePopupUI =>
                (MoneyType.INFINITE_TOWER_TICKET, MoneyType.INFINITE_TOWER_TICKET),
            _ => (MoneyType.STAMINA, MoneyType.STAMINA),
        };
        ShowGoods(a, b);
    }

    public override void OnRefreshMoney() => m_cGoodsViewer.OnRefresh();

    /// <summary>
    /// Card and goods are read anew for the new hero before the title is refreshed.
    /// </summary>
    public override void OnChangeActiveHero()
    {
        m_cUserInfoViewer.OnEnter();
        m_cGoodsViewer.OnEnter();
        OnRefreshUITitle();
        MyHero.CalculateTimeDifferenceWhileChanged();
    }

    public override void OnResCheatGame() => OnChangeActiveIcon();
}
