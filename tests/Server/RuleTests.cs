using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Tests;

public sealed class RuleTests
{
    /// <summary>A shop in which everything costs what the player says, and 10 gold are found on the floor.</summary>
    static class Shop
    {
        public static SellCoreResponse Buy(Call call, SellCoreRequest request)
        {
            Wallet.Earn(call, MoneyType.GOLD, 10);
            Wallet.Pay(call, MoneyType.GOLD, (int)request.SellCoreIdx.Sum());
            return new() { UpdateHeroInfo = call.HeroChanges };
        }
    }

    [Fact]
    public void A_refused_request_changes_nothing_and_a_reply_tells_what_has_changed()
    {
        using var server = new TestServer(typeof(Shop));
        var player = server.Enter("Sina");
        ErrorCode? Buy(int price, out OvrinCommon.HeroUpdateInfos? changes)
        {
            var reply = player.Send(MsgID.MsgSellCore, new SellCoreRequest { SellCoreIdx = { price } }).Item2!;
            changes = SellCoreResponse.Parser.ParseFrom(reply.Data).UpdateHeroInfo;
            return reply.ErrorCode;
        }

        Assert.Equal(ErrorCode.GoldShortage, Buy(11, out _));
        Assert.Equal(ErrorCode.Ok, Buy(4, out var changes));
        Assert.Equal(new() { HasGold = true, Gold = 6 }, changes);
        Assert.Equal(ErrorCode.Ok, Buy(10, out changes));
        Assert.Null(changes);
    }

    [Fact]
    public void A_tutorial_pays_once_and_is_remembered()
    {
        using var server = new TestServer();
        Tables.AddTemplate(new TutorialTemplate());
        foreach (var (id, group, cash) in new[] { (1u, 100, 0), (2u, 200, 0), (3u, 300, 50), (4u, 600, 20) })
            Tables.Tutorial.AddToCollection(new() { m_uID = id, m_iGroupID = group, m_iRewardCash = cash });
        var player = server.Enter("Sina");
        int? Clear(int step, int group, bool skips = false) => player.Ask<TutorialClearResponse>(MsgID.MsgTutorialClear,
            new TutorialClearRequest { TutorialId = step, TutorialGroup = group, SkipOn = skips }).Userupdateinfos?.CashPoint;

        Assert.Equal([null, 50, null], [Clear(1, 100), Clear(3, 300), Clear(3, 300, skips: true)]);
        player.Lesson = 600;
        player.Ask<GetMailCountResponse>(MsgID.MsgGetMailCount, new GetMailCountRequest());
        player.Lesson = 0;
        Assert.Equal([70, null], [Clear(4, 600), Clear(4, 600)]);
        server.StartAgain();
        Assert.Equal([100, 300, 200, 600], Player.Unknown(server.Port).Ask<TutorialClearListResponse>(MsgID.MsgTutorialClearList,
            new TutorialClearListRequest { Platformid = player.PlatformId }).ClearGroupList);
    }

    [Fact]
    public void What_counts_for_a_day_begins_anew_with_the_next()
    {
        using var server = new TestServer();
        var player = server.Enter("Sina");
        Calendar.Now += TimeSpan.FromMinutes(90);
        player.Ask<AccessTimeUpdateResponse>(MsgID.MsgAccessTimeUpdate, new AccessTimeUpdateRequest { AccessTimeMins = 90 });
        int Minutes() =>
            new Player(server.Port, player.PlatformId).Login.UserInfo.HeroList.Single().AccessTimeAccumulatedMin;
        Assert.Equal(90, Minutes());

        Calendar.Now += TimeSpan.FromDays(1);
        Assert.Equal(0, Minutes());
    }
}
