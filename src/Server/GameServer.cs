using System.Net;
using Server.Accounts;
using Server.Chat;
using Server.Play;
using Server.Web;

namespace Server;

/// <summary>
/// All servers that a game needs, for players on this machine. Started again, they are found where they were, if nobody
/// else has taken the place.
/// </summary>
sealed class GameServer : IDisposable
{
    readonly CancellationTokenSource stop = new();
    readonly Listener web;

    /// <param name="folder">Holds all that must last.</param>
    /// <param name="more">Families beside those of this program.</param>
    public GameServer(string folder, params IEnumerable<Type> more)
    {
        Letters = Path.Combine(folder, "letters");
        Accounts = new(Path.Combine(folder, "accounts"));
        Keys = new(Path.Combine(folder, "secret"));
        var ports = Ports.Read(folder);
        Chat = new(Accounts, ports.Chat, stop.Token);
        Play = new(Accounts, ports.Play, stop.Token);
        var families = typeof(GameServer).Assembly.GetTypes().Where(t => t.IsDefined(typeof(FamilyAttribute), inherit: false));
        var endpoint = new WebEndpoint(new(this, families.Concat(more)), this);
        web = new(ports.Web, socket => endpoint.Serve(socket, stop.Token), stop.Token);
        new Ports(Address.Port, Chat.Address.Port, Play.Address.Port).Write(folder);
    }

    /// <summary>The folder for what players write to whoever runs this server.</summary>
    public string Letters { get; }

    /// <summary>Players may give themselves gold, levels and gear through the console.</summary>
    public bool TakesCheats { get; set; } = Environment.GetEnvironmentVariable("ZARN_CHEATS") == "1";

    public AccountStore Accounts { get; }
    public SessionKeys Keys { get; }
    public ChatServer Chat { get; }
    public PlayServer Play { get; }

    /// <summary>Where the game finds everything else.</summary>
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
