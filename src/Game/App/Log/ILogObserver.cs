namespace Game.App;

public interface ILogObserver
{
    void OnConnectObserver(Logger logger) { }
    void OnDisconnectObserver(Logger logger) { }
    void OnRenewalObserver(Logger logger) { }
    void OnEvent(Logger logger, LogItemInfo info);
}
