using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;

namespace Game.UI.Inventory;

public enum EquipModuleType
{
    eNone = -1,
    eEnchant = 0,
    ePromotion = 1,
    eOption = 2,
}

/// <summary>
/// Holds the works on a piece that need no list. It opens empty; the event that follows says which one is meant.
/// </summary>
public sealed class LobbyHeroInventorySub : UIPopup
{
    [Content] OptionChangeModule m_changeOptionModule;
    [Content] ItemEnchantModule m_enchantModule;
    [Content] ItemPromotionModule m_promotionModule;

    EnhanceBaseModule[] Works => [m_changeOptionModule, m_enchantModule, m_promotionModule];

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroInventorySub;

    public EquipModuleType GetModuleType()
    {
        if (m_enchantModule.IsModuleActive)
            return EquipModuleType.eEnchant;
        if (m_promotionModule.IsModuleActive)
            return EquipModuleType.ePromotion;
        return m_changeOptionModule.IsModuleActive ? EquipModuleType.eOption : EquipModuleType.eNone;
    }

    protected override void OnShowPopup(object? obj)
    {
        foreach (var work in Works)
            work.OnDispose();
    }

    public override void OnSelectStrengthenItem(SelectItemData selectData) => m_enchantModule.SetInfo(selectData.IDX);

    public override void OnSelectPromotionItem(SelectItemData selectData) => m_promotionModule.SetInfo(selectData.IDX);

    public override void OnSelectChangeOptionItem(SelectItemData selectData) =>
        m_changeOptionModule.SetInfo(selectData.IDX);

    public override void OnUpdateStrengthen(bool isLevelUp)
    {
        if (GetModuleType() == EquipModuleType.eEnchant)
            m_enchantModule.OnEnchantEffect(isLevelUp);
    }

    /// <summary>Costumes and rewards raise this, too.</summary>
    public override void OnUpdatePromotion()
    {
        if (GetModuleType() != EquipModuleType.ePromotion || Bus is not { } bus)
            return;
        OnClickHidePopupUI();
        bus.ShowHighPopupUI(PopupUIType.LobbyPromotionResultPopupUI);
        bus.OnPromotionResult(m_promotionModule.GetItemIdx, 0);
        bus.OnLobbyInfoRefresh();
    }

    public override void OnLobbyInfoRefresh()
    {
        foreach (var work in Works)
            if (work.IsModuleActive)
                work.OnRefresh();
    }

    public override void OnUpdateOptionChange() => m_changeOptionModule.ReflashInfo();

    public override void OnRequestFailed(MsgID id, ErrorCode code) => m_promotionModule.SetActiveBlind(false);

    public override void OnHotTimeStart(HotTimeEvent ev) => m_enchantModule.SetHotTimeEvent();

    public override void OnHotTimeEnd(HotTimeEvent ev) => m_enchantModule.SetHotTimeEvent();
}
