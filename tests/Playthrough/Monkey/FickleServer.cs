using System.Net;
using System.Net.Sockets;
using System.Text;
using Game.App;
using Game.Net;
using Google.Protobuf;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;

namespace Playthrough.Tests;

/// <summary>
/// Stands before the game's server. Now and then it refuses a request, or loses it or its reply, once or at every try.
/// </summary>
sealed class FickleServer : IDisposable
{
    const int OneIn = 4;

    // One for each thing that the game does about a refusal: nothing, a notice, a dialog, the way to the lobby, a
    // restart. What stands twice comes twice as often.
    static readonly ErrorCode[] refusals =
    [
        ErrorCode.NotExsitsUseridx, ErrorCode.NotExsitsUseridx,
        ErrorCode.AlreadyReceivedReward, ErrorCode.AlreadyReceivedReward,
        ErrorCode.EmptyMail, ErrorCode.EmptyMail,
        ErrorCode.ThereIsNoReward,
        ErrorCode.Dberror,
    ];

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly string target;
    readonly Random random;
    readonly Action<string> tell;
    int triesToLose;
    bool losesRequest;

    /// <param name="target">As HOST:PORT.</param>
    /// <param name="tell">Hears of each mishap.</param>
    public FickleServer(string target, int seed, Action<string> tell)
    {
        this.target = target;
        random = new(seed);
        this.tell = tell;
        listener.Start();
        _ = Task.Run(Accept);
    }

    public string Address => listener.LocalEndpoint.ToString()!;

    public bool IsFickle { get; set; }

    /// <summary>The request that is refused every time.</summary>
    public MsgID? Unwelcome { get; set; }

    /// <summary>With what the unwelcome request is refused. The first choice is one that the game says nothing of.</summary>
    public ErrorCode UnwelcomeCode { get; set; } = refusals[0];

    /// <summary>The request that is carried out while so many replies to it are lost.</summary>
    public (MsgID Request, int Times)? Unanswered { get; set; }

    /// <summary>How many requests were refused or lost.</summary>
    public int Mishaps { get; private set; }

    public void Dispose() => listener.Dispose();

    async Task Accept()
    {
        while (true)
            _ = Serve(await listener.AcceptSocketAsync());
    }

    async Task Serve(Socket socket)
    {
        using var game = new HttpConnection(socket, default) { Patience = Timeout.InfiniteTimeSpan };
        var head = await game.ReadHead();
        string? reply;
        if (head[0].StartsWith("GET"))
        {
            reply = (await Forward(head, null)).Replace($"\"{target}\"", $"\"{Address}\"");
        }
        else
        {
            await game.Send("HTTP/1.1 100 Continue\r\n\r\n");
            reply = await Answer(head, await game.ReadBody(head));
        }
        if (reply == null)
            return;
        var length = Encoding.UTF8.GetByteCount(reply);
        await game.Send($"HTTP/1.1 200 OK\r\nContent-Length: {length}\r\nConnection: close\r\n\r\n{reply}");
    }

    /// <summary>The reply to a request; null if it gets lost.</summary>
    async Task<string?> Answer(string[] head, string body)
    {
        var request = Wire.Parse<OvrinWebRequest>(Convert.FromBase64String(body));
        if (request.MsgId == Unwelcome)
        {
            Mishaps++;
            return Refuse(request, UnwelcomeCode);
        }
        if (request.MsgId != MsgID.MsgRetry)
        {
            triesToLose = 0;
            if (Unanswered is var (unanswered, times) && unanswered == request.MsgId)
            {
                Mishaps++;
                triesToLose = times;
                losesRequest = false;
            }
            else if (IsFickle && random.Next(OneIn) == 0)
            {
                Mishaps++;
                if (random.Next(3) > 0)
                    return Refuse(request, refusals[random.Next(refusals.Length)]);
                triesToLose = random.Next(1, ZarnHttpRequest.MaxTryCount + 1);
                losesRequest = random.Next(4) == 0;
                tell($"[{(losesRequest ? "" : "the reply to ")}{request.MsgId} lost {triesToLose} times]");
            }
        }
        if (triesToLose-- <= 0)
            return await Forward(head, body);
        if (!losesRequest)
            await Forward(head, body);
        return null;
    }

    string Refuse(OvrinWebRequest request, ErrorCode code)
    {
        tell($"[{request.MsgId} refused with {code}]");
        var web = VezNetworkManger.Web!;
        return Convert.ToBase64String(new OvrinWebResponse
        {
            MsgId = request.MsgId,
            SequenceCount = request.SequenceCount,
            ErrorCode = code,
            Data = CEncrypter.Encrypt(ByteString.Empty, web.SessionKey, web.SessionIv),
        }.ToByteArray());
    }

    async Task<string> Forward(string[] head, string? body)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        using var server = new HttpConnection(socket, default) { Patience = Timeout.InfiniteTimeSpan };
        await socket.ConnectAsync(IPEndPoint.Parse(target));
        await server.Send($"{string.Join('\n', head)}\n\n{body}");
        if (body != null)
            await server.ReadHead(); // its leave to go on
        return await server.ReadBody(await server.ReadHead());
    }
}
