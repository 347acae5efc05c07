using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>An ancient costume gets another star, with luck and another of its grade.</summary>
public sealed class CostumeAwake : CostumeWorkPanel
{
    const uint Awaken = 211050001, IsUsedUp = 211050002;

    protected override CostumeSelectMode Mode => CostumeSelectMode.CostumeAwake;

    protected override uint ChooseOne => 211040003;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumeAwake;

    protected override bool CanWorkOn(Costume target) => NextStep(target) != null;

    protected override Costume Foretell(Costume target, Costume other) =>
        StandIn(target.context, target.Awake + 1, target.CustomizeId, target.CostumeColor);

    protected override string ShowTerms(Costume target)
    {
        m_btnConfirm.SetPrice(MoneyType.GOLD, NextStep(target)!.m_iAwakeGold);
        return Deal.TellChance(NextStep(target)!.m_fAwakeChance);
    }

    protected override void Ask(Costume target, long other) => Deal.AskToPay(Awaken, IsUsedUp,
        MoneyType.GOLD, NextStep(target)!.m_iAwakeGold, () => Web?.ReqAwakeCostume(target.CostumeIdx, other));

    static ItemCostumeAwakeInfo? NextStep(Costume target) => Tailor.Awakening(target.Awake + 1);
}
