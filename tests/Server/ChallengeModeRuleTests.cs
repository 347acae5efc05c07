using Google.Protobuf;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.MadeUp;

namespace Server.Tests;

/// <summary>Raids, rifts and towers, against requests that no screen would send.</summary>
public sealed class ChallengeModeRuleTests : IDisposable
{
    readonly TestServer server = new();
    readonly Player player;

    public ChallengeModeRuleTests()
    {
        player = server.Enter("Sina", CharacterConstant.SINA);
        server.Act(player, call =>
        {
            Outfitter.SetZarn(call, 50);
            call.Hero.InfiniteTowerTicket = 50;
        });
    }

    public void Dispose() => server.Dispose();

    void Refused(ErrorCode code, MsgID id, IMessage request) =>
        Assert.Equal(code, player.Send(id, request).Item2!.ErrorCode);

    ClearRaidRequest StartRaid(int seconds = 200, int hits = 99, int hp = 1) => new()
    {
        RaidId = 101, RaidIdx = player.Ask<StartRaidResponse>(MsgID.MsgStartRaid, new StartRaidRequest { RaidId = 101 }).RaidIdx,
        ClearSec = seconds, HitCount = hits, Hp = hp,
    };

    int[] NewMissions(ClearRaidRequest fight) =>
        [.. player.Ask<ClearRaidResponse>(MsgID.MsgClearRaid, fight).RaidMissionList
            .Where(one => one.IsUpdate)
            .Select(one => one.MissionId % 10)];

    [Fact]
    public void A_raid_pays_once_for_a_run_once_for_a_mission_and_for_every_five_wins()
    {
        Refused(ErrorCode.MustClearPreviousRaid, MsgID.MsgStartRaid, new StartRaidRequest { RaidId = 102 });
        var claim = new RaidMissionRewardRequest { RaidId = 101, MissionId = 1012 };
        var repeat = new RaidRepeatCountRewardRequest { RaidId = 101 };
        var first = StartRaid();
        Assert.Equal([1], NewMissions(first));
        Refused(ErrorCode.RaidNotStarted, MsgID.MsgClearRaid, first);
        Refused(ErrorCode.RaidMissionNotCleared, MsgID.MsgRaidMissionReward, claim);
        Assert.Equal([2], NewMissions(StartRaid(seconds: 120)));
        Assert.Equal([3], NewMissions(StartRaid(hits: 30)));
        Assert.Equal([4, 5], NewMissions(StartRaid(hp: int.MaxValue)));
        player.Ask<RaidMissionRewardResponse>(MsgID.MsgRaidMissionReward, claim);
        Refused(ErrorCode.RaidMissionRewardAlreadyDone, MsgID.MsgRaidMissionReward, claim);

        Refused(ErrorCode.NotEnoughRaidClearCount, MsgID.MsgRaidRepeatCountReward, repeat);
        Assert.Empty(NewMissions(StartRaid()));
        var gift = player.Ask<RaidRepeatCountRewardResponse>(MsgID.MsgRaidRepeatCountReward, repeat);
        Assert.Equal((0, gift.MaterialRewardList[0].MaterialId), (gift.ClearRaidList[0].ClearCount, gift.MaterialList[0].MaterialId));
    }

    [Theory]
    [InlineData(401, 3, ErrorCode.NotPlayableDayOfWeek)]
    [InlineData(302, 3, ErrorCode.MustClearPreviousInvasion)]
    [InlineData(301, 0, ErrorCode.DailyInvasionTicketShortage)]
    public void A_rift_is_refused(int rift, int tickets, ErrorCode code)
    {
        server.Act(player, call => call.Hero.DailyInvasionCount = tickets);
        Refused(code, MsgID.MsgStartDailyInvasion, new StartDailyInvasionRequest { DailyInvasionId = rift });
    }

    [Theory]
    [InlineData("10:00:00", HeroData.DailyTickets - 1)]
    [InlineData("23:59:30", HeroData.DailyTickets)]
    public void A_rift_costs_a_ticket_of_the_day_on_which_it_was_begun(string time, int left)
    {
        Calendar.Now = Calendar.Now.Date + TimeSpan.Parse(time);
        var run = player.Ask<StartDailyInvasionResponse>(MsgID.MsgStartDailyInvasion,
            new StartDailyInvasionRequest { DailyInvasionId = 301 });
        player.Ask<ClearDailyInvasionResponse>(MsgID.MsgClearDailyInvasion,
            new ClearDailyInvasionRequest { DailyInvasionId = 301, DailyInvasionIdIdx = run.DailyInvasionIdIdx, ClearFlag = true });
        Assert.Equal(left, server.Act(player, call => call.Hero.DailyInvasionCount));
    }

    [Fact]
    public void A_ticket_for_rifts_is_not_sold_when_those_of_a_new_day_have_come()
    {
        server.Act(player, call => (call.Hero.DailyInvasionCount, call.User.CashPoint) = (0, 1000));
        Assert.Equal((1, true), Buy());
        server.Act(player, call => call.Hero.DailyInvasionCount = 0);
        Calendar.Now = Calendar.Now.Date.AddDays(1);
        Assert.Equal((HeroData.DailyTickets, false), Buy());

        (int Tickets, bool HasPaid) Buy()
        {
            var told = player.Ask<BuyDailyInvasionCountResponse>(MsgID.MsgBuyDailyInvasionCount, new BuyDailyInvasionCountRequest());
            return (told.Heroupdateinfos.DailyInvasionCount, told.Userupdateinfos is { HasCashPoint: true });
        }
    }

    [Fact]
    public void The_keys_of_Silrum_open_Inferno_until_the_towers_turn()
    {
        var open = new OpenInfiniteTowerRequest { TargetTowerMainType = 2 };
        var inferno = new StartInfiniteTowerRequest { StageId = 2001 };
        Refused(ErrorCode.InfiniteTowerNotNextFloor, MsgID.MsgStartInfiniteTower, new StartInfiniteTowerRequest { StageId = 1002 });
        Refused(ErrorCode.InfiniteTowerNotOpen, MsgID.MsgStartInfiniteTower, inferno);
        for (var floor = 1001; floor <= 1010; floor++)
        {
            Refused(ErrorCode.InfiniteTowerKeyShortage, MsgID.MsgOpenInfiniteTower, open);
            var key = player.Ask<StartInfiniteTowerResponse>(MsgID.MsgStartInfiniteTower,
                new StartInfiniteTowerRequest { StageId = floor }).StartKey;
            Refused(ErrorCode.InfiniteTowerNotExistStartReqData, MsgID.MsgClearInfiniteTower,
                new ClearInfiniteTowerRequest { StageId = floor, StartKey = key + 1 });
            player.Ask<ClearInfiniteTowerResponse>(MsgID.MsgClearInfiniteTower,
                new ClearInfiniteTowerRequest { StageId = floor, StartKey = key });
        }
        Assert.Equal(0, player.Ask<OpenInfiniteTowerResponse>(MsgID.MsgOpenInfiniteTower, open).InfiniteTowerInfoMap[1].KeyCount);
        player.Ask<StartInfiniteTowerResponse>(MsgID.MsgStartInfiniteTower, inferno);
        Assert.Equal(50 - 11, server.Act(player, call => call.Hero.InfiniteTowerTicket));

        Calendar.Now = new(2030, 1, 31, 23, 55, 0);
        Refused(ErrorCode.InfiniteTowerNoEntryTime, MsgID.MsgStartInfiniteTower, inferno);
        Calendar.Now += TimeSpan.FromHours(1);
        Refused(ErrorCode.InfiniteTowerResetRecords, MsgID.MsgStartInfiniteTower, inferno);
        var told = player.Ask<InfiniteTowerInfoResponse>(MsgID.MsgInfiniteTowerInfo, new InfiniteTowerInfoRequest());
        Assert.Equal((true, 0, false),
            (told.IsResetRec, told.InfiniteTowerInfoMap[1].LastClearStageId, told.InfiniteTowerInfoMap[2].IsOpen));
    }
}
