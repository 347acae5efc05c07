using Engine.Input;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>Choose a stage, fight, be rewarded, grow, go on.</summary>
public sealed class StoryTests : StoryJourney
{
    const uint Consolation = 200020104, NotCounted = 250050004, ReallyGiveUp = 200020134;

    static HeroData Hero => VezDataManager.Hero;

    static bool IsOpen(PopupUIType type) => VezUIManager.Instance.FindActivePopupUI(type);

    [Fact]
    public void A_new_hero_clears_a_stage_grows_falls_in_the_next_rises_again_and_keeps_it_all()
    {
        var player = Begin("Odessa", "addcash 150");
        var stage = Tables.Scenario.FindContext(1)!;
        var items = Hero.item_inventory.Count;
        player.Click("WorldMap");
        player.Click("Story");
        player.Shoot("map");
        StartStage(player);
        FightUntil(player, "a new level", () => IsOpen(PopupUIType.LevelupEffectUI));
        player.Watch(0.8f);
        player.ShootNow("level");
        player.Press(Key.Escape); // too early to leave
        player.Read(stage.m_iGold.ToString("N0"));
        player.WaitFor("the buttons", () => Person.CanClick("Next"));
        player.Shoot("result");
        Assert.Equal(3, Person.Seen<RewardItem>().Count());
        Assert.Equal((true, stage.m_iGold, items + 1), (Hero.level > 1, Hero.gold, Hero.item_inventory.Count));

        player.Click("Next");
        player.WaitForScene(SceneType.LobbyScene);
        player.WaitForPopup(PopupUIType.MsgOpenGet);
        // The skills that the new level has brought.
        while (VezUIManager.Instance.GetActivePopup() == PopupUIType.MsgOpenGet)
        {
            player.Click(Confirm);
            player.Watch(0.3f);
        }
        player.Read("1-2");
        StartStage(player);
        Fall(player);
        player.WaitForPopup(PopupUIType.MsgPrice);
        player.Shoot("offer");
        AskToRise(player);
        player.WaitFor("the hero on its feet", () => !Fighter.IsDying());
        Assert.Equal(50, VezDataManager.User.cash_point);

        Fall(player); // no second offer
        player.Read(Consolation);
        player.Click(Confirm);
        player.Click(Confirm);
        player.WaitForPopup(PopupUIType.InGameFailedUI);
        player.Shoot("lost");
        player.Click("Retry");
        player.WaitForScene(SceneType.LobbyScene);
        player.Read("1-2");
        Assert.Equal(150, VezDataManager.User.cash_point);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_stage_that_is_played_again_pays_too_and_one_that_is_left_in_mid_fight_costs_nothing()
    {
        var player = Begin("Odessa", "setstory 5", "setlevel 40", "wear 4");
        SetOut(player);
        player.CompareWithFreshSignIn();

        var exp = Hero.exp;
        player.Click("WorldMap");
        player.Click("Story");
        player.Click("Prev");
        player.Click("Stage_5");
        StartStage(player);
        FightUntil(player, "the warden's last words", () => IsOpen(PopupUIType.TalkScriptPopupUI));
        player.Click("Skip");
        player.Click("ToLobby");
        player.WaitForScene(SceneType.LobbyScene);
        Assert.True(Hero.exp > exp && Hero.gold > 0);
        Assert.Equal(5, Hero.scenario_state.Count);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Once_more_and_next_stage_lead_on_from_the_stage_that_was_played()
    {
        var player = Begin("Odessa", "setstory 7", "setlevel 40");
        player.Click("WorldMap");
        player.Click("Story");
        player.Click("Prev");
        player.Click("Stage_1");
        foreach (var (isWon, button, next) in ((bool, string, uint)[])[(false, "Retry", 1), (true, "Next", 3), (true, "Next", 4)])
        {
            StartStage(player);
            VezStageManager.Instance.SetEndStage(isWon, 0);
            if (!isWon)
                player.Read(Consolation);
            for (var i = 0; i < (isWon ? 0 : 2); i++)
                player.Click(Confirm);
            player.Click(button);
            player.WaitForScene(SceneType.LobbyScene);
            player.Read(Tables.Scenario.FindContext(next)!.m_uStageNameStringTIDRef);
            player.Shoot($"stage-{next}");
        }
    }

    [Fact]
    public void A_result_that_is_refused_still_leads_to_the_lobby()
    {
        var player = Begin("Odessa");
        SetOut(player);
        VezNetworkManger.Web!.ReqContentsClearFail(ContentType.SCENARIO, 1, 0, 0);
        VezStageManager.Instance.SetEndStage(true, 0);
        player.Read(NotCounted);
        Assert.True(Person.Sees(TemplateExtension.GetText(252030005)));
        player.Click(Confirm);
        player.SignIn();
        Assert.Equal((0, 0), (Hero.gold, Hero.scenario_state.Count));
    }

    [Fact]
    public void A_win_can_neither_be_given_up_nor_lost_with_the_server()
    {
        var player = Begin("Odessa");
        SetOut(player);
        player.Press(Key.Escape);
        player.Click("GiveUp");
        player.Read(ReallyGiveUp);
        DeviceTests.StayAway(5);
        player.Press(Key.Escape);
        Assert.Equal((PopupUIType.InGamePauseUI, 0), (VezUIManager.Instance.GetActivePopup(), Time.Scale));
        player.Press(Key.Escape);

        VezStageManager.Instance.SetEndStage(true, 3);
        player.Press(Key.Escape);
        DeviceTests.StayAway(5);
        Assert.Equal((PopupUIType.None, 1), (VezUIManager.Instance.GetActivePopup(), Time.Scale));
        player.WaitForServer();
        server.Die();
        player.Read(ConnectionFailure);
        player.Shoot("server-gone");
        server.ComeBack();
        player.Click(Confirm);
        player.WaitFor("the buttons", () => Person.CanClick("Next"));
        Assert.Equal((Tables.Scenario.FindContext(1)!.m_iGold, 1), (Hero.gold, Hero.scenario_state.Count));
        DeviceTests.StayAway(5);
        Assert.Equal(PopupUIType.InGameStoryResultUI, VezUIManager.Instance.GetActivePopup());
        player.CompareWithFreshSignIn();
    }
}
