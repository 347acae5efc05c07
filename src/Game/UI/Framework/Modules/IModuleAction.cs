namespace Game.UI.Framework;

/// <summary>A module that calls its owner back by the names of the owner's methods.</summary>
public interface IModuleAction
{
    void OnConnectAction(Action callback);
    void OnConnectAction<T>(Action<T> callback);
    void OnConnectAction<T1, T2>(Action<T1, T2> callback);
    void OnClearAction();
}
