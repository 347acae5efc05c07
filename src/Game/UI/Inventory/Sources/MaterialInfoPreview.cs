using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>What a kind of material is. It is opened with the id of its row.</summary>
public sealed class MaterialInfoPreview : UIPopup
{
    [Content] RewardItem m_materialItem;
    [Content] Text m_cMaterialName, m_cMaterialInfo;
    [Content] GameObject m_btnRootInfo;

    StorageInfo m_storageInfo = null!;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyMaterialInfoPreview;

    public static void Open(uint id) => Bus?.ShowHighPopupUI(PopupUIType.LobbyMaterialInfoPreview, id);

    protected override void OnShowPopup(object? obj)
    {
        m_storageInfo = Tables.Storage.FindContext((uint)obj!, true)!;
        m_materialItem.SetInfo(RewardInfo.Describe(RewardType.MATERIAL, m_storageInfo.m_uID), true);
        m_cMaterialName.SetText(m_storageInfo.m_uNameStringTIDRef);
        m_cMaterialInfo.SetText(m_storageInfo.m_uInfoStringTIDRef);
        m_btnRootInfo.SetActive(m_storageInfo.m_uMaterialRootTIDRef != 0);
    }

    public void OnClickRootInfo() => RootInfoPreview.Open(RewardType.MATERIAL, m_storageInfo.m_uID);
}
