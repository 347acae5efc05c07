using Engine.Input;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>From the pause, the same battle begins anew.</summary>
public sealed class RestartTests : StoryJourney
{
    static GameData Play => VezDataManager.GameData;

    [Fact]
    public void A_stage_a_door_and_a_rift_begin_anew_from_the_pause()
    {
        var player = Begin("Odessa", "setstory 7", "setzarn 50", "setlevel 40");
        SetOut(player);
        player.Press(Key.PadLeft);
        Assert.True(VezDataManager.Option.CameraZoom, "the gamepad's key brings the camera nearer");
        player.Press(Key.Z);
        Assert.False(VezDataManager.Option.CameraZoom);
        Restart(player, SceneType.GameScene);
        Assert.Equal((ContentType.SCENARIO, 8u), (Play.GamePlayType, Play.CurrentStageID));
        player.Click("Skip");
        GiveUp(player);

        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LobbyZarnStagePopupUI, Tables.Zarn.FindContext(11003));
        player.Click("Sequence"); // others would follow by themselves
        player.WaitForScene(SceneType.GameScene);
        Restart(player, SceneType.GameScene);
        Assert.Equal((ContentType.ZARN, 11003u), (Play.GamePlayType, Play.ZarnStageContext!.uID));
        GiveUp(player);

        player.Click("Challenges");
        player.Click("Rifts");
        player.Click("Start");
        player.WaitForScene(SceneType.DailyInvasionScene);
        var rift = Play.SelectedDailyID;
        Restart(player, SceneType.DailyInvasionScene);
        Assert.Equal(rift, Play.SelectedDailyID);
        GiveUp(player);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_fight_goes_on_when_its_restart_is_not_paid_for()
    {
        var player = Begin("Odessa", "setstory 4", "setzarn 10", "setlevel 50", "addhellpoint 150");
        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LobbyZarnStagePopupUI, Tables.Zarn.FindContext(11101));
        player.Click("StartHell");
        player.WaitForScene(SceneType.GameScene);
        player.WaitFor("some fighting", () => VezTimeManager.Instance.RealPlayTime > 5);
        var run = Play.ZarnStageContext;
        AskInVain();
        VezDataManager.Hero.UpdateHellPoint(11101, 100); // the game believes that it is enough
        AskInVain();
        FightUntil(player, "the result", () => Person.CanClick("ToZarn"));
        Assert.Same(run, Play.ZarnStageContext);

        void AskInVain()
        {
            player.Press(Key.Escape);
            player.Click("Restart");
            player.Read(Texts.NoHellPoints);
            player.Shoot("refused");
            player.Click(Confirm);
            player.WaitForPopup(PopupUIType.None);
        }
    }

    [Fact]
    public void Whoever_still_falls_changes_neither_a_defeat_nor_a_new_beginning()
    {
        var player = Begin("Odessa", "setstory 5", "setlevel 40");
        SetOut(player);
        Fall(player);
        player.Click(Texts.Cancel); // he stays down, and is consoled
        player.Click(Confirm);
        player.Click(Confirm);
        VezStageManager.Instance.SetEndStage(true, 0); // the boss has burnt on
        player.Click("Retry");
        player.WaitForScene(SceneType.LobbyScene);
        StartStage(player);

        player.WaitFor("some fighting", () => VezTimeManager.Instance.RealPlayTime > 5);
        Fighter.ApplyRebirthCount(1); // nobody asks him again whether to rise
        Fall(player);
        Restart(player, SceneType.GameScene);
        player.Click("Skip");
        VezStageManager.Instance.SetEndStage(true, 0);
        player.WaitFor("the win", () => VezDataManager.Hero.PendingScenarioID == 7);
    }

    static void Restart(Person player, SceneType scene)
    {
        var hero = Fighter;
        player.WaitFor("some fighting", () => VezTimeManager.Instance.RealPlayTime > 5);
        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.InGamePauseUI);
        player.Shoot("pause");
        player.Click("Restart");
        player.WaitFor("a new beginning", () => !hero && VezTimeManager.Instance.RealPlayTime < 2);
        player.WaitForScene(scene);
        player.WaitFor("its clock", () => Time.Scale == 1 && VezTimeManager.Instance.RealPlayTime < 5);
    }

    static void GiveUp(Person player)
    {
        player.WaitForPopup(PopupUIType.None);
        player.Press(Key.Escape);
        player.Click("GiveUp");
        player.Click(Confirm);
        player.WaitForScene(SceneType.LobbyScene);
    }
}
