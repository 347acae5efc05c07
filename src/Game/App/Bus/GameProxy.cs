using System.Reflection;
using System.Runtime.ExceptionServices;
using Engine.Core;
using Game.UI.Framework;
using Game.UI.Lobby;

namespace Game.App;

/// <summary>
/// The sending side of the event bus: one operation for each event of <see cref="EventMessage"/>. When it returns,
/// every listener has handled the event, in the order in which they connected. One that fails keeps it from no other.
/// </summary>
public sealed partial class GameProxy : Component
{
    static readonly MethodInfo[] handlers = [.. typeof(EventMessage).GetMethods(
        BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).OrderBy(m => m.MetadataToken)];

    // Walked by position while it may change: who connects meanwhile still hears of the event.
    readonly List<EventMessage> m_listHandler = [];

    /// <summary>All events in the order of their declaration, for the developers' console.</summary>
    public static IReadOnlyList<MethodInfo> Handlers => handlers;

    /// <summary>From now on the listener hears every event. One that connects twice hears everything twice.</summary>
    public void ConnectHandler(EventMessage handler)
    {
        if (handler)
            m_listHandler.Add(handler);
    }

    public void DisconnectHandler(EventMessage handler) => m_listHandler.Remove(handler);

    public void Clear() => m_listHandler.Clear();

    /// <summary>Has the current scene open a popup.</summary>
    public void ShowPopupUI(PopupUIType type, object? obj = null) => OnShowPopup(type, obj ?? 0);

    /// <summary>Has the current scene open a popup above all others.</summary>
    public void ShowHighPopupUI(PopupUIType type, object? obj = null) => OnShowHighPopup(type, obj ?? 0);

    public void ChangeLobbySector(ELobbySectorType type, object? oParam = null) =>
        OnChangeLobbySector(type, oParam ?? 0);

    public void StartSceneLoading(SceneType type, uint uContextID) => OnStartSceneLoading(type, uContextID);

    public void SceneLoadComplate(SceneType type, uint uContextID) => OnSceneLoadComplate(type, uContextID);

    /// <summary>
    /// Sends an event by a name that is known only now. Numbers widen to what the event takes. False when nobody
    /// listens or no event of that name takes these values.
    /// </summary>
    public bool NotifyToHandler(string methodName, params object?[] args)
    {
        var named = Array.FindAll(handlers, m => m.Name == methodName && m.GetParameters().Length == args.Length);
        if (named.Length == 0)
            return false;
        MethodBase handler;
        try
        {
            handler = Type.DefaultBinder.BindToMethod(BindingFlags.Default, named, ref args, null, null, null, out _);
        }
        catch (MissingMethodException)
        {
            return false;
        }
        var reached = false;
        ExceptionDispatchInfo? failure = null;
        for (var i = 0; i < m_listHandler.Count; i++)
        {
            if (!m_listHandler[i])
                continue;
            reached = true;
            try
            {
                handler.Invoke(m_listHandler[i], BindingFlags.DoNotWrapExceptions, null, args, null);
            }
            catch (Exception e)
            {
                failure = Keep(failure, e);
            }
        }
        failure?.Throw();
        return reached;
    }

    /// <summary>The sender gets the first failure, when all listeners have heard the event.</summary>
    static ExceptionDispatchInfo Keep(ExceptionDispatchInfo? first, Exception e)
    {
        if (first != null)
            Logger.Caught(e, "Another listener failed too");
        return first ?? ExceptionDispatchInfo.Capture(e);
    }
}
