using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>Picks the followers for an errand. It is opened with what hears of the choice.</summary>
public sealed class FollowerRequestSelectFollowerScroll : ModulePopup, IScrollReceiver
{
    const uint StaysWithHero = 214000021, TooFew = 214000022, IsMissed = 214000023, SendAlong = 214000024;

    [Content] FollowerScrollModule m_cScroll = new();
    [Content] ExtendedButton m_OkButton, m_btnCompany;
    [Content] Text m_txtCount, m_txtStays;

    Action<List<long>>? chosen;

    List<long> Marked => m_cScroll.GetListMultiSelect();

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFollowerRequestSelectFollowerScroll;

    public static void Open(Action<List<long>> chosen) =>
        Screens.ShowSubPopupUI<FollowerRequestSelectFollowerScroll>(PopupUIType.LobbyFollowerRequestSelectFollowerScroll, chosen);

    protected override void OnShow(object? argument)
    {
        chosen = argument as Action<List<long>>;
        m_cScroll.OnEnter();
        m_cScroll.OnRefreshFollowerRequest(this);
        TellWhoStays();
        OnRefresh();
    }

    /// <summary>If only the one at the hero's side is missing for an errand, he can go, too.</summary>
    void TellWhoStays()
    {
        var free = m_cScroll.Entries.Count;
        var company = MyHero.GetEquipFollower();
        var isMissed = company != null && free == Errands.Party - 1;
        var name = company == null ? "" : TemplateExtension.GetText(company.FollowerInfo.m_uNameStringTIDRef);
        m_OkButton.SetActive(!isMissed);
        m_btnCompany.SetActive(isMissed);
        m_btnCompany.SetText(TemplateExtension.GetTextFormat(SendAlong, name));
        if (isMissed)
            m_txtStays.SetTextFormat(IsMissed, name);
        else if (free is > 0 and < Errands.Party)
            m_txtStays.SetTextFormat(TooFew, free);
        else if (company != null)
            m_txtStays.SetTextFormat(StaysWithHero, name);
        else
            m_txtStays.Value = "";
    }

    public void OnClickCompany() => Web?.ReqEquipFollower(MyHero.EquipFollowerIdx, false);

    /// <summary>Whoever has left the hero's side doesn't walk on in the lobby either.</summary>
    public void OnCompanyChanged()
    {
        if (MyHero.GetEquipFollower() == null)
            Actors.RemoveAllLobbyFollower();
        m_cScroll.OnRefresh();
        TellWhoStays();
    }

    public override void OnRefresh()
    {
        m_OkButton.interactable = Marked.Count == Errands.Party;
        m_txtCount.Value = $"{Marked.Count} / {Errands.Party}";
    }

    public override void OnDispose()
    {
        base.OnDispose();
        m_cScroll.OnDispose();
    }

    public void OnSelectEvent(BaseScrollItem value)
    {
        if (Marked.Count < Errands.Party || Marked.Contains(value.ITEM_IDX))
            m_cScroll.ToggleMultiSelect(value.ITEM_IDX);
        OnRefresh();
    }

    public void OnCommandEvent(string value) { }

    public void OnSetInfoEvent(BaseScrollItem value) { }

    public void OnClickOk()
    {
        chosen?.Invoke(Marked);
        OnHide();
    }
}
