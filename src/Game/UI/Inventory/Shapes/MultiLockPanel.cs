using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>The bar below a list in which the player picks what to lock, or what to unlock.</summary>
public abstract class MultiLockPanel : ModulePopup
{
    public sealed record Job(IBagList List, bool IsLock);

    [Content] GameObject m_btnLock, m_btnUnLock;

    Job job = null!;

    /// <param name="type">That of the bag.</param>
    public static MultiLockPanel? Open(PopupUIType type, IBagList list, bool isLock) =>
        Screens.ShowSubPopupUI<MultiLockPanel>(type, new Job(list, isLock));

    public void OnClickMultilockLock()
    {
        var chosen = job.List.GetListMultiSelect();
        if (Refuse.Briefly(chosen.Count == 0, Refuse.NothingChosen))
            return;
        Send(chosen, job.IsLock);
        OnHide();
    }

    public override void OnDispose()
    {
        base.OnDispose();
        job.List.Browse();
        Bus?.OnMultiLockHide();
    }

    protected override void OnShow(object? argument)
    {
        job = (Job)argument!;
        m_btnLock.SetActive(job.IsLock);
        m_btnUnLock.SetActive(!job.IsLock);
    }

    protected abstract void Send(List<long> chosen, bool isLock);
}
