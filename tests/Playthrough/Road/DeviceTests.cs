using Engine.Core;
using Engine.Device;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>What the device does to the game: a notch in its screen, a window that is put away.</summary>
public sealed class DeviceTests : StoryJourney
{
    readonly string model = ThisDevice.Model;

    public override void Dispose()
    {
        ThisDevice.Model = model;
        base.Dispose();
    }

    [Fact]
    public void Buttons_keep_off_a_notch_and_a_battle_waits_for_who_is_away()
    {
        ThisDevice.Model = "iPhone11,2";
        var player = Begin("Odessa");
        player.Shoot("notch");
        Assert.True(Screen.Size.X - ((RectTransform)GameObject.Find("Menu")!.Transform).WorldCorners.Max.X > 60);
        var curtain = AutoFade.Instance;
        SetOut(player);
        Assert.Same(curtain, AutoFade.Instance);
        player.Shoot("notch-battle");

        StayAway(60);
        AssertWaits();
        player.Click("Restart");
        World.Current.Pause(true); // while it still loads
        player.WaitForPopup(PopupUIType.None);
        AssertWaits();
        World.Current.Pause(false);
        player.Watch(60);
        player.Click("Continue");
        player.Click("Skip"); // what is told has waited, too

        void AssertWaits()
        {
            player.WaitForPopup(PopupUIType.InGamePauseUI);
            Assert.Equal(0, Time.Scale);
        }
    }

    [Fact]
    public void Who_is_away_for_long_in_a_live_duel_begins_anew()
    {
        var player = Begin("Odessa", ArenaSteps.Veteran);
        player.OpenLeague("LiveDuel");
        player.KeepsRealTime = true;
        player.Click("Btn_1");
        foreach (var count in (ArenaTimeState[])[ArenaTimeState.MatchingTime, ArenaTimeState.InGameReadyTime])
        {
            player.WaitFor($"{count}", () => VezDataManager.ArenaPVPData.PVP_TimeState == count && VezDataManager.ArenaPVPData.LoadCharacterCount > 0);
            ArenaSteps.SkipCount();
        }
        player.WaitFor("the start", () => VezDataManager.ArenaPVPData.bMatchStart);

        StayAway(31, isSeen: true);
        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.InGamePvPUI);
        StayAway(31);
        player.Read(Texts.LostTouch);
        player.Shoot("away");
        player.KeepsRealTime = false;
        player.Click(Confirm);
        player.WaitForScene(SceneType.SplashScene);
        player.Read(TouchToStart);
        player.Touch();
        player.WaitForScene(SceneType.LobbyScene);
        Assert.Equal(1, Time.Scale);
    }

    /// <summary>The window is put away and comes back.</summary>
    /// <param name="isSeen">Another one only has the player's attention.</param>
    internal static void StayAway(float seconds, bool isSeen = false)
    {
        World.Current.Pause(true);
        Screen.IsMinimized = !isSeen;
        World.Current.Step(seconds);
        Screen.IsMinimized = false;
        World.Current.Pause(false);
    }
}
