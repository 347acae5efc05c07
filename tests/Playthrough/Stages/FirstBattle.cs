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
    [
        ("Run", Key.W),
        ("Strike", Key.J),
        ("Dodge", Key.Space),
        ("Skill", Key.K),
        ("Partner", Key.Q),
        ("Blitz", Key.F),
        ("Rage", Key.R),
    ];

    // What the stages tell without words, with the moments at which it is looked at.
    static readonly (string Scene, string[] Moments)[] scenes =
    [
        ("Event_Flight_CUT", ["flight", "gone"]),
        ("Event_Follow_CUT", ["follow", "through"]),
        ("Event_Raid_Reaper_OVER_CUT", ["triumph", "farewell"]),
    ];

    readonly HashSet<Key> held = [];
    readonly HashSet<string> seen = [];
    readonly List<GameObject> foes = [];

    public static IEnumerable<string> Lessons => lessons.Select(lesson => lesson.Name);

    /// <summary>The boss of each half had its last scene, and the hero has followed the first.</summary>
    public bool HasSeenAll => seen.Count == scenes.Length;

    /// <summary>Fights from the first talk until the lobby comes. Answers the lessons that came.</summary>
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

    /// <summary>The scene that plays for the first time.</summary>
    (string Name, string[] Moments)? NewScene
    {
        get
        {
            foreach (var scene in scenes)
                if (!seen.Contains(scene.Scene) && GameObject.Find(scene.Scene)?.Get<EventScene>() is { IsPlaying: true })
                    return scene;
            return null;
        }
    }

    static bool IsTalking => VezUIManager.Instance.GetActivePopup() == PopupUIType.TalkScriptPopupUI;

    /// <summary>The lesson that is on the screen.</summary>
    static (string Name, Key Key)? Lesson
    {
        get
        {
            if (VezUIManager.Instance.GetTutorialPanel()?.Find("Lessons") is { } shown)
                foreach (var lesson in lessons)
                    if (shown.Find(lesson.Name)!.GameObject.ActiveSelf)
                        return lesson;
            return null;
        }
    }

    /// <summary>The keys that lead to the nearest monster and strike it, or else up the screen along the middle.</summary>
    List<Key> Decide()
    {
        if (VezPlayerManager.Instance.GetMainPlayer() is not { } hero
            || GameObject.Find("Sector")?.Transform is not { } stage)
            return [];
        foes.Clear();
        VezPlayerManager.Instance.GetTargetsWithTag(hero, foes);
        var here = stage.InverseTransformPoint(hero.Transform.Position);
        if (foes.Count == 0)
            return VezFenceManager.Instance.IsInBattle ? [] : KeysFor(new(-here.X, 0, 3));
        var way = foes
            .ConvertAll(foe => stage.InverseTransformPoint(foe.Transform.Position) - here)
            .MinBy(one => one.Length());
        return way.Length() < 4 ? [Key.J] : KeysFor(way);
    }

    static List<Key> KeysFor(Vector3 way)
    {
        List<Key> keys = [];
        if (way.X > 1)
            keys.Add(Key.D);
        if (way.X < -1)
            keys.Add(Key.A);
        if (way.Z > 1)
            keys.Add(Key.W);
        if (way.Z < -1)
            keys.Add(Key.S);
        return keys;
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
