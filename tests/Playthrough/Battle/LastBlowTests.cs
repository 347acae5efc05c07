/*
 * Wins a battle of each kind, closes the game right after the last blow, starts it again and
 * checks that the reward is there. GoTo leads from the lobby into the fight. WaitFor then calls
 * Beat or FellAll again and again, and these strike the blows themselves as well as telling when
 * the last has fallen. Spoils is read three times: before, at closing and after the new start.
 */
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Model;

namespace Playthrough.Tests;

/// <summary>What the last blow has decided counts, though the window is closed before anybody has been told.</summary>
public sealed class LastBlowTests : StoryJourney
{
    /// <summary>
    /// A league score must be 0, where no duel was fought, or above this. Exactly 1000 fails.
    /// </summary>
    const int FirstRankPoints = 1000;

    static HeroData Hero => VezDataManager.Hero;

    /// <summary>Where it is fought, and how long the player still looks on.</summary>
    public static TheoryData<string, float> Battles => new()
    {
        { "Story", 0 },
        { "Story", 3.2f },
        { "Zarn", 0 },
        { "Reverse", 0 },
        { "Raids", 0 },
        { "Rifts", 0 },
        { "Towers", 0 },
        { "Duel", 0 },
    };

    [Theory]
    [MemberData(nameof(Battles))]
    public void Who_closes_the_window_after_the_last_blow_has_won(string battle, float seconds)
    {
        var player = Begin("Odessa", "setstory 15", "setzarn 50", "setlevel 40", "wear 5");
        GoTo(player, battle);
        var before = Spoils();
        // The condition does the fighting, so it changes the game at each look.
        player.WaitFor("the last blow", battle == "Duel" ? Beat : FellAll, seconds: 300);
        player.Watch(seconds);
        // Nothing may have been paid yet. Otherwise the difference found after the new start would
        // prove nothing about a closed window.
        Assert.Equal(before, Spoils());

        player.StartAgain();

        // The league is opened again before its points are read.
        if (battle == "Duel")
            player.OpenLeague("Duel");
        Assert.NotEqual(before, Spoils());
        // No resignation may be counted either: closing the window after a won duel isn't giving
        // up.
        Assert.True(Hero.PvPInfo is { LeagueRankPoint: 0 or > FirstRankPoints, DailyResignCount: 0 });
    }

    /// <summary>Each kind of battle pays a winner in one of these.</summary>
    static (int Gold, int Rifts, int Rank) Spoils() =>
        (Hero.gold, Hero.daily_State.Count, Hero.PvPInfo.LeagueRankPoint);

    /// <summary>
    /// Story and duel return early because they have their own way in. The others share the click
    /// on Start and the wait for the fight below.
    /// </summary>
    static void GoTo(Person player, string battle)
    {
        switch (battle)
        {
            case "Story":
                SetOut(player);
                return;
            case "Zarn":
                var stage = Tables.Zarn.FindContext(11003);
                VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LobbyZarnStagePopupUI, stage);
                break;
            case "Reverse":
                player.Click("WorldMap");
                player.Click("Reverse");
                player.Click("Chapter_1");
                player.Click("Stage_1");
                break;
            case "Duel":
                player.OpenLeague("Duel");
                player.Click("Btn_1");
                player.WaitFor("the count", () => Hero.IsPvPCountDown);
                return;
            default:
                // The name of the battle is also the name of its button. Rifts need no further
                // choice, while Raids and Towers have one more screen.
                player.Click("Challenges");
                player.Click(battle);
                if (battle != "Rifts")
                    player.Click(battle == "Raids" ? "Enter" : "Silrum");
                break;
        }
        player.Click("Start");
        if (battle == "Reverse")
            player.Click("Skip");
        player.WaitFor("the fight", HasBegun);

        // The scene alone isn't enough: the clock of the stage must have passed 1 as well.
        static bool HasBegun() => VezSceneManager.CurrentScene is BattleScene && VezTimeManager.Instance.RealPlayTime > 1;
    }

    static bool Beat()
    {
        var rival = VezPlayerManager.Instance.FindRival()!;
        // His whole greatest health in one blow, so it fells him whatever he has left.
        rival.UnderFixedDmgAttack(Fighter, rival.Attr.MaxHP);
        return rival.IsDying();
    }

    /// <summary>
    /// The hero goes on by himself, and whoever comes is thrown up and struck down. The last of them counts while he is
    /// in the air.
    /// </summary>
    static bool FellAll()
    {
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_Skill;
        foreach (var mob in VezPlayerManager.Instance.Monsters)
            if (!mob.IsDying() && mob.IsTargetingAbleObject())
            {
                // Thrown up first and struck second: the other way round he wouldn't be in the air
                // when he dies.
                mob.SetFsmInputMsg(eInputType.eDamageUp, eInputType.eEventUpAtk);
                mob.UnderFixedDmgAttack(Fighter, mob.Attr.MaxHP);
            }
        // True as soon as the last one falls, which may be before the stage itself has ended.
        return VezStageManager.Instance.EndStage || VezSpawnManager.Instance.IsLastFalling;
    }
}
