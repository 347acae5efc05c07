using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>What a costume is. It is opened with the id of its row.</summary>
public sealed class CostumeInfoPreview : UIPopup
{
    [Content] ThingInfoCard m_card;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumeInfoPreview;

    public static void Open(uint id) => Bus?.ShowHighPopupUI(PopupUIType.LobbyCostumeInfoPreview, id);

    protected override void OnShowPopup(object? obj) => m_card.SetCostume((uint)obj!);
}
