namespace Game.UI.Framework;

/// <summary>Hears what players do to the rows of a list.</summary>
public interface IScrollReceiver
{
    void OnCommandEvent(string value);
    void OnSetInfoEvent(BaseScrollItem value);
    void OnSelectEvent(BaseScrollItem value);
}
