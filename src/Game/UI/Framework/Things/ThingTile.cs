using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Render;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>
/// Something that the hero owns, in its slot: as a row of a list, or alone as its picture. Marks that its template lacks are
/// left out.
/// </summary>
public abstract class ThingTile : BaseScrollItem, IPointerClick
{
    [Content] protected Image? m_cIcon, m_cRarityImage, m_imgLockIcon;
    [Content] protected GameObject? m_goUse, m_goNewGet, m_goLight_Set, m_goLight_Unique;

    /// <summary>Lies over what can't be chosen now.</summary>
    [Content] Image? m_imgInactive;

    IScrollReceiver? m_Receiver;
    GradeType grade;

    public sealed override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        m_Receiver = receiver;
        SetInactive(false);
        Draw(data);
        receiver?.OnSetInfoEvent(this);
    }

    public void SetInactive(bool isInactive) => m_imgInactive.Show(isInactive);

    public void SetUse(bool isUse) => m_goUse.Show(isUse);

    public void ShowNewGet(bool isNew) => m_goNewGet.Show(isNew);

    /// <summary>What has just risen looks as it did before.</summary>
    public void SetBeforeGrade() => CommonUtil.SetGrade(grade, m_cRarityImage, addGrade: -1);

    /// <summary>Shines, since it has just been put on.</summary>
    public void SetItemEffect() => VezEffectManager.Instance.PlayUIEffect("Fx/UI_FX_Ingame_Item", Transform, 1);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (m_Receiver == null)
            return;
        VezSoundManager.Instance.PlayUISound("button");
        m_Receiver.OnSelectEvent(this);
    }

    /// <summary>Data of another kind change nothing.</summary>
    protected abstract void Draw(object? data);

    /// <summary>Shows what all things have. It is not new and not worn until it is said to be.</summary>
    protected void Draw(
        long idx, uint id, string icon, GradeType grade, bool isLock = false, ItemAttribute attribute = ItemAttribute.NORMAL)
    {
        itemIDX = idx;
        ITEM_ID = id;
        this.grade = grade;
        CommonUtil.SetIcon(icon, m_cIcon);
        CommonUtil.SetGrade(grade, m_cRarityImage);
        CommonUtil.SetLockIconActive(isLock, m_imgLockIcon);
        AttributeUtil.SetAttributeLight(attribute, m_goLight_Set, m_goLight_Unique);
        SetUse(false);
        ShowNewGet(false);
    }

    /// <summary>Whether it is the row of a list. Only those say that they are new.</summary>
    protected bool IsRow => m_Receiver != null;
}
