using System.Net;
using Server.Accounts;
using Server.Chat;
using Server.MadeUp;
using Server.Play;
using Server.Storage;
using Server.Web;

namespace Server;

/// <summary>
/// All servers that a game needs, for players on this machine. Started again, they
/// are found where they were, if nobody else has taken the place.
/// </summary>
sealed class GameServer : IDisposable
{
    readonly CancellationTokenSource stop = new();
    readonly Listener web;

    /// <param name="folder">Holds all that must last.</param>
    /// <param name="more">Families beside those of this program.</param>
    public GameServer(string folder, params IEnumerable<Type> more) : this(folder, null, more)
    {
    }

    /// <param name="seed">With the same one, the same requests have the same luck.</param>
    public GameServer(string folder, int? seed, params IEnumerable<Type> more)
    {
        Letters = Path.Combine(folder, "letters");
        Random = seed is { } number ? new(number) : new();
        Store = new(folder);
        AccountFiles.TakeOver(Path.Combine(folder, "accounts"), Store);
        Keys = new(Path.Combine(folder, "secret"));
        Store.Run(() => MadeUpPlayers.Gather(this));
        Act(static call => call.Pass(Moment.Start));
        var ports = Ports.Read(folder);
        Chat = new(Accounts, ports.Chat, stop.Token);
        Chat.Play = Play = new(this, ports.Play, stop.Token);
        var families = typeof(GameServer).Assembly
            .GetTypes()
            .Where(t => t.IsDefined(typeof(FamilyAttribute), inherit: false));
        var endpoint = new WebEndpoint(new(this, families.Concat(more)), this);
        web = new(ports.Web, socket => endpoint.Serve(socket, stop.Token), stop.Token);
        new Ports(Address.Port, Chat.Address.Port, Play.Address.Port).Write(folder);
    }

    /// <summary>The folder for what players write to whoever runs this server.</summary>
    public string Letters { get; }

    /// <summary>Players may give themselves gold, levels and gear through the console.</summary>
    public bool TakesCheats { get; set; } = Environment.GetEnvironmentVariable("ZARN_CHEATS") == "1";

    /// <summary>All chances of the game are thrown with it, within transactions only.</summary>
    public Random Random { get; set; }

    public Store Store { get; }
    public AccountStore Accounts => Store.Accounts;
    public SessionKeys Keys { get; }
    public ChatServer Chat { get; }
    public PlayServer Play { get; }

    /// <summary>The one address that a game has to know: there it asks for the others.</summary>
    public IPEndPoint Address => web.Address;

    /// <summary>Whether anybody is connected.</summary>
    public bool HasGuests => web.Guests + Chat.Guests + Play.Guests > 0;

    /// <summary>
    /// A transaction that no web request has begun. Its call has no
    /// account: <see cref="Call.For(long)"/> leads to any hero.
    /// </summary>
    public T Act<T>(Func<Call, T> work) => Store.Run(() => work(new(this, null, hasSession: false)));

    /// <inheritdoc cref="Act{T}"/>
    public void Act(Action<Call> work) => Store.Run(() => work(new(this, null, hasSession: false)));

    public void Dispose()
    {
        stop.Cancel();
        web.Dispose();
        Chat.Dispose();
        Play.Dispose();
        Store.Dispose();
    }
}
