using Engine.Core;
using Game.Net;
using Game.Net.Link;

namespace Game.App;

/// <summary>Holds what talks to the servers.</summary>
public sealed class VezNetworkManger : MonoSingleton<VezNetworkManger>
{
    static WebNet? m_cWebNet;
    static TCPChatting? m_TcpChatting;
    static TCPPVPRequest? m_TcpPVP;

    // Null before the start. Never a destroyed one, so "?." serves here.

    public static WebNet? Web => m_cWebNet ? m_cWebNet : null;
    public static TCPChatting? TCPChatting => m_TcpChatting ? m_TcpChatting : null;
    public static TCPPVPRequest? TCP_PVP => m_TcpPVP ? m_TcpPVP : null;

    protected override void Init()
    {
        m_cWebNet = new GameObject("Web", Transform).Add<WebNet>();
        m_TcpChatting = new GameObject("Chatting", Transform).Add<TCPChatting>();
        m_TcpPVP = new GameObject("PVP", Transform).Add<TCPPVPRequest>();
    }
}
