using System.Net.Sockets;
using Protocol.Packets;

namespace Game.Net;

/// <summary>
/// Posts a text and waits for the one that comes back, each time over a connection of its own. The server gets the head
/// first, and the body once it has agreed.
/// </summary>
static class TavolenHttpRequest
{
    const int GoOn = 100, Refused = 300;

    /// <param name="receiveTimeOut">For each piece of the reply.</param>
    /// <exception cref="TimeoutException"/>
    /// <exception cref="SocketException"/>
    /// <exception cref="InvalidDataException">The address is none, the server refused, or what it said is no reply.</exception>
    public static async Task<string> Post(string url, byte[] body, TimeSpan receiveTimeOut, CancellationToken stop)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Host == "")
            throw new InvalidDataException($"Invalid URL. Using URL [ {url} ]");
        using var connection = new HttpConnection(await Connector.Connect(address.DnsSafeHost, address.Port, stop), stop);
        await connection.Send(
            $"POST {address.PathAndQuery} HTTP/1.1\n" +
            "Content-Type: application/x-www-form-urlencoded;charset=UTF-8\n" +
            $"Content-Length: {body.Length}\n" +
            "Expect: 100-continue\n" +
            "Connection: keep-alive\n" +
            $"Host: {address.Authority}\n\n");
        connection.Patience = receiveTimeOut;
        while (StatusOf(await connection.ReadHead()) != GoOn) { }
        await connection.Send(body);
        var head = await connection.ReadHead();
        var reply = await connection.ReadBody(head);
        if (reply == "") // an envelope tells its own result, under whatever status it comes
            StatusOf(head);
        return reply;
    }

    static int StatusOf(string[] head) =>
        head is [var first, ..]
            && first.Split(' ') is ["HTTP/1.1", var number, ..]
            && int.TryParse(number, out var status)
            && status < Refused
            ? status
            : throw new InvalidDataException($"the server refused: {head.FirstOrDefault()}");
}
