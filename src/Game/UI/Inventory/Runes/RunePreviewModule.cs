using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The card of one of the hero's runes, with what can be done with it. It is opened with the rune's index.</summary>
public sealed class RunePreviewModule : BasePreviewModule
{
    const uint TakeOut = 200020049, InOnePiece = 207030003;

    [Content] RuneCard m_card = new();
    [Content] ExtendedButton m_btnEquip, m_btnUnEquip, m_btnCompose, m_btnPromotion, m_btnSell;

    RuneData m_runeData = null!;

    SelectItemData Selection => new() { ID = m_runeData.rune_id, IDX = m_runeData.rune_idx };

    public override PopupUIType GetPopupUIType() =>
        m_isEquiped ? PopupUIType.LobbyRuneInvenPreview_Equip : PopupUIType.LobbyRuneInvenPreview;

    public static RunePreviewModule? Open(RuneData rune) => Screens.ShowSubPopupUI<RunePreviewModule>(
        rune.equipped ? PopupUIType.LobbyRuneInvenPreview_Equip : PopupUIType.LobbyRuneInvenPreview, rune.rune_idx);

    protected override void OnShow(object? argument) => SetPreview((long)argument!);

    public override void OnRefresh() => SetPreview(m_runeData.rune_idx);

    void SetPreview(long idx)
    {
        if (MyHero.GetRune(idx) is not { } rune || rune.equipped != m_isEquiped)
        {
            OnHide();
            return;
        }
        m_runeData = rune;
        m_card.SetInfo(rune);
        ShowHead(rune);
        m_btnEquip.SetActive(!rune.equipped);
        m_btnUnEquip.SetActive(rune.equipped);
        m_btnCompose.interactable = m_btnSell.interactable = !rune.equipped && !rune.isLock;
        m_btnPromotion.interactable = !rune.isLock && rune.grade < (int)GradeType.GRADE_ANCIENT;
    }

    public void OnClickEquip() => Bus?.OnShowRuneEquipEnabe(m_runeData.rune_idx);

    public void OnClickUnEquip()
    {
        var rune = m_runeData;
        Deal.AskToPay(TakeOut, InOnePiece, MoneyType.GOLD, rune.context.m_iRemoveGold,
            () => Web?.ReqEquipRuneStone(rune.pageIndex, rune.slotIndex, rune.rune_idx, false));
    }

    public void OnClickCompose() => Bus?.OnSelectStrengthenItem(Selection);

    public void OnClickPromotion() => Bus?.OnSelectPromotionItem(Selection);

    public override void OnClickItemLock() => Web?.ReqLockRune([m_runeData.rune_idx], !m_runeData.isLock);

    public void OnClickSell()
    {
        var rune = m_runeData;
        if (!Refuse.Sale(rune.context.m_iisSellBool, rune.isLock, rune.equipped))
            Deal.AskToSell(1, rune.context.m_iSellGold, () => Web?.ReqSellRuneStone([rune.rune_idx]));
    }
}
