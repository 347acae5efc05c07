using System.Net.Sockets;
using System.Text;
using Protocol.Packets;
using Server.Deeds;

namespace Server.Web;

/// <summary>
/// Answers by HTTP: requests of the game, and where its servers are. Each connection is good for one answer.
/// </summary>
sealed class WebEndpoint(WebDesk desk, GameServer server)
{
    /// <summary>Who asks for this wants the server to stay, until he hangs up.</summary>
    public const string StayPath = "/Stay";

    /// <summary>
    /// With a number of seconds behind it, this sets the clock forward, or back. Only on a server that takes cheats.
    /// </summary>
    public const string SkipPath = "/Skip/";

    /// <summary>The most bytes of a request: many times what a game sends.</summary>
    const int LongestRequest = 256 << 10;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    public async Task Serve(Socket socket, CancellationToken stop)
    {
        using var connection = new HttpConnection(socket, stop) { Patience = patience, LongestBody = LongestRequest };
        var head = await connection.ReadHead();
        var words = head.Length > 0 ? head[0].Split(' ') : [];
        switch (words)
        {
            case ["POST", "/Game/Receive", ..]:
                await connection.Send("HTTP/1.1 100 Continue\r\n\r\n");
                var request = await connection.ReadBody(head);
                try
                {
                    // A client that gives up on a try hangs up.
                    var reply = desk.Answer(request,
                        isGone: () => socket.Poll(0, SelectMode.SelectRead) && socket.Available == 0);
                    await Send("200 OK", "text/plain", reply);
                }
                catch (InvalidDataException)
                {
                    await Send("400 Bad Request", "text/plain", "");
                }
                break;
            case ["GET", StayPath, ..]:
                await Send("200 OK", "text/plain", "");
                connection.Patience = Timeout.InfiniteTimeSpan;
                await connection.ReadHead();
                break;
            case ["GET", var path, ..] when path.StartsWith("/API/GetServiceInfo.aspx", StringComparison.Ordinal):
                await Send("200 OK", "application/json", ServiceInformation.ToJson(server));
                break;
            case ["POST", var path, ..] when server.TakesCheats && path.StartsWith(SkipPath, StringComparison.Ordinal)
                && int.TryParse(path[SkipPath.Length..], out var seconds):
                Calendar.Now += TimeSpan.FromSeconds(seconds);
                await Send("200 OK", "text/plain", $"{Calendar.Now:s}");
                break;
            default:
                await Send("404 Not Found", "text/plain", "");
                break;
        }

        Task Send(string status, string type, string text)
        {
            var length = Encoding.UTF8.GetByteCount(text);
            return connection.Send($"HTTP/1.1 {status}\r\nContent-Type: {type}\r\nContent-Length: {length}\r\n"
                + $"Connection: close\r\n\r\n{text}");
        }
    }
}
