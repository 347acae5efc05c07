using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Where something is found. It is opened with a <see cref="RootInfoData"/>.</summary>
public sealed class RootInfoPreview : UIPopup
{
    [Content] RewardItem m_cIcon_General;
    [Content] Text m_txtName;
    [Content] ScrollView m_scrollRect;

    /// <summary>Each stands in a parent of its own, which goes with it.</summary>
    [Content] List<Text> m_listInfoText = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyRootInfoPreview;

    public static void Open(RewardType type, uint id) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyRootInfoPreview, new RootInfoData(type, id));

    protected override void OnShowPopup(object? obj)
    {
        var (type, id) = (RootInfoData)obj!;
        var route = type switch
        {
            RewardType.MATERIAL => Tables.Storage.FindContext(id)?.m_uMaterialRootTIDRef,
            RewardType.ITEMEQUIP => Tables.ItemEquip.FindContext(id)?.m_uMaterialRootTIDRef,
            RewardType.ITEMCOSTUME => Tables.ItemCostume.FindContext(id)?.m_uMaterialRootTIDRef,
            RewardType.SOULSTONE => Tables.SoulStone.FindContext(id)?.m_uMaterialRootTIDRef,
            _ => null,
        };
        var thing = route == null ? null : RewardInfo.Describe(type, id);
        m_cIcon_General.SetInfo(thing, false);
        m_txtName.Value = thing?.Name ?? "";
        var places = Tables.MaterialRoot.Collection.GetValueOrDefault(route ?? 0)?.Places ?? [];
        for (var i = 0; i < m_listInfoText.Count; i++)
            SetInfoText(i, places.ElementAtOrDefault(i));
        m_scrollRect.Content.AnchoredPosition = default;
    }

    /// <param name="stringID">0 hides the line.</param>
    void SetInfoText(int index, uint stringID)
    {
        m_listInfoText[index].Transform.Parent!.GameObject.SetActive(stringID != 0);
        m_listInfoText[index].SetText(stringID);
    }
}
