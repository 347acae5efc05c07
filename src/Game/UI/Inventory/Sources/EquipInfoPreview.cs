using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>What a kind of gear is. It is opened with the id of its row.</summary>
public sealed class EquipInfoPreview : UIPopup
{
    [Content] ThingInfoCard m_card;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyEquipInfoPreview;

    public static void Open(uint id) => Bus?.ShowHighPopupUI(PopupUIType.LobbyEquipInfoPreview, id);

    protected override void OnShowPopup(object? obj) => m_card.SetEquipment((uint)obj!);

    public override void OnRefreshEstimationInfo(OvrinCommon.ItemEstimationInfo estimationInfo) =>
        m_card.ShowOpinions(estimationInfo);

    public override void OnInputEscape()
    {
        if (Screens.GetActivePopup() == GetPopupUIType() && !m_card.OnClickHideRecommend())
            OnClickHidePopupUI();
    }
}
