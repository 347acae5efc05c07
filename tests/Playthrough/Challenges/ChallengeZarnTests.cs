using Engine.Graphics.Particles;
using Engine.Input;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Modes;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>Into Zarn and back: once, again and again, and to hell.</summary>
public sealed class ChallengeZarnTests : StoryJourney
{
    const uint First = 11001;
    const uint NeedsAllStars = 200020019;
    const uint Consolation = 200020104;

    static HeroData Hero => VezDataManager.Hero;

    static GameData Data => VezDataManager.GameData;

    /// <summary>How often the first stage was won since its last reward.</summary>
    static int Clears => Hero.GetZarnRewardQuest(Tables.Zarn.FindContext(First)!).currentValue;

    static void GoToMap(Person player)
    {
        player.Click("WorldMap");
        player.Click("Zarn");
        player.Shoot("entrance");
        player.Click("Illusions");
        player.Watch(0.5f);
        Assert.True(Person.Seen<TabToggle>().Single(tab => tab.Name == "NORMAL").IsOn); // wherever the hero is by now
    }

    static void WaitForButton(Person player, string name) =>
        player.WaitFor($"the button {name}", () => Person.CanClick(name), seconds: 300);

    static void Fight(Person player, string start)
    {
        player.Click(start);
        player.WaitForScene(SceneType.GameScene);
        player.Watch(3);
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void A_stage_is_lost_then_won_and_its_first_reward_taken(SystemLanguage language)
    {
        const uint firstClear = 251010006;
        var player = Begin("Odessa", CharacterConstant.SINA, language, "setstory 3", "setlevel 12", "wear 3");
        var stamina = Hero.stamina;
        var items = Hero.item_inventory.Count;
        GoToMap(player);
        Assert.Single(Person.Seen<ZarnLevelSlotItem>());
        player.Click("EXPERT");
        player.Read(TemplateExtension.GetTextFormat(firstClear, GameData.GetZarnLevelText(ZarnLevel.NORMAL), 10));
        player.WaitForPopup(PopupUIType.LobbyZarnLevelPopupUI);
        player.Click("Stage_1");
        player.Shoot("stage");
        player.Click("Repeat");
        player.Read(NeedsAllStars);
        Fight(player, "Start");
        Assert.Equal(stamina - 10, Hero.stamina);
        Fall(player);
        player.Click(Texts.Cancel); // it stays where it lies
        player.Read(Consolation);
        player.Click(Confirm);
        player.Click(Confirm);
        player.Click("Retry");
        player.WaitForScene(SceneType.LobbyScene);
        Assert.Null(Hero.GetZarnStageState(First));

        Fight(player, "Start");
        FightUntil(player, "the boss", VezPlayerManager.Instance.IsBossAlive);
        player.Watch(1);
        player.ShootNow("boss");
        WaitForButton(player, "ToZarn");
        player.Shoot("result");
        Assert.Equal(3, Hero.GetZarnStageState(First)!.Star);
        Assert.True(Hero.item_inventory.Count > items);

        player.Click("ToZarn");
        player.WaitForScene(SceneType.LobbyScene);
        player.Shoot("cleared");
        player.Click("Receive");
        player.Click(Confirm);
        Assert.Equal(2, Person.Seen<ZarnLevelSlotItem>().Count());
        player.Click("Proceed");
        player.Read(Tables.Zarn.FindContext(First + 1)!.m_uNameStringTIDRef);
        player.Click("Preset");
        player.WaitForPopup(PopupUIType.LobbyPresetViewer);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Three_runs_follow_each_other_a_better_piece_is_put_on_between_them_and_the_lobby_sums_them_up()
    {
        var player = Begin("Odessa", "setstory 15", "setzarn 1", "setlevel 40");
        var items = Hero.item_inventory.Count;
        var power = Hero.GetHeroWarPoint;
        GoToMap(player);
        player.Click("Stage_1");
        Fight(player, "Repeat");
        WaitForButton(player, "Wear");
        player.Shoot("countdown");
        player.Click("Wear");
        player.WaitFor("the third clear", () => Clears == 3 && Person.CanClick("Stop"), seconds: 600);
        Assert.True(Hero.GetHeroWarPoint > power);
        player.Click("Stop");
        var stamina = Hero.stamina;
        player.Watch(12);
        Assert.False(Hero.stamina < stamina);

        player.Click("ToLobby");
        player.WaitForScene(SceneType.LobbyScene);
        player.WaitForPopup(PopupUIType.LobbyZarnRewardSummaryUI);
        player.Shoot("summary");
        player.Click("List");
        player.Shoot("finds");
        Assert.Equal(Hero.item_inventory.Count - items, Person.Seen<RewardScrollItem>().Count());
        player.Click(Texts.OkToClose);
        Assert.True(Data.ZarnRewardSummary.IsEmpty());
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Stars_are_rewarded_boxes_opened_and_hell_goes_on_while_its_points_last()
    {
        var player = Begin("Odessa",
            "setstory 4", "setzarn 10", "setlevel 50", "wear 5", "addhellpoint 210", "addboxes 7", "addmaterials 5");
        var gold = Hero.gold;
        var items = Hero.item_inventory.Count;
        GoToMap(player);
        player.Shoot("map");
        player.Click("StarReward_1"); // not before the first
        player.WaitForPopup(PopupUIType.LobbyZarnStarRewardPopupUI);
        player.Shoot("stars");
        player.Press(Key.Escape);
        player.Click("StarReward_0");
        player.Click(Confirm);
        Assert.True(Hero.gold > gold);
        player.Click("AllRewards");
        player.Shoot("firsts");
        player.Click("CloseRewards");

        player.Click("Boxes");
        player.Shoot("boxes");
        player.Click("Open");
        for (var i = 0; i < 6; i++)
            player.Click("More");
        player.Read("5 / 5"); // as many as there are scrolls
        player.Shoot("count");
        player.Click("Confirm");
        player.Click(Confirm);
        player.Read("x2");
        var finds = Person.Seen<ZarnOvrinBoxPopupUI>().Single().GetBelow<OvrinBoxResultModule>(inactive: true)!;
        finds.Show([new(MoneyType.GOLD, 777), new(MoneyType.CASH, 888)]);
        foreach (var amount in (string[])["777", "888"])
        {
            player.Read(amount);
            player.Click("NextReward");
        }
        Assert.False(finds.IsModuleActive);
        Assert.Equal(items + 5, Hero.item_inventory.Count);
        player.Press(Key.Escape);

        player.Click("HellMode");
        player.Shoot("hell");
        player.Click("Stage_1");
        Fight(player, "Sequence");
        player.Watch(2);
        player.ShootNow("fight");
        Assert.Contains(Person.Seen<ParticleSystem>(), embers => embers.Pace == 3 && embers.Count > 0);
        player.WaitFor("the end of the points", () => Person.Sees(TemplateExtension.GetText(Texts.NoHellPoints)), seconds: 600);
        Assert.Equal(11102u, Data.CurrentStageID);
        Assert.Equal(10, Hero.ZarnCategoryInfo[0].HellPoint);
        Assert.False(Data.IsConsecutivePlaying);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void The_main_quest_leads_in_coming_back_is_rewarded_and_a_tired_hero_is_sent_to_the_shop()
    {
        var player = Begin("Odessa", "setstory 3", "setzarn 1", "addzarnclears 10");
        var stage = Tables.Zarn.FindContext(First)!;
        Hero.currentMainQuestData = Hero.MainQuestDic[1][103];
        Game.UI.Lobby.LobbyUI.Current!.OnUIClickMainQuest();
        player.Click("Go");
        player.WaitForPopup(PopupUIType.LobbyZarnEntrancePopupUI);
        player.Click("Illusions");
        player.Click("Stage_1");

        player.Click("ReceiveAgain");
        player.Click(Confirm);
        Assert.Equal(0, Clears);
        Assert.Equal(stage.m_iRepeatRewardValue, Hero.GetMaterialCount(stage.m_uRepeatRewardTIDRef));
        Assert.False(Person.CanClick("ReceiveAgain"));

        Hero.stamina = 0;
        player.Click("Start");
        player.Read(Texts.NoStaminaSeeShop);
        player.Click(Confirm);
        player.WaitForPopup(PopupUIType.LobbyShopNormalPopupUI);
    }

    [Fact(Explicit = true)] // it takes minutes
    public void Fifty_runs_in_a_row_end_with_the_memory_of_the_third()
    {
        var player = Begin("Odessa", "setstory 1", "setzarn 1", "setlevel 60", "wear 6", "addstamina 400");
        GoToMap(player);
        player.Click("Stage_1");
        Fight(player, "Repeat");

        var third = MemoryAfter(3);
        var last = MemoryAfter(50);

        TestContext.Current.TestOutputHelper!.WriteLine($"{third:n0} bytes after the third run, {last:n0} after the fiftieth");
        Assert.InRange(last, 0, third * 1.05);

        long MemoryAfter(int runs)
        {
            for (var next = Clears + 1; next <= runs; next++)
                player.WaitFor($"clear {next}", () => Clears >= next && Person.CanClick("Stop"), seconds: 300);
            return GC.GetTotalMemory(forceFullCollection: true);
        }
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void A_sequence_that_is_restarted_from_the_pause_begins_the_same_stage(SystemLanguage language)
    {
        var player = Begin("Odessa", CharacterConstant.RAI, language, "setstory 4", "setzarn 10", "setlevel 30", "wear 3");
        GoToMap(player);
        player.Click("Stage_1");
        player.Click("Sequence");
        player.WaitForPopup(PopupUIType.InGameStartUI);
        player.WaitForPopup(PopupUIType.None);
        var first = Data.ZarnStageContext;
        var stamina = Hero.stamina;
        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.InGamePauseUI);
        player.Shoot($"pause-{language}");

        player.Click("Restart");
        player.WaitFor("the new start", HasBegunAnew);

        Assert.Equal(First, first!.uID);
        Assert.Equal(First, Data.CurrentStageID);
        Assert.True(Data.IsSequencePlayMode);
        Assert.Equal(stamina - Tables.Zarn.FindContext(First)!.m_iConsumeStamina, Hero.stamina);
        Assert.Equal(1, Time.Scale);

        bool HasBegunAnew() =>
            Data.ZarnStageContext != first && !VezSceneManager.Instance.IsLoading && !AutoFade.isFade;
    }

    [Fact]
    public void A_start_that_the_server_refuses_switches_repeating_off()
    {
        var player = Begin("Odessa", "setstory 3", "setzarn 1", "fillbag 0");
        GoToMap(player);
        player.Click("Stage_1");
        Hero.InvenEquipCount += 50; // the game believes that there is room
        player.Expect("InventoryFull");
        player.Click("Repeat");
        player.WaitFor("the refusal", () => VezUIManager.Instance.GetActivePopup() >= PopupUIType.UIType_Message);

        Assert.False(Data.IsConsecutivePlaying);
    }
}
