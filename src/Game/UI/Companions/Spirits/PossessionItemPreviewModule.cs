using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;

namespace Game.UI.Companions;

/// <summary>The card of a piece of equipment, for the spirit that was picked.</summary>
public sealed class PossessionItemPreviewModule : ItemPreviewModule
{
    const uint TakeItAway = 222000028;

    static readonly PopupUIType[] types = [PopupUIType.LobbyPossessionInvenPreview, PopupUIType.LobbyPossessionInvenPreview_Equip];

    static PossessionData? Spirit => MyHero.GetPossession((uint)MyHero.ClickPossessionTID);

    protected override bool OffersWorks => false;

    public override PopupUIType GetPopupUIType() => types[m_isEquiped ? 1 : 0];

    /// <summary>Opens the card of a piece in place of the one that is open.</summary>
    public static void Open(long itemIdx)
    {
        CloseBoth();
        if (MyHero.GetItem(itemIdx) is not { } item)
            return;
        var isWorn = item.possession_Idx != 0 && item.possession_Idx == Spirit?.IDX;
        Screens.ShowSubPopupUI<ModulePopup>(types[isWorn ? 1 : 0], itemIdx);
    }

    public static void CloseBoth() => Array.ForEach(types, type => Screens.HidePopupUI(type));

    public static void RefreshBoth()
    {
        foreach (var type in types.Where(Screens.FindActivePopupUI).ToList())
            Screens.FindPopupUI<ModulePopup>(type)!.OnRefresh();
    }

    protected override bool IsWorn(ItemData item) => m_isEquiped;

    protected override void ShowComparison(ItemData item) =>
        ItemSetting.SetComparePossessionEquipValue(item, m_txtMainOptionName, m_txtMainOptionValue);

    public override void OnClickItemEquip()
    {
        if (Spirit is not { } spirit || spirit.Grade < m_itemData.grade)
            return;
        var item = m_itemData;
        if (item.possession_Idx != 0)
            MessagePopupExtension.ConfirmDlg(TakeItAway, PutOn, CloseBoth);
        else
            PutOn();

        void PutOn() =>
            Web?.ReqPossessionMonsterChangeEquipItem(spirit.PcId, item.context.m_ePossessionEquipSlot, item.item_idx);
    }

    public override void OnClickItemUnEquip()
    {
        if (MyHero.GetPossessionData(m_itemData.possession_Idx) is { } wearer)
            Web?.ReqPossessionMonsterChangeEquipItem(wearer.PcId, m_itemData.context.m_ePossessionEquipSlot, 0);
    }
}
