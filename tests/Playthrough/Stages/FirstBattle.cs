using System.Numerics;
using Engine.Core;
using Engine.Input;
using Game.App;
using Game.Battle;
using Game.Stage;
using Game.UI.Framework;

namespace Playthrough.Tests;

/// <summary>Fights the first battle by the keys that it teaches.</summary>
sealed class FirstBattle
{
    static readonly (string Name, Key Key)[] lessons =
        [("Run", Key.W), ("Strike", Key.J), ("Dodge", Key.Space), ("Skill", Key.K), ("Partner", Key.Q), ("Blitz", Key.F), ("Rage", Key.R)];

    // What the stages tell without words, with the moments at which it is looked at.
    static readonly (string Scene, string[] Moments)[] scenes =
        [("Event_Flight_CUT", ["flight", "gone"]), ("Event_Follow_CUT", ["follow", "through"]), ("Event_Raid_Reaper_OVER_CUT", ["triumph", "farewell"])];

    readonly HashSet<Key> held = [];
    readonly List<GameObject> foes = [];

    public static IEnumerable<string> Lessons => lessons.Select(lesson => lesson.Name);

    readonly HashSet<string> seen = [];

    /// <summary>The boss of each half had its last scene, and the hero has followed the first.</summary>
    public bool HasSeenAll => seen.Count == scenes.Length;

    /// <summary>From its first talk to the lobby. Answers the lessons that came.</summary>
    public List<string> Fight(Person player)
    {
        List<string> learned = [];
        var talks = 0;

        while (!Person.CanClick("SkipMovie"))
        {
            player.WaitFor("a talk, a lesson or the end", () =>
            {
                var isThere = IsTalking || Lesson != null || NewScene != null || Person.CanClick("SkipMovie");
                Hold(player, isThere || VezControllerManager.Instance.IsWarping() ? [] : Decide());
                return isThere;
            }, seconds: 120);
            if (IsTalking)
            {
                player.Watch(1);
                player.Shoot($"talk-{++talks}");
                player.Press(Key.Enter);
                player.Watch(0.2f);
            }
            else if (NewScene is var (scene, moments))
            {
                seen.Add(scene);
                foreach (var moment in moments)
                {
                    player.Watch(1.1f);
                    player.ShootNow(moment);
                }
            }
            else if (Lesson is var (name, key))
            {
                player.Shoot(name);
                learned.Add(name);
                player.WaitFor($"{key} to be learned", () =>
                {
                    var isLearned = Lesson == null || IsTalking;
                    Hold(player, held.Count == 0 && !isLearned ? [key] : []);
                    return isLearned;
                });
            }
        }
        player.Watch(1.5f);
        player.ShootNow("movie");
        // The movie is drawn in the same light.
        Assert.Equal(1, VezRendererManager.GetEnvironment()!.BackgoundInfo.OutputColorIntensity);
        player.Watch(7);
        player.ShootNow("next-door");
        player.Click("SkipMovie");
        player.WaitForScene(SceneType.LobbyScene);
        return learned;
    }

    (string Name, string[] Moments)? NewScene =>
        Array.Find(scenes, one => !seen.Contains(one.Scene) && GameObject.Find(one.Scene)?.Get<EventScene>() is { IsPlaying: true }) is { Scene: not null } scene
            ? scene
            : null;

    static bool IsTalking => VezUIManager.Instance.GetActivePopup() == PopupUIType.TalkScriptPopupUI;

    static (string Name, Key Key)? Lesson => VezUIManager.Instance.GetTutorialPanel()?.Find("Lessons") is { } shown
        && Array.Find(lessons, lesson => shown.Find(lesson.Name)!.GameObject.ActiveSelf) is { Name: not null } open ? open : null;

    /// <summary>At the nearest monster, or else up the screen along the middle.</summary>
    List<Key> Decide()
    {
        if (VezPlayerManager.Instance.GetMainPlayer() is not { } hero
            || GameObject.Find("Sector")?.Transform is not { } stage)
            return [];
        foes.Clear();
        VezPlayerManager.Instance.GetTargetsWithTag(hero, foes);
        var here = stage.InverseTransformPoint(hero.Transform.Position);
        var ways = foes.ConvertAll(foe => stage.InverseTransformPoint(foe.Transform.Position) - here);
        var way = ways.Count > 0 ? ways.MinBy(one => one.Length()) : VezFenceManager.Instance.IsInBattle ? default : new Vector3(-here.X, 0, 3);
        if (ways.Count > 0 && way.Length() < 4)
            return [Key.J];
        return [.. way.X > 1 ? [Key.D] : way.X < -1 ? (Key[])[Key.A] : [], .. way.Z > 1 ? [Key.W] : way.Z < -1 ? (Key[])[Key.S] : []];
    }

    void Hold(Person player, List<Key> keys)
    {
        foreach (var key in held.Except(keys).ToList())
        {
            held.Remove(key);
            player.Hand.Release(key);
        }
        foreach (var key in keys.Where(held.Add))
            player.Hand.Hold(key);
    }
}
