using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>Tells what a kind of money is for, as long as a finger is on it.</summary>
public sealed class MoneyToolTipUI : Component, IPointerDown, IPointerUp
{
    [Content] MoneyType m_eMoneyType;

    public void OnPointerDown(PointerEvent e)
    {
        if (VezTemplateManager.Money.FindContextOfType(m_eMoneyType, false) is { } row)
            MessagePopupExtension.ToolTip(row.m_uStringTIDRef, row.m_uToolTipSubStringTIDRef, row.m_szIcon, e);
    }

    public void OnPointerUp(PointerEvent e) => VezUIManager.Instance.HidePopupUI(PopupUIType.MsgToolTip);
}
