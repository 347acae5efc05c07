using Game.Net;
using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;

namespace Tests;

/// <summary>Asks a server as the game does, without a game around it.</summary>
public sealed class Player
{
    readonly User user = new();
    int sequence;

    Player(int port) => Port = port;

    /// <summary>Logs in.</summary>
    /// <param name="port">Where the player believes the server to be.</param>
    public Player(int port, string platformId) : this(port)
    {
        PlatformId = platformId;
        Login = Ask<LoginResponse>(MsgID.MsgLogin, new LoginRequest { PlatformId = platformId });
        user = Login.UserInfo;
    }

    public int Port { get; set; }
    public string PlatformId { get; } = "";
    public LoginResponse Login { get; } = new();

    /// <summary>Lets the time pass that a fight takes.</summary>
    public static Action? Fight { get; set; }

    /// <summary>Ends fights without that.</summary>
    public bool IsHasty { get; set; }

    /// <summary>The lesson that the next requests end along with what they ask; 0 for none.</summary>
    public int Lesson { get; set; }

    /// <summary>Somebody who has not logged in.</summary>
    public static Player Unknown(int port) => new(port);

    /// <summary>The reply, which has to be a success.</summary>
    public T Ask<T>(MsgID id, IMessage request) where T : IMessage<T>, new()
    {
        var (status, reply) = Send(id, request);
        Assert.Equal((RequestStatus.Success, ErrorCode.Ok), (status, reply?.ErrorCode));
        return Wire.Parse<T>(reply!.Data);
    }

    /// <summary>The next request goes out under the number of the last one, or of one so many before it.</summary>
    public void TakeBackNumbers(int count = 1) => sequence -= count;

    public (RequestStatus, OvrinWebResponse?) Send(MsgID id, IMessage request)
    {
        if (!IsHasty && (id is MsgID.MsgClearScenario or MsgID.MsgClearReverseStory or MsgID.MsgClearZarn or MsgID.MsgClearRaid or MsgID.MsgClearDailyInvasion
            or MsgID.MsgClearInfiniteTower or MsgID.MsgEndDuel))
            Fight?.Invoke();
        var envelope = new OvrinWebRequest { MsgId = id, SessionId = user.SessionId, UserIdx = user.UserIdx, Data = request.ToByteString(), TutorialGroup = Lesson };
        var (key, iv) = user.SessionId == "" ? default : (user.SessionKey, user.SessionIv);
        var exchange = new ZarnHttpRequest($"http://127.0.0.1:{Port}/Game/Receive", envelope, ++sequence, key, iv) { IsPacketWillBeRetransmitted = true };
        var result = exchange.Send(default).Result;
        return (result.RequestStatus, result.RequestStatus == RequestStatus.Success ? CEncrypter.Deserialize(result.Result, key, iv) : null);
    }
}
