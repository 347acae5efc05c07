using System.Net;
using Google.Protobuf;
using OvrinProtocol;
using Protocol.Packets;
using Server.Chat;

namespace Server.Play;

/// <summary>A player who has logged in on the play link.</summary>
sealed class Guest(uint entity, long heroIdx, Action<MsgID, IMessage?, ErrorCode> send)
{
    const int NumbersKept = 1024;

    readonly SortedSet<uint> numbers = [];
    Action<MsgID, IMessage>? sendQuickly;

    /// <summary>A number that only its own game knows: whoever names it opens the side channel.</summary>
    public uint Entity => entity;

    /// <summary>Far more than a game reports of a fight. A flood would cut off those to whom it is passed on.</summary>
    public Allowance Allowance { get; } = new(Packet.LongestSize, mostAtOnce: 300, perSecond: 100);

    /// <summary>Ends the player's link.</summary>
    public Action? HangUp { get; init; }
    public long HeroIdx => heroIdx;
    public IPEndPoint? SideAddress { get; private set; }

    /// <summary>Where the player fights; null outside. With each room the side channel is opened anew.</summary>
    public Room? Room
    {
        get;
        set
        {
            field = value;
            SideAddress = null;
            sendQuickly = null;
            numbers.Clear();
        }
    }

    public void Send(MsgID id, IMessage? message = null, ErrorCode code = ErrorCode.Ok) => send(id, message, code);

    /// <summary>Sends something by the side channel, or like anything else while that is shut.</summary>
    public void SendQuickly(MsgID id, IMessage message)
    {
        if (sendQuickly != null)
            sendQuickly(id, message);
        else
            Send(id, message);
    }

    public void OpenSide(IPEndPoint address, Action<MsgID, IMessage> sender)
    {
        SideAddress = address;
        sendQuickly = sender;
        Send(MsgID.MsgUdppvplogin);
    }

    /// <summary>Whether no datagram with that number has come before.</summary>
    public bool IsNew(uint number)
    {
        if (numbers.Count == NumbersKept)
            numbers.Remove(numbers.Min);
        return numbers.Add(number);
    }
}
