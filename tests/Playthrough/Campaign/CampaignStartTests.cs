/*
 * Plays the guided opening of the lobby against the test server, with clicks and keys as a player
 * would make them. Each test begins with ComeFromFirstBattle, which makes a hero, skips his first
 * battle and signs in again. From there Listen ends a talk and Follow clicks what the arrow points
 * at, and Wear and Strengthen join the two into the lesson of gear. Their order is the lesson's
 * own: a call left out or moved leaves the next wait without its talk or arrow.
 */
using Engine.Core;
using Engine.Input;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>A new player is led from the first lobby until he is on his own.</summary>
public sealed class CampaignStartTests : StoryJourney
{
    /// <summary>
    /// Given by cheat where the stages are skipped, so that there is a piece to wear; its grade is
    /// the one Strengthen checks at the end.
    /// </summary>
    const uint MagicWeapon = 121112001;

    static HeroData Hero => VezDataManager.Hero;

    static VezTutorialManager Tutorials => VezTutorialManager.Instance;

    static PopupUIType Top => VezUIManager.Instance.GetActivePopup();

    [Fact]
    public void A_new_player_follows_the_arrows_through_three_stages_and_the_forge_whatever_comes_between()
    {
        using var player = new Person("campaign", server, home, SystemLanguage.English);
        ComeFromFirstBattle(player);
        Listen(player, "first-stage");
        FollowIntoStage(player);
        // He enters a stage four times in all, but this one ends without a win, so the three
        // rounds below leave exactly three entries in scenario_state.
        VezProxyManager.GetGameProxy()!.EndStage(LobbyModeType.MODE_STORY_READY); // as after a defeat
        player.WaitForScene(SceneType.LobbyScene);

        // Both buttons of the result have to lead back to the lobby, and the lesson has to go on
        // after either.
        foreach (var wayOut in (string[])["Next", "ToLobby", "Next"])
        {
            Listen(player);
            FollowIntoStage(player);
            FightUntil(player, "the result", () => Person.CanClick(wayOut));
            player.Watch(0.5f);
            player.Click(wayOut);
            player.WaitForScene(SceneType.LobbyScene);
        }
        Assert.Equal(3, Hero.scenario_state.Count);

        Wear(player);
        Strengthen(player);

        // Stops as soon as nothing is open. If five presses are not enough, the wait for WorldMap
        // below fails.
        for (var i = 0; i < 5 && Top != PopupUIType.None; i++)
        {
            player.Press(Key.Escape);
            player.Watch(0.5f);
        }
        player.WaitFor("a free lobby", () => Person.CanClick("WorldMap"));
        player.CompareWithFreshSignIn();
        Assert.False(Tutorials.IsBeginner);
        player.WaitFor("the offers", () => Top != PopupUIType.None);
    }

    [Fact]
    public void A_game_that_is_closed_in_the_lesson_of_gear_goes_on_with_what_is_left()
    {
        using var player = new Person("gear", server, home, SystemLanguage.English);
        ComeFromFirstBattle(player, "setstory 3", "addgold 1000", $"additem {MagicWeapon}");
        WaitForTalk(player);
        TapToLastLine(player);
        // The last line is left alone for four seconds; a talk that closed by itself would fail
        // the next check.
        player.Watch(4);
        Assert.True(Pupil.IsTalking);
        Wear(player);
        player.StartAgain();
        // The piece is already worn, so after the restart the arrow leads to the inventory again
        // but no longer to Button_Equip.
        Listen(player);
        Follow(player, "LobbyHeroInventory");
        Strengthen(player);
    }

    /// <summary>
    /// Same start as the lesson of gear, but without the weapon: no talk is waited for, and both
    /// flags must be down at once.
    /// </summary>
    [Fact]
    public void A_hero_who_is_past_the_stages_and_has_no_weapon_to_wear_is_let_off()
    {
        using var player = new Person("let-off", server, home, SystemLanguage.English);
        ComeFromFirstBattle(player, "setstory 3");
        Assert.Equal((false, false), (Tutorials.IsBeginner, Tutorials.IsTutorialOngoing()));
    }

    /// <summary>That battle has a playthrough of its own. Here it is skipped, which spares nobody what follows.</summary>
    static void ComeFromFirstBattle(Person player, params string[] cheats)
    {
        MakeHero(player, "Odessa", fightsFirstBattle: true);
        Tutorials.SetForcCompleteTutorialGroup(10080, (int)eGroupDefine.Battle, bSkip: true);
        player.WaitForServer();
        // Cheats go in before the restart, so the new sign-in already begins with them.
        player.Cheat(cheats);
        player.StartAgain();
    }

    static void Wear(Person player)
    {
        Listen(player, "gear");
        Follow(player, "LobbyHeroInventory");
        Listen(player, "wear");
        Follow(player, "SparePiece", "Button_Equip");
        player.WaitForServer();
    }

    /// <summary>
    /// Expects the inventory to be open and the weapon worn, as Wear or a Follow to
    /// LobbyHeroInventory leaves it.
    /// </summary>
    static void Strengthen(Person player)
    {
        Listen(player);
        Follow(player, "WornPiece", "Button_Enchant");
        Listen(player);
        Follow(player, "SparePiece", "Button_Confirm");
        Listen(player, "farewell");
        player.Shoot("strengthened");
        var weapon = Assert.Single(Hero.GetItemTypes[InventoryType.WEAPON]);
        Assert.Equal((true, (int)GradeType.GRADE_MAGIC, 1), (weapon.isEquip, weapon.grade, weapon.level));
    }

    /// <summary>As an impatient reader does.</summary>
    static void TapToLastLine(Person player)
    {
        // Which talk is running isn't known here, so after each tap the last line of all 99
        // possible ones is looked for on the screen. For hero_id 2, talk 7 has the number 2007. A
        // number without lines doesn't match the pattern.
        do
        {
            player.Press(Key.Space);
            player.Watch(0.1f);
        }
        while (!Enumerable.Range(1, 99).Any(talk => Tables.Script.FindAllContext((uint)(talk + 1000 * Hero.hero_id)) is [.., var last]
            && Person.Sees(TemplateExtension.GetText(last.m_uScriptStringTIDRef))));
    }

    /// <summary>Through the news of skills, and the talk that waits for them.</summary>
    static void Listen(Person player, string? picture = null)
    {
        WaitForTalk(player);
        player.Watch(1);
        Assert.False(VezUIManager.Instance.HasMessages(PopupUIType.MsgOpenGet), "news lie over the talk");
        if (picture != null)
        {
            player.Watch(3);
            player.Shoot(picture);
        }
        player.Click("Skip");
        player.WaitFor("the end of the talk", () => !VezUIManager.Instance.FindActivePopupUI(PopupUIType.TalkScriptPopupUI));
    }

    static void WaitForTalk(Person player)
    {
        while (true)
        {
            // Nothing counts during a fade. News are confirmed one by one until a talk is open.
            player.WaitFor("a talk or news", () => !AutoFade.isFade && (Pupil.IsTalking || Top == PopupUIType.MsgOpenGet));
            if (Pupil.IsTalking)
                break;
            player.Shoot("news");
            player.Click(Confirm);
            player.Watch(0.3f);
        }
    }

    static void Follow(Person player, params string[] things)
    {
        foreach (var thing in things)
        {
            // The arrow hangs below the thing it points at, so its parent's name tells where the
            // lesson wants the click.
            player.WaitFor($"the arrow at {thing}", () => GameObject.Find("Tutorial_Arrow")?.Transform.Parent?.Name == thing, seconds: 5);
            player.Shoot(thing);
            player.Click(thing);
        }
    }

    static void FollowIntoStage(Person player)
    {
        Follow(player, "Start");
        player.WaitForScene(SceneType.GameScene);
        player.Click("Skip");
        player.WaitForPopup(PopupUIType.None);
    }
}
