using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Space;
using Game.App;
using Game.Battle;
using Game.Stage;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>
/// A battle without a window: flat ground, the game's own tables and bodies, a new hero's account, and seeded chance.
/// Monsters are as strong as in the first stage. A logged error fails the test.
/// </summary>
sealed class Yard : IDisposable
{
    public const float Frame = 1 / 30f;

    public readonly GameFixture Game = GameFixture.Whole();

    /// <summary>A test that means an error takes it out of here.</summary>
    public readonly List<string> Errors = [], Warnings = [];

    long lastIndex = 100;

    /// <param name="prepare">Changes the hero's record before the game reads it.</param>
    public Yard(CharacterConstant hero = CharacterConstant.RESIAK, Action<OvrinCommon.Hero>? prepare = null, float size = 80)
    {
        Log.Printed += Hear;
        Dice.Seed(1);
        VezGameSystem.Instance.StopRoutines(); // the rest of the start is done here, and at once
        Tables.CreateTemplate();
        Tables.ReadAll();
        _ = (VezProxyManager.Instance, VezRendererManager.Instance, VezUIManager.Instance, Actors);
        VezSceneManager.Instance.Enabled = false; // it would open a scene of its own
        VezDataManager.InitNetworkData();
        var record = NewHero.Create(hero, "Odessa", () => ++lastIndex);
        prepare?.Invoke(record);
        VezDataManager.NetData.SetUserData(new() { SessionId = "s", UserIdx = 7, ActiveHeroIdx = record.HeroIdx, HeroList = { record } });
        var stage = Tables.Scenario.Collection.Values.First(row => row.m_eModeType == ModeType.STORY);
        VezDataManager.GameData.SetGamePlayInfo(ContentType.SCENARIO, stage.m_uID);

        // However many fall, the fight is not over: whoever has won can do nothing more.
        VezSpawnManager.Instance.SetMonsterCount(int.MaxValue);

        var floor = new GameObject("Ground");
        floor.SetActive(false);
        floor.Add<Ground>().Size = new(size);
        floor.SetActive(true);
        var camera = new GameObject("Camera").Add<Camera>().Transform;
        camera.Position = new(0, 19, -24);
        camera.LookAt(default);
        EngineObject.Instantiate(Content.Load<GameObject>("Cells/BattleCanvas")!);
        Play(2 * Frame);
    }

    public static VezPlayerManager Actors => VezPlayerManager.Instance;

    /// <summary>The account's hero with its stats and clips, and its partner in waiting.</summary>
    public PlayerFsmLifeObject Hero(Vector3 at = default, float yaw = 0)
    {
        var own = VezDataManager.Hero;
        var hero = Player(own.hero_idx, own.hero_id, own.CreatureIdx);
        Player(own.CreatureIdx, own.CreatureId, own.hero_idx);
        return hero;

        PlayerFsmLifeObject Player(long serial, uint unit, long partner)
        {
            var made = Actors.CreatePlayer(serial, unit, at, Angles.Yaw(yaw), ActorTag.Pc, partner)!.Get<PlayerFsmLifeObject>()!;
            made.LoadAnimationClips();
            made.SetStatus(own);
            return made;
        }
    }

    public MonsterFsmLifeObject Monster(uint id, Vector3 at, float yaw = 180) =>
        Actors.CreateMonster(VezSpawnManager.Instance.GetNextSerialID(), id, at, Angles.Yaw(yaw), eSpawnType.None)!.Get<MonsterFsmLifeObject>()!;

    /// <summary>Somebody who does nothing by itself: a monster, or with another tag a hero.</summary>
    public Dummy Dummy(Vector3 at = default, string tag = ActorTag.Mob, MonsterType type = MonsterType.NORMAL_MONSTER) =>
        Tests.Dummy.Make(++lastIndex, at, tag, type);

    /// <summary>Somebody who hears the events of the bus from now on.</summary>
    public static T Listen<T>() where T : EventMessageHandler, new() => new GameObject(typeof(T).Name).Add<T>();

    public void Play(float seconds = Frame) => Game.World.Play(seconds);

    /// <summary>False if it hasn't come to that in so many seconds of the game.</summary>
    public bool PlayUntil(Func<bool> isSo, float seconds = 30) => Game.PlayUntil(isSo, seconds);

    /// <summary>What stands at the top of the scene, and what missiles have left that can still be seen.</summary>
    public static IEnumerable<GameObject> Loose => World.Current.Roots.Concat(
        from below in VezMissileManager.Instance.GameObject.GetAllBelow<Transform>()
        where below.Parent == VezMissileManager.Instance.Transform
        select below.GameObject);

    public void Dispose()
    {
        Log.Printed -= Hear;
        Game.Dispose();
        Assert.Empty(Errors);
    }

    void Hear(Severity level, string text)
    {
        if (level != Severity.Info)
            (level == Severity.Error ? Errors : Warnings).Add(text);
    }
}
