using System.Net;
using Server.Accounts;
using Server.Chat;
using Server.Play;
using Server.Web;

namespace Server;

/// <summary>All servers that a game needs, for players on this machine.</summary>
sealed class GameServer : IDisposable
{
    readonly CancellationTokenSource stop = new();
    readonly Listener web;

    /// <param name="folder">Holds all that must last.</param>
    /// <param name="port">Where the game finds everything else; 0 lets the system choose.</param>
    /// <param name="more">Families beside those of this program.</param>
    public GameServer(string folder, int port = 0, params IEnumerable<Type> more)
    {
        Accounts = new(Path.Combine(folder, "accounts"));
        Keys = new(Path.Combine(folder, "secret"));
        Chat = new(Accounts, stop.Token);
        Play = new(Accounts, stop.Token);
        var families = typeof(GameServer).Assembly.GetTypes().Where(t => t.IsDefined(typeof(FamilyAttribute), inherit: false));
        var endpoint = new WebEndpoint(new(this, families.Concat(more)), this);
        web = new(port, socket => endpoint.Serve(socket, stop.Token), stop.Token);
    }

    public AccountStore Accounts { get; }
    public SessionKeys Keys { get; }
    public ChatServer Chat { get; }
    public PlayServer Play { get; }

    public IPEndPoint Address => web.Address;

    /// <summary>Somebody is connected.</summary>
    public bool HasGuests => web.Guests + Chat.Guests + Play.Guests > 0;

    public void Dispose()
    {
        stop.Cancel();
        web.Dispose();
        Chat.Dispose();
        Play.Dispose();
    }
}
