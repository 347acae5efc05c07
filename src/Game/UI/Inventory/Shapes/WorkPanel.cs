using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>
/// Target, materials, price, outcome: a panel beside the list of a bag, in which something is improved with what the player
/// picks from that list. The list keeps what is chosen, by its indexes, and the panel shows that.
/// </summary>
public abstract class WorkPanel : ModulePopup
{
    /// <summary>What a <see cref="WorkPanel"/> is opened with.</summary>
    public sealed record Job(IBagList List, long TargetIdx);

    [Content] protected ExtendedButton m_btnConfirm;

    protected IBagList List { get; private set; } = null!;

    /// <summary>The materials, in the order in which they were picked.</summary>
    protected List<long> Chosen => List.GetListMultiSelect();

    /// <summary>What is improved; 0 for nothing.</summary>
    protected long TargetIdx => List.GetMultiTarget();

    /// <summary>The back key.</summary>
    public virtual void OnBack() => OnHide();

    public override void OnDispose()
    {
        base.OnDispose();
        List.Browse();
        Bus?.OnLobbyInfoRefresh();
    }

    protected sealed override void OnShow(object? argument)
    {
        var job = (Job)argument!;
        List = job.List;
        Begin(job.TargetIdx);
        ShowChoice();
    }

    /// <summary>Puts the list into the mode of this work, and says what the target is.</summary>
    protected abstract void Begin(long idx);

    /// <summary>Shows what is chosen now: something was picked or put back.</summary>
    protected void ShowChoice()
    {
        List.RefreshMultiSelect();
        OnRefresh();
    }

    /// <summary>Makes a thing the only material.</summary>
    /// <param name="idx">0 for none.</param>
    protected void ChooseOnly(long idx)
    {
        Chosen.Clear();
        if (idx != 0)
            Chosen.Add(idx);
    }

    /// <summary>Sets the target, and forgets all materials.</summary>
    /// <param name="idx">0 for no target either.</param>
    protected void Aim(long idx)
    {
        List.HideAllMultiSelect();
        List.SetMultiTarget(idx);
    }
}
