using Protocol.Packets;
using Rules.Tables;
using Server.Deeds;
using Server.Login;
using Server.Web;

namespace Server.Tests;

/// <summary>
/// A server with a folder of its own that can be ended and started again, and players who talk to it by wire.
/// </summary>
sealed class TestServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    readonly Type[] families;

    /// <summary>The game's own tables; tests put others in their place.</summary>
    static TestServer()
    {
        Content.Open(CompiledContent.Find() ?? throw new DirectoryNotFoundException("\"./tool content\" has not compiled anything yet"));
        Tables.ReadAll();
        Player.Fight = static () => Calendar.Now += TimeSpan.FromMinutes(1);
    }

    public TestServer(params Type[] families)
    {
        this.families = families;
        Calendar.Now = new(2030, 1, 9, 10, 0, 0); // a Wednesday morning
        Tables.Read(Tables.Tutorial); // some tests change it
        Tables.AddTemplate(new ChannelTemplate());
        Tables.Channel.AddToCollection(new()
        {
            m_uID = 1, m_szLanguageCode = "ko", m_iChannelValue = 10, m_iChannelSum = 10, m_iMaxCount = 2,
        });
        Now = new(folder, seed: 1, families);
        Port = Now.Address.Port;
    }

    public GameServer Now { get; private set; }
    public string Folder => folder;
    public int Port { get; }

    public void Dispose()
    {
        Now.Dispose();
        Calendar.Reset();
        Directory.Delete(folder, recursive: true);
    }

    public void StartAgain()
    {
        Now.Dispose();
        Now = new(folder, seed: 1, families);
    }

    /// <summary>A player with a new hero, who is logged in.</summary>
    public Player Enter(string name, CharacterConstant kind = CharacterConstant.RESIAK) => new(Port, Now.Store.Run(() =>
    {
        var account = Now.Accounts.Create((int)PlatformCode.GUEST);
        Heroes.Add(new(Now, account, hasSession: false), kind, name);
        return account.Record.PlatformIds.Values.Single();
    }));

    /// <summary>Looks at a player's hero, or changes it by any of the server's rules.</summary>
    public T Act<T>(Player player, Func<Call, T> work) =>
        Now.Store.Run(() => work(new(Now, Now.Accounts.Find(player.Login.UserInfo.UserIdx), hasSession: true)));

    /// <inheritdoc cref="Act{T}"/>
    public void Act(Player player, Action<Call> work) => Act(player, call =>
    {
        work(call);
        return true;
    });
}
