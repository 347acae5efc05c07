using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;

namespace Server.Tests;

public sealed class ReverseStoryRuleTests : IDisposable
{
    const uint First = 101;

    readonly TestServer server = new();
    readonly Player player;

    public ReverseStoryRuleTests()
    {
        player = server.Enter("Sina");
        server.Act(player, call => MadeUp.Outfitter.SetZarn(call, 1));
    }

    public void Dispose() => server.Dispose();

    int Stamina => server.Act(player, call => Wallet.Balance(call, MoneyType.STAMINA));

    int HealthLeft(float share) => (int)(server.Act(player, call => Stats.Of(call).FHP) * share);

    ErrorCode Begin(uint stage, out StartReverseStoryResponse run)
    {
        var reply = player.Send(MsgID.MsgStartReverseStory, new StartReverseStoryRequest { StageId = (int)stage }).Item2!;
        run = reply.ErrorCode == ErrorCode.Ok ? StartReverseStoryResponse.Parser.ParseFrom(reply.Data) : new();
        return reply.ErrorCode;
    }

    ErrorCode End(uint stage, long key, out ClearReverseStoryResponse won, int health = 0)
    {
        var reply = player.Send(MsgID.MsgClearReverseStory, new ClearReverseStoryRequest
        {
            StageId = (int)stage, StartKey = key, Hp = health,
        }).Item2!;
        won = reply.ErrorCode == ErrorCode.Ok ? ClearReverseStoryResponse.Parser.ParseFrom(reply.Data) : new();
        return reply.ErrorCode;
    }

    ClearReverseStoryResponse Win(uint stage, int health = 0)
    {
        server.Act(player, call => Wallet.Earn(call, MoneyType.STAMINA, 10));
        Assert.Equal(ErrorCode.Ok, Begin(stage, out var run));
        Assert.Equal(ErrorCode.Ok, End(stage, run.StartKey, out var won, health));
        return won;
    }

    static IEnumerable<int> Open(ReverseStory_Info info) => info.ChapterStagesMap.OrderBy(chapter => chapter.Key)
        .SelectMany(chapter => chapter.Value.Stages).Where(stage => stage.IsOpen).Select(stage => stage.StageId);

    [Fact]
    public void A_stage_takes_its_price_and_pays_once_what_its_card_promises()
    {
        var row = Tables.ReverseStory.Collection[First];
        var before = Stamina;
        Assert.Equal(ErrorCode.ScenarioNotStarted, End(First, 0, out _));
        Assert.Equal(ErrorCode.Ok, Begin(First, out var run));
        Assert.Equal((before - row.m_iConsumeStamina, row.m_iLimitCount - 1), (run.Stamina, run.RemainDailyPlayCount));

        Assert.Equal(ErrorCode.ScenarioNotStarted, End(First, run.StartKey + 1, out _));
        Assert.Equal(ErrorCode.Ok, End(First, run.StartKey, out var won));
        Assert.Equal(ErrorCode.ScenarioNotStarted, End(First, run.StartKey, out _));
        Assert.Equal(row.m_iConsumeStamina,
            won.ChangeJourneyEvent.Single(task => task.AchieveType == (int)AchieveType.STAMINA_USE).CurrentValue);
        var rewards = won.RewardData.ToLookup(reward => (RewardType)reward.RewardType, reward => reward.Data);
        Assert.Equal(row.m_iGold, MoneyData.Parser.ParseFrom(rewards[RewardType.MONEY].Single()).Value);
        var materials = rewards[RewardType.MATERIAL]
            .Select(MaterialReward.Parser.ParseFrom)
            .Take(2)
            .Select(one => ((uint)one.MaterialId, one.Count));
        Assert.Equal([(row.m_uFixRewardID1, row.m_iFixRewardValue1), (row.m_uFixRewardID2, row.m_iFixRewardValue2)], materials);
        Assert.Equal(server.Act(player, call => Spoils.Exp(call, row.m_iExp, HOT_TIME_EVENT_CONTENT.HotTimeEventStage)),
            won.Heroupdateinfos.AddExp);
    }

    [Fact]
    public void Each_win_opens_the_next_stage_and_the_last_of_a_chapter_the_next_chapter()
    {
        Assert.Equal(ErrorCode.NotClearScenario, Begin(102, out _));
        Assert.Equal([101, 102], Open(Win(101).InfoMap));
        Assert.Equal([101, 102, 103], Open(Win(102).InfoMap));
        var cash = server.Act(player, call => Wallet.Balance(call, MoneyType.CASH));
        Win(103);
        Win(104);
        Assert.Contains(201, Open(Win(105).InfoMap));
        Win(105);

        // The missions of the chapter were paid on the way, once.
        var missions = Tables.ReverseStoryMission.GetReverseMissionList(1);
        Assert.Equal(cash + missions.Where(one => one.m_eRewardType == RewardType.MONEY).Sum(one => one.m_iRewardValue),
            server.Act(player, call => Wallet.Balance(call, MoneyType.CASH)));
        server.StartAgain();
        var told = new Player(server.Port, player.PlatformId)
            .Ask<ReverseStoryInfoResponse>(MsgID.MsgReverseStoryInfo, new ReverseStoryInfoRequest()).InfoMap;
        Assert.Equal((105, 2), (told.LatestPlayStageId, told.ChapterStagesMap[1].Stages.Single(stage => stage.StageId == 105).ClearCnt));
    }

    [Fact]
    public void A_hidden_stage_opens_with_the_mission_of_another_one()
    {
        Win(101);
        Win(102);
        Assert.DoesNotContain(106, Open(Win(103, HealthLeft(0.74f)).InfoMap));
        Assert.Equal(ErrorCode.NotClearScenario, Begin(106, out _));
        Assert.Contains(106, Open(Win(103, HealthLeft(0.76f)).InfoMap));
        Assert.Contains(106, Open(Win(106).InfoMap));
    }

    [Fact]
    public void A_stage_can_be_begun_only_so_often_a_day()
    {
        for (var i = 0; i < Tables.ReverseStory.Collection[First].m_iLimitCount; i++)
            Win(First);
        var stamina = Stamina;
        Assert.Equal(ErrorCode.UseAllBuyCountForToday, Begin(First, out _));
        Assert.Equal(stamina, Stamina);

        Calendar.Now += TimeSpan.FromDays(1);
        Assert.Equal(ErrorCode.Ok, Begin(First, out _));
    }
}
