/*
 * Gives a component the same life as a module held by value: OnEnter and OnDispose open and close
 * it, and may alternate many times. Callbacks of the owner are kept by method name and outlast a
 * closing; only destruction or OnClearAction drops them.
 */
using Engine.Core;

namespace Game.UI.Framework;

/// <summary>A module that is a component of its own.</summary>
public class MonoUIModule : Component, IModuleUI, IModuleAction
{
    /// <summary>Seen while the module is open.</summary>
    [Content] protected GameObject? m_goPanel;

    protected bool m_bEnabled;
    UIModuleAction? m_cModuleAction = new(); // none once it is gone

    public bool IsModuleActive => m_bEnabled;

    bool IModuleUI.IsActive() => m_bEnabled;

    /// <summary>
    /// The flag is set before the hook and the panel shown after it, so OnConnectModule sees an
    /// active module and can fill it before it appears.
    /// </summary>
    public virtual void OnEnter()
    {
        m_bEnabled = true;
        OnConnectModule();
        ActivateModule(true);
    }

    public virtual void OnRefresh() { }

    public virtual void OnDispose()
    {
        m_bEnabled = false;
        OnDisconnectModule();
        ActivateModule(false);
    }

    void IModuleUI.OnDestroy() => OnClearAction();

    /// <summary>
    /// Either the owner, through IModuleUI, or the engine may end the module; a second call finds
    /// null and does nothing.
    /// </summary>
    protected override void OnDestroy() => OnClearAction();

    protected virtual void OnConnectModule() { }

    protected virtual void OnDisconnectModule() { }

    public virtual void ActivateModule(bool isActive)
    {
        if (m_goPanel)
            m_goPanel.SetActive(isActive);
    }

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
}
