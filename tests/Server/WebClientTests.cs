using System.Diagnostics;
using Engine.Core;
using Game.App;
using Game.Net;
using Game.Net.Link;
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Protocol.Packets;

namespace Server.Tests;

/// <summary>The game's requests.</summary>
public sealed class WebClientTests : IDisposable
{
    const uint ConnectionFailure = 254010101, SessionIsOver = 299000101;

    /// <summary>A client with a few operations, some of which fail.</summary>
    sealed class TestNet : ProtoWebParser
    {
        public readonly List<string> Handled = [];

        void ResGetPvpServerDns(GetPvpServerDnsResponse reply) => Handled.Add(reply.ConnectPvpServerDNS);

        void ResBattleCondition(BattleConditionResponse reply) => Handled.Add($"{reply.BattleTag}");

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
    readonly GameClient game;
    readonly TestNet net;
    readonly Player player;

    public WebClientTests()
    {
        game = new(server, ConnectionFailure, SessionIsOver);
        net = new GameObject("Test").Add<TestNet>();
        player = server.Enter("Sina");
        GameClient.LogIn(player);
        net.SessionKey = player.Login.UserInfo.SessionKey;
        net.SessionIv = player.Login.UserInfo.SessionIv;
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    void Ask() => net.SendRequest(MsgID.MsgGetPvpServerDns, new GetPvpServerDnsRequest());

    [Fact]
    public void An_operation_that_fails_loses_no_other_reply_and_is_reported()
    {
        _ = Logger.Instance;
        net.SendRequest(MsgID.MsgExpandInventory, new ExpandInventoryRequest { ExpandCount = 10 });
        Ask();
        game.Play(() => net.Handled.Count == 2);

        Assert.Equal(["10 asked, 110 there", "127.0.0.1"], net.Handled);
        Assert.Contains("The screen is gone", game.Said);
        Assert.Contains($"Request \"{MsgID.MsgClientErrorTxt}\"", game.Said);
        Assert.DoesNotContain(VezDataManager.User.session_id, game.Said);
    }

    sealed class Waiter : EventMessageHandler
    {
        public readonly List<(MsgID, ErrorCode)> Failed = [];
        public bool IsLocked;

        public override void OnRequestFailed(MsgID id, ErrorCode code) => Failed.Add((id, code));

        public override void OnShowPreventPanel(bool isActive, bool isView, bool isLoadingIconView, bool isAlpha) =>
            IsLocked = isActive;
    }

    [Fact]
    public void A_second_press_sends_nothing_and_what_ends_without_a_result_is_told()
    {
        _ = VezProxyManager.Instance;
        var waiter = new GameObject("Screen").Add<Waiter>();
        Ask();
        Ask();
        net.SendRequest(MsgID.MsgSellMaterial, new GetPvpServerDnsRequest());
        game.Play(() => !net.IsExchanging);
        Ask();
        net.WebLogOut(false);

        Assert.Single(net.Handled);
        Assert.Equal([(MsgID.MsgSellMaterial, ErrorCode.NotExsitsUseridx), (MsgID.MsgGetPvpServerDns, ErrorCode.Unknown)], waiter.Failed);
    }

    [Fact]
    public void A_notice_that_comes_in_the_place_of_an_answer_is_taken_up_under_any_status()
    {
        _ = VezProxyManager.Instance;
        var waiter = new GameObject("Screen").Add<Waiter>();
        var notice = Convert.ToBase64String(new OvrinWebResponse
        {
            MsgId = MsgID.MsgBattleCondition,
            Data = CEncrypter.Encrypt(new BattleConditionResponse { BattleTag = BATTLE_RESET_TAG.BrtFive }.ToByteString(), net.SessionKey,
                net.SessionIv),
        }.ToByteArray());
        using var stop = new CancellationTokenSource();
        using var other = new Listener(0, async socket =>
        {
            using var connection = new HttpConnection(socket, stop.Token) { Patience = TimeSpan.FromSeconds(20) };
            var head = await connection.ReadHead();
            await connection.Send("HTTP/1.1 100 Continue\r\n\r\n");
            await connection.ReadBody(head);
            await connection.Send($"HTTP/1.1 503 Busy\r\nContent-Length: {notice.Length}\r\n\r\n{notice}");
        }, stop.Token);
        var service = QRVUtility.QRVSetting;
        service.UseQRV = false;
        service.InnerQAServer = false;
        service.QAWebHost = $"{other.Address}";
        Ask();
        game.Play(() => !net.IsExchanging);

        Assert.Equal(["BrtFive"], net.Handled);
        Assert.Equal([(MsgID.MsgGetPvpServerDns, ErrorCode.Unknown)], waiter.Failed);
    }

    [Fact]
    public void A_server_that_is_back_within_seconds_is_not_missed()
    {
        server.Now.Dispose();
        Ask();
        var asked = Stopwatch.StartNew();
        game.Play(() => asked.Elapsed.TotalSeconds > 1);
        Assert.Empty(net.Handled);
        server.StartAgain();
        game.Play(() => net.Handled.Count == 1);
        Assert.DoesNotContain($"Text {ConnectionFailure}", game.Said);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_login_that_names_no_chat_server_leaves_it_to_the_service_information(bool namesChat)
    {
        if (!namesChat)
        {
            QRVUtility.QRVSetting = new() { QAWebHost = QRVUtility.QRVSetting.WebServerDNS };
            ClientNet.ChattingServerTCPPort = server.Now.Chat.Address.Port;
        }
        ClientNet.ChattingServerURI = "";
        BaseTCPNet.ConnectChatServer(0, "");
        game.Play(() => Session.Chatting.TCPConnected);
        Session.Chatting.TcpClose();
    }

    [Fact]
    public void A_player_whose_session_is_over_is_told_so()
    {
        _ = new Player(server.Port, player.PlatformId);
        Ask();
        game.Play(() => game.Said.Contains($"Text {SessionIsOver}"));

        Assert.Empty(net.Handled);
    }

    [Fact]
    public void Who_asks_for_something_waits_also_if_a_fade_has_freed_him_from_what_is_still_under_way()
    {
        _ = VezProxyManager.Instance;
        var waiter = new GameObject("Screen").Add<Waiter>();
        Ask();
        game.Play(() => waiter.IsLocked);
        VezProxyManager.GetGameProxy()!.LockUI(false, true, true, false);
        net.SendRequest(MsgID.MsgExpandInventory, new ExpandInventoryRequest { ExpandCount = 10 });
        Assert.True(waiter.IsLocked);

        game.Play(() => net.Handled.Count == 2);
        Assert.False(waiter.IsLocked);
    }

    [Fact]
    public void Who_is_signed_out_during_a_request_can_act_again()
    {
        Ask();
        game.Play(() => ClientNet.IsLockView);
        net.WebLogOut(true);

        Assert.False(ClientNet.IsLockView);
    }
}
