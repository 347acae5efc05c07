using System.Collections;
using Game.App;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>Connects the game with its links, and again when they break.</summary>
public abstract class BaseTCPNet : ClientNet
{
    const float SecondsWithoutAddress = 2;

    // ---- Chat

    /// <summary>Connects the chat. Without an address, the last one is tried again a little later.</summary>
    public static void ConnectChatServer(int ConnectChattingPort, string ConnectChattingDNS)
    {
        if (ConnectChattingPort == 0 || ConnectChattingDNS == "")
        {
            GetChatServerInfo(0, SecondsWithoutAddress);
            return;
        }
        ChattingServerTCPPort = ConnectChattingPort;
        ChattingServerURI = ConnectChattingDNS;
        eChatState = eChatServerState.eTryConnecting;
        if (Session.Chatting.SessionErrorConectStringShow)
            Tell(Texts.LookingForOthers);
        Session.Chatting.TCPConnect(ChattingServerURI, ChattingServerTCPPort);
    }

    /// <summary>Connects the chat again after some seconds of game time.</summary>
    /// <param name="serverkey">A server of the chat's directory; 0 for the last one.</param>
    public static void GetChatServerInfo(ulong serverkey, float time)
    {
        if (eChatState == eChatServerState.eRequestChatServerInfo || VezNetworkManger.TCPChatting is not { } chat)
            return;
        eChatState = eChatServerState.eRequestChatServerInfo;
        chat.After(time, () =>
        {
            eChatState = eChatServerState.eNone;
            if (VezDataManager.User.session_id == "")
                return; // the player has left meanwhile
            if (chat.GetChattingServerInfo(serverkey) is { } server)
                ConnectChatServer(server.ServerPort, server.ServerDns);
            else if (ChattingServerURI != "")
                ConnectChatServer(ChattingServerTCPPort, ChattingServerURI);
            else if (FindServiceChat() is var (host, port)) // the login has named none
                ConnectChatServer(port, host);
        });
    }

    /// <summary>The chat that the service information names, or else one beside the web server.</summary>
    static (string Host, int Port)? FindServiceChat()
    {
        var service = QRVUtility.QRVSetting;
        var isNamed = service.ChattingServerDNS != "";
        var server = isNamed ? service.ChattingServerDNS : service.WebServerDNS;
        if (!Uri.TryCreate("tcp://" + server, UriKind.Absolute, out var address) || address.Host == "")
            return null;
        return (address.DnsSafeHost, isNamed && address.Port > 0 ? address.Port : ChattingServerTCPPort);
    }

    /// <summary>Writes a line of the system's own into the chat.</summary>
    internal static void Tell(uint text)
    {
        VezDataManager.NetData.AddChattingLog_SystemLog(TemplateExtension.GetText(text));
        Bus?.OnChatting_Reflash();
    }

    // ---- Play

    public enum TcpReqState { None, RoomOut }

    /// <summary>What the room was asked. Who has asked to leave tells it nothing more.</summary>
    public static TcpReqState m_TcpReqState;

    public static void ConnectGameServer(int ConnectGamePort, string ConnectGameDNS, ulong serverkey)
    {
        GameServerTCPPort = ConnectGamePort;
        GameServerURI = ConnectGameDNS;
        pvpServerKey = serverkey;
        Session.PVPGame.TCPConnect(GameServerURI, GameServerTCPPort);
    }

    /// <summary>Opens the play link's side channel.</summary>
    public static void UDPConnect() => Session.PVPGame.UdpConnect(GameServerURI, GameServerUDPPort);

    /// <summary>Tries the same server again after some seconds of real time.</summary>
    internal static void ReConnect(float waitTime)
    {
        if (VezNetworkManger.TCP_PVP is { } play)
            play.StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return Engine.Core.Wait.RealSeconds(waitTime);
            Session.PVPGame.TCPConnect(GameServerURI, GameServerTCPPort);
        }
    }
}
