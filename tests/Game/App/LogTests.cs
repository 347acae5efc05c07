using System.Net;
using System.Net.Sockets;
using Engine.Core;
using Game.App;
using Rules.Failures;
using Rules.Tables;
using LogLevel = Base.LogLevel;

namespace Game.Tests;

public class LogTests
{
    readonly World world = new();

    sealed class Listener : ILogObserver
    {
        public readonly List<LogItemInfo> Items = [];

        public void OnEvent(Logger logger, LogItemInfo info) => Items.Add(info);
    }

    static Listener Listen(LogDistributeLevelType level)
    {
        var logger = ComponentFactory.AddChildComponent<Logger>();
        logger.LogDistributeLevel = level;
        var listener = new Listener();
        logger.ConnectObserver(listener);
        return listener;
    }

    [Theory]
    [InlineData(LogDistributeLevelType.Disabled, "")]
    [InlineData(LogDistributeLevelType.Simple, "Debug Warning Info Command Packet")]
    [InlineData(LogDistributeLevelType.FullLog, "Debug Warning Info Command Packet")]
    [InlineData(LogDistributeLevelType.CriticalOnly, "Error")]
    public void The_level_decides_which_lines_reach_observers(LogDistributeLevelType level, string expected)
    {
        var listener = Listen(level);

        VezLogManager.Debug("a");
        VezLogManager.Warning("b");
        VezLogManager.Error("c");
        VezLogManager.Info("d");
        VezLogManager.Command("e");
        VezLogManager.Protobuf(OvrinProtocol.MsgID.MsgLogin, isReq: true, Game.Net.ClientNet.WebServerURI);
        var other = new Thread(() => VezLogManager.Info("observers are not made for other threads"));
        other.Start();
        other.Join();

        Assert.Equal(expected, string.Join(' ', listener.Items.Select(i => i.Level)));
        Log.Error("the engine's own always do");
        Assert.Equal(LogLevel.Error, listener.Items[^1].Level);
    }

    [Theory]
    [InlineData("{0} of {1}", new object[] { 1, 2 }, "1 of 2")]
    [InlineData("{0} of {1}", new object[] { 1 }, "{0} of {1}")]
    [InlineData("{0}", new object[] { }, "{0}")]
    public void A_text_that_does_not_fit_its_values_is_logged_as_it_stands(string format, object[] values, string expected)
    {
        var listener = Listen(LogDistributeLevelType.Simple);

        VezLogManager.Info(format, values);

        Assert.Equal(expected, listener.Items[0].Log);
    }

    [Fact]
    public void A_full_log_tells_the_place()
    {
        var listener = Listen(LogDistributeLevelType.FullLog);

        VezLogManager.Info("here");

        Assert.Contains($"method={nameof(A_full_log_tells_the_place)}, file=LogTests.cs", listener.Items[0].StackTrace);
    }

    [Fact]
    public void An_exception_ends_the_game_half_a_second_later_even_in_a_pause()
    {
        Listen(LogDistributeLevelType.Disabled);
        Time.Scale = 0;

        Log.Exception(new TemplateException.ContextNotExist(7, eTemplateType.eItemRune), "test");

        world.Play(0.4f);
        Assert.False(world.IsQuitting);
        world.Play(0.2f);
        Assert.True(world.IsQuitting);
    }

    [Fact]
    public async Task A_mail_server_that_offers_no_encryption_hears_neither_password_nor_report()
    {
        var end = TestContext.Current.CancellationToken;
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var mailbox = new Uri($"smtp://me:secret@{server.LocalEndpoint}");
        var sending = SendEmail.Send(new(mailbox, "me@here.example", ["me@here.example"], "Error Report!", "report"));

        using var client = await server.AcceptTcpClientAsync(end);
        using var lines = new StreamReader(client.GetStream());
        await client.GetStream().WriteAsync("220 hello\r\n"u8.ToArray(), end);
        Assert.StartsWith("EHLO", await lines.ReadLineAsync(end));
        await client.GetStream().WriteAsync("250-here\r\n250 AUTH LOGIN\r\n"u8.ToArray(), end);
        await sending; // and it throws at nobody

        Assert.DoesNotContain("AUTH", await lines.ReadToEndAsync(end));
    }
}
