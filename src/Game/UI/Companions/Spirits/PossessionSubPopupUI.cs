using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>Holds the panels that work on a spirit. It is opened empty; the event that follows says which one is meant.</summary>
public sealed class PossessionSubPopupUI : UIPopup
{
    [Content] SpiritWork m_cSubSummonModule, m_cSubPromotionModule, m_cSubAwakeModule;
    [Content] PossessionInventoryModule m_cSubInventoryModule;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPossessionSubPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        m_strPopupName = TemplateExtension.GetText(Texts.Spirits);
        m_cSubSummonModule.Show(false);
        m_cSubPromotionModule.Show(false);
        m_cSubAwakeModule.Show(false);
        m_cSubInventoryModule.Show(false);
    }

    protected override void OnHidePopup() => PossessionItemPreviewModule.CloseBoth();

    void Begin(SpiritWork work, PossessionData spirit)
    {
        if (!work.Begin(spirit))
            OnClickHidePopupUI();
    }

    public override void OnPossessionSummon(PossessionData data) => Begin(m_cSubSummonModule, data);

    public override void OnPossessionPromotion(PossessionData data) => Begin(m_cSubPromotionModule, data);

    public override void OnPossessionAwake(PossessionData data) => Begin(m_cSubAwakeModule, data);

    public override void OnPossessionInventory(PossessionData data) => m_cSubInventoryModule.Initialize();

    public override void OnSelectItemPreview(SelectItemData selectData) =>
        PossessionItemPreviewModule.Open(selectData.IDX);

    public override void OnEquipUpdate(List<long> itemList) => PossessionItemPreviewModule.CloseBoth();

    public override void OnLobbyInfoRefresh()
    {
        foreach (var work in (ReadOnlySpan<SpiritWork>)[m_cSubSummonModule, m_cSubPromotionModule, m_cSubAwakeModule])
            if (work.GameObject.ActiveSelf)
                work.ShowMaterials();
        if (m_cSubInventoryModule.GameObject.ActiveSelf)
            m_cSubInventoryModule.OnRefresh();
        PossessionItemPreviewModule.RefreshBoth();
    }
}
