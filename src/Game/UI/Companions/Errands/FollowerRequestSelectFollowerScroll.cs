using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>Picks the followers for an errand. It is opened with what hears of the choice.</summary>
public sealed class FollowerRequestSelectFollowerScroll : ModulePopup, IScrollReceiver
{
    const uint StaysWithHero = 214000021, TooFew = 214000022;

    [Content] FollowerScrollModule m_cScroll = new();
    [Content] ExtendedButton m_OkButton;
    [Content] Text m_txtCount, m_txtStays;

    Action<List<long>>? chosen;

    List<long> Marked => m_cScroll.GetListMultiSelect();

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFollowerRequestSelectFollowerScroll;

    protected override void OnShow(object? argument)
    {
        chosen = argument as Action<List<long>>;
        m_cScroll.OnEnter();
        m_cScroll.OnRefreshFollowerRequest(this);
        m_txtStays.Value = m_cScroll.Entries.Count is > 0 and < Errands.Party and var free ? TemplateExtension.GetTextFormat(TooFew, free)
            : VezDataManager.Hero.GetEquipFollower() is { } company
                ? TemplateExtension.GetTextFormat(StaysWithHero, TemplateExtension.GetText(company.FollowerInfo.m_uNameStringTIDRef)) : "";
        OnRefresh();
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

    protected override void OnFrame() => m_cScroll.OnUpdate();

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
