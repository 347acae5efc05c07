using Engine.Core;

namespace Game.UI.Framework;

/// <summary>The base of panels that hear what is done to the rows of a <see cref="UIScrollHandler"/>.</summary>
public abstract class ScrollViewListener : UIEventMessageHandler, IScrollReceiver
{
    [Content] protected UIScrollHandler Controller;

    /// <summary>Says which tab each toggle stands for.</summary>
    public void InitToggleGroup(int[] group)
    {
        if (group.Length == 0)
            return;
        Controller.MatchToggle(group);
        Controller.ConnectReceiver(this);
    }

    public virtual void OnSetInfoEvent(BaseScrollItem value) { }

    public virtual void OnCommandEvent(string value) { }

    public virtual void OnSelectEvent(BaseScrollItem value) { }

    public virtual void OnMultiSelect(bool bIsSelect, BaseScrollItem item) { }
}
