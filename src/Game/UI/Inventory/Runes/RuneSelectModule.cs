using Engine.Core;

namespace Game.UI.Inventory;

/// <summary>A rune that could go into a work.</summary>
public sealed class RuneSelectModule : CandidateCard
{
    [Content] RuneCard m_card = new();

    public override void OnRefresh()
    {
        if (MyHero.GetRune(Idx) is not { } rune)
            return;
        m_card.SetInfo(rune);
        ShowHead(rune);
    }
}
