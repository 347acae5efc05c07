using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>The base of screens with a <see cref="MultiScrollPooling{T}"/>.</summary>
public class MultiScrollViewListener<T> : GenericUIModule, IScrollReceiver
{
    protected MultiScrollPooling<T> Controller = null!;

    /// <summary>What was shown last.</summary>
    protected List<T> dataList = [];

    public void OnScrollInit(ScrollView rect, GameObject template)
    {
        Controller = new();
        Controller.OnInit(rect, template);
        rect.Moved.Add(OnUpdate);
    }

    public void OnScrollEnter(List<T> list)
    {
        dataList = list;
        Controller.OnConnectReceiver(this);
        Controller.OnEnter(list);
    }

    public void OnScrollRefresh() => Controller.OnRefresh();

    public void OnMovePosition(int index) => Controller.OnMovePosition(index);

    /// <summary>Brings the rows to where the window is. The list does so itself whenever it has moved.</summary>
    public virtual void OnUpdate() => Controller.OnUpdate();

    public virtual void OnSetInfoEvent(BaseScrollItem value) { }

    public virtual void OnCommandEvent(string value) { }

    public virtual void OnSelectEvent(BaseScrollItem value) { }

    public virtual void OnMultiSelect(bool bIsSelect, BaseScrollItem item) { }
}
