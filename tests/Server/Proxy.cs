using System.Net;
using System.Net.Sockets;

namespace Server.Tests;

/// <summary>
/// Stands before a server and cuts connections: each after as many bytes, back or forth, as it is told.
/// </summary>
sealed class Proxy : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly Func<int> target;
    readonly Func<(int ToServer, int ToClient)> limits;

    public Proxy(Func<int> target, Func<(int ToServer, int ToClient)> limits)
    {
        this.target = target;
        this.limits = limits;
        listener.Start();
        _ = Accept();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose() => listener.Dispose();

    async Task Accept()
    {
        while (true)
            _ = Pass(await listener.AcceptTcpClientAsync());
    }

    async Task Pass(TcpClient client)
    {
        using var server = new TcpClient();
        using (client)
        {
            await server.ConnectAsync(IPAddress.Loopback, target());
            var (toServer, toClient) = limits();
            await Task.WhenAny(Copy(client, server, toServer), Copy(server, client, toClient));
        }
    }

    static async Task Copy(TcpClient from, TcpClient to, int limit)
    {
        var buffer = new byte[1000];
        while (limit > 0
            && await from.GetStream()
                .ReadAsync(buffer.AsMemory(0, Math.Min(limit, buffer.Length))) is > 0 and var count)
        {
            await to.GetStream().WriteAsync(buffer.AsMemory(0, count));
            limit -= count;
        }
    }
}
