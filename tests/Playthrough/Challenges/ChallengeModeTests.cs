using Engine.Input;
using Game.App;
using Game.UI.Framework;
using Game.UI.Modes;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Framework.PopupUIType;

namespace Playthrough.Tests;

/// <summary>A raid, a rift and a tower: each is lost and won, from the lobby back to the lobby.</summary>
public sealed class ChallengeModeTests : StoryJourney
{
    const uint Consolation = 200020104;

    static HeroData Hero => VezDataManager.Hero;

    Person GoTo(string door)
    {
        var player = Begin(door, "setstory 15", "setzarn 50", "setlevel 40", "wear 5", "addcash 500");
        player.Click("Challenges");
        player.Shoot("hub");
        player.Click(door);
        return player;
    }

    static void Start(Person player, SceneType scene, string button = "Start")
    {
        player.Click(button);
        player.WaitForScene(scene);
        player.Watch(3);
    }

    static void Leave(Person player, string button, PopupUIType screen)
    {
        player.Click(button);
        player.WaitForScene(SceneType.LobbyScene);
        player.WaitForPopup(screen);
    }

    static void Lose(Person player)
    {
        Fall(player);
        player.Click(Texts.Cancel);
        player.Read(Consolation);
        player.Click(Confirm);
        player.Click(Confirm);
    }

    static void LoseAndReturn(Person player, PopupUIType screen)
    {
        Lose(player);
        Leave(player, "Retry", screen);
    }

    [Fact]
    public void A_raid_is_lost_and_won_and_pays_for_its_mission()
    {
        var player = GoTo("Raids");
        player.Shoot("cards");
        player.Click("Enter");
        player.WaitForPopup(PopupUIType.RaidLobby);
        Start(player, SceneType.RaidScene);
        LoseAndReturn(player, PopupUIType.RaidLobby);
        Start(player, SceneType.RaidScene);
        FightUntil(player, "the buttons", () => Person.CanClick("Again"));
        player.Shoot("result");
        Assert.Equal(HeroData.RaidTickets - 2, Hero.raidTicket);
        Assert.Equal(1, Hero.GetRaidClearCount(101));
        Assert.Contains(Hero.GetNewOpenRaidInfoByClearStage(), raid => raid.m_uID == 101);

        Leave(player, "Again", PopupUIType.RaidLobby);
        player.Shoot("room");
        Assert.True(Game.UI.Lobby.VezBadgeManager.Instance.GetValue("Challenge_Raid"));
        player.Click("Missions");
        player.Shoot("missions");
        var gold = Hero.gold;
        player.Click("Claim");
        player.Click(Confirm);
        Assert.Equal(gold + 20000, Hero.gold);
        player.Click("Close");
        player.Click("Hero");
        player.Watch(1);
        player.Shoot("hero");
        foreach (var button in (string[])["Missions", "Enter", "Rifts"])
        {
            player.Click("Back");
            player.WaitFor(button, () => Person.CanClick(button));
        }
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_rift_is_lost_then_repeated_until_that_is_stopped_and_a_ticket_is_bought()
    {
        var player = GoTo("Rifts");
        player.Shoot("today");
        Start(player, SceneType.DailyInvasionScene);
        LoseAndReturn(player, LobbyDailyDungeonUI);
        Assert.Equal(HeroData.DailyTickets, Hero.dailyTicket); // it has cost nothing

        Start(player, SceneType.DailyInvasionScene, "Repeat");
        player.WaitFor("the second result", () => Hero.dailyTicket == 1 && Person.CanClick("Stop"), seconds: 400);
        player.Watch(1);
        player.ShootNow("result");
        player.Click("Stop");
        player.Watch(6);
        Leave(player, "ToRifts", LobbyDailyDungeonUI);

        Start(player, SceneType.DailyInvasionScene);
        FightUntil(player, "the buttons", () => Person.CanClick("ToRifts"));
        Leave(player, "ToRifts", LobbyDailyDungeonUI);
        Assert.Equal([301, 302], Hero.daily_State);
        var cash = VezDataManager.User.cash_point;
        player.Click("Buy");
        player.Click(Confirm);
        player.WaitFor("the ticket", () => Person.CanClick("Start"));
        Assert.Equal(1, Hero.dailyTicket);
        Assert.Equal(cash - 200, VezDataManager.User.cash_point);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Falls_in_a_tower_make_stronger_until_the_floor_is_won()
    {
        const uint infernoIsShut = 258020003;
        var player = GoTo("Towers");
        player.Shoot("doors");
        player.Click("Inferno");
        player.Read(infernoIsShut);
        player.Shoot("shut");
        player.Click("Leave");
        player.Click("Silrum");
        var attack = Hero.GetStatusInfo()[StatusType.ATK];
        for (var falls = 0; falls < 2; falls++)
        {
            Start(player, SceneType.InfiniteTowerScene);
            Assert.Equal(attack * (1 + falls * 0.1), Hero.GetStatusInfo()[StatusType.ATK], tolerance: 1);
            Fall(player);
            player.WaitForPopup(InGameInfiniteTowerResultPopupUI);
            player.Shoot("fallen");
            Leave(player, "ToTower", LobbyInfiniteTowerPopupUI);
        }
        Assert.Equal([1, 1, 0], Person.Seen<RetryBuff>().Select(buff => buff.Count));
        Assert.Equal(attack, Hero.GetStatusInfo()[StatusType.ATK]);
        player.Shoot("tower");

        Start(player, SceneType.InfiniteTowerScene);
        FightUntil(player, "the server to know", IsTold);
        // The hero has still to take his pose.
        Assert.False(VezUIManager.Instance.FindActivePopupUI(InGameInfiniteTowerResultPopupUI));
        player.WaitFor("the buttons", () => Person.CanClick("ToTower"));
        player.Watch(4);
        player.Shoot("result");
        player.Press(Key.Escape);
        player.WaitForScene(SceneType.LobbyScene);
        player.Read(TemplateExtension.GetTextFormat(Texts.Floor, 2));
        player.CompareWithFreshSignIn();

        static bool IsTold() =>
            InfiniteTowerPopupUI.RecordOf(InfiniteTowerMainType.INFINITE_TOWER_SILRUM).iLastClearTowerID != 0;
    }
}
