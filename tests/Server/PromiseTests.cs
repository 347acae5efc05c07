using OvrinCommon;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Events;
using Server.Web;
using HotTimeEvent = OvrinCommon.HotTimeEvent;

namespace Server.Tests;

/// <summary>
/// What the game promises beyond its fights is paid: more gold and experience, and whatever a hot time gives.
/// </summary>
public sealed class PromiseTests : IDisposable
{
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(OptionType.GOLD_UP_PER, 1.3, 1)]
    [InlineData(OptionType.EXP_UP_PER, 1, 1.3)]
    public void Whoever_wears_more_gold_or_experience_gets_it_from_a_fight(OptionType option, double gold, double exp)
    {
        var player = server.Enter("Odessa");
        server.Act(player, call =>
        {
            const HOT_TIME_EVENT_CONTENT Play = HOT_TIME_EVENT_CONTENT.HotTimeEventNone;
            Assert.Equal((1000, 1000), (Spoils.Gold(call, 1000).Amount, Spoils.Exp(call, 1000, Play)));
            call.Hero.PassiveSkillList[0].OptionType = (int)option;
            call.Hero.PassiveSkillList[0].OptionValue = 0.3f;

            Assert.Equal((1000 * gold, 1000 * exp), (Spoils.Gold(call, 1000).Amount, Spoils.Exp(call, 1000, Play)));
        });
    }

    [Fact]
    public void A_promoted_costume_makes_its_wearer_stronger()
    {
        server.Act(server.Enter("Odessa"), call =>
        {
            call.Hero.Gold = 900_000_000;
            var rows = Tables.ItemCostume.Collection.Values
                .Where(row => row is { m_eCharacter: CharacterConstant.RESIAK, m_eGrade: GradeType.GRADE_RARE })
                .GroupBy(row => row.m_uItemCostumeAttributeTIDRef)
                .First();
            var outfit = rows.Select(row => Bag.Put(call, Things.Costume(call, row.m_uID))).ToList();
            Gear.Costumes.Wear(call, new() { CostumeList = { outfit.Select(piece => piece.CostumeIdx) }, Equipped = true });
            foreach (var piece in outfit)
            {
                var power = Stats.Of(call).IWarPoint;
                var grade = piece.Grade;
                while (piece.Grade == grade)
                    Gear.Costumes.Promote(call, new()
                    {
                        MainCostumeIdx = piece.CostumeIdx,
                        MaterialCostumeIdx = Bag.Put(call, Things.Costume(call, (uint)piece.CostumeId)).CostumeIdx,
                    });
                Assert.True(Stats.Of(call).IWarPoint > power);
            }
        });
    }

    [Fact]
    public void Each_hot_time_of_the_week_gives_what_it_says()
    {
        var monday = new DateTime(2030, 1, 7, 0, 0, 30);
        Calendar.Now = monday;
        var week = HotTimes.At(monday).Values
            .SelectMany(play => play.Events)
            .DistinctBy(hotTime => (hotTime.EventType, hotTime.BuffType)).ToList();
        Assert.NotEmpty(week);
        var player = server.Enter("Odessa");
        foreach (var hotTime in week)
        {
            Calendar.Now = monday.AddSeconds(hotTime.StartRemainSec + 60);
            var then = server.Act(player, call => Measure(call, hotTime));
            Calendar.Now = monday;
            while (HotTimes.Rate(hotTime.EventType, hotTime.BuffType) != null)
                Calendar.Now += TimeSpan.FromHours(1);
            var said = hotTime.BuffType == HOT_TIME_EVENT_BUFF.ReduceEquipEnchantCost
                ? 100 - hotTime.Rate
                : hotTime.Rate;
            var so = 100 * then / server.Act(player, call => Measure(call, hotTime));
            Assert.True(Math.Abs(so - said) <= (hotTime.BuffType == HOT_TIME_EVENT_BUFF.EquipLegendary ? 20 : 0.5),
                $"{hotTime.EventType} {hotTime.BuffType} says {said}% and is {so}%");
        }
    }

    /// <summary>What it makes more of, or takes less of.</summary>
    static double Measure(Call call, HotTimeEvent hotTime)
    {
        var play = hotTime.EventType;
        return hotTime.BuffType switch
        {
            HOT_TIME_EVENT_BUFF.Gold => Spoils.Gold(call, 1000, play).Amount,
            HOT_TIME_EVENT_BUFF.Exp => Spoils.Exp(call, 1000, play),
            HOT_TIME_EVENT_BUFF.HellPoint => HotTimes.Boost(play, HOT_TIME_EVENT_BUFF.HellPoint, 1000),
            HOT_TIME_EVENT_BUFF.UpgradeStone => Rift(call),
            HOT_TIME_EVENT_BUFF.ReduceEquipEnchantCost => Strengthening(call),
            HOT_TIME_EVENT_BUFF.EquipLegendary => Legends(call),
            _ => 0,
        };
    }

    /// <summary>Stones of the rift that is open today, for each that its row names.</summary>
    static double Rift(Call call)
    {
        var rift = Tables.DailyInvasion.Collection.Values.First(row => row.m_eDayType == GameSession.GetToday(Calendar.Now.DayOfWeek));
        call.Hero.DailyInvasionCount = 1;
        call.Hero.ZarnStageInfoMap[(int)rift.m_uOpenZarnTIDRef] = new();
        var before = Count();
        var run = Challenges.Rifts.Start(call, new() { DailyInvasionId = (int)rift.m_uID });
        Calendar.Now += TimeSpan.FromMinutes(1);
        Challenges.Rifts.Clear(call, new()
        {
            DailyInvasionId = run.DailyInvasionId, DailyInvasionIdIdx = run.DailyInvasionIdIdx, ClearFlag = true,
        });
        return (Count() - before) / (double)rift.m_iRewardValue;

        int Count() => Bag.Count(call, rift.m_uRewardTIDRef);
    }

    static double Strengthening(Call call)
    {
        call.Hero.Gold = 1_000_000;
        long[] pieces = [.. Enumerable.Range(0, 2).Select(_ => Bag.Put(call, Things.Item(call, 111115001)).ItemIdx)];
        Gear.Smithy.Strengthen(call, new() { TargetItemIdx = pieces[0], UseItemIdxList = { pieces[1] } });
        return 1_000_000 - call.Hero.Gold;
    }

    /// <summary>For each of the others.</summary>
    static double Legends(Call call)
    {
        var offer = Tables.GachaStore.Collection[1];
        const int Times = 20_000;
        var legends = Enumerable.Range(0, Times)
            .Count(_ => Rewards.GradeOf(Shop.Wishes.DrawCard(call, offer)) == GradeType.GRADE_LEGENDARY);
        var draws = legends / (double)Times;
        return draws / (1 - draws);
    }
}
