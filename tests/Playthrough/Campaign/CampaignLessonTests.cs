/*
 * Raises a new hero's progress by cheats, brings him back to the lobby and follows the lesson that
 * comes up there. One test compares the clicks of each lesson with a fixed list; the other breaks
 * lessons off in several ways and checks which of them then count as done. BeginAsPupil makes the
 * player, and Return applies the cheats and loads the lobby anew. Within a test all steps share
 * one account, so their order matters.
 */
using Engine.Input;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The lessons that come when something has opened, and the ways out of them.</summary>
public sealed class CampaignLessonTests : BagJourney
{
    /// <summary>
    /// Numbers of lesson groups, as IsCompleteTutorialGroup takes them.
    /// </summary>
    const int Combining = 600, Skills = 800, Spirit = 900, Towers = 1100, Workshop = 1200;

    static VezTutorialManager Tutorials => VezTutorialManager.Instance;

    /// <summary>He has only the first lessons behind him.</summary>
    Person BeginAsPupil(string name, SystemLanguage language = SystemLanguage.English)
    {
        // The language is part of the name, so that the runs of one test stay apart.
        var player = new Person($"{name}-{language}", server, home, language);
        MakeHero(player, "Odessa");
        return player;
    }

    static void Return(Person player, params ReadOnlySpan<string> cheats)
    {
        // Progress comes before the loading, so that the new lobby finds it.
        player.Cheat(cheats);
        VezGameSystem.Instance.LobbyMode = LobbyModeType.MODE_STORY; // as from a battle, with screens open
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
        // The old lobby is the same kind of scene. Without seeing the loading begin, the next wait
        // could be content with it and go on too early.
        player.WaitFor("the lobby to go", () => VezSceneManager.Instance.IsLoading);
        player.WaitForScene(SceneType.LobbyScene);
    }

    [Theory, MemberData(nameof(Languages))]
    public void Each_lesson_leads_through_its_thing_once(SystemLanguage language)
    {
        using var player = BeginAsPupil("lessons", language);
        player.Cheat("setlevel 6", "addgold 3000");
        // Each row has the cheat that opens a lesson, the exact clicks it asks for and the popup
        // that must still be open at its end. Progress only rises from row to row.
        foreach (var (cheat, clicks, end) in (ReadOnlySpan<(string, string, PopupUIType)>)
        [
            ("setstory 4", "WorldMap Zarn Illusions Stage_1", PopupUIType.LobbyZarnStagePopupUI),
            ("setzarn 2", "LobbySkillUI Btn_Rage 0 Button_Equip Equip_Btn", PopupUIType.LobbySkillUI),
            ("setzarn 3", "LobbyPossessionPopupUI 0 Button_Summon Button_Confirm Btn_Compose Button_Equip", PopupUIType.LobbyPossessionInfo),
            ("setzarn 10", "Towers Silrum", PopupUIType.LobbyInfiniteTowerPopupUI),
            ("setzarn 11", "Workshop ETC 0 Button_Confirm Button_Yes Button_Ok", PopupUIType.LobbyProductionMakeInfo),
            ("setzarn 35", "Challenges Raids Enter Missions Close", PopupUIType.RaidLobby),
            ("setzarn 41", "Duel", PopupUIType.PvPPopupUI),
        ])
        {
            Return(player, cheat);
            Assert.Equal(clicks, string.Join(' ', player.FollowLesson()));
            player.Shoot("free");
            Assert.True(VezUIManager.Instance.FindActivePopupUI(end), $"{cheat} ended in {Pupil.Top}");
        }
        // The lessons must have had their effect on the hero, not just have been clicked through.
        Assert.True(Hero.EquipedPossession != null && Hero.GetEquipPatternSkill(PCSkillSet.PATTERN_SKILL_1) != null);

        player.Cheat([Rich, $"additem {Piece(2, 2)}", $"additem {Piece(2, 3)}", .. Times(2, $"additem {Piece(6)}")]);
        var pieces = Hero.item_inventory.Values
            .Where(item => !item.isEquip)
            .OrderBy(item => item.grade)
            .Select(item => item.item_idx).ToList();
        Open(player, PopupUIType.LobbyHeroInventory);
        foreach (var i in (ReadOnlySpan<int>)[0, 1])
        {
            Pick(player, pieces[i]);
            player.Click("Button_Enchant");
            Pick(player, pieces[i + 2]);
            player.Click("Button_Confirm");
            player.WaitFor("word of the top level", () => Pupil.Top == PopupUIType.MsgConfirm);
            Assert.Equal(i == 1, Tutorials.IsTutorialOngoing()); // one alone can't be combined
            Agree(player);
        }
        // The lesson now asks to combine the two pieces that have just reached the top level.
        Assert.Equal("TopPiece Button_Combine TwinPiece Button_Confirm Button_Combine Button_OK", string.Join(' ', player.FollowLesson()));

        player.CompareWithFreshSignIn();
        Assert.False(Tutorials.HasOpenGroups || Tutorials.IsTutorialOngoing());
    }

    [Fact]
    public void No_lesson_holds_a_player_who_skips_it_closes_the_game_loses_its_screen_or_lacks_the_gold()
    {
        using var player = BeginAsPupil("ways-out");
        Return(player, "setlevel 6", "setstory 5", "setzarn 2");
        // Closing the game in the middle doesn't count as done: after the new start the same
        // lesson can be followed again.
        player.FollowLesson(until: "Button_Equip");
        player.StartAgain();
        player.FollowLesson(until: "Btn_Rage");
        player.Click("SkipLesson");
        // This click only works if the skipped lesson has let go of the screen.
        player.Click("Btn_Passive");
        player.StartAgain();
        // Skipping counts as done, also after a new start, but only for the skipped group.
        Assert.True(Tutorials.IsCompleteTutorialGroup(Skills) && !Tutorials.IsCompleteTutorialGroup(Combining));

        Return(player, "setzarn 3");
        // No gold was given before, so the lesson asks for no click at all and still counts as
        // done. The tuple runs from left to right: the lesson is followed first and looked up
        // second.
        Assert.Equal((0, true), (player.FollowLesson().Count, Tutorials.IsCompleteTutorialGroup(Spirit)));

        Return(player, "setzarn 10");
        // Messages at or above MsgConfirm lie over the talk and are closed one by one until it is
        // on top.
        player.WaitFor("a talk", () =>
        {
            if (Pupil.Top >= PopupUIType.MsgConfirm)
                VezUIManager.Instance.HidePopupUI(Pupil.Top);
            return Pupil.Top == PopupUIType.TalkScriptPopupUI;
        });
        VezUIManager.Instance.HideAllPopupUI(); // a season has ended
        player.WaitFor("a free lobby", () => Person.CanClick("Menu"));
        // No new progress this time: loading the lobby again is enough to bring the lesson back.
        Return(player);
        player.FollowLesson(until: "Towers");
        VezUIManager.Instance.HideAllPopupUI();
        player.WaitFor("a free lobby", () => Person.CanClick("WorldMap"));
        player.StartAgain();
        Assert.True(Tutorials.IsTutorialOngoing() && !Tutorials.IsCompleteTutorialGroup(Towers)); // he hasn't said no

        Return(player, "setzarn 11", "addgold 3000");
        player.FollowLesson(until: "Button_Yes");
        // Escape at the question counts as giving up, and the group is then done. The next click
        // shows that the workshop can be used freely.
        player.Press(Key.Escape);
        player.WaitFor("the lesson to be given up", () => Tutorials.IsCompleteTutorialGroup(Workshop));
        player.Click("WEAPON");
        player.CompareWithFreshSignIn();
    }
}
