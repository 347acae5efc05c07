using System.Numerics;
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>
/// A row of a recycled list: a few of them show many data, one after the other. What belongs to the data, such as whether they
/// are chosen, must not be kept here.
/// </summary>
public class BaseScrollItem : Component
{
    /// <summary>Seen on the one that something is done to.</summary>
    [Content] protected GameObject? targetObject;

    /// <summary>Seen on all that are chosen.</summary>
    [Content] protected GameObject? selectObject;

    /// <summary>The server's index of what it shows.</summary>
    protected long itemIDX;

    public long ITEM_IDX => itemIDX;

    internal GameObject? SelectMark => selectObject;

    /// <summary>The row in the data tables of what it shows.</summary>
    public uint ITEM_ID { get; protected set; }

    /// <summary>Which of the data it shows; -1 for none.</summary>
    internal int DataIndex { get; set; } = -1;

    /// <summary>Whether it shows something now.</summary>
    public bool Alive { get; private set; }

    public RectTransform Owner { get; private set; } = null!;

    /// <summary>The language has changed.</summary>
    public virtual void ReplaceText() { }

    /// <summary>Shows other data from now on.</summary>
    /// <param name="receiver">Hears of clicks.</param>
    public virtual void SetInfo<T>(T data, IScrollReceiver? receiver) { }

    public virtual void SetAlive(bool isActive)
    {
        Alive = isActive;
        if (isActive)
            ShowSelect(false);
        GameObject.SetActive(isActive);
    }

    public void SetOwner(RectTransform parent)
    {
        Owner = (RectTransform)Transform;
        Owner.SetParent(parent, keepWorld: false);
        Owner.LocalPosition = default;
        Owner.LocalScale = Vector3.One;
    }

    public void SetPosition(Vector2 pos) => Owner.AnchoredPosition = pos;

    public void ShowSelect(bool isShown)
    {
        if (selectObject)
            selectObject.SetActive(isShown);
    }

    public void ShowTarget(bool isShown)
    {
        if (targetObject)
            targetObject.SetActive(isShown);
    }
}
