using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>
/// Asks with which ticket to pay for the offer that it is opened with: one for any wish, or one for this kind.
/// </summary>
public sealed class GachaTicketSelectPopupUI : UIPopup
{
    const uint HowToPay = 208000032, With = 208000033, ChooseFirst = 208000034, Choose = 208000035;

    static readonly GachaTicketType[] kinds = [GachaTicketType.CHOICE, GachaTicketType.TICKET];

    [Content] Text m_txtMsg, m_txtSelectMsg;
    [Content] List<GameObject> m_goTicket = [], m_goSelect = [];
    [Content] List<Image> m_imgList = [];
    [Content] List<Text> m_txtCounts = [];

    GachaStoreInfo info = null!;
    GachaTicketType m_chosen;

    public override PopupUIType GetPopupUIType() => PopupUIType.GachaTicketSelectPopupUI;

    public static void Open(GachaStoreInfo offer) => Bus?.ShowHighPopupUI(PopupUIType.GachaTicketSelectPopupUI, offer);

    CommonMaterial? Held(GachaTicketType kind) => MyHero.GetGachaTicket(kind, info.m_eCategory, info.m_eGachaType);

    protected override void OnShowPopup(object? obj)
    {
        info = (GachaStoreInfo)obj!;
        m_chosen = GachaTicketType.NONE;
        m_txtMsg.SetTextFormat(HowToPay, GachaRoad.NameOf(info));
        m_txtSelectMsg.SetText(Choose);
        foreach (var (slot, ticket) in kinds.Select(Held).Index())
        {
            m_goSelect[slot].SetActive(false);
            m_goTicket[slot].SetActive(ticket != null);
            if (ticket == null)
                continue;
            m_imgList[slot].Sprite = Content.Load<Sprite>(ticket.IconPath);
            m_txtCounts[slot].Value = ticket.Count.ToString();
        }
    }

    public void OnClickTicket(int slot)
    {
        m_chosen = kinds[slot];
        foreach (var (index, mark) in m_goSelect.Index())
            mark.SetActive(index == slot);
        m_txtSelectMsg.SetTextFormat(With, Held(m_chosen)?.Name);
    }

    public void GachaByTicket()
    {
        if (Refuse.Briefly(m_chosen == GachaTicketType.NONE, ChooseFirst))
            return;
        OnClickHidePopupUI();
        GachaRoad.Confirm(info, m_chosen);
    }
}
