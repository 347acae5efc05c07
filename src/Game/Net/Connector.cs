using System.Net;
using System.Net.Sockets;

namespace Game.Net;

/// <summary>Finds servers by their names and connects to them.</summary>
static class Connector
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>The first IPv6 address of the name, or else its first IPv4 address.</summary>
    public static async Task<IPAddress> SelectSuitableIPAddress(string host, CancellationToken stop)
    {
        // The system takes an empty name for this machine, and whatever listens here would be told the player's login.
        if (host == "")
            throw new SocketException((int)SocketError.HostNotFound);
        var all = await Dns.GetHostAddressesAsync(host, stop);
        return Array.Find(all, a => a.AddressFamily == AddressFamily.InterNetworkV6) ?? all[0];
    }

    /// <exception cref="TimeoutException"/>
    /// <exception cref="SocketException"/>
    public static async Task<Socket> Connect(string host, int port, CancellationToken stop)
    {
        using var timer = CancellationTokenSource.CreateLinkedTokenSource(stop);
        timer.CancelAfter(patience);
        Socket? socket = null;
        try
        {
            var address = await SelectSuitableIPAddress(host, timer.Token);
            socket = new(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            await socket.ConnectAsync(address, port, timer.Token);
            return socket;
        }
        catch (Exception e)
        {
            socket?.Dispose();
            if (e is OperationCanceledException && !stop.IsCancellationRequested)
                throw new TimeoutException($"{host}:{port} does not answer", e);
            throw;
        }
    }
}
