namespace Game.Net;

public enum eChatServerState
{
    eNone = 0,
    eConnect = 1,
    eTryConnecting = 2,
    /// <summary>Waiting before another address is tried.</summary>
    eRequestChatServerInfo = 3,
}
