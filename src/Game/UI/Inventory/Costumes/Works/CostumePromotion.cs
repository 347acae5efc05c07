using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A costume rises to the next grade, with luck and another of its own.</summary>
public sealed class CostumePromotion : CostumeWorkPanel
{
    const uint Promote = 211030001, IsUsedUp = 211030002;

    protected override CostumeSelectMode Mode => CostumeSelectMode.CostumePromotion;

    protected override uint ChooseOne => 211020003;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumePromotion;

    protected override bool CanWorkOn(Costume target) => Tailor.Promoted(target.context) != null;

    protected override Costume Foretell(Costume target, Costume other) =>
        StandIn(Tailor.Promoted(target.context)!, target.Awake, target.CustomizeId);

    protected override string ShowTerms(Costume target)
    {
        m_btnConfirm.SetPrice(MoneyType.GOLD, target.context.m_iPromotionGold);
        return Deal.TellChance(target.context.m_iPromotionChance / (float)Odds.Certain);
    }

    protected override void Ask(Costume target, long other) => Deal.AskToPay(Promote, IsUsedUp,
        MoneyType.GOLD, target.context.m_iPromotionGold, () => Web?.ReqPromoteCostume(target.CostumeIdx, other));
}
