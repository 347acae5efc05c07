using Engine.Assets;
using Game.App;
using Game.Net;
using Game.Tables;
using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Server.Web;

namespace Server.Tests;

/// <summary>A server with a folder of its own that can be ended and started again, and players who talk to it by wire.</summary>
sealed class TestServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    readonly Type[] families;

    /// <summary>The game's own tables; tests put others in their place.</summary>
    static TestServer()
    {
        Content.Open(CompiledContent.Find() ?? throw new DirectoryNotFoundException("\"./tool content\" has not compiled anything yet"));
        VezTemplateManager.ReadAll();
    }

    public TestServer(params Type[] families)
    {
        this.families = families;
        VezTemplateManager.AddTemplate(new ChannelTemplate());
        VezTemplateManager.Channel.AddToCollection(new() { m_uID = 1, m_szLanguageCode = "ko", m_iChannelValue = 10, m_iChannelSum = 10, m_iMaxCount = 2 });
        Now = new(folder, families);
        Port = Now.Address.Port;
    }

    public GameServer Now { get; private set; }
    public int Port { get; }

    public void Dispose()
    {
        Now.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    public void StartAgain()
    {
        Now.Dispose();
        Now = new(folder, families);
    }

    /// <summary>A player with a hero, who is logged in.</summary>
    public Player Enter(string name)
    {
        var account = Now.Accounts.Create((int)PlatformCode.GUEST);
        account.User.HeroList.Add(new Hero { HeroIdx = Now.Accounts.NextIndex(), HeroId = 1, Nickname = name });
        account.User.ActiveHeroIdx = account.User.HeroList[0].HeroIdx;
        Now.Accounts.Save(account);
        return new(Port, account.Record.PlatformIds.Values.Single());
    }
}
