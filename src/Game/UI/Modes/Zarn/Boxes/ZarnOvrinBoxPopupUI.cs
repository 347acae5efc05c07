using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The boxes that were won in Zarn, by grade, and the scrolls that open them.</summary>
public sealed class ZarnOvrinBoxPopupUI : UIPopup
{
    [Content] TabRow m_toggleGroup;
    [Content] Transform m_rectScrollContents;
    [Content] OvrinBoxSlotItem m_prefabOvrinBoxSlotItem;
    [Content] OvrinBoxOpenModule m_openModule;
    [Content] OvrinBoxResultModule m_resultmodule;
    [Content] Image m_imageTicketIcon;
    [Content] Text m_textTicketName, m_textTicketCount;

    readonly List<OvrinBoxSlotItem> m_listOvrinBoxSlotItems = [];
    OvrinBoxGrade m_eCurrentGrade;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyZarnOvrinBoxPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        m_toggleGroup.Listen<OvrinBoxGrade>(SetOvrinBoxList);
        m_toggleGroup.Show(OvrinBoxGrade.OLD);
        SetOvrinBoxList(OvrinBoxGrade.OLD);
    }

    protected override void OnHidePopup()
    {
        m_resultmodule.OnDispose();
        m_openModule.OnDispose();
    }

    public override void OnResOpenOvrinBox(OvrinBox ovrinBox) => SetOvrinBoxList(m_eCurrentGrade);

    public override void OnLobbyInfoRefresh()
    {
        SetOvrinBoxList(m_eCurrentGrade);
        if (m_openModule.IsModuleActive)
            m_openModule.OnRefresh();
    }

    public override void OnInputEscape()
    {
        if (Screens.GetActivePopup() != GetPopupUIType())
            return;
        if (m_openModule.IsModuleActive || m_resultmodule.IsModuleActive)
            m_openModule.OnDispose();
        else
            OnClickHidePopupUI();
    }

    void SetOvrinBoxList(OvrinBoxGrade grade)
    {
        m_eCurrentGrade = grade;
        var boxes = Tables.OvrinBox.GetOvrinBoxInfos(grade);
        while (m_listOvrinBoxSlotItems.Count < boxes.Count)
            m_listOvrinBoxSlotItems.Add(Instantiate(m_prefabOvrinBoxSlotItem, m_rectScrollContents));
        foreach (var (i, slot) in m_listOvrinBoxSlotItems.Index())
            slot.SetInfo(boxes.ElementAtOrDefault(i), m_openModule.Show);
        SetTicketCount(grade);
        VezBadgeManager.Instance.UpdateValueOfAddress(BadgeAddress.OfOvrinBoxes); // scrolls come in many ways
    }

    void SetTicketCount(OvrinBoxGrade grade)
    {
        var id = Tables.OvrinBox.GetOvrinBoxUnsealScrollId(grade);
        var scroll = Tables.Storage.Collection.GetValueOrDefault(id);
        m_imageTicketIcon.Show(scroll != null);
        if (scroll != null)
            CommonUtil.SetIcon(scroll.m_szIcon, m_imageTicketIcon);
        m_textTicketName.Value = scroll == null ? "" : TemplateExtension.GetText(scroll.m_uNameStringTIDRef);
        m_textTicketCount.Value = CommonUtil.Amount(scroll == null ? 0 : MyHero.GetMaterialCount(scroll.m_uID));
    }
}
