/*
 * Checks that screens left open overnight take on the new day by themselves. Each test signs in,
 * opens a screen, calls SleepOver and then looks at the same screen or at the client's state,
 * without a new sign-in. The constructor sets the server's clock before Begin starts the player,
 * and SleepOver moves server and machine by the same day, so the two stay in step.
 */
using Engine.Input;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Game.UI.Shop;
using Rules.Model;
using static Playthrough.Tests.SocialSteps;
using GUILD_ATTENDANCE_TYPE = OvrinCommon.GUILD_ATTENDANCE_TYPE;

namespace Playthrough.Tests;

/// <summary>The machine sleeps from one evening to the next, and the game stays open.</summary>
public sealed class NightTests : Journey
{
    // Texts.
    const uint Friends = 217000002;
    const uint NewFaces = 217000005;
    const uint AskAll = 217000032;
    const uint AfterStep = 209000101;

    /// <summary>
    /// The product that is bought and whose row is then looked for in the shop.
    /// </summary>
    const uint DailyBread = 104;

    static readonly TimeSpan day = TimeSpan.FromDays(1);

    Person player = null!;

    /// <summary>
    /// At eight in the evening a sleep of one day crosses midnight exactly once and ends at the
    /// same hour.
    /// </summary>
    public NightTests() => server.StartsAt = server.StartsAt.Date.AddHours(20);

    /// <summary>The machine sleeps for a day, while the server goes on.</summary>
    void SleepOver()
    {
        // The server goes first, so that the client finds the new day there when it wakes.
        server.Skip(day);
        player.Sleep(day);
    }

    [Fact]
    public void A_new_day_comes_to_the_screens_that_are_open()
    {
        player = Begin("Odessa", [.. ReadyForGuilds, .. ArenaSteps.Veteran]);
        player.Open("Friends");
        player.Do(NewFaces, AskAll, Yes, Friends);
        // The list is made once, before the first gift. With 5 friends it holds 5 and 10: the
        // second round only succeeds if the night has made giving possible again.
        foreach (var points in (int[])[Hero.friendList.Count, 2 * Hero.friendList.Count])
        {
            player.Do("GiveAll");
            Assert.Equal(points, Hero.FriendPoint);
            SleepOver();
        }

        player.Open("Guild");
        player.DoFor("TeaBreak", "Join");
        player.Do(Yes);
        player.Do("Attend");
        Assert.Equal((int)GUILD_ATTENDANCE_TYPE.Complete, Hero.HeroJoinGuildData!.AttendanceState);
        player.Do("Donate");
        player.Do("Give");
        SleepOver();
        Assert.Equal((int)GUILD_ATTENDANCE_TYPE.Available, Hero.HeroJoinGuildData!.AttendanceState);
        player.ReadOf(AfterStep, 1); // and not the step after that

        VezUIManager.Instance.HideAllPopupUI();
        player.Click("Shops");
        player.Do("Shop_Nomal");
        VezNetworkManger.Web!.ReqPurchaseShop(DailyBread);
        player.WaitForServer();
        // Closes what the purchase has opened and leaves the shop beneath it open.
        VezUIManager.Instance.HidePopupUI(VezUIManager.Instance.GetActivePopup());
        // Held across the night on purpose: the same row has to lose its grey, without the shop
        // being opened anew.
        var bread = Person.Seen<NormalShopItem>().Single(row => row.Product.m_uID == DailyBread).Get<UIGrayScale>()!;
        Assert.True(bread.GrayedOut);
        SleepOver();
        Assert.False(bread.GrayedOut);
    }

    [Fact]
    public void A_calendar_that_is_looked_at_has_its_next_stamp()
    {
        GetsNews = true;
        player = Begin("Odessa");
        VezUIManager.Instance.HideAllPopupUI();
        player.Click("Menu");
        player.Click("Attendance");
        player.WaitForServer();
        SleepOver();
        // One stamp from the first evening and one that came during the night.
        Assert.Equal(2, VezDataManager.User.GetAttendance_Month()!.Day);

        EventContentPopupUI.Open(null);
        player.WaitForServer();
        SleepOver();
        // The highest day among the event calendars: one has moved on, and none by more than a
        // day.
        Assert.Equal(2, VezDataManager.User.GetAttendance_Event().Max(calendar => calendar.Day));
    }

    [Fact]
    public void A_league_begins_its_day_and_who_looks_for_a_match_goes_on()
    {
        player = Begin("Odessa", ArenaSteps.Veteran);
        player.OpenLeague("Team");
        // Set on the client alone; the night has to clear it.
        Hero.ArenaInfo.DailyPlayCount = 20; // as if he had played them
        SleepOver();
        player.Click("Daily"); // there is nothing to take
        player.WaitForPopup(PopupUIType.BattleDailyRewardPopupUI);
        player.Press(Key.Escape);

        player.Click("Btn_1");
        player.WaitForPopup(PopupUIType.ArenaMatchingUI);
        // This time the night falls in the middle of the search, which must neither end nor lose
        // its window.
        SleepOver();
        Assert.Equal(MatchingState.Matching, VezDataManager.GameData.PVP_MatchingState);
        Assert.Equal(PopupUIType.ArenaMatchingUI, VezUIManager.Instance.GetActivePopup());
    }
}
