using System.Net;
using System.Net.Sockets;
using Google.Protobuf;

namespace Server;

/// <summary>Accepts connections from this machine alone. One that fails bothers no other.</summary>
sealed class Listener : IDisposable
{
    static readonly TimeSpan pause = TimeSpan.FromSeconds(0.1);

    readonly TcpListener listener;
    readonly CancellationToken stop;
    readonly Func<Socket, Task> serve;
    int guests;

    /// <param name="port">The system chooses another one if it is taken, or 0.</param>
    public Listener(int port, Func<Socket, Task> serve, CancellationToken stop)
    {
        this.serve = serve;
        this.stop = stop;
        listener = Open(port);
        _ = Accept();
    }

    static TcpListener Open(int port)
    {
        var listener = new TcpListener(IPAddress.Loopback, port);
        try
        {
            listener.Start();
            return listener;
        }
        catch (SocketException) when (port != 0)
        {
            listener.Dispose();
            return Open(0);
        }
    }

    public IPEndPoint Address => (IPEndPoint)listener.LocalEndpoint;

    /// <summary>How many connections are open.</summary>
    public int Guests => guests;

    public void Dispose() => listener.Dispose();

    async Task Accept()
    {
        while (!stop.IsCancellationRequested)
        {
            try
            {
                _ = Serve(await listener.AcceptSocketAsync(stop));
            }
            catch (OperationCanceledException)
            {
                return;
            }
            catch (SocketException e)
            {
                Log.Warning($"Nobody can connect just now: {e.Message}");
                await Task.Delay(pause);
            }
        }
    }

    async Task Serve(Socket socket)
    {
        await Task.Yield();
        Interlocked.Increment(ref guests);
        using (socket)
        {
            try
            {
                await serve(socket);
            }
            catch (Exception e) when (e is OperationCanceledException or SocketException or TimeoutException)
            {
                // That is how connections end.
            }
            catch (Exception e) when (e is InvalidDataException or InvalidProtocolBufferException)
            {
                Log.Warning($"Somebody sent what makes no sense: {e.Message}");
            }
            catch (Exception e)
            {
                Log.Exception(e, "A connection");
            }
        }
        Interlocked.Decrement(ref guests);
    }
}
