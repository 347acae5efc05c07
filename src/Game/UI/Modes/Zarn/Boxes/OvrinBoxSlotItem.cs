using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>One kind of box: how many there are, and what opens one.</summary>
public sealed class OvrinBoxSlotItem : Component
{
    const uint Cost = 251010041;

    [Content] Text m_textName, m_textCount, m_textCost;
    [Content] Image m_imageItem, m_imageTicketIcon;
    [Content] ExtendedButton m_buttonOpen;

    uint m_boxID;
    Action<uint>? m_onClickOpen;

    public static int HeldOf(uint box) => MyHero.MapOvrinBoxInventory.GetValueOrDefault((int)box)?.OvrinBoxCount ?? 0;

    public static string TicketIconOf(OvrinBoxInfo box) =>
        Tables.Storage.FindContext(box.m_uCommonMateriallTIDRef, true)!.m_szIcon;

    /// <param name="box">None hides it.</param>
    public void SetInfo(OvrinBoxInfo? box, Action<uint> onClickOpen)
    {
        GameObject.SetActive(box != null);
        if (box == null)
            return;
        m_boxID = box.m_uID;
        m_onClickOpen = onClickOpen;
        m_textName.SetText(box.m_uNameStringTIDRef);
        m_textCount.Value = $"x{HeldOf(m_boxID)}";
        m_textCost.SetTextFormat(Cost, box.m_iNeedValue);
        CommonUtil.SetIcon(box.m_szIcon, m_imageItem);
        CommonUtil.SetIcon(TicketIconOf(box), m_imageTicketIcon);
        m_buttonOpen.interactable = MyHero.CanOpenOvrinBox(m_boxID);
    }

    public void OnClickOpen()
    {
        if (MyHero.CanOpenOvrinBox(m_boxID))
            m_onClickOpen?.Invoke(m_boxID);
    }
}
