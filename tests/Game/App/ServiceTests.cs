using System.Net;
using System.Text;
using Game.App;
using Game.DevTools;
using Game.Tests.Net;

namespace Game.Tests;

/// <summary>What the game does with the answers of the service information.</summary>
public sealed class ServiceTests : IDisposable
{
    readonly HttpListener server;
    readonly string address;
    readonly GameFixture game = new(("BuildInfo.json", """{"BuildUID":"77"}"""));

    public ServiceTests()
    {
        (server, address) = Web.Listen();
        QRVUtility.QRVSetting.Ask(address);
    }

    public void Dispose()
    {
        server.Close();
        QRVUtility.QRVSetting = QRVSetting.Load();
        game.Dispose();
    }

    /// <summary>Ends with what was asked for.</summary>
    async Task<string?> Answer(string text)
    {
        var question = await server.GetContextAsync();
        var path = question.Request.RawUrl;
        question.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: true);
        return path;
    }

    const string Open = """{"Code":"0","Url":{"zones":[{"zName":"web","zServer":"play.example:81"}]}}""";
    const string Failure = """{"Code":"-2"}""";

    const string Update = """{"Code":"2","Url":"http://127.0.0.1","data":{"versionStatus":"0"},"globalMsg":{"marketUpdate":{"messages":{"en":"There is more."}}}}""";

    [Theory]
    [InlineData("""{"Code":"1","globalMsg":{"maintenance":{"utcStartTime":"2030-01-01 05:00","utcEndTime":"2030-01-01 07:00","messages":{"en":"Back soon."}}}}""", "Back soon.")]
    [InlineData(Update, "There is more.")]
    [InlineData(Failure, "can't be reached")]
    [InlineData("""{"Code":"-1"}""", "can't be reached")]
    public void It_says_why_nobody_can_play(string answer, string words)
    {
        _ = Answer(answer);
        game.Open();
        Assert.True(game.PlayUntil(() => GameFixture.Dialog.Contains(words)), GameFixture.Dialog);
    }

    [Fact]
    public void Where_there_is_no_browser_the_way_to_the_update_ends_nothing()
    {
        _ = Answer(Update);
        game.Open();
        Assert.True(game.PlayUntil(() => GameFixture.Dialog.Contains("There is more.")));
        var programs = Environment.GetEnvironmentVariable("PATH");
        Environment.SetEnvironmentVariable("PATH", "");
        GameFixture.Press("Go to Market");
        Environment.SetEnvironmentVariable("PATH", programs);
        game.World.Play(2);
        Assert.False(game.World.IsQuitting);
    }

    [Fact]
    public void After_nonsense_it_asks_again_and_learns_where_the_servers_are()
    {
        _ = Answer("<html>");
        _ = Answer("""{"Code":"0","Url":{"zones":[{"zName":"web","zServer":"play.example:81"},{"zName":"chat","zServer":"x/../@evil"}]}}""");
        game.PlayToTitle();
        Assert.Equal("", GameFixture.Dialog);
        Assert.Equal("play.example:81", QRVUtility.QRVSetting.WebServerDNS);
        Assert.Equal("", QRVUtility.QRVSetting.ChattingServerDNS);
    }

    [Fact]
    public void Without_a_service_the_game_can_only_end()
    {
        server.Close();
        game.Open();
        Assert.True(game.PlayUntil(() => GameFixture.Dialog.Contains("can't be reached")));
        GameFixture.Press("Quit");
        Assert.True(game.World.IsQuitting);
    }

    [Fact]
    public void However_often_the_player_comes_back_one_dialog_stands_and_goes_when_the_service_is_there()
    {
        _ = Answer(Open);
        game.PlayToTitle();
        for (var i = 0; i < 3; i++)
            ComeBackTo(Failure);
        Assert.Contains("can't be reached", GameFixture.Dialog);

        ComeBackTo(Open);
        Assert.Equal("", GameFixture.Dialog);

        void ComeBackTo(string answer)
        {
            _ = Answer(answer);
            game.World.Pause(true);
            game.World.Pause(false);
            Assert.True(game.PlayUntil(() => !QRVUtility.IsAsking));
            game.World.Play(1);
        }
    }

    [Theory]
    [InlineData(Open, true, "play.example:81")]
    [InlineData("nothing", true, "inner.example:50378")]
    [InlineData("nothing", false, "web.example")]
    public async Task A_build_for_testers_plays_where_its_test_data_says_or_else_on_their_servers(string answer,
        bool isInner, string expected)
    {
        QRVUtility.QRVSetting = new()
        {
            TestDataURL = $"http://{address}/tests/",
            InnerQAServer = isInner,
            InnerQAHost = "inner.example",
            QAWebHost = "web.example",
        };
        var asked = Answer(answer);

        game.PlayToTitle();

        Assert.Equal((expected, ""), (QRVUtility.QRVSetting.WebServerDNS, GameFixture.Dialog));
        Assert.Equal($"{SvnInfo.LoadAsset()!.Revision}B1X77", VezGameSystem.Instance.BuildVersionInfo.PublicVersion);
        Assert.Equal("/tests/77", await asked);
    }
}
