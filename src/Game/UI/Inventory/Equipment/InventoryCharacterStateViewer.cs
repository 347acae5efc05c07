using Engine.Core;
using Game.UI.Framework;
using Game.UI.Social;

namespace Game.UI.Inventory;

/// <summary>All numbers of the hero, beside a bag.</summary>
public sealed class InventoryCharacterStateViewer : ModulePopup
{
    [Content] CharacterInfoPrintModule m_stats = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyDetailStatViewUI;

    protected override void OnShow(object? argument)
    {
        m_stats.OnEnter();
        OnRefresh();
    }

    /// <summary>What the hero wears has changed in the screen below it, if it is open.</summary>
    public static void FollowGear()
    {
        if (Screens.FindPopupUI<InventoryCharacterStateViewer>(PopupUIType.LobbyDetailStatViewUI) is { IsModuleActive: true } viewer)
            viewer.OnRefresh();
    }

    public override void OnRefresh() => m_stats.OnRefresh(MyHero.GetStatusInfo());
}
