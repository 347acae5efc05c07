using Game.Net;
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinProtocol;
using Protocol.Packets;

namespace Server.Tests;

public sealed class SessionTests
{
    static ErrorCode? Ask(Player player) =>
        player.Send(MsgID.MsgGetPvpServerDns, new GetPvpServerDnsRequest()).Item2?.ErrorCode;

    [Fact]
    public void A_session_outlives_the_server()
    {
        using var server = new TestServer();
        var player = server.Enter("Sina");
        server.StartAgain();

        Assert.Equal(ErrorCode.Ok, Ask(player));
    }

    [Fact]
    public void Who_logs_in_elsewhere_ends_the_session()
    {
        using var server = new TestServer();
        var first = server.Enter("Sina");
        var second = new Player(first.Port, first.PlatformId);

        Assert.Equal((ErrorCode.IncorrectSessionInfo, ErrorCode.Ok), (Ask(first), Ask(second)));
    }

    [Fact]
    public void Nobody_acts_for_another_account()
    {
        using var server = new TestServer();
        var player = server.Enter("Sina");
        var victim = server.Enter("Rai");
        player.Login.UserInfo.UserIdx = victim.Login.UserInfo.UserIdx;

        Assert.Equal(ErrorCode.IncorrectSessionInfo, Ask(player));
    }

    /// <summary>What anybody can send who has seen a request go by.</summary>
    static ErrorCode SendWithoutTheKey(Player victim, MsgID id, IMessage request)
    {
        var user = victim.Login.UserInfo;
        var envelope = new OvrinWebRequest
        {
            MsgId = id, SessionId = user.SessionId, UserIdx = user.UserIdx, Data = request.ToByteString(),
        };
        var result = new ZarnHttpRequest($"http://127.0.0.1:{victim.Port}/Game/Receive", envelope, 1000, null, null).Send(default).Result;
        return CEncrypter.Deserialize(result.Result, null, null).ErrorCode;
    }

    [Fact]
    public void The_id_of_a_session_is_worth_nothing_without_its_key()
    {
        using var server = new TestServer();
        var victim = server.Enter("Sina");

        Assert.Equal(ErrorCode.IncorrectSessionInfo, SendWithoutTheKey(victim, MsgID.MsgLeaveGame, new LeaveGameRequest()));
        Assert.Equal(ErrorCode.IncorrectLogin, SendWithoutTheKey(victim, MsgID.MsgLogin, new LoginRequest()));
        Assert.Equal(ErrorCode.Ok, SendWithoutTheKey(victim, MsgID.MsgTutorialClearList, new TutorialClearListRequest()));
        // Chance finds something like this sooner or later.
        Assert.NotEqual(ErrorCode.Ok, victim.Send(MsgID.MsgLeaveGame, new LoginRequest { PlatformCode = 7 }).Item2?.ErrorCode);
        Assert.Equal(ErrorCode.Ok, Ask(victim));
    }

    [Fact]
    public void An_old_number_stays_old()
    {
        using var server = new TestServer();
        var player = server.Enter("Sina");
        Assert.Equal([ErrorCode.Ok, ErrorCode.Ok], [Ask(player), Ask(player)]);
        Player.Unknown(server.Port)
            .Ask<TutorialClearListResponse>(MsgID.MsgTutorialClearList, new TutorialClearListRequest { Platformid = player.PlatformId });
        player.TakeBackNumbers(2);

        Assert.Equal(ErrorCode.IncorrectSessionInfo, Ask(player));
    }

    [Fact]
    public void What_nothing_answers_is_refused_without_a_word()
    {
        using var server = new TestServer();

        Assert.Equal(ErrorCode.NotExsitsUseridx,
            server.Enter("Sina").Send(MsgID.MsgSellMaterial, new AttendanceRequest()).Item2!.ErrorCode);
    }

    [Theory]
    [InlineData(false, ErrorCode.IncorrectLogin)]
    [InlineData(true, ErrorCode.HeroNoneCreateHeroFirstBeforeLogin)]
    public void Only_accounts_with_a_hero_get_in(bool exists, ErrorCode refusal)
    {
        using var server = new TestServer();
        var id = exists
            ? server.Now.Accounts.Create((int)PlatformCode.GUEST).Record.PlatformIds.Values.Single()
            : "nobody";

        Assert.Equal(refusal, Player.Unknown(server.Port).Send(MsgID.MsgLogin, new LoginRequest { PlatformId = id }).Item2!.ErrorCode);
    }
}
