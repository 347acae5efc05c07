using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Tables;
using Server.Companions;
using Server.Social;

namespace Server.Tests;

/// <summary>What players get for nothing: from the tutorial, and from the console.</summary>
public sealed class HelpTests : IDisposable
{
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_step_of_the_tutorial_fills_up_its_material_until_it_is_done()
    {
        var step = new TutorialInfo
        {
            m_uID = 990001, m_iGroupID = 9900,
            m_uTutorialMaterial = Tables.Storage.Collection.Keys.First(), m_iTutorialMaterialValue = 5,
        };
        Tables.Tutorial.AddToCollection(step);
        var player = server.Enter("Sina");
        int[] Ask() => [.. player.Ask<TutorialCheckMaterialResponse>(MsgID.MsgTutorialCheckMaterial,
            new TutorialCheckMaterialRequest { TutorialTemplateId = (int)step.m_uID }).MaterialList.Select(stack => stack.MaterialEa)];

        Assert.Equal([5], Ask());
        Assert.Equal([5], Ask());
        player.Ask<TutorialClearResponse>(MsgID.MsgTutorialClear, new TutorialClearRequest
        {
            TutorialId = (int)step.m_uID, TutorialGroup = step.m_iGroupID,
        });
        Assert.Empty(Ask());
    }

    [Fact]
    public void What_a_lesson_gives_to_use_comes_once_to_each_hero_of_an_account()
    {
        var steps = Tables.Tutorial.Collection;
        var first = steps[19000];
        var last = steps[19060];
        var player = server.Enter("Sina");
        int Gifts() => player.Ask<MailBoxResponse>(MsgID.MsgGetMailList, new MailBoxRequest()).MailList
            .Count(mail => mail.ItemString == $"{(int)RewardType.MATERIAL}:{first.m_uTutorialMaterial}:{first.m_iTutorialMaterialValue}");
        void Skip() => player.Ask<TutorialClearResponse>(MsgID.MsgTutorialClear, new TutorialClearRequest
        {
            TutorialId = (int)last.m_uID, TutorialGroup = last.m_iGroupID,
        });
        void Clear(int stages) => server.Act(player, call =>
        {
            foreach (var stage in Tables.Zarn.Collection.Keys.Take(stages))
                call.Hero.ZarnStageInfoMap[(int)stage] = new() { ZarnId = (int)stage };
            Tutorial.Tutorials.SendMaterials(call);
        });

        Clear(stages: 3);
        Assert.Equal(0, Gifts()); // the lesson is about to give it
        Skip();
        Skip();
        Clear(stages: 4);
        Assert.Equal(1, Gifts());

        player.Ask<CreateHeroResponse>(MsgID.MsgCreateHero, new CreateHeroRequest
        {
            HeroID = (int)CharacterConstant.RAI, Nickname = "Second",
        });
        Clear(stages: 2);
        Assert.Equal(0, Gifts());
        Clear(stages: 3);
        Assert.Equal(1, Gifts());
    }

    [Theory]
    [InlineData(true, "AddGold", 500, 500)]
    [InlineData(true, "addgold", -500, 0)]
    [InlineData(true, "additem", 7, 0)]
    [InlineData(false, "addgold", 500, 0)]
    public void Commands_count_only_on_a_server_for_developers(bool takesCheats, string command, int value, int gold)
    {
        server.Now.TakesCheats = takesCheats;
        var player = server.Enter("Sina");

        var reply = player.Send(MsgID.MsgCheatGame, new CheatGameRequest { CheatMsg = command, CheatValue = value }).Item2!;

        Assert.Equal((gold > 0, gold),
            (reply.ErrorCode == ErrorCode.Ok, server.Now.Accounts.Find(player.Login.UserInfo.UserIdx)!.Hero!.Gold));
    }

    [Fact]
    public void Help_knows_every_command() =>
        Assert.Empty(Cheats.Commands.All.Keys.Except(Tables.Command.dicCommand.Keys));

    [Fact]
    public void An_item_comes_with_the_whole_bag_and_a_reset_takes_it_away()
    {
        server.Now.TakesCheats = true;
        var player = server.Enter("Sina");
        int Run(string command, uint value = 0) =>
            player.Ask<CheatGameResponse>(MsgID.MsgCheatGame, new CheatGameRequest
            {
                CheatMsg = command, CheatValue = (int)value,
            }).ItemList.Count;

        Assert.Equal([5, 6, 5], [Run("resetall"), Run("additem", Tables.ItemEquip.Collection.Keys.Last()), Run("resetall")]);
    }

    [Fact]
    public void A_reset_hero_keeps_its_friends_and_nothing_that_it_had_begun()
    {
        server.Now.TakesCheats = true;
        var player = server.Enter("Sina");
        int PiecesInCodex() => server.Act(player, call => call.Hero.Notify.CodexRewardInfoList.Sum(page => page.CollectCount));
        var atFirst = PiecesInCodex();
        server.Act(player, call =>
        {
            call.State<Friendships>().Friends[1] = new();
            call.State<OwnSpirits>().All.Add(new() { MonsterPcid = 1, IsEquipped = true });
        });

        player.Ask<CheatGameResponse>(MsgID.MsgCheatGame, new CheatGameRequest { CheatMsg = "resetall" });

        Assert.Equal((1, 0), server.Act(player,
            call => (call.State<Friendships>().Friends.Count, call.State<OwnSpirits>().All.Count)));
        Assert.NotEqual(0, atFirst);
        Assert.Equal(atFirst, PiecesInCodex());
    }
}
