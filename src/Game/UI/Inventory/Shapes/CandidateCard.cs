using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>The card inside a <see cref="PickingPanel"/>. It is no popup of its own.</summary>
public abstract class CandidateCard : BasePreviewModule
{
    [Content] GameObject m_btnAddition, m_btnSubtraction;

    public long Idx { get; private set; }

    public override PopupUIType GetPopupUIType() => PopupUIType.None;

    /// <param name="isAdded">It can be added; otherwise it can be taken out.</param>
    public void SetInfo(long idx, bool isAdded)
    {
        Idx = idx;
        m_btnAddition.SetActive(isAdded);
        m_btnSubtraction.SetActive(!isAdded);
        m_btnEntityLock.Show(false);
        Show(null);
    }
}
