using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The stars of a costume go over to another, for a ticket.</summary>
public sealed class CostumeAwakeShift : CostumeWorkPanel
{
    const uint PassOn = 211070001, ItMoves = 211070002, NoTicket = 211070003;

    protected override CostumeSelectMode Mode => CostumeSelectMode.CostumeAwakeShift;

    protected override uint ChooseOne => 211060003;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumeAwakeShift;

    protected override bool CanWorkOn(Costume target) => target.Grade >= (int)GradeType.GRADE_ANCIENT;

    protected override Costume Foretell(Costume target, Costume other) =>
        StandIn(other.context, target.Awake, other.CustomizeId, other.CostumeColor);

    protected override string ShowTerms(Costume target)
    {
        m_btnConfirm.SetPrice(new RewardInfo(RewardType.MATERIAL, Tailor.ShiftTicket, 1).Icon, 1);
        return TicketNote(Tailor.ShiftTicket);
    }

    protected override void Ask(Costume target, long other)
    {
        if (!Refuse.If(MyHero.GetMaterialCount(Tailor.ShiftTicket) < 1, NoTicket))
            MessagePopupExtension.BuyDlg(PassOn, ItMoves, Tailor.ShiftTicket, 1,
                () => Web?.ReqAwakeShiftCostume(target.CostumeIdx, other), null);
    }
}
