using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Before a battle: a look at the presets, and the choice of one.</summary>
public sealed class PresetViewer : UIPopup
{
    [Content] CharacterPreviewModule m_cCharacterViewer = new();
    [Content] CharacterInfoModule m_cCharacterInfoViewer = new();
    [Content] List<EquipSlotItem> m_slots = [];

    /// <summary>The preset that the hero wore when it was opened.</summary>
    public int PresetID { get; private set; }

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPresetViewer;

    protected override void OnShowPopup(object? obj)
    {
        PresetID = MyHero.SelectPresetId;
        m_cCharacterViewer.OnEnter();
        OnPresetChange();
    }

    protected override void OnHidePopup()
    {
        if (!m_cCharacterViewer.IsModuleActive)
            return;
        m_cCharacterViewer.OnDispose();
        Screens.HidePopupUI(PopupUIType.LobbyDetailStatViewUI);
    }

    protected override void OnFrame() => m_cCharacterViewer.OnUpdate();

    public override void OnPresetChange()
    {
        m_cCharacterInfoViewer.OnRefresh();
        RefreshEquipSlotItems();
        InventoryCharacterStateViewer.FollowGear();
    }

    public void RefreshEquipSlotItems() => m_slots.ForEach(slot => slot.Refresh());

    /// <summary>Says who hears of clicks on its slots. Until then they take none.</summary>
    public void SetEquipItemTuouchCallBack(Action<InventoryType, ItemEquipSlotType> action) =>
        m_slots.ForEach(slot => slot.SetInfo((invenType, slotType, _) => action(invenType, slotType), isRefresh: true));

    /// <summary>The card of what is worn there, only to look at.</summary>
    public static void SelectEquipItem(InventoryType invenType, ItemEquipSlotType slotType)
    {
        if (MyHero.GetEquipItemData(slotType) is { } item)
            ItemPreviewModule.OpenToLook(PopupUIType.LobbyHeroInvenPreview, item);
    }

    public void OnClickShowDetailStatViewer() => Bus?.ShowPopupUI(PopupUIType.LobbyDetailStatViewUI);
}
