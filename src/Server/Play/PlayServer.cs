using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Server.Links;

namespace Server.Play;

/// <summary>
/// Lets players in who want to fight with or against each other, and
/// keeps the time of their rooms. One thing happens at a time.
/// </summary>
sealed class PlayServer : IDisposable
{
    /// <summary>Tells this server from others. There is only this one.</summary>
    public const ulong Key = 1;

    static readonly TimeSpan step = TimeSpan.FromSeconds(Room.Step);

    readonly GameServer server;
    readonly CancellationToken stop;
    readonly Lock gate = new();
    readonly Dictionary<uint, Guest> guests = [];
    readonly Listener listener;
    readonly SideChannel side;
    readonly Matchmaker matchmaker;
    readonly PeriodicTimer timer = new(Timeout.InfiniteTimeSpan);
    bool isResting = true;

    public PlayServer(GameServer server, int port, CancellationToken stop)
    {
        this.server = server;
        this.stop = stop;
        side = new(TakeDatagram, stop);
        matchmaker = new(server, side.Port);
        listener = new(port, Serve, stop);
        _ = Task.Run(KeepTime);
    }

    public IPEndPoint Address => listener.Address;
    public int Guests => listener.Guests;

    /// <summary>Ends the server. Nothing is going on in any room when this returns.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            side.Dispose();
            timer.Dispose();
        }
        listener.Dispose();
    }

    /// <inheritdoc cref="Parties.Invite"/>
    public Ovrin2Protocol.TCPChattingInviteToPartyResponse? Invite(long heroIdx, long? targetIdx)
    {
        lock (gate)
        {
            if (stop.IsCancellationRequested || matchmaker.Parties.Invite(heroIdx, targetIdx) is not { } invitation)
                return null;
            invitation.ServerKey = Key;
            invitation.ServerDns = Address.Address.ToString();
            invitation.ServerPort = Address.Port;
            return invitation;
        }
    }

    async Task KeepTime()
    {
        var last = Stopwatch.GetTimestamp();
        while (await timer.WaitForNextTickAsync(stop))
        {
            Alone(() => matchmaker.Tick((float)Math.Min(Stopwatch.GetElapsedTime(last).TotalSeconds, 5 * Room.Step)));
            last = Stopwatch.GetTimestamp();
        }
    }

    /// <summary>
    /// What goes wrong for one doesn't stop the others. Time passes only while somebody waits for a match or is in one.
    /// </summary>
    void Alone(Action work)
    {
        lock (gate)
        {
            if (stop.IsCancellationRequested)
                return;
            try
            {
                work();
            }
            catch (Exception e) when (e is not Google.Protobuf.InvalidProtocolBufferException)
            {
                Log.Exception(e, "The play server");
            }
            if (isResting == matchmaker.IsIdle)
                return;
            isResting = matchmaker.IsIdle;
            timer.Period = isResting ? Timeout.InfiniteTimeSpan : step;
        }
    }

    async Task Serve(Socket socket)
    {
        var peer = new Peer(socket);
        Guest? guest = null;
        try
        {
            await peer.Listen(packet => Alone(() =>
            {
                if (packet.Id == MsgID.MsgTcppvplogin)
                    guest ??= Enter(peer, Wire.Parse<TCPPVPLoginRequest>(packet.Body));
                else if (guest != null
                    && (packet.Number == 0 || guest.IsNew(packet.Number))) // datagrams that were given up come this way
                    Hear(guest, packet);
            }), stop);
        }
        finally
        {
            Alone(() => SeeOff(guest));
        }
    }

    Guest? Enter(Peer peer, TCPPVPLoginRequest request)
    {
        if (server.Accounts.HeroIn(request.UserIdx, request.SessionId) is not { } hero)
        {
            peer.Send(MsgID.MsgTcppvplogin, code: ErrorCode.TcpErrorWebRequest); // the client starts anew
            return null;
        }
        Dismiss(server.Act(call => call.For(hero.HeroIdx)!.User.HeroList.Select(own => own.HeroIdx).ToList()));
        uint entity;
        do
            entity = (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);
        while (guests.ContainsKey(entity));
        var guest = guests[entity] = new(entity, hero.HeroIdx, peer.Send) { HangUp = peer.HangUp };
        guest.Send(MsgID.MsgTcppvplogin, new TCPPVPLoginResponse
        {
            Entity = guest.Entity, SessionId = request.SessionId,
        });
        return guest;
    }

    void SeeOff(Guest? guest)
    {
        if (guest == null || !guests.Remove(guest.Entity))
            return;
        matchmaker.Forget(guest);
        guest.HangUp?.Invoke();
    }

    /// <summary>Sends a player away who has come in elsewhere, with whichever of his heroes he was here.</summary>
    public void Dismiss(IEnumerable<long> heroes) =>
        Alone(() => guests.Values.Where(guest => heroes.Contains(guest.HeroIdx)).ToList().ForEach(SeeOff));

    /// <summary>Takes what a guest sends. Who was seen off may still have something on the way.</summary>
    void Hear(Guest guest, Packet packet)
    {
        if (guests.ContainsKey(guest.Entity) && guest.Allowance.Takes(packet))
            matchmaker.Take(guest, packet);
    }

    /// <summary>
    /// The first login says where a guest's datagrams come from; others that use its number are not heard.
    /// </summary>
    void TakeDatagram(Packet packet, IPEndPoint from) => Alone(() =>
    {
        if (guests.GetValueOrDefault(packet.Entity) is not { Room: not null } guest)
            return;
        if (packet.Id == MsgID.MsgUdppvplogin && guest.SideAddress == null)
            guest.OpenSide(from, (id, message) => side.Send(id, message, from));
        if (!from.Equals(guest.SideAddress))
            return;
        side.Acknowledge(packet, from);
        if (guest.IsNew(packet.Number) && packet.Id == MsgID.MsgUdppvproomMove)
            Hear(guest, packet);
    });
}
