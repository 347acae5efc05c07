using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>The pieces that could go into a recipe. It is opened with the id of their row.</summary>
public sealed class ProductionSelectMaterialEquipItemScroll : ModulePopup
{
    [Content] InventoryScrollModule m_cScroll = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyProductionMaterialEquipItemScroll;

    public static void Open(uint id) =>
        Screens.ShowSubPopupUI<ProductionSelectMaterialEquipItemScroll>(PopupUIType.LobbyProductionMaterialEquipItemScroll, id);

    protected override void OnShow(object? argument)
    {
        m_cScroll.OnEnter();
        m_cScroll.ShowManufactureItem((uint)argument!);
    }

    public override void OnDispose()
    {
        m_cScroll.OnDispose();
        base.OnDispose();
    }
}
