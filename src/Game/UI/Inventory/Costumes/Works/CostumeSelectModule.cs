using Engine.Core;

namespace Game.UI.Inventory;

/// <summary>A costume that could go into a work.</summary>
public sealed class CostumeSelectModule : CandidateCard
{
    [Content] CostumeCard m_card = new();

    public override void OnRefresh()
    {
        if (MyHero.GetCostume(Idx) is not { } costume)
            return;
        m_card.SetInfo(costume);
        ShowHead(costume);
        ShowMainOptionRange("");
    }
}
