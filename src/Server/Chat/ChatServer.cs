using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Server.Accounts;
using Server.Links;

namespace Server.Chat;

/// <summary>Brings what players say to each other. Who speaks is told by the server, never by the speaker.</summary>
sealed partial class ChatServer : IDisposable
{
    /// <summary>Tells this server from others. There is only this one.</summary>
    public const ulong Key = 1;

    readonly AccountStore accounts;
    readonly CancellationToken stop;
    readonly Listener listener;
    readonly ConcurrentDictionary<long, Person> persons = [];
    readonly ConcurrentDictionary<long, Allowance> allowances = [];
    uint lastEntity;

    public ChatServer(AccountStore accounts, int port, CancellationToken stop)
    {
        this.accounts = accounts;
        this.stop = stop;
        listener = new(port, Serve, stop);
    }

    public IPEndPoint Address => listener.Address;
    public int Guests => listener.Guests;

    /// <summary>The address as the login tells it.</summary>
    public ChattingServerConnectionInfo Information =>
        new() { ServerDns = Address.Address.ToString(), ServerPort = Address.Port };

    public void Dispose() => listener.Dispose();

    /// <summary>Sends somebody away whose player has come in elsewhere.</summary>
    public void Dismiss(long account)
    {
        if (!persons.TryRemove(account, out var person))
            return;
        person.Peer.Send(MsgID.MsgTcppvpduplicatedLogin, new DuplicatedLogin());
        person.Peer.HangUp();
    }

    async Task Serve(Socket socket)
    {
        var peer = new Peer(socket);
        Person? person = null;
        try
        {
            await peer.Listen(Take, stop);
        }
        finally
        {
            Leave(person);
        }

        void Take(Packet packet)
        {
            if (packet.Id == MsgID.MsgTcpchattingLogin)
            {
                Leave(person);
                person = Enter(peer, Wire.Parse<TCPChattingLoginRequest>(packet.Body));
            }
            else if (person != null
                && persons.GetValueOrDefault(person.Account) == person
                && allowances.GetOrAdd(person.Account, static _ => new()).Takes(packet))
                Hear(person, packet.Id, packet.Body);
        }
    }

    void Leave(Person? person)
    {
        if (person != null)
            persons.TryRemove(new(person.Account, person));
    }

    /// <summary>Lets a player into the chat. An account has one link, so an older one ends.</summary>
    Person? Enter(Peer peer, TCPChattingLoginRequest request)
    {
        if (accounts.HeroIn(request.UserId, request.SessionId) is not { } hero)
        {
            peer.Send(MsgID.MsgTcpchattingLogin, code: ErrorCode.TcpErrorWebRequest); // the client starts anew
            return null;
        }
        var channel = Channels.RoomIn(request.ServerChangeChannel) != null
            ? request.ServerChangeChannel
            : Channels.First;
        var person = new Person(peer, request.UserId) { Speaker = Speaker.Of(hero), Channel = channel };
        if (persons.TryRemove(person.Account, out var older))
            older.Peer.HangUp();
        persons[person.Account] = person;
        peer.Send(MsgID.MsgTcpchattingLogin, new TCPChattingLoginResponse
        {
            Entity = Interlocked.Increment(ref lastEntity),
            Channel = channel,
            Persons = CountIn(channel),
        });
        return person;
    }

    void Hear(Person person, MsgID id, ByteString body)
    {
        var speaker = person.Speaker;
        switch (id)
        {
            case MsgID.MsgTcpchattingInviteToParty:
                Invite(person, Wire.Parse<TCPChattingInviteToPartyRequest>(body).TargetHeroIdx);
                break;
            case MsgID.MsgPublicChatting:
                var line = Wire.Parse<PublicChatting>(body);
                if (line.ChatType == PUBLIC_CHATTING_TYPE.Ad)
                {
                    CallChannel(person, line.Message);
                    break;
                }
                Say(speaker, person.Channel, line.Message);
                KeepCompanyInChannel(person, line.Message);
                break;
            case MsgID.MsgGuildChatting when speaker.Guild != 0:
                var word = Wire.Parse<GuildChatting>(body).Message;
                SayToGuild(speaker, speaker.Guild, word);
                KeepCompanyInGuild(person, word);
                break;
            case MsgID.MsgPrivateChatting:
                Whisper(person, Wire.Parse<PrivateChattingRequest>(body));
                break;
            case MsgID.MsgChattingChannelChange:
                Move(person, Wire.Parse<ChattingChannelChange>(body));
                break;
            case MsgID.MsgChattingChangeCharacter:
                if (accounts.HeroOf(person.Account) is { } hero)
                    person.Speaker = Speaker.Of(hero);
                break;
        }
    }

    void Move(Person person, ChattingChannelChange request)
    {
        var result = MayMove(person, request.ChangeChannel);
        if (result == ErrorCode.Ok)
            person.Channel = request.ChangeChannel;
        person.Peer.Send(MsgID.MsgChattingChannelChange, request, result);
    }

    ErrorCode MayMove(Person person, int channel)
    {
        if (Channels.RoomIn(channel) is not { } room)
            return ErrorCode.TcpErrorChatMax;
        if (channel == person.Channel)
            return ErrorCode.TcpErrorChannelSame;
        return CountIn(channel) >= room ? ErrorCode.TcpErrorTargetChannelUsermax : ErrorCode.Ok;
    }

    int CountIn(int channel) => persons.Values.Count(p => p.Channel == channel);

    void SendAll(Func<Person, bool> to, MsgID id, IMessage message)
    {
        foreach (var person in persons.Values.Where(to))
            person.Peer.Send(id, message);
    }
}
