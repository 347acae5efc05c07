using Google.Protobuf;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.MadeUp;
using Server.Zarn;

namespace Server.Tests;

public sealed class ChallengeZarnRuleTests : IDisposable
{
    const int First = 11001, FirstInHell = 11101, Slow = 250, Quick = 30;

    readonly TestServer server = new();
    readonly Player player;

    public ChallengeZarnRuleTests()
    {
        player = server.Enter("Sina", CharacterConstant.SINA);
        server.Act(player, call =>
        {
            Outfitter.SetStory(call, 15);
            Wallet.Earn(call, MoneyType.STAMINA, 1000);
            call.Hero.EquipInventoryCount = call.Hero.RuneInventoryCount = 500;
        });
    }

    public void Dispose() => server.Dispose();

    (int Gold, int Stamina, int Points, int Items, int Materials) Wealth => server.Act(player, call => (call.Hero.Gold, call.Hero.Stamina,
        call.Hero.ZarnCategoryInfo[0].HellPoint, call.Hero.ItemInventory.Count, call.Hero.Material.Values.Sum(stack => stack.MaterialEa)));

    StartZarnResponse Start(int stage = First) =>
        player.Ask<StartZarnResponse>(MsgID.MsgStartZarn, new StartZarnRequest { ZarnId = stage });

    static ClearZarnRequest EndOf(StartZarnResponse start, int stage = First, int seconds = Slow, params int[][] kills) => new()
    {
        ZarnID = stage, ZarnMapID = start.ZarnMapID, ZarnSpawnID = start.ZarnSpawnID, ClearSec = seconds,
        SpecialMonsterKillInfos = { kills.Select(killed => new ClearZarnSpecialInfos { SpecialMonsterKillIndex = { killed } }) },
    };

    ZarnReward Clear(ClearZarnRequest request) => player.Ask<ClearZarnResponse>(MsgID.MsgClearZarn, request).Reward;

    ZarnReward Play(int seconds = Slow) => Clear(EndOf(Start(), First, seconds));

    void Refused(ErrorCode code, MsgID id, IMessage request)
    {
        var before = Wealth;
        Assert.Equal(code, player.Send(id, request).Item2!.ErrorCode);
        Assert.Equal(before, Wealth);
    }

    void StartIsRefused(ErrorCode code, int stage) =>
        Refused(code, MsgID.MsgStartZarn, new StartZarnRequest { ZarnId = stage });

    [Fact]
    public void A_clear_pays_the_gear_that_its_start_announced_and_only_once()
    {
        var stamina = Wealth.Stamina;
        var start = Start();
        var given = Clear(EndOf(start)).BaseRewardData
            .Where(one => one.RewardType == (int)RewardType.ITEMEQUIP)
            .Select(one => Item.Parser.ParseFrom(one.Data).ItemId);

        Assert.Equal(stamina - Tables.Zarn.Collection[First].m_iConsumeStamina, start.Stamina);
        Assert.NotEmpty(given);
        Assert.Equal(start.RewardId.ItemIdList, given);
        Assert.All(given, id => Assert.Contains(Tables.ItemEquip.Collection[(uint)id].m_eCharacter,
            new[] { CharacterConstant.SINA, CharacterConstant.ALL }));
        Refused(ErrorCode.ZarnNotStarted, MsgID.MsgClearZarn, EndOf(start));
    }

    [Fact]
    public void A_clear_tells_the_stamina_that_has_come_back_meanwhile()
    {
        server.Act(player, call => (call.Hero.Level, call.Hero.Stamina) = (30, 20));
        var start = Start();
        Calendar.Now += TimeSpan.FromMinutes(11);

        var changes = player.Ask<ClearZarnResponse>(MsgID.MsgClearZarn, EndOf(start)).Heroupdateinfos;

        Assert.Equal((true, start.Stamina + 2), (changes.HasStamina, changes.Stamina));
        Assert.InRange(changes.RemainSec, 1, 240);
    }

    [Fact]
    public void Special_monsters_pay_for_kills_that_were_possible()
    {
        var start = Enumerable.Range(0, 150)
            .Select(_ => Start())
            .First(one => one.SpecialMonsterGroup is [{ RewardList.Count: > 1 }]);
        int[][][] impossible = [[[0, 0]], [[9]], [[-1]], [[0], [0]]];
        foreach (var kills in impossible)
            Refused(ErrorCode.WrongClear, MsgID.MsgClearZarn, EndOf(start, kills: kills));
        Refused(ErrorCode.WrongClear, MsgID.MsgClearZarn, EndOf(new()
        {
            ZarnMapID = start.ZarnMapID, ZarnSpawnID = start.ZarnSpawnID + 1,
        }));

        var paid = Clear(EndOf(start, kills: [[1]])).SpecialRewardData;

        var carried = start.SpecialMonsterGroup[0].RewardList[1];
        Assert.Equal((2, carried.Gold, carried.MaterialCount),
            (paid.Count, MoneyData.Parser.ParseFrom(paid[0].Data).Value, MaterialReward.Parser.ParseFrom(paid[1].Data).Count));
    }

    [Fact]
    public void A_start_that_cannot_be_is_refused_before_anything_is_spent()
    {
        StartIsRefused(ErrorCode.NotExistZarnTemplate, 5);
        StartIsRefused(ErrorCode.MustClearZarnStage, First + 1);
        server.Act(player, call => Outfitter.SetZarn(call, 10));
        StartIsRefused(ErrorCode.ShortageHellPoint, FirstInHell);
        server.Act(player, call => Wallet.Pay(call, MoneyType.STAMINA, call.Hero.Stamina - 5));
        StartIsRefused(ErrorCode.StaminaShortage, First);
        server.Act(player, call => call.Hero.ZarnCategoryInfo[0].HellPoint = 130);
        Assert.Equal((30, 5), Start(FirstInHell) is var hell ? (hell.HellPoint, hell.Stamina) : default);
        server.Act(player, call => call.Hero.EquipInventoryCount = call.Hero.ItemInventory.Count + 6);
        StartIsRefused(ErrorCode.InventoryFull, First);
    }

    [Fact]
    public void A_stage_keeps_its_best_stars()
    {
        var runs = new[] { Slow, 150, Quick, Slow }.Select(Play).ToList();

        Assert.Equal([1, 2, 3, 1], runs.Select(run => run.GainStar));
        Assert.Equal([1, 2, 3, 3], runs.Select(run => run.ZarnStageInfo.Star));
        Assert.Equal([3, 0, 0], runs[^1].NormalStarList);
        Assert.Equal(runs.Sum(run => run.AddHellpoint), runs[^1].CurHellpoint);
    }

    [Fact]
    public void Star_rewards_come_in_their_order_as_far_as_the_stars_reach()
    {
        var claim = new StarZarnRequest { ZarnLevel = (int)ZarnLevel.NORMAL, ModeType = (int)ModeType.ZARN };
        RewardType Take() =>
            (RewardType)player.Ask<StarZarnResponse>(MsgID.MsgStarZarn, claim).RewardDataList.Single().RewardType;

        server.Act(player, call => Outfitter.SetZarn(call, 6));
        Assert.Equal(RewardType.MONEY, Take());
        Refused(ErrorCode.InvalidConditions, MsgID.MsgStarZarn, claim);
        server.Act(player, call => Outfitter.SetZarn(call, 10));
        Assert.Equal((RewardType.MATERIAL, RewardType.MONEY), (Take(), Take()));
        Refused(ErrorCode.AlreadyReceivedReward, MsgID.MsgStarZarn, claim);
    }

    [Fact]
    public void The_first_reward_comes_once_and_the_other_for_every_ten_clears()
    {
        const MsgID id = MsgID.MsgZarnGetFirstAndRepeadReward;
        static ZarnGetFirstAndRepeadRewardRequest Claim(int kind, int level = 2) =>
            new() { ZarnId = First, ZarnLevel = level, ModeType = 1, RewardType = kind };

        Refused(ErrorCode.ZarnFirstAndRepeatZarnStageNotPlayYet, id, Claim(1));
        for (var i = 0; i < 11; i++)
            Play();
        Refused(ErrorCode.WrongValue, id, Claim(1, level: 1));
        Assert.Single(player.Ask<ZarnGetFirstAndRepeadRewardResponse>(id, Claim(1)).RewardData);
        Refused(ErrorCode.ZarnFirstAndRepeatZarnAlreadyGetFirstReward, id, Claim(1));
        Assert.Equal(1, player.Ask<ZarnGetFirstAndRepeadRewardResponse>(id, Claim(2)).Info.ClearCount);
        Refused(ErrorCode.ZarnFirstAndRepeatNotEnoughClearCount, id, Claim(2));
    }

    [Theory]
    [InlineData(0, ErrorCode.WrongValue)]
    [InlineData(-1, ErrorCode.WrongValue)]
    [InlineData(4, ErrorCode.ShortageOvrinBox)]
    [InlineData(3, ErrorCode.NotEnoughMaterial)]
    public void Boxes_need_to_be_there_and_so_do_their_scrolls(int count, ErrorCode refusal)
    {
        server.Act(player, call =>
        {
            OvrinBoxes.Add(call, 1, 3);
            Bag.Add(call, Tables.OvrinBox.GetOvrinBoxUnsealScrollId(OvrinBoxGrade.OLD), 2);
        });

        Refused(refusal, MsgID.MsgOpenOvrinBox, new OpenOvrinBoxRequest { OvrinBoxID = 1, OpenCount = count });
    }
}
