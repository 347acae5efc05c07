using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>An entry of the codex.</summary>
public sealed record CollectionInfo(bool isCostume, uint id);

/// <summary>An entry of the codex on the hero, and its card. It is opened with a <see cref="CollectionInfo"/>.</summary>
public sealed class CollectionDetailPopupUI : UIPopup
{
    const uint TryItOn = 200010036, OwnClothes = 200010037;

    [Content] CharacterPreviewModule m_cCharacterViewer = new();
    [Content] ThingInfoCard m_card;
    [Content] ExtendedButton m_btnToggle;

    OutfitData outfit = null!;
    bool IsOriginView;

    public override PopupUIType GetPopupUIType() => PopupUIType.CollectionInfoPopupUI;

    public static void Open(bool isCostume, uint id) =>
        Bus?.ShowPopupUI(PopupUIType.CollectionInfoPopupUI, new CollectionInfo(isCostume, id));

    protected override void OnShowPopup(object? obj)
    {
        if (obj is not CollectionInfo(var isCostume, var id))
            return;
        ShowTitle(Texts.Collection);
        if (isCostume)
            m_card.SetCostume(id);
        else
            m_card.SetEquipment(id);
        outfit = isCostume
            ? new(Tables.ItemCostume.FindContext(id, true)!)
            : new(Tables.ItemEquip.FindContext(id, true)!);
        if (!m_cCharacterViewer.IsModuleActive)
            m_cCharacterViewer.OnEnter();
        var canBeSeen = OutfitData.GetOutfitSlotType(outfit.EquipSlot) != OutfitSlot.None;
        m_btnToggle.SetActive(canBeSeen);
        Dress(isOriginView: !canBeSeen);
    }

    protected override void OnHidePopup()
    {
        if (!m_cCharacterViewer.IsModuleActive)
            return;
        Dress(isOriginView: true);
        DisposeViewer();
    }

    public void DisposeViewer() => m_cCharacterViewer.OnDispose();

    protected override void OnFrame() => m_cCharacterViewer.OnUpdate();

    public override void OnRefreshEstimationInfo(OvrinCommon.ItemEstimationInfo estimationInfo) =>
        m_card.ShowOpinions(estimationInfo);

    public void OnClickToggle() => Dress(!IsOriginView);

    /// <summary>The button says what a click will do.</summary>
    void Dress(bool isOriginView)
    {
        IsOriginView = isOriginView;
        m_btnToggle.SetText(isOriginView ? TryItOn : OwnClothes);
        if (isOriginView)
            Actors.DressHero();
        else
            Actors.EquipOutfit(outfit, isCollectionView: true);
    }
}
