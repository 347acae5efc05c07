using Engine.Core;
using Game.App;
using Game.Net;
using Game.Tables;
using Ovrin2Protocol;
using OvrinProtocol;

namespace Server.Tests;

/// <summary>The game's own client against the server.</summary>
public sealed class WebClientTests : IDisposable
{
    const uint ConnectionFailure = 254010101, SessionIsOver = 299000101;

    /// <summary>A client with a few operations, some of which fail.</summary>
    sealed class TestNet : ProtoWebParser
    {
        public readonly List<string> Handled = [];

        void ResGetPvpServerDns(GetPvpServerDnsResponse reply) => Handled.Add(reply.ConnectPvpServerDNS);

        void ResExpandInventory(ExpandInventoryResponse reply, ExpandInventoryRequest? request)
        {
            Handled.Add($"{request?.ExpandCount} asked, {reply.InventorySizeCurrent} there");
            throw new InvalidOperationException("The screen is gone");
        }
    }

    static class Inventory
    {
        public static ExpandInventoryResponse Expand(Web.Call call, ExpandInventoryRequest request) =>
            new() { InventorySizeCurrent = 100 + request.ExpandCount };
    }

    readonly TestServer server = new(typeof(Inventory));
    readonly World world = new();
    readonly TestNet net = new GameObject("Web").Add<TestNet>();
    readonly TextWriter console = Console.Error;
    readonly StringWriter log = new();

    public WebClientTests()
    {
        Console.SetError(TextWriter.Synchronized(log));
        Log.Shown = Engine.Core.LogLevel.Info;
        VezTemplateManager.AddTemplate(new StringTemplate());
        foreach (var text in new[] { ConnectionFailure, SessionIsOver })
            VezTemplateManager.String.AddToCollection(new() { m_uID = text, m_szData = $"Text {text}" });
        QRVUtility.QRVSetting.UseQRV = true;
        QRVUtility.QRVSetting.QRV_URL = $"http://{server.Now.Address}/API/GetServiceInfo.aspx";
        var asked = new GameObject("Asks").Add<TestNet>().StartRoutine(QRVUtility.RunQRVProcess());
        Play(() => asked.IsDone);
        LogIn(server.Enter("Sina"));
    }

    public void Dispose()
    {
        Console.SetError(console);
        Log.Shown = Engine.Core.LogLevel.Error;
        world.Dispose();
        server.Dispose();
    }

    void LogIn(Player player)
    {
        var user = player.Login.UserInfo;
        (VezDataManager.User.session_id, VezDataManager.User.user_idx) = (user.SessionId, user.UserIdx);
        (net.SessionKey, net.SessionIv) = (user.SessionKey, user.SessionIv);
    }

    void Play(Func<bool> until) => Assert.True(SpinWait.SpinUntil(() =>
    {
        world.Step(1 / 30f);
        return until();
    }, TimeSpan.FromSeconds(20)), "nothing happens: " + log);

    void Ask() => net.SendRequest(MsgID.MsgGetPvpServerDns, new GetPvpServerDnsRequest());

    [Fact]
    public void An_operation_that_fails_loses_no_other_reply()
    {
        net.SendRequest(MsgID.MsgExpandInventory, new ExpandInventoryRequest { ExpandCount = 10 });
        Ask();
        Play(() => net.Handled.Count == 2);

        Assert.Equal(["10 asked, 110 there", "127.0.0.1"], net.Handled);
        Assert.Contains("The screen is gone", log.ToString());
        Assert.DoesNotContain(VezDataManager.User.session_id, log.ToString());
    }

    [Fact]
    public void A_server_that_dies_is_told_after_three_tries_and_when_it_is_back_the_game_goes_on()
    {
        server.Now.Dispose();
        Ask();
        Play(() => log.ToString().Contains($"Text {ConnectionFailure}"));
        server.StartAgain();
        Ask();
        Play(() => net.Handled.Count == 1);
    }

    [Fact]
    public void A_player_whose_session_is_over_is_told_so()
    {
        var id = server.Now.Accounts.Find(VezDataManager.User.user_idx)!.Record.PlatformIds.Values.Single();
        _ = new Player(server.Port, id);
        Ask();
        Play(() => log.ToString().Contains($"Text {SessionIsOver}"));

        Assert.Empty(net.Handled);
    }
}
