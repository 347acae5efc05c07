using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// The card of one of the hero's costumes, with what can be done with it. It is opened with the costume's index, and
/// the hero tries that on meanwhile.
/// </summary>
public sealed class CostumePreview : BasePreviewModule
{
    const uint OnlyAncient = 211080001, KeepsItsLook = 200020128;

    [Content] CostumeCard m_card = new();
    [Content] ExtendedButton m_btnEquip, m_btnUnEquip, m_btnPromotion, m_btnAwake;

    Costume m_costumeData = null!;

    SelectItemData Selection => new() { ID = (uint)m_costumeData.CostumeId, IDX = m_costumeData.CostumeIdx };

    bool IsAncient => m_costumeData.Grade == (int)GradeType.GRADE_ANCIENT;

    public override PopupUIType GetPopupUIType() =>
        m_isEquiped ? PopupUIType.LobbyCostumePreviewEquip : PopupUIType.LobbyCostumePreview;

    public static CostumePreview? Open(Costume costume) => Screens.ShowSubPopupUI<CostumePreview>(
        costume.Equipped ? PopupUIType.LobbyCostumePreviewEquip : PopupUIType.LobbyCostumePreview, costume.CostumeIdx);

    protected override void OnShow(object? argument)
    {
        SetPreview((long)argument!);
        if (m_isEquiped)
            return; // the card beside it may show what the hero is trying on
        Actors.DressHero();
        Actors.EquipOutfit(HeroData.GetOutfitData(m_costumeData), isCollectionView: true);
    }

    public override void OnDispose()
    {
        base.OnDispose();
        if (!m_isEquiped)
            Actors.DressHero(); // what was only tried on comes off
    }

    public override void OnRefresh() => SetPreview(m_costumeData.CostumeIdx);

    void SetPreview(long idx)
    {
        if (MyHero.GetCostume(idx) is not { } costume || costume.Equipped != m_isEquiped)
        {
            OnHide();
            return;
        }
        m_costumeData = costume;
        m_card.SetInfo(costume);
        ShowHead(costume);
        m_btnEquip.SetActive(!costume.Equipped);
        m_btnUnEquip.SetActive(costume.Equipped);
        m_btnPromotion.SetActive(!IsAncient);
        m_btnAwake.SetActive(IsAncient);
        m_btnPromotion.interactable = costume.context.m_iisPromotionBool != 1;
        m_btnAwake.interactable = costume.context.m_iisAwakeBool != 1 && Tailor.Awakening(costume.Awake + 1) != null;
    }

    public void OnClickEquip() => Web?.ReqEquipCostume([m_costumeData.CostumeIdx], !m_isEquiped);

    public override void OnClickItemLock() => Web?.ReqLockCostume([m_costumeData.CostumeIdx], !m_costumeData.IsLock);

    public void OnClickPromotion() => Bus?.OnSelectPromotionItem(Selection);

    public void OnClickAwake() => Bus?.OnSelectAwake(Selection);

    public void OnClickChangeColor() => Bus?.OnSelectChangeColor(Selection);

    public void OnClickCustomize()
    {
        if (!Refuse.If(!IsAncient, OnlyAncient)
            && !Refuse.If(m_costumeData.context.m_iisCustomizeBool == 1, KeepsItsLook))
            Bus?.OnSelectCustomize(Selection);
    }

    public void OnClickSell()
    {
        var costume = m_costumeData;
        if (!Refuse.Sale(costume.context.m_iisSellBool, costume.IsLock, costume.Equipped))
            Deal.AskToSell(1, costume.context.m_iSellGold, () => Web?.ReqSellCostume([costume.CostumeIdx]));
    }
}
