using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinCommon;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>
/// The screen of a bag: tabs over a list at the right, what is worn at the left, and panels that open over that. It shows the
/// model and the state of its list, and is drawn anew once after a frame in which anything has changed.
/// </summary>
public abstract class BagPopup : UIPopup, IHoldsBackKey
{
    /// <summary>What differs from bag to bag.</summary>
    protected sealed record Kind(uint Title, EXPAND_INVENTORY_TYPE Bag, PopupUIType Filter, PopupUIType MultiLock);

    [Content] protected TabRow m_tabs;
    [Content] TabRow? m_SortToggleGroup;
    [Content] protected CharacterPreviewModule? m_cCharacterViewer;
    [Content] CharacterInfoModule m_cCharacterInfoViewer = new();
    [Content] Text m_cItemCount;
    [Content] GameObject m_btnExpand;

    /// <summary>Seen while the player only browses.</summary>
    [Content] GameObject m_goButtonGroup;

    [Content] DropMenu? m_goSortGroup;
    [Content] DropMenu m_goLockSelectGroup;

    /// <summary>Holds the list, and can grow over the whole screen.</summary>
    [Content] RectTransform m_listPanel;

    [Content] float m_fLargeWidth = 1240;
    [Content] GameObject m_btnSize, m_cSmallScrollImage, m_cLargeScrollImage;

    readonly List<ModulePopup> panels = [];
    float smallWidth;
    bool m_bIsLargeScroll, isChanged;

    protected abstract Kind BagKind { get; }
    protected abstract IBagList List { get; }

    /// <summary>Whom the screen shows.</summary>
    protected virtual long ShownCharacter => MyHero.hero_idx;

    protected override void OnCreate()
    {
        smallWidth = m_listPanel.SizeDelta.X;
        if (m_SortToggleGroup)
            m_SortToggleGroup.Listen<SortType>(OnSortToggleTab);
    }

    void OnSortToggleTab(SortType order)
    {
        List.SetSortType(order);
        m_goSortGroup!.Close();
        Redraw();
    }

    protected sealed override void OnShowPopup(object? obj)
    {
        ShowTitle(BagKind.Title);
        if (m_cCharacterViewer is { IsModuleActive: false })
            m_cCharacterViewer.OnEnter(ShownCharacter, ELobbySectorType.CharacterView, true);
        GameObject.SetActive(true);
        List.OnEnter();
        OnOpen();
        DrawAll();
    }

    protected sealed override void OnHidePopup()
    {
        if (!List.IsModuleActive)
            return;
        Close<ModulePopup>();
        m_goSortGroup.Show(false);
        m_goLockSelectGroup.Close();
        List.OnDispose();
        OnClose();
        m_cCharacterViewer?.OnDispose();
    }

    protected override void OnFrame()
    {
        m_cCharacterViewer?.OnUpdate();
        m_cCharacterViewer?.StepAside(GetSideForHero());
        // The mark on a row goes with its preview.
        if (List.GetMultiTarget() != 0 && Screens.GetActivePopup() == GetPopupUIType())
            List.HideAllMultiSelect();
    }

    /// <summary>Where panels leave room for the hero, as <see cref="CharacterPreviewModule.StepAside"/> takes it.</summary>
    int GetSideForHero()
    {
        if (panels.Exists(static panel => IsBesideHero(panel) && panel is not BasePreviewModule { IsForWorn: true }))
            return -1;
        return panels.Exists(IsBesideHero) ? 1 : 0;
    }

    static bool IsBesideHero(ModulePopup panel) => panel.IsModuleActive && panel is not MultiLockPanel;

    protected override void OnLateFrame()
    {
        if (isChanged)
            DrawAll();
    }

    /// <summary>Is called before the screen is drawn first: here the list gets its tab.</summary>
    protected abstract void OnOpen();

    /// <summary>What was new has been seen.</summary>
    protected abstract void OnClose();

    /// <summary>Shows what only this screen has, from the model.</summary>
    protected abstract void Draw();

    /// <summary>Has the screen drawn anew at the end of this frame.</summary>
    protected void Redraw() => isChanged = true;

    /// <summary>Lets the tabs lead the list.</summary>
    protected void ListenToTabs<T>(Action<T> setTab) where T : struct, Enum => m_tabs.Listen<T>(tab =>
    {
        setTab(tab);
        Redraw();
    });

    void DrawAll()
    {
        foreach (var panel in panels.FindAll(panel => panel.IsModuleActive))
            panel.OnRefresh();
        isChanged = false;
        // Beside it there may be a work, or the hero in another colour.
        var canBeLarge = Opened<WorkPanel>() == null && Opened<CostumeColorModule>() == null;
        var isLarge = m_bIsLargeScroll && canBeLarge;
        m_listPanel.SizeDelta = m_listPanel.SizeDelta with { X = isLarge ? m_fLargeWidth : smallWidth };
        m_btnSize.SetActive(canBeLarge);
        m_cSmallScrollImage.SetActive(isLarge);
        m_cLargeScrollImage.SetActive(!isLarge);
        m_tabs.Show(List.Tab);
        m_tabs.KeepTo(List.IsTabFixed ? List.Tab : null);
        if (m_SortToggleGroup)
            m_SortToggleGroup.Show(List.Order);
        m_goButtonGroup.SetActive(List.IsBrowsing && Opened<WorkPanel>() == null);
        List.OnRefresh();
        m_cCharacterInfoViewer.OnRefresh();

        SetItemCount();
        Draw();
    }

    void SetItemCount()
    {
        var (held, slots) = MyHero.GetBag(BagKind.Bag);
        m_cItemCount.Value = $"{held}/{slots}";
        m_cItemCount.Color = held == slots ? CommonUtil.Bad : Color.White;
        m_btnExpand.SetActive(slots < Bags.MostSlots);
    }

    // ---- Panels

    /// <summary>Takes a panel as one of its own: it is refreshed with this screen, and closes with it.</summary>
    protected void Keep(ModulePopup? panel)
    {
        if (panel && !panels.Contains(panel))
            panels.Add(panel);
    }

    /// <summary>Opens a panel that works with the list, in place of all others.</summary>
    protected void Begin<T>(PopupUIType type, long targetIdx) where T : WorkPanel
    {
        Close<ModulePopup>();
        Redraw();
        Keep(Screens.ShowSubPopupUI<T>(type, new WorkPanel.Job(List, targetIdx)));
    }

    /// <summary>
    /// Opens a panel that works on a thing. If it is open already, the thing is offered to it as a material.
    /// </summary>
    protected void Pick<T>(PopupUIType type, long idx) where T : PickingPanel
    {
        if (Opened<T>() is { } panel)
            panel.ShowSelectPreview(idx);
        else
            Begin<T>(type, idx);
    }

    protected T? Opened<T>() where T : ModulePopup => panels.OfType<T>().FirstOrDefault(panel => panel.IsModuleActive);

    protected void Close<T>() where T : ModulePopup
    {
        while (Opened<T>() is { } panel)
            Screens.HidePopupUI(panel.GetPopupUIType());
    }

    // ---- Buttons

    public void OnClickSort() => m_goSortGroup!.Open();

    public void OnShowMultiLock() => m_goLockSelectGroup.Open();

    public void OnClickMultiLock(bool isLock)
    {
        m_goLockSelectGroup.Close();
        Close<ModulePopup>();
        List.ChooseToLock(isLock);
        Keep(MultiLockPanel.Open(BagKind.MultiLock, List, isLock));
        Redraw();
    }

    /// <summary>What lies behind the wide list is wanted now.</summary>
    protected void NarrowList()
    {
        m_bIsLargeScroll = false;
        Redraw();
    }

    public void OnClickChangeScrollSize()
    {
        m_bIsLargeScroll = !m_bIsLargeScroll;
        Redraw();
    }

    public void OnClickShowDetailStatViewer() =>
        Keep(Screens.ShowSubPopupUI<ModulePopup>(PopupUIType.LobbyDetailStatViewUI, null));

    public void OnClickExpandInventory() => InventoryExpandPopup.Open(BagKind.Bag);

    public void OnClickShowMultiSelect() => BaseFilter.Open(BagKind.Filter, FilterType.SELL);

    // ---- What happens

    public override void OnLobbyInfoRefresh() => Redraw();

    public override void OnMultiSelectLock(SelectItemData selectData) => List.ToggleMultiSelect(selectData.IDX);

    /// <summary>Ends the choosing, also if a card has locked something meanwhile.</summary>
    public override void OnMultiLockUpdate() => Close<MultiLockPanel>();

    public override void OnMultiLockHide() => Redraw();

    public override void OnSellUpdate()
    {
        Close<BasePreviewModule>();
        Redraw();
    }

    public override void OnEquipUpdate(List<long> itemList)
    {
        VezSoundManager.Instance.PlayUISound("button_equip");
        Close<BasePreviewModule>();
        Redraw();
    }

    /// <summary>A menu that has folded out goes before the screen, and before the panels over it.</summary>
    public virtual bool HoldsBackKey()
    {
        var wasOpen = m_goLockSelectGroup.IsOpen || m_goSortGroup && m_goSortGroup.IsOpen;
        m_goSortGroup.Show(false);
        m_goLockSelectGroup.Close();
        return wasOpen;
    }

    /// <summary>Panels that have something open inside them take the back key by themselves.</summary>
    public override void OnInputEscape()
    {
        var top = panels.Find(panel => panel.IsModuleActive && panel.GetPopupUIType() == Screens.GetActivePopup());
        if (!top || HoldsBackKey())
            return;
        if (top is WorkPanel work)
            work.OnBack();
        else
            top.OnHide();
    }
}
