using Engine.Core;

namespace Game.UI.Inventory;

/// <summary>
/// A work whose materials are looked at first: a click on a row opens a card, from which it is added or taken out.
/// </summary>
public abstract class PickingPanel : WorkPanel
{
    [Content] CandidateCard m_selectedPreview;

    public bool GetIsActivePreview => m_selectedPreview.IsModuleActive;

    public void ShowSelectPreview(long idx) =>
        m_selectedPreview.SetInfo(idx, isAdded: idx != TargetIdx && !Chosen.Contains(idx));

    public void HidePreview() => m_selectedPreview.Hide();

    public void OnClickAddition() => Change(AddItem);

    public void OnClickSubtraction() => Change(RemoveItem);

    public override void OnBack()
    {
        if (GetIsActivePreview)
            HidePreview();
        else
            base.OnBack();
    }

    public override void OnDispose()
    {
        m_selectedPreview.Hide();
        base.OnDispose();
    }

    protected abstract void AddItem(long idx);

    protected virtual void RemoveItem(long idx) => Chosen.Remove(idx);

    void Change(Action<long> change)
    {
        m_selectedPreview.Hide();
        change(m_selectedPreview.Idx);
        ShowChoice();
    }
}
