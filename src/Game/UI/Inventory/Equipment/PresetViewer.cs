using Engine.Core;
using Game.App;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>Before a battle: a look at the presets, and the choice of one.</summary>
public sealed class PresetViewer : UIPopup
{
    [Content] CharacterPreviewModule m_cCharacterViewer = new();
    [Content] CharacterInfoModule m_cCharacterInfoViewer = new();
    [Content] List<EquipSlotItem> m_slots = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPresetViewer;

    protected override void OnShowPopup(object? obj)
    {
        m_cCharacterViewer.OnEnter();
        OnPresetChange();
    }

    protected override void OnHidePopup()
    {
        if (m_cCharacterViewer.IsModuleActive)
            m_cCharacterViewer.OnDispose();
    }

    protected override void OnFrame() => m_cCharacterViewer.OnUpdate();

    public override void OnPresetChange()
    {
        m_cCharacterInfoViewer.OnRefresh();
        m_slots.ForEach(slot => slot.Refresh());
    }

    public void OnClickShowDetailStatViewer() => VezProxyManager.GetGameProxy()?.ShowPopupUI(PopupUIType.LobbyDetailStatViewUI);
}
