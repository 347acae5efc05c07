/*
 * Keeps the owner's callbacks under the names of their methods, and OnActionCall runs one by that
 * name. OnDestroy drops them all for good: connecting or calling after that does nothing.
 */
namespace Game.UI.Framework;

/// <summary>A module held by value that calls its owner back.</summary>
public class GenericUIModule : BaseUIModule, IModuleAction
{
    UIModuleAction? m_cModuleAction = new(); // none once the owner is gone

    /// <summary>
    /// Pass a named method, since its own name is the key that OnActionCall has to give.
    /// </summary>
    public void OnConnectAction(Action callback) => m_cModuleAction?.ConnectAction(callback.Method.Name, callback);

    public void OnConnectAction<T>(Action<T> callback) =>
        m_cModuleAction?.ConnectAction(callback.Method.Name, callback);

    public void OnConnectAction<T1, T2>(Action<T1, T2> callback) =>
        m_cModuleAction?.ConnectAction(callback.Method.Name, callback);

    public void OnActionCall(string methodName, params object?[] args) => m_cModuleAction?.ActionCall(methodName, args);

    public void OnClearAction()
    {
        m_cModuleAction?.Clear();
        m_cModuleAction = null;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        OnClearAction();
    }
}
