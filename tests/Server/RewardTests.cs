using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.MadeUp;
using Server.Web;

namespace Server.Tests;

/// <summary>The rules that all families share.</summary>
public sealed class RewardTests : IDisposable
{
    /// <summary>Messages whose replies have different room, and which do whatever a test wants.</summary>
    static class Anything
    {
        public static Action<Call> Does = _ => { };

        public static ClearScenarioResponse Clear(Call call, ClearScenarioRequest request) =>
            Do(call, new ClearScenarioResponse());

        public static GachaBlessResponse Bless(Call call, GachaBlessRequest request) =>
            Do(call, new GachaBlessResponse());

        public static SellCoreResponse Sell(Call call, SellCoreRequest request) => Do(call, new SellCoreResponse());

        static T Do<T>(Call call, T reply) where T : Google.Protobuf.IMessage
        {
            Does(call);
            return call.Tell(reply);
        }
    }

    readonly TestServer server = new(typeof(Anything));
    readonly Player player;

    public RewardTests() => player = server.Enter("Sina", CharacterConstant.SINA);

    public void Dispose() => server.Dispose();

    static uint Stone => Tables.Storage.Collection.Keys.First();

    ClearScenarioResponse Clear(Action<Call> does)
    {
        Anything.Does = does;
        return player.Ask<ClearScenarioResponse>(MsgID.MsgClearScenario, new ClearScenarioRequest());
    }

    GachaBlessResponse Bless(Action<Call> does)
    {
        Anything.Does = does;
        return player.Ask<GachaBlessResponse>(MsgID.MsgGachaBless, new GachaBlessRequest());
    }

    string[] Mail() => [.. player.Ask<MailBoxResponse>(MsgID.MsgGetMailList,
        new MailBoxRequest()).MailList.Select(mail => mail.ItemString)];

    [Fact]
    public void Totals_fit_the_order_in_which_the_client_takes_them()
    {
        server.Act(player, call => call.Hero.Gold = 100);
        static void PayAndWinBack(Call call)
        {
            Wallet.Pay(call, MoneyType.GOLD, 30);
            Rewards.Grant(call, Reward.Money(MoneyType.GOLD, 30));
        }

        Assert.Equal((true, 100), Clear(PayAndWinBack).Heroupdateinfos is var last ? (last.HasGold, last.Gold) : default);
        Assert.Equal((true, 70), Bless(PayAndWinBack).UpdateHeroInfo is var first ? (first.HasGold, first.Gold) : default);
    }

    [Fact]
    public void What_a_reply_cannot_carry_or_a_bag_cannot_hold_comes_by_mail()
    {
        Assert.Equal(5, Clear(call => Rewards.Grant(call, Reward.Material(Stone, 5))).MaterialList.Single().MaterialEa);
        Assert.Empty(Bless(call => Rewards.Grant(call, Reward.Material(Stone, 2))).RewardData);
        var sword = server.Act(player, call =>
        {
            call.Hero.EquipInventoryCount = call.Hero.ItemInventory.Count + 1;
            return Rewards.Draw(call, 101).Id;
        });

        Assert.Single(Clear(call => Rewards.Grant(call, RewardType.ITEMEQUIP, sword, 3)).RewardData);
        Assert.Equal([$"3:{sword}:2", $"2:{Stone}:2"], Mail());
    }

    [Fact]
    public void Chance_gives_a_hero_only_what_it_can_wear_and_within_the_rows()
    {
        server.Act(player, call =>
        {
            for (var i = 0; i < 200; i++)
            {
                var item = Things.Item(call, Rewards.Draw(call, 611).Id);
                var row = Tables.ItemEquip.Collection[(uint)item.ItemId];
                var main = Tables.ItemOption.Collection[row.m_uMainItemOptionTIDRef];
                Assert.Equal((CharacterConstant.SINA, row.m_iRadOptionNum),
                    (row.m_eCharacter, item.Options.DistinctBy(option => option.OptionId).Count()));
                Assert.InRange(item.Value, main.m_fOption5thMin, main.m_fOption1stMax);
            }
        });
    }

    [Fact]
    public void Experience_brings_levels_and_skills_and_at_the_last_level_goes_to_the_account()
    {
        var risen = Clear(call => Levels.RiseTo(call, 5)).Heroupdateinfos;
        Assert.Equal((5, 4, true), (risen.Level, risen.HaveSkillPoint, risen.AddExp > 0));
        Assert.NotEmpty(risen.ActivatedHeroActiveSkillList);

        Assert.Equal(1, Clear(call => Levels.Gain(call, int.MaxValue * 100L)).Userupdateinfos.MasterLevel);
        var master = Clear(call => Levels.Gain(call, 7));
        Assert.Equal((false, 7L, 7),
            (master.Heroupdateinfos.HasAddExp, master.Userupdateinfos.MasterExp, master.Userupdateinfos.AddMasterExp));
    }

    [Fact]
    public void One_word_counts_for_all_missions_and_what_no_reply_could_tell_comes_with_the_next()
    {
        server.Act(player, call => Progress.Count(call, AchieveType.STORY));
        var reply = Clear(_ => { });

        Assert.Equal([1, 1, 1, 1], [reply.ChangeQuestList.Single().ProcessValue, reply.ChangeAchieveList.Single().ProcessValue,
            reply.ChangeJourneyEvent.Single().CurrentValue, reply.ChangeMainQuest.CurrentValue]);
        Assert.Equal((0, null), Clear(_ => { }) is var again ? (again.ChangeQuestList.Count, again.ChangeMainQuest) : (1, new MainQuest()));
    }

    [Fact]
    public void The_made_up_players_are_whole_heroes_and_are_made_once()
    {
        (int Level, int WarPoint)[] Look() => server.Now.Act(call =>
            MadeUpPlayers.All(call).Select(one => (one.Hero.Level, Stats.Of(one).IWarPoint)).ToArray());
        var players = Look();
        server.StartAgain();

        Assert.Equal(players, Look());
        Assert.Equal(40, players.Length);
        Assert.All(players.Zip(players.Skip(10)),
            pair => Assert.True(pair.First.WarPoint > 0 && pair.Second.WarPoint > pair.First.WarPoint));
    }
}
