using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>An ancient costume takes the look of another, for gold and a ticket.</summary>
public sealed class CostumeCustomizeModule : CostumeWorkPanel
{
    const uint ChangeLook = 211080009, IsUsedUp = 211080010, NoTicket = 211080007;

    protected override CostumeSelectMode Mode => CostumeSelectMode.CostumeCustomize;

    protected override uint ChooseOne => 211080006;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumeCustomize;

    protected override bool CanWorkOn(Costume target) => target.Grade >= (int)GradeType.GRADE_ANCIENT;

    protected override Costume Foretell(Costume target, Costume other) =>
        StandIn(target.context, target.Awake, (int)other.Look.m_uID);

    protected override string ShowTerms(Costume target)
    {
        m_btnConfirm.SetPrice(MoneyType.GOLD, target.context.m_iCustomizeGold);
        return TicketNote(Tailor.LookTicket);
    }

    protected override void Ask(Costume target, long other)
    {
        var gold = target.context.m_iCustomizeGold;
        if (Refuse.If(MyHero.GetMaterialCount(Tailor.LookTicket) < 1, NoTicket) || Refuse.Gold(gold))
            return;
        MessagePopupExtension.BuyDlg(ChangeLook, IsUsedUp,
            [new(MoneyType.GOLD, gold), new(RewardType.MATERIAL, Tailor.LookTicket, 1)],
            () => Web?.ReqCustomizeCostume(target.CostumeIdx, other), null);
    }
}
