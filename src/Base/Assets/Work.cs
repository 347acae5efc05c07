namespace Base;

/// <summary>
/// Something slow that another thread does. What files, servers and archives get wrong ends it with an error.
/// </summary>
public abstract class Work : Request
{
    protected void Begin(Action work) => AssetQueue.Read(() =>
    {
        string? error = null;
        try
        {
            work();
        }
        catch (Exception e) // one that got away would leave whoever waits waiting for ever
        {
            error = e.Message;
        }
        return () => Finish(error);
    });
}
