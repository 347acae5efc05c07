namespace Game.Net.Link;

/// <summary>What a link has to report.</summary>
public enum ChunkType
{
    TcpConnected = 0,
    /// <summary>The server hung up or fell silent, or the connection broke.</summary>
    TcpClosed = 2,
    /// <summary>The connection broke while something was sent.</summary>
    TcpSendError = 4,
    TcpReceived = 6,
    UdpConnectFailed = 8,
    UdpReceived = 9,
    /// <summary>Three datagrams in a row could not be sent.</summary>
    UdpSendFailed = 12,
    /// <summary>Nobody acknowledges datagrams; from now on all goes through the stream.</summary>
    UdpReSendFailed = 18,
    /// <summary>The server did not answer an attempt to connect.</summary>
    TimedOut = 10060,
    /// <summary>The server was not there.</summary>
    ConnectionRefused = 10061,
}
