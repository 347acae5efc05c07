using Game.App;
using Game.Net.Link;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Tables;

namespace Game.Tests.Net;

public sealed class ServerTroubleTests : IDisposable
{
    const uint NoConnection = 254010101;

    readonly GameFixture game = new();
    readonly PretendedServer server = new();

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    void Begin()
    {
        game.PlayToTitle();
        TableRows.Fill(Tables.String, new StringContext { m_uID = NoConnection, m_szData = "No connection" });
    }

    [Fact]
    public void A_reply_that_nothing_takes_up_stops_nobody()
    {
        Begin();
        server.AnswersUnder = MsgID.MsgFindPlatformId;
        VezNetworkManger.Web!.ReqQuestRemainSec();
        VezNetworkManger.Web.ReqRefreshGoods(MoneyType.STAMINA);

        Assert.True(game.PlayUntil(() =>
        {
            Thread.Sleep(1);
            return server.Asked.Any(request => request.MsgId == MsgID.MsgRefreshGoods)
                && !VezNetworkManger.Web.IsExchanging;
        }));
        Assert.Equal("", GameFixture.Dialog);
    }

    /// <summary>Only a server can say that it doesn't keep it.</summary>
    [Fact]
    public void A_line_that_is_down_is_told_when_the_reverse_story_is_asked_for()
    {
        server.Information = """{"Code":"0","Url":{"zones":[{"zName":"web","zServer":"255.255.255.255:1"}]}}""";
        Begin();
        VezNetworkManger.Web!.ReqReverseStoryInfo();

        Assert.True(game.PlayUntil(() => GameFixture.Dialog == "No connection"));
    }

    /// <summary>Also for somebody who has given his search up, and is told nothing.</summary>
    [Fact]
    public void A_play_server_that_is_not_there_leaves_no_screen_locked()
    {
        Begin();
        var panel = VezUIManager.Instance.GetMainUI<BaseMainUI>()!.m_goPreventPanel;
        VezProxyManager.GetGameProxy()!.LockUI(true, true, true, false);
        Assert.True(panel.ActiveSelf);
        BaseTCPNet.ConnectGameServer(1, "127.0.0.1", 1);

        Assert.True(game.PlayUntil(() =>
        {
            Thread.Sleep(1);
            return !panel.ActiveSelf;
        }));
        Assert.Equal("", GameFixture.Dialog);
    }
}
