/*
 * Checks how the badge tree is computed and how its observers are told of changes. Tests put data
 * straight into the session or the hero, then call an update method, because badge values change
 * on such calls and not when they are read. Listen gives several tests a dark starting point and a
 * list that an Observer fills with one comma-joined string per event. xUnit builds a new instance
 * for each test, so the fixture is made before the test body and disposed after it.
 */
using Game.App;
using Game.Model;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.Tests;

public sealed class BadgeTreeTests : IDisposable
{
    readonly BadgeFixture game = new();

    public void Dispose() => game.Dispose();

    static GameData Session => VezDataManager.GameData;

    sealed class Observer(List<string> heard, string name = "") : VezBadgeManager.INoticeObserver
    {
        /// <summary>
        /// Runs after the event has been written down, so a test can change the set of observers in
        /// the middle of a round.
        /// </summary>
        public Action? Then;

        public void OnBadgeEvent(IReadOnlyList<string> changed)
        {
            // An event without changes is still recorded, as the bare name or an empty string.
            heard.Add(name + string.Join(',', changed));
            Then?.Invoke();
        }
    }

    /// <summary>Logs in while nothing is lit, and takes down what an observer hears from then on.</summary>
    List<string> Listen()
    {
        List<string> heard = [];
        // A follower could light a badge of its own, so the list is emptied before the first
        // computation. The observer is connected after InitNoticeDatas, which keeps the starting
        // values out of the list.
        VezDataManager.Hero.FollowerDataList.Clear();
        game.Badges.InitNoticeDatas();
        game.Badges.ConnectObserver(new Observer(heard));
        return heard;
    }

    [Fact]
    public void Observers_hear_what_has_changed_from_below_upwards()
    {
        var heard = Listen();

        Session.GetNewRuneIDXs.Add(1);
        Assert.False(game.Badges.GetValue("Hero")); // reading works nothing out
        game.Badges.UpdateValueOfAddress("HERO_RUNE");
        // The rune has already lit "hero", so the second event ends at "hero_core" and doesn't
        // name the parent again.
        Session.GetNewCoreIDXs.Add(1);
        game.Badges.UpdateValueOfType(NoticeableType.Hero_Core_New);
        game.Badges.UpdateValueOfAddress("hero"); // nothing new
        // A full update tells observers even when nothing changed, which gives the empty third
        // entry; the update of "hero" above gives none.
        game.Badges.UpdateValuesAll();
        // The core still keeps "hero" lit, so only the two rune addresses change.
        game.Badges.SetIsNewRuneAll_Off();

        Assert.Equal(["hero_rune_new,hero_rune,hero,", "hero_core_new,hero_core", "", "hero_rune_new,hero_rune"], heard);
        // Malformed or unknown addresses answer false instead of throwing.
        Assert.All(["hero_", "hero__core", "", "3"], address => Assert.False(game.Badges.GetValue(address)));
    }

    [Fact]
    public void Nothing_is_lit_before_a_login()
    {
        Session.IsNewPost = true;
        game.Badges.UpdateValuesAll();
        Assert.False(game.Badges.GetValue(NoticeableType.Mail));

        // InitNoticeDatas computes the values itself, so no update call is needed after it.
        game.Badges.InitNoticeDatas();
        Assert.True(game.Badges.GetValue(NoticeableType.Mail));
    }

    [Fact]
    public void A_notice_is_told_before_the_badge_that_brought_it()
    {
        TableRows.Fill(Tables.Notice, new NoticeInfo { m_eNoticeType = NoticeType.GACHA_EQUIP_FREE });
        var heard = Listen();

        // The free row is added after Listen, so the next update is what finds it and raises both
        // the notice and the badge.
        TableRows.Fill(Tables.GachaStore, new GachaStoreInfo { m_eCategory = GachaCategory.EQUIP, m_bIsFree = true });
        game.Badges.UpdateValueOfAddress("Gacha");
        Assert.Equal(["notification", "gacha_equip_freeuse,gacha_equip,gacha,"], heard);
        Assert.Equal(NoticeType.GACHA_EQUIP_FREE, Assert.Single(Session.Notifications).Type);

        Tables.GachaStore.Clear();
        game.Badges.UpdateValueOfAddress("Gacha");
        Assert.Empty(Session.Notifications);
        Assert.False(game.Badges.GetValue("Notification"));
    }

    [Fact]
    public void Observers_may_come_and_go_while_others_are_told()
    {
        game.Badges.InitNoticeDatas();
        List<string> heard = [];
        var first = new Observer(heard, "first");
        var second = new Observer(heard, "second");
        var third = new Observer(heard, "third");
        // Connecting "first" again doesn't double it but moves it behind "third": it is heard
        // once, after "second".
        foreach (var observer in new[] { first, second, third, first })
            game.Badges.ConnectObserver(observer);
        second.Then = () =>
        {
            game.Badges.DisconnectObserver(second);
            // "third" is removed before its turn and so hears nothing in this round.
            game.Badges.DisconnectObserver(third);
        };

        game.Badges.UpdateValuesAll();

        Assert.Equal(["second", "first"], heard);
    }

    [Fact]
    public void Only_what_the_hero_still_has_is_new()
    {
        VezDataManager.Hero.AddItem(new() { ItemIdx = 500, ItemId = (int)SampleAccount.Ring }, isNew: true);
        VezDataManager.Hero.AddMaterial(game.Account.AddStone(3), bSetNew: true);
        // Index 501 is marked as new without the hero owning such an item, so it doesn't count as
        // new, and removing it below leaves the mark in place.
        Session.GetNewItemIDXs.Add(501);
        Assert.Equal((true, false), (game.Badges.GetIsNewItem(500), game.Badges.GetIsNewItem(501)));
        Assert.True(game.Badges.GetIsNewStorage(VezDataManager.Hero.GetMaterial(SampleAccount.Stone)!.ServerIdx));

        game.Badges.SetRemoveNewItem(500);
        game.Badges.SetRemoveNewItem(501);
        Assert.Equal([501], Session.GetNewItemIDXs);
    }
}
