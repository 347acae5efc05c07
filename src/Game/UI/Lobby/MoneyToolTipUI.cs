/*
 * Looks up the row for its kind of money when the tooltip is due and shows that row's texts and
 * icon, or nothing without a row.
 */
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>Tells what a kind of money is for.</summary>
public sealed class MoneyToolTipUI : ToolTipArea
{
    [Content] MoneyType m_eMoneyType;

    protected override void Tell(PointerEvent e)
    {
        if (Tables.Money.FindContextOfType(m_eMoneyType, false) is { } row)
            MessagePopupExtension.ToolTip(row.m_uStringTIDRef, row.m_uToolTipSubStringTIDRef, row.m_szIcon, e);
    }
}
