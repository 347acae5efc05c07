using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The hero's materials and boxes.</summary>
public sealed class LobbyStorageBox : UIPopup
{
    const uint Title = 1018;

    [Content] TabRow m_tabs;
    [Content] StorageBoxScrollModule m_scrollModule = new();
    [Content] StorageBoxMultiSelectModule m_multiSelectModule;
    [Content] GameObject m_btnMultiSelectStorage;

    [ContentRule]
    static void EverythingHasATab(LobbyStorageBox box, ContentReport report)
    {
        var tabs = box.m_tabs.GameObject.GetAllBelow<TabToggle>(inactive: true);
        foreach (var row in Tables.Storage.Collection.Values.DistinctBy(row => row.m_eStorageCategory))
            if (!tabs.Exists(tab => tab.Name == row.m_eStorageCategory.ToString()))
                report.Add($"no tab shows {row.m_eStorageCategory}, so nobody sees that he has a {row.m_szName}");
    }

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyStorageBox;

    protected override void OnCreate() => m_tabs.Listen<StorageCategory>(OnUITogglesTab);

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Title);
        m_scrollModule.OnEnter();
        m_tabs.Show(StorageCategory.MATERIAL);
        OnUITogglesTab(StorageCategory.MATERIAL);
    }

    protected override void OnHidePopup()
    {
        if (!m_scrollModule.IsModuleActive)
            return;
        OnCancelSelectSell();
        m_scrollModule.OnDispose();
        VezBadgeManager.Instance.SetIsNewStorageAll_Off();
    }

    void OnUITogglesTab(StorageCategory category)
    {
        OnCancelSelectSell();
        m_scrollModule.Category = category;
        m_scrollModule.Rewind();
        m_scrollModule.OnRefresh();
    }

    public void OnClickShowSelectSell()
    {
        m_multiSelectModule.OnEnter(m_scrollModule);
        SetSelling(true);
    }

    public void OnCancelSelectSell()
    {
        m_multiSelectModule.OnDispose();
        SetSelling(false);
    }

    void SetSelling(bool isSelling)
    {
        m_scrollModule.SelectType = isSelling
            ? StorageBoxScrollModule.SelectMode.MultiSelectSell
            : StorageBoxScrollModule.SelectMode.Default;
        m_btnMultiSelectStorage.SetActive(!isSelling);
    }

    public override void OnSelectItemPreview(SelectItemData selectData) =>
        StoragePreviewPopupUI.Open(selectData.IDX);

    public override void OnMultiSelect(BaseScrollItem selectItem) => m_multiSelectModule.SetItem(selectItem.ITEM_IDX);

    public override void OnLobbyInfoRefresh() => m_scrollModule.OnRefresh();

    /// <summary>Whoever sells many can go on with the next ones.</summary>
    public override void OnSellUpdate()
    {
        m_multiSelectModule.Clear();
        m_multiSelectModule.OnRefresh();
        m_scrollModule.OnRefresh();
    }
}
