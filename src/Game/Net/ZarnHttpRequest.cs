using System.Diagnostics;
using System.Net.Sockets;
using Google.Protobuf;
using OvrinProtocol;
using Protocol.Packets;

namespace Game.Net;

/// <summary>
/// One queued web request. From the second try on it travels inside a MsgRetry, by which the server knows that it may
/// have carried it out already.
/// </summary>
public sealed class ZarnHttpRequest
{
    public const int MaxTryCount = 3;
    const int TimeOutMiliSec = 5_000, TimeOutMiliSec_Purchase = 15_000;

    // A server that has gone down is back within seconds. Until then it refuses connections, which is no failed try.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(6), untilNextKnock = TimeSpan.FromSeconds(0.25);

    readonly string url;
    readonly OvrinWebRequest request;
    readonly ByteString? sessionKey, sessionIv;
    int tries;

    /// <param name="url">A bad one makes the request fail when its turn comes.</param>
    public ZarnHttpRequest(string url, OvrinWebRequest request, int sequenceCount,
        ByteString? sessionKey, ByteString? sessionIv)
    {
        this.url = url;
        this.request = request;
        this.sessionKey = sessionKey;
        this.sessionIv = sessionIv;
        request.SequenceCount = sequenceCount;
    }

    /// <summary>Tints the panel that blocks input while the request is out.</summary>
    public bool IsLockView { get; init; }

    public bool IsLoadingIconView { get; init; }

    public bool IsForChatting { get; init; }

    /// <summary>The request is tried again when the connection fails.</summary>
    public bool IsPacketWillBeRetransmitted { get; init; }

    public RequestStatus RequestStatus { get; private set; }

    public MsgID Id => request.MsgId;

    public bool AsksTheSameAs(OvrinWebRequest other) => request.MsgId == other.MsgId && request.Data.Equals(other.Data);

    /// <summary>
    /// Some tries, one after another. What goes wrong is told by the result; then it can be called again, and the
    /// server knows the request.
    /// </summary>
    public async Task<ZarnHttpResult> Send(CancellationToken stop)
    {
        RequestStatus = IsPacketWillBeRetransmitted ? RequestStatus.Continue : RequestStatus.NoRetryContinue;
        var text = "";
        var last = tries + MaxTryCount;
        var start = Stopwatch.GetTimestamp();
        var isTurnedAway = false;
        while (RequestStatus is RequestStatus.Continue or RequestStatus.NoRetryContinue)
        {
            try
            {
                text = await TavolenHttpRequest.Post(url, SendPacketBytes(++tries), ReceiveTimeOut, stop);
                RequestStatus = RequestStatus.Success;
            }
            catch (Exception e) when (IsPassing(e))
            {
                isTurnedAway = e is SocketException { SocketErrorCode: SocketError.ConnectionReset };
                if (RequestStatus == RequestStatus.NoRetryContinue)
                    break;
                if (e is SocketException { SocketErrorCode: SocketError.ConnectionRefused }
                    && Stopwatch.GetElapsedTime(start) < patience)
                {
                    tries--;
                    await Task.Delay(untilNextKnock, stop);
                }
                else if (tries == last)
                {
                    RequestStatus = RequestStatus.Failed;
                }
            }
            catch (Exception e)
            {
                text = e.ToString();
                RequestStatus = RequestStatus.Exception;
                isTurnedAway = e is InvalidDataException;
            }
        }
        return new(request, text, RequestStatus, isTurnedAway);
    }

    static bool IsPassing(Exception e) => e is TimeoutException or SocketException
    {
        SocketErrorCode: SocketError.ConnectionReset or SocketError.ConnectionAborted or SocketError.Shutdown or
            SocketError.TimedOut or SocketError.ConnectionRefused,
    };

    TimeSpan ReceiveTimeOut => TimeSpan.FromMilliseconds(request.MsgId switch
    {
        MsgID.MsgEnterPurchaseShop or MsgID.MsgPurchaseShop or MsgID.MsgRequireSubscriptionProduct => TimeOutMiliSec_Purchase,
        _ => TimeOutMiliSec,
    });

    byte[] SendPacketBytes(int number)
    {
        var envelope = request.Clone(); // the queued one stays readable for the reply's handler
        var (key, iv) = CEncrypter.BringsItsKey(envelope.MsgId) ? default : (sessionKey, sessionIv);
        var body = CEncrypter.Serialize(envelope, key, iv);
        if (number == 1)
            return body;
        envelope.Data = new RetryRequest { Req = envelope }.ToByteString();
        envelope.MsgId = MsgID.MsgRetry;
        return CEncrypter.Serialize(envelope, null, null);
    }
}
