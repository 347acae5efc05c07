using System.Collections.Concurrent;
using System.Net;
using System.Text;
using Game.App;
using Google.Protobuf;
using OvrinProtocol;
using Protocol.Packets;

namespace Game.Tests.Net;

/// <summary>A service that answers what a test tells it, and remembers what it was asked.</summary>
sealed class PretendedServer : IDisposable
{
    readonly HttpListener listener;
    readonly ConcurrentDictionary<MsgID, ConcurrentQueue<(ErrorCode Code, ByteString Data)>> replies = [];

    /// <summary>What the service information says.</summary>
    public string Information { get; set; }

    public ConcurrentQueue<OvrinWebRequest> Asked { get; } = [];

    /// <summary>In place of the number that was asked.</summary>
    public MsgID? AnswersUnder { get; set; }

    public PretendedServer()
    {
        (listener, var address) = Web.Listen();
        Information = """{"Code":"0","Url":{"zones":[{"zName":"web","zServer":"ADDRESS"}]}}""".Replace("ADDRESS", address);
        QRVUtility.QRVSetting.Ask(address);
        _ = Serve();
    }

    public void Dispose()
    {
        listener.Close();
        QRVUtility.QRVSetting.UseQRV = false;
    }

    /// <summary>Replies to the same message go out in this order, and the last one again and again.</summary>
    public void Reply(MsgID to, ErrorCode code, IMessage? data = null) =>
        replies.GetOrAdd(to, _ => []).Enqueue((code, data?.ToByteString() ?? ByteString.Empty));

    /// <summary>Success, with what may be no message at all.</summary>
    public void ReplyWithBytes(MsgID to, byte[] data) =>
        replies.GetOrAdd(to, _ => []).Enqueue((ErrorCode.Ok, ByteString.CopyFrom(data)));

    public T Last<T>(MsgID id) where T : IMessage<T>, new() =>
        new MessageParser<T>(() => new()).ParseFrom(Asked.Last(request => request.MsgId == id).Data);

    async Task Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext call;
            try
            {
                call = await listener.GetContextAsync();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            using var body = new StreamReader(call.Request.InputStream);
            var answer = call.Request.HttpMethod == "GET" ? Information : Answer(await body.ReadToEndAsync());
            call.Response.Close(Encoding.UTF8.GetBytes(answer), willBlock: true);
        }
    }

    string Answer(string text)
    {
        var request = OvrinWebRequest.Parser.ParseFrom(Convert.FromBase64String(text));
        if (request.MsgId == MsgID.MsgRetry)
            request = RetryRequest.Parser.ParseFrom(CEncrypter.Decrypt(request.Data, null, null)).Req;
        request.Data = CEncrypter.Decrypt(request.Data, null, null);
        Asked.Enqueue(request);
        var code = ErrorCode.Ok;
        var data = ByteString.Empty;
        if (replies.TryGetValue(request.MsgId, out var known) && known.TryPeek(out var next))
        {
            (code, data) = next;
            if (known.Count > 1)
                known.TryDequeue(out _);
        }
        var response = new OvrinWebResponse
        {
            MsgId = AnswersUnder ?? request.MsgId,
            ErrorCode = code,
            Data = CEncrypter.Encrypt(data, null, null),
        };
        return Convert.ToBase64String(response.ToByteArray());
    }
}
