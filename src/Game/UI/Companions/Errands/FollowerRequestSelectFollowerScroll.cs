using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Inventory;

namespace Game.UI.Companions;

/// <summary>Picks the followers for an errand. It is opened with what hears of the choice.</summary>
public sealed class FollowerRequestSelectFollowerScroll : ModulePopup, IScrollReceiver
{
    [Content] FollowerScrollModule m_cScroll = new();
    [Content] ExtendedButton m_OkButton;
    [Content] Text m_txtCount;

    Action<List<long>>? chosen;

    List<long> Marked => m_cScroll.GetListMultiSelect();

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFollowerRequestSelectFollowerScroll;

    protected override void OnShow(object? argument)
    {
        chosen = argument as Action<List<long>>;
        m_cScroll.OnEnter();
        m_cScroll.OnRefreshFollowerRequest(this);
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
