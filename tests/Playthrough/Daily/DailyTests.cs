/*
 * Plays through the things a player meets from day to day: missions, attendance calendars, the
 * turn of the day, the mailbox and the events. Every test signs in with Begin, acts by clicks or
 * by direct requests, and checks the screen as well as the client's state in Hero and
 * VezDataManager. Requests are answered later, so WaitForServer, WaitFor or Dismiss has to stand
 * between an action and the check of its result. Time has two sides: server.Skip moves the
 * server's clock, while Watch and Sleep let time pass for the player.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using static Playthrough.Tests.Person;

namespace Playthrough.Tests;

/// <summary>What brings a player back the next day.</summary>
public sealed class DailyTests : Journey
{
    /// <summary>
    /// Key into Hero.QuestList and the argument of ReqCompleteQuest; one victory is enough to make
    /// this quest claimable.
    /// </summary>
    const uint StoryQuest = 102;
    const uint NoRoom = 205020104;

    /// <summary>
    /// Looked up at each use, so that after StartAgain nobody holds on to the hero of the earlier
    /// sign-in.
    /// </summary>
    static HeroData Hero => VezDataManager.Hero;

    static PopupUIType Top => VezUIManager.Instance.GetActivePopup();

    /// <summary>
    /// Matches the visible handlers against Top by popup type. It is null while the topmost popup
    /// is no message dialog or can't be seen yet, so callers have to allow for that.
    /// </summary>
    static GameObject? TopDialog => Seen<UIEventMessageHandler>()
        .FirstOrDefault(ui => ui is IMessagePopupUI dialog && dialog.GetPopupUIType() == Top)
        ?.GameObject;

    static bool IsLit(string address) => VezBadgeManager.Instance.GetValue(address);

    /// <summary>Tells the server of a victory. The battle itself is for the tests of the story.</summary>
    static void ClearStage(Person player)
    {
        // The stage must be set before the start request, and the start must be answered before
        // the victory is sent.
        VezDataManager.GameData.SetGamePlayInfo(ContentType.SCENARIO, Hero.PendingScenarioID);
        VezNetworkManger.Web!.ReqStartScenario(Hero.PendingScenarioID);
        player.WaitForServer();
        VezNetworkManger.Web.ReqClearScenario(60);
        player.WaitForServer();
        // Drops the announcements that still wait in the queue, which could otherwise cover what
        // the test clicks next.
        VezUIManager.Instance.DeleteReservedMessages(PopupUIType.MsgOpenGet);
    }

    /// <summary>Clicks through all dialogs that wait.</summary>
    static void Dismiss(Person player)
    {
        // Needs a dialog that is sure to come: if none does, the wait below is never met. Popup
        // types from UIType_Message upwards count as dialogs, so this leans on the order of the
        // enum.
        player.WaitForServer();
        player.WaitFor("a dialog", () => Top >= PopupUIType.UIType_Message);
        for (var looks = 0; Top >= PopupUIType.UIType_Message; looks++)
        {
            // Forty rounds of half a second give the dialogs 20 seconds to go; after that the test
            // fails and names the one that stays.
            Assert.True(looks < 40, $"{Top} doesn't go");
            player.Watch(0.5f);
            // A dialog without a button yet is simply looked at again in the next round. Of
            // several buttons the last one is pressed.
            if (TopDialog?.GetAllBelow<ExtendedButton>().LastOrDefault() is { } button)
                player.Click<ExtendedButton>("the dialog's button", found => found == button);
        }
    }

    static void Leave(Person player)
    {
        // Closes popups by code, not by clicks, so it works whatever is open; the short watch lets
        // the screen settle before the next step.
        VezUIManager.Instance.HideAllPopupUI();
        player.Watch(0.3f);
    }

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    public void A_cleared_stage_moves_a_mission_which_is_claimed_and_its_dot_goes_out(SystemLanguage language)
    {
        // Cut to eight characters, which gives OdessaEn and OdessaKo.
        var player = Begin($"Odessa{language}"[..8], CharacterConstant.SINA, language);
        player.Read("0 / 5");
        Assert.False(IsLit("Mission_Completable"));
        player.Click<LobbyDailyMissionScrollItem>("the first mission of today", _ => true);
        player.WaitForPopup(PopupUIType.LobbyStoryUI);
        Leave(player);
        ClearStage(player);
        // The dot of the daily quests is lit by the victory alone, before anything is claimed. The
        // check after the claim asks for the wider Mission_Completable, which has to be out as
        // well.
        Assert.True(IsLit("Mission_Completable_Quest_Daily"));
        player.Shoot("lobby");

        player.Click("News");
        player.Shoot("notices");
        // The label comes from the table, so the same click works in both languages.
        player.Click(Tables.Notice.FindContext((uint)NoticeType.QUEST_COMPLETE_DAILY)!.m_uNameStringTIDRef);
        player.Shoot("missions");
        // Taken before the claim, so that the check below measures the reward alone.
        var gold = Hero.gold;
        player.Click("Receive");
        Dismiss(player);
        Assert.Equal(gold + 5000, Hero.gold);
        Assert.True(Hero.QuestList[StoryQuest].IsComplete);
        Assert.False(IsLit("Mission_Completable"));
        // The mission screen writes its counter without spaces, the lobby with them; the two
        // strings are not interchangeable.
        player.Read("1/5");
        Assert.False(CanClick("Receive"));

        // Four more victories make five with the first, the count that the achievement below asks
        // for.
        for (var stage = 2; stage <= 5; stage++)
            ClearStage(player);
        player.Click("Achieve");
        player.Shoot("achievements");
        player.Click("Receive");
        Dismiss(player);
        // The entry keeps its key 101 while its template moves on to 102, and the five victories
        // are carried over into the next step.
        Assert.Equal((102u, 5), (Hero.AchieveList[101].TemplateId, Hero.AchieveList[101].CurrentValue));
        Leave(player);
        // Still one: neither the four further victories nor the claimed achievement move the
        // lobby's counter.
        player.Read("1 / 5");

        VezProxyManager.GetGameProxy()!.GotoLobbyUI(LobbyModeType.MODE_MAINQUEST);
        player.Shoot("main-quest");
        player.Click("Receive");
        Dismiss(player);
        // An id among the main quests. It has the same number as StoryQuest, which belongs to
        // QuestList, but is another quest.
        Assert.Equal(102, Hero.currentMainQuestData!.questId);
        player.Click("Go");
        Assert.Equal(PopupUIType.LobbyHeroInventory, Top);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Eight_days_of_attendance_and_no_second_gift_for_a_clock_that_is_set_back()
    {
        // Has to be set before Begin, since the banner and the offers come up on the way into the
        // lobby.
        GetsNews = true;
        var player = Begin("Odessa");
        player.Click(VezDataManager.GameData.m_dicBannerInfo.GetAt(0).Value.m_uBannerStringTIDRef);
        player.WaitFor("the offers", () => Top == PopupUIType.LobbyShopPromotionPopupUI);
        player.Shoot("offers");
        // Closes window after window until the client notes that the lobby was reached, so the
        // number of offers is free to change.
        while (!VezDataManager.Option.FirstLobby)
            player.Click("Close");

        for (var day = 1; day <= 8; day++)
        {
            // Days 1, 4 and 7 begin with a new sign-in, where the calendar opens by itself. On
            // days 2, 3, 5, 6 and 8 the game stays open and the calendar is reached through the
            // menu.
            if (day % 3 == 1) // he comes anew, and is greeted
            {
                player.StartAgain();
            }
            else // he has stayed
            {
                // The server went on by a day at the end of the last round; this brings the
                // player's machine after it.
                player.Sleep(TimeSpan.FromDays(1));
                player.WaitFor("the dot of the calendar", () => IsLit("SideMenu_Attendance"));
                player.Click("Menu");
                player.Click("Attendance");
            }
            // Exactly one stamp is being given and the earlier ones are there already: on day 3
            // that is one and two.
            player.WaitFor("today's stamp", () => Days(AttendanceItem.ReciveType.Reciving) == 1);
            Assert.Equal(day - 1, Days(AttendanceItem.ReciveType.Recived));
            Dismiss(player);
            if (day == 8)
                player.Shoot("calendar");
            player.Click("Close");
            TakeGiftsOfEvents(player);
            if (day == 3)
                player.Shoot("event-calendar");
            Leave(player);
            Assert.False(IsLit("SideMenu_Attendance") || IsLit("Event"));
            // After day 8 the clock goes back by two days, to day 6, for the check that follows
            // the loop.
            server.Skip(TimeSpan.FromDays(day < 8 ? 1 : -2));
        }

        var month = VezDataManager.User.GetAttendance_Month()!;
        // Makes the client take its countdown as run out, so that opening the calendar asks the
        // server again. The server has stamped a later day already and must add nothing, so eight
        // stamps remain.
        month.AttendanceResetTimeSec = -1;
        player.Click("Menu");
        player.Click("Attendance");
        player.WaitForServer();
        Assert.Equal(8, Days(AttendanceItem.ReciveType.Recived));
        player.Click("Close");
        player.Click("Mail");
        player.WaitForServer();
        // TakeGiftsOfEvents lowers the flag of new mail but takes no letter, so the gifts of all
        // eight days have piled up to 23. A second gift for the same day would make it 24.
        Assert.Equal(8 + 7 + 8, VezDataManager.GameData.m_PostList.Count);
        player.Shoot("mail");
        player.Click("TakeAll");
        Dismiss(player);
        player.CompareWithFreshSignIn();

        // The clock stood at day 6, so this is day 26, 18 days after the last visit on day 8.
        player.StartAgain(() => server.Skip(TimeSpan.FromDays(20))); // which is long enough to be missed
        Dismiss(player);
        player.Click("Close");
        TakeGiftsOfEvents(player);
        player.Shoot("back");
        // Single also checks that there is one such calendar and no more.
        var welcome = VezDataManager.User.GetAttendance_Event()
            .Single(calendar => calendar.TemplateInfo.m_eAttendanceSubType == AttendanceSubType.COMEBACK);
        Assert.Equal(1, welcome.Day);
        Assert.False(IsLit("Event"));

        // Counts the stamps on the screen, so it only tells something while the calendar is open.
        static int Days(AttendanceItem.ReciveType state) => Seen<AttendanceItem>().Count(item => item.State == state);
    }

    /// <summary>
    /// Takes them from the first tab on, which gives its own as soon as the screen opens. Each gift lights the dot of
    /// the mail.
    /// </summary>
    static void TakeGiftsOfEvents(Person player)
    {
        // Must come before the click: the first tab gives at once, and a flag left up by older
        // mail would end the wait below without any gift.
        VezDataManager.GameData.IsNewPost = false; // as if he had emptied the box
        player.Click("Events");
        player.WaitFor("the events", Seen<EventContentPopupUI>().Any);
        var tabs = Tables.EventContent
            .GetEventList()
            .OrderBy(tab => tab.m_iTapOrder)
            .Select(tab => tab.m_uEventTIDRef)
            .ToList();
        // Follows the order of the tabs on the screen. The sorting reads all calendars when the
        // loop begins, so one that stops being due on the way doesn't disturb the walk.
        var due = VezDataManager.User.GetAttendance_Event()
            .Where(calendar => calendar.IsDue)
            .OrderBy(calendar => tabs.IndexOf(calendar.TemplateInfo.m_uID));
        foreach (var calendar in due)
        {
            var row = calendar.TemplateInfo;
            // Day counts the gifts already given and so points at the one that is due. It is read
            // before the tab is clicked, because the gift moves it on.
            var gift = Tables.AttendanceReward.GetAttendanceReward(row.m_uAttendanceRewardTIDRef)[calendar.Day];
            var name = TemplateExtension.GetText(row.m_uNameStringTIDRef);
            // The tab that is open already has given its gift on opening, and is not clicked
            // again.
            if (!Seen<TabToggle>().Any(tab => tab.IsOn && tab.GameObject.GetAllBelow<Text>().Exists(text => text.Value == name)))
                player.Click(row.m_uNameStringTIDRef);
            player.WaitFor("the gift in the mail", () => IsLit("Mail"));
            // Lowered after each gift, so that the next wait can only be ended by the next gift.
            VezDataManager.GameData.IsNewPost = false;
            // Without a dialog to come, Dismiss would wait in vain.
            if (gift.m_eRewardType != RewardType.SOULSTONE) // those are only stamped
                Dismiss(player);
        }
    }

    /// <summary>
    /// The first case is a Wednesday in the middle of the month, where nothing but the day ends.
    /// The Sunday ends the week too, and the last is a Thursday that ends the month but not the
    /// week.
    /// </summary>
    [Theory]
    [InlineData("2030-01-09", false, false)]
    [InlineData("2030-01-13", true, false)] // a Sunday
    [InlineData("2030-01-31", false, true)]
    public void The_day_turns_while_the_player_sits_in_the_lobby(string date, bool endsWeek, bool endsMonth)
    {
        // Five minutes before midnight, so that little time has to be watched.
        server.StartsAt = DateTime.Parse(date) + new TimeSpan(23, 55, 0);
        var player = Begin("Odessa", "addcash 100", "countclears 2");
        ClearStage(player);
        VezNetworkManger.Web!.ReqCompleteQuest(StoryQuest);
        VezNetworkManger.Web.ReqPurchaseShop(301); // for garnet, which a quest of the month counts
        Dismiss(player);
        Assert.True(HasBegun(QuestDivision.DAILY));
        Assert.True(HasBegun(QuestDivision.WEEKLY));
        Assert.True(HasBegun(QuestDivision.MONTHLY));

        var left = Hero.GetQuestSecondsLeft(QuestDivision.DAILY);
        player.Watch((float)left - 2);
        // Two seconds before the player's countdown ends, the server is put beyond midnight; what
        // the client asks at the turn is then answered out of the new day.
        server.Skip(TimeSpan.FromMinutes(5));
        player.Read("0 / 5");
        player.Watch(3);

        Assert.False(HasBegun(QuestDivision.DAILY));
        // Progress lives on unless its own period ends: on the Wednesday the weekly and monthly
        // quests keep theirs.
        Assert.Equal(!endsWeek, HasBegun(QuestDivision.WEEKLY));
        Assert.Equal(!endsMonth, HasBegun(QuestDivision.MONTHLY));
        Assert.Equal(0, Hero.playEventDic[1].currentValue);
        player.CompareWithFreshSignIn();

        static bool HasBegun(QuestDivision division) =>
            Hero.GetQuestEntities(division).Exists(quest => quest.CurrentValue > 0);
    }

    [Fact]
    public void Mail_that_expires_leaves_the_open_mailbox()
    {
        const uint timeLeft = 205010012; // in days, hours and minutes
        var player = Begin("Odessa", "addmail 3");
        // Leaves the first three letters just under three minutes of their thirty days, shown as 2
        // whole minutes, and as 1 after a minute of watching.
        server.Skip(TimeSpan.FromDays(30) - TimeSpan.FromMinutes(3));
        // Sent after the skip, so this letter has its whole time before it and is the one that
        // stays.
        player.Cheat("addmail 1");
        player.Click("Mail");
        player.Read(TemplateExtension.GetTextFormat(timeLeft, 0, 0, 2));
        player.Watch(60);
        player.Read(TemplateExtension.GetTextFormat(timeLeft, 0, 0, 1));
        server.Skip(TimeSpan.FromMinutes(3));
        player.Watch(120);
        player.WaitFor("the one that is left", () => Seen<PostScrollItem>().Count() == 1);
    }

    [Fact]
    public void A_list_that_still_glides_gives_what_is_pressed_in_it()
    {
        var player = Begin("Odessa", "addmail 40");
        player.Click("Mail");
        player.WaitFor("the mails", () => VezDataManager.GameData.m_PostList.Count == 40);
        player.Watch(0.5f);
        // Sets the list gliding as a flick would; the step after it lets the list move before a
        // button is looked for.
        Seen<PostPopupUI>().Single().GetBelow<ScrollView>()!.Velocity = new(0, 300);
        player.Step();
        // Only buttons inside a row count, not those of the mailbox itself, and the first that the
        // hand can reach is taken.
        var button = Seen<ExtendedButton>()
            .Where(found => found.GetAbove<BaseScrollItem>())
            .Select(found => (RectTransform)found.Transform)
            .First(IsWithinReach);
        player.Hand.Down(Middle(button));
        // The hand stays in one place for half a second. Were the list to glide on, the row would
        // slip away beneath it and the press would be lost.
        player.Watch(0.5f);
        player.Hand.Up();
        Dismiss(player);
        Assert.Equal(39, VezDataManager.GameData.m_PostList.Count);
    }

    [Fact]
    public void A_hundred_mails_are_taken_at_once_with_a_nearly_full_bag_and_nothing_is_lost()
    {
        var player = Begin("Odessa", "fillbag 3", "addmail 100");
        Assert.True(IsLit("Mail"));
        player.Click("Mail");
        player.Click("TakeAll");
        player.WaitForServer();
        player.Shoot("taken");
        // The condition also acts: each time it is asked, it closes a reward dialog on top, until
        // the message about the full bag can be seen.
        player.WaitFor("word of the full bag", () =>
        {
            if (Top == PopupUIType.MsgReward)
                VezUIManager.Instance.HidePopupUI(Top);
            return Sees(TemplateExtension.GetText(NoRoom));
        });
        Dismiss(player);
        // The sums fit 25 letters each of gold, materials, souls and gear. The first three kinds
        // are taken whole; of the gear three pieces find room, so 25 - 3 = 22 letters stay.
        Assert.Equal(25_000, Hero.gold);
        Assert.Equal(50, Hero.MapMaterial.Values.Sum(stack => stack.Count));
        Assert.Equal(75, Hero.SoulList.Values.Sum(souls => souls.SoulCount));
        Assert.Equal(100, Hero.item_inventory.Count);
        Assert.Equal(22, VezDataManager.GameData.m_PostList.Count);
        player.Click("Take");
        player.Read(NoRoom);
        player.Shoot("no-room");
        player.CompareWithFreshSignIn();

        // As many things as letters are left, none of them worn. ToList fixes the ids before the
        // sale changes the inventory.
        var spare = Hero.item_inventory.Values
            .Where(item => !item.isEquip)
            .Take(22)
            .Select(item => item.item_idx)
            .ToList();
        VezNetworkManger.Web!.ReqSellItem(spare);
        player.WaitForServer();
        Leave(player);
        player.Click("Mail");
        player.Click("TakeAll");
        Dismiss(player);
        player.Read(Texts.NoLetters);
        // 100 - 22 sold + 22 from the mail: full again, and no letter left behind.
        Assert.Equal(100, Hero.item_inventory.Count);
        Assert.False(IsLit("Mail"));
        player.CompareWithFreshSignIn();
    }

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    public void Events_pay_by_mail_their_coins_buy_things_and_staying_brings_gifts(SystemLanguage language)
    {
        var player = Begin($"Maro{language}"[..8], CharacterConstant.RAI, language, "countclears 10");
        ClearStage(player);
        Assert.True(IsLit("Event"));
        player.Click("Events");
        Open(EventType.PLAY_EVENT);
        player.Shoot("play");
        for (var i = 0; i < 3; i++)
        {
            player.Click("Receive");
            Dismiss(player);
        }
        Assert.False(IsLit("Event"));
        Open(EventType.JOURNEY_EVENT);
        Assert.Equal(1, Hero.GetCurrentJourneyItem(1));
        player.Click("Receive");
        Dismiss(player);
        player.Shoot("journey");
        Assert.True(Hero.GetJourneyData(1)!.rewarded);
        Assert.Equal(2, Hero.GetCurrentJourneyItem(1));
        Leave(player);

        // The events pay by letter, so the mail has to be taken before there are coins to spend in
        // the market.
        player.Click("Mail");
        player.Click("TakeAll");
        Dismiss(player);
        Leave(player);
        player.Click("Events");
        Open(EventType.POINT_EXCHANGE);
        player.Read("25");
        // Buttons outside the shop's rows have no EventPointShopItem above them; for those the
        // comparison is false. The purchase costs 15 coins: 25 before, 10 after.
        player.Click<ExtendedButton>("the whetstones", button => button.GetAbove<EventPointShopItem>()?.ITEM_ID == 1204);
        player.Click(Confirm);
        Dismiss(player);
        player.Read("10");
        Assert.True(Sees("1/20"));
        player.Shoot("market");
        Leave(player);

        player.Click("Gifts");
        Assert.False(CanClick("Receive"));
        // The server and the client each count the time played, so both have to be moved by the
        // same 20 minutes.
        server.Skip(TimeSpan.FromMinutes(20));
        Hero.AccessTimeAccumulatedSec = 20 * 60;
        player.Read("00:20");
        player.Shoot("gifts");
        player.Click("Receive");
        Dismiss(player);
        Assert.Equal(2, Hero.accessTimeRewardDic.Values.Count(gift => gift.state == ACCESSREWARDSTATE.eReceived));
        Assert.False(IsLit("LoginReward"));
        player.CompareWithFreshSignIn();

        void Open(EventType kind)
        {
            // Finds the tab by its kind and clicks its name from the table, whatever the language;
            // the events screen must be open.
            var tab = Tables.EventContent.Collection.Values.First(row => row.m_eEventType == kind);
            player.Click(tab.m_uNameStringTIDRef);
        }
    }
}
