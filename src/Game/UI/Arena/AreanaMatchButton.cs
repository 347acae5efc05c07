using Engine.Core;
using Game.UI.Framework;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>Begins a match. It shows what that costs: a ticket, or the price of new ones.</summary>
[Record]
public sealed class AreanaMatchButton
{
    public ExtendedButton MatchButton = null!;

    public void OnRefresh(BattleType type)
    {
        var row = MatchRules.RowOf(type);
        if (MatchRules.NeedsTickets(MyHero.TicketsFor(type)))
            MatchButton.SetPrice(MoneyType.CASH, row.m_iChargeCash);
        else
            MatchButton.SetPrice(HeroData.TicketOf(type), row.m_iConsumeTicket);
    }
}
