/*
 * Lets the player choose how many boxes of one kind to open, and sends the request. Show has to
 * come first, as it loads the box that all the rest reads. OnRefresh then gives the picker its
 * range, and OnClickConfirm checks room and tickets again before it asks the server and closes.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>Asks how many boxes of one kind are to be opened.</summary>
public sealed class OvrinBoxOpenModule : MonoUIModule
{
    [Content] Image m_imageOvrinBoxIcon, m_imageTicketCountIcon;
    [Content] Text m_textOvrinBoxName, m_textTicketCount;
    [Content] CountPicker m_count;

    OvrinBoxInfo m_templateInfo = null!;

    int Tickets => MyHero.GetMaterialCount(m_templateInfo.m_uCommonMateriallTIDRef);

    public void Show(uint boxID)
    {
        m_templateInfo = Tables.OvrinBox.FindContext(boxID, true)!;
        // Added before OnRefresh, so that a change raised by the picker there already updates the
        // ticket text.
        m_count.Changed.Add(SetUseTicket);
        OnEnter();
        OnRefresh();
    }

    public override void OnRefresh()
    {
        var box = m_templateInfo;
        m_textOvrinBoxName.SetText(box.m_uNameStringTIDRef);
        CommonUtil.SetIcon(box.m_szIcon, m_imageOvrinBoxIcon);
        CommonUtil.SetIcon(OvrinBoxSlotItem.TicketIconOf(box), m_imageTicketCountIcon);
        // 25 tickets at 10 a box pay for 2. A price of 0 or less counts as none payable, which
        // also avoids a division by zero.
        var paid = box.m_iNeedValue > 0 ? Tickets / box.m_iNeedValue : 0;
        var most = Math.Min(paid, Math.Min(OvrinBoxSlotItem.HeldOf(box.m_uID), ZarnRules.MostBoxesAtOnce));
        // With nothing to open the lower bound drops to 0 as well, so the range is 0 to 0 and not
        // 1 to 0; CheckAvailability then turns the count of 0 down.
        m_count.Offer(Math.Min(most, 1), most, 1);
    }

    void SetUseTicket(int count) => m_textTicketCount.Value = CommonUtil.Amount(count * m_templateInfo.m_iNeedValue);

    public bool CheckAvailability() => m_count.Count > 0 && Tickets >= m_count.Count * m_templateInfo.m_iNeedValue;

    public void OnClickConfirm()
    {
        if (Refuse.Room(m_templateInfo.m_eRewardType, m_count.Count) || !CheckAvailability())
            return;
        Web?.ReqOpenOvrinBox(m_templateInfo.m_uID, m_count.Count);
        OnDispose();
    }
}
