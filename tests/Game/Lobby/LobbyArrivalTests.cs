/*
 * Checks what the lobby does on arrival and after screens over it are closed: which road it shows,
 * when offers and dialogs come, and when badges light up. Each test opens a LobbyFixture, most of
 * them setting up the hero, options or tutorial table in its callback, which runs before the lobby
 * is entered. Later steps go through game events or managers, followed by lobby.Play so that the
 * world can react.
 */
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;
using static Game.Tests.LobbyFixture;

namespace Game.Tests;

public sealed class LobbyArrivalTests
{
    [Theory]
    [InlineData(4, "Lobby_Loop_Theme1")]
    [InlineData(5, "Lobby_Loop_Theme2")]
    [InlineData(15, "Lobby_Loop_Theme3")] // the story has no more
    public void The_road_leads_through_the_chapter_that_comes_next(int cleared, string road)
    {
        // Range(1, 4) marks 1 to 4 as done and the road is still that of the first theme; with 5
        // done it is the second.
        using var lobby = new LobbyFixture(hero => hero.scenario_state.AddRange(Enumerable.Range(1, cleared)));

        Assert.StartsWith(road, Sector.Name);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Offers_wait_for_the_end_of_the_tutorial_and_a_wish_that_was_not_taken_is_told_of(bool isLed)
    {
        const uint wishWaits = 208000028;
        using var lobby = new LobbyFixture(hero =>
        {
            hero.HaveGachaToTake = true;
            VezDataManager.Option.FirstLobby = false;
            // A row in the Force group means there is a tutorial to finish. Where isLed is false,
            // the group is marked as completed before the lobby opens.
            TableRows.Fill(Tables.Tutorial, new TutorialInfo { m_uID = 99000, m_iGroupID = (int)eGroupDefine.Force });
            if (!isLed)
                VezTutorialManager.Instance.SetCompleteTutorialGroupFromServer((int)eGroupDefine.Force);
        });
        lobby.Play();

        var offers = 0;
        // Asking for a banner also uses it up, so the loop counts the waiting offers and ends at
        // null.
        while (VezDataManager.GameData.GetfirstOpenProductBannerData() != null)
            offers++;
        Assert.Equal(!isLed, offers > 0);
        Assert.Equal(!isLed, VezDataManager.GameData.IsNormalShopOpenByBanner);
        // The dialog about the waiting wish comes in both cases; only the offers depend on the
        // tutorial.
        Assert.Equal(TemplateExtension.GetText(wishWaits), GameFixture.Dialog);
    }

    [Fact]
    public void What_came_while_screens_covered_the_lobby_lights_its_dots_when_the_last_one_closes()
    {
        const int gearWish = 10000403;
        using var lobby = new LobbyFixture();
        // Badges are worked out before the material arrives, so Gacha_Equip_Single starts unlit.
        VezBadgeManager.Instance.InitNoticeDatas();
        Open(PopupUIType.GameOptionUI);
        Open(PopupUIType.LobbyStorageBox);
        VezDataManager.Hero.UpdateMaterial(new()
        {
            MaterialIdx = 600,
            MainType = (int)MaterialMainType.COMMON,
            MaterialId = gearWish,
            MaterialEa = 1,
        });

        // GameOptionUI still covers the lobby here, so closing the upper screen must not refresh
        // the badge yet.
        Assert.False(IsLitAfterClosing(PopupUIType.LobbyStorageBox));
        Assert.True(IsLitAfterClosing(PopupUIType.GameOptionUI));

        void Open(PopupUIType screen)
        {
            Events.ShowPopupUI(screen);
            lobby.Play();
        }

        // Asks for no badge update itself, so a lit badge shows that the lobby refreshed it on
        // closing.
        bool IsLitAfterClosing(PopupUIType screen)
        {
            VezUIManager.Instance.HidePopupUI(screen);
            lobby.Play();
            return VezBadgeManager.Instance.GetValue(NoticeableType.Gacha_Equip_Single);
        }
    }

    [Fact]
    public void Closing_another_screen_after_the_last_lesson_costs_nobody_his_offers()
    {
        using var lobby = new LobbyFixture(hero =>
        {
            VezDataManager.Option.FirstLobby = false;
            TableRows.Fill(Tables.Tutorial, new TutorialInfo { m_uID = 99000, m_iGroupID = (int)eGroupDefine.Force });
        });
        lobby.Play();
        // The lesson ends while the lobby is already open, unlike in the test of the offers, where
        // it is settled beforehand.
        VezTutorialManager.Instance.SetCompleteTutorialGroupFromServer((int)eGroupDefine.Force);
        Events.ShowPopupUI(PopupUIType.GameOptionUI);
        lobby.Play();

        VezControllerManager.Instance.OnClickEscape();

        lobby.Play();
        // FirstLobby was false at the start, and closing an unrelated screen with Escape must not
        // set it.
        Assert.False(VezDataManager.Option.FirstLobby);
    }
}
