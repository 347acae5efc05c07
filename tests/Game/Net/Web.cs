using System.Net;
using System.Net.Sockets;

namespace Game.Tests.Net;

static class Web
{
    /// <summary>Listens at an address that nobody uses, as HOST:PORT.</summary>
    public static (HttpListener Listener, string Address) Listen()
    {
        for (var tries = 1; ; tries++)
        {
            string address;
            using (var free = new TcpListener(IPAddress.Loopback, 0))
            {
                free.Start();
                address = free.LocalEndpoint.ToString()!;
            }
            var listener = new HttpListener { Prefixes = { $"http://{address}/" } };
            try
            {
                listener.Start();
                return (listener, address);
            }
            catch (HttpListenerException) when (tries < 10)
            {
                // Somebody was quicker.
            }
        }
    }
}
