using Google.Protobuf;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;

namespace Server.Tests;

public sealed class StoryRuleTests : IDisposable
{
    readonly TestServer server = new();
    readonly Player player;

    public StoryRuleTests() => player = server.Enter("Sina", CharacterConstant.SINA);

    public void Dispose() => server.Dispose();

    (int Gold, int Cash, int Stages) Wealth => server.Act(player, call =>
        (Wallet.Balance(call, MoneyType.GOLD), Wallet.Balance(call, MoneyType.CASH), call.Hero.ScenarioState.Count));

    void Start(int stage) =>
        player.Ask<StartScenarioResponse>(MsgID.MsgStartScenario, new StartScenarioRequest { ScenarioId = stage });

    ClearScenarioResponse Play(int stage)
    {
        Start(stage);
        return player.Ask<ClearScenarioResponse>(MsgID.MsgClearScenario, new ClearScenarioRequest { ScenarioID = stage });
    }

    void Refused(ErrorCode code, MsgID id, IMessage request)
    {
        var before = Wealth;
        Assert.Equal(code, player.Send(id, request).Item2!.ErrorCode);
        Assert.Equal(before, Wealth);
    }

    void ClearIsRefused(int stage) =>
        Refused(ErrorCode.ScenarioNotStarted, MsgID.MsgClearScenario, new ClearScenarioRequest { ScenarioID = stage });

    [Fact]
    public void A_first_clear_brings_a_level_materials_and_gear_and_a_later_one_less_gold_and_experience()
    {
        var first = Play(1);
        var again = Play(1);

        Assert.Equal((true, false, 1), (first.IsFirstClear, again.IsFirstClear, Wealth.Stages));
        Assert.True(first.Heroupdateinfos.HasLevel);
        Assert.Equal([RewardType.MONEY, RewardType.MATERIAL, RewardType.MATERIAL, RewardType.ITEMEQUIP],
            first.RewardData.Select(r => (RewardType)r.RewardType));
        Assert.Single(again.RewardData);
        Assert.InRange(again.Heroupdateinfos.AddExp, 1, first.Heroupdateinfos.AddExp / 2);
    }

    [Fact]
    public void Only_the_stage_that_was_started_is_paid_and_only_once()
    {
        ClearIsRefused(1);
        Start(1);
        ClearIsRefused(2);
        Play(1);
        ClearIsRefused(1);

        Start(2);
        player.Ask<ContentsClearFailResponse>(MsgID.MsgContentsClearFail, new ContentsClearFailRequest
        {
            ContentType = (int)ContentType.SCENARIO, ContentID = 2,
        });
        ClearIsRefused(2);

        Start(2);
        server.Act(player, call => call.Pass(Web.Moment.Login));
        ClearIsRefused(2);
    }

    [Theory]
    [InlineData(4, ErrorCode.NotClearScenario)]
    [InlineData(2, ErrorCode.NotClearScenario)] // played out
    [InlineData(0, ErrorCode.WrongStage)]
    [InlineData(-1, ErrorCode.WrongStage)]
    public void A_stage_that_is_not_open_does_not_start(int stage, ErrorCode code)
    {
        Play(1);
        Play(2);
        Refused(code, MsgID.MsgStartScenario, new StartScenarioRequest { ScenarioId = stage });
        ClearIsRefused(stage);
    }

    [Fact]
    public void A_hero_rises_once_in_a_battle_and_is_consoled_once_in_a_life()
    {
        var rise = new RebirthRequest { ContentType = (int)ContentType.SCENARIO, ScenarioID = 1 };
        server.Act(player, call => Wallet.Earn(call, MoneyType.CASH, 500));
        var cash = Wealth.Cash;

        Refused(ErrorCode.CannotRebirth, MsgID.MsgRebirth, rise);
        Start(1);
        player.Ask<RebirthResponse>(MsgID.MsgRebirth, rise);
        Assert.Equal(cash - DefeatRules.RebirthPrice, Wealth.Cash);
        Refused(ErrorCode.NoMoreRebirth, MsgID.MsgRebirth, rise);

        player.Ask<FirstFailRewardResponse>(MsgID.MsgFirstFailReward, new FirstFailRewardRequest());
        Assert.Equal(cash, Wealth.Cash);
        Refused(ErrorCode.AlreadyReceivedReward, MsgID.MsgFirstFailReward, new FirstFailRewardRequest());
    }
}
