namespace Game.App;

/// <summary>
/// A listener to the event bus while it is active. One that becomes active before the bus is there hears nothing.
/// </summary>
public abstract class EventMessageHandler : EventMessage
{
    protected override void OnEnable()
    {
        Bus?.ConnectHandler(this);
        OnConnect();
    }

    protected override void OnDisable()
    {
        OnDisconnect();
        Bus?.DisconnectHandler(this);
    }

    protected virtual void OnConnect() { }

    protected virtual void OnDisconnect() { }
}
