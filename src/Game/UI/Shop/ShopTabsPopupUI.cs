using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>
/// A shop: the tabs that the table has for its type, and beside them the products of the one that is on.
/// </summary>
public abstract class ShopTabsPopupUI : UIPopup
{
    [Content] ToggleGroup m_toggleGroup;

    readonly OrderedDictionary<uint, TabToggle> m_dicToggle = [];

    protected abstract ShopType Type { get; }

    protected abstract uint Title { get; }

    /// <summary>Where whoever opens it may ask for a tab.</summary>
    protected abstract ref ShopTapType WantedTab { get; }

    protected IReadOnlyList<TabToggle> Tabs => m_dicToggle.Values;

    /// <summary>A tab has gone on, or off.</summary>
    protected abstract void OnToggleModuleTab(ShopInfo tab, bool isOn);

    /// <summary>What the tab that is on shows has changed.</summary>
    protected abstract void Redraw(ShopInfo tab);

    /// <summary>Somebody has asked for a tab that this shop doesn't have.</summary>
    protected abstract void ReportMissingTab(uint shopId);

    protected override void OnShowPopup(object? obj)
    {
        Screens.HideCanvasGroup(CanvasGroupType.Static);
        Screens.HidePopupUI(Type == ShopType.GENERAL_SHOP
            ? PopupUIType.LobbyShopSpecialPopupUI
            : PopupUIType.LobbyShopNormalPopupUI);
        Screens.ShowCanvasGroup(CanvasGroupType.Top);
        ShowGoods();
        ShowTitle(Title);
        InitToggle();
        if (Tables.Shop.GetShopTapInfo(WantedTab) is { } wanted
            && m_dicToggle.TryGetValue(wanted.m_uID, out var tab))
            tab.IsOn = true;
        else if (Tabs.Count > 0)
            Tabs[0].IsOn = true;
        WantedTab = ShopTapType.NONE;
    }

    protected override void OnHidePopup()
    {
        Bus?.OnSetInactiveMoneyType();
        WantedTab = ShopTapType.NONE;
        if (Screens.FindActivePopupUI(PopupUIType.GachaResultPopupUI))
            Screens.HideCanvasGroup(CanvasGroupType.Top); // no bar stands over cards
    }

    /// <summary>Tells the title bar what can be spent here.</summary>
    protected abstract void ShowGoods();

    void InitToggle()
    {
        var rows = Tables.Shop.GetShopTapContext(Type);
        m_dicToggle.Clear();
        m_toggleGroup.AllowsNone = true;
        foreach (var (index, toggle) in m_toggleGroup.GameObject.GetAllBelow<TabToggle>(inactive: true).Index())
        {
            toggle.OnTabSwitched = null;
            toggle.IsOn = false;
            toggle.Show(index < rows.Count);
            if (rows.ElementAtOrDefault(index) is not { } row)
                continue;
            m_dicToggle[row.m_uID] = toggle;
            toggle.SetTabID((int)row.m_uID);
            toggle.SetButtonText(row.m_uNameStringTIDRef, 0);
            toggle.OnTabSwitched = (_, isOn) => OnToggleModuleTab(row, isOn);
        }
        m_toggleGroup.AllowsNone = false;
    }

    /// <summary>A new day sells anew.</summary>
    public override void OnResQuestRemainSec()
    {
        foreach (var (id, tab) in m_dicToggle)
            if (tab.IsOn)
                OnChangeShopToggle(id);
    }

    public override void OnChangeShopToggle(ShopTapType shopType) =>
        OnChangeShopToggle(Tables.Shop.GetShopTapInfo(shopType)?.m_uID ?? 0);

    public override void OnChangeShopToggle(uint shopId)
    {
        if (!m_dicToggle.TryGetValue(shopId, out var toggle))
            ReportMissingTab(shopId);
        else if (toggle.IsOn)
            Redraw(Tables.Shop.FindContext(shopId, true)!);
        else
            toggle.IsOn = true;
    }
}
