using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.App;
using Game.Battle;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;

namespace Game.Tests.Heroes;

/// <summary>
/// A hero who knows all its skills, with partner, spirit and follower, on flat ground with a pit and a shut fence in it. There is
/// no window and no battle screen, so no button is ever locked.
/// </summary>
sealed class HeroYard : IDisposable
{
    public const uint Rasp = 1001, Quill = 1002, Boulder = 1003, Champion = 1013;
    public const float Frame = 1 / 30f, Half = 20, Fence = 16;

    public static readonly Vector3 Pit = new(-12, 0, 10);

    readonly Yard yard;

    /// <summary>Warnings and errors.</summary>
    public readonly List<string> Complaints = [];

    /// <summary>The states that the one on the field has gone through.</summary>
    public readonly List<ePlayerFsm> States = [];

    /// <param name="prepare">Changes the tables before anybody is made.</param>
    public HeroYard(CharacterConstant kind = CharacterConstant.RESIAK, bool guards = false, Action? prepare = null, int? follower = null)
    {
        var number = (int)kind;
        yard = new(kind, hero =>
        {
            hero.Level = 30;
            foreach (var skill in hero.ActiveSkillList.Concat(hero.CreatureSkillList))
            {
                skill.SkillLevel = 1;
                skill.EquipFlag = skill.SkillsetType != (int)(guards ? PCSkillSet.DODGE : PCSkillSet.DEFENCE);
            }
            hero.FollowerList[hero.EquipFollowerIdx = 1] = new() { FollowerIdx = 1, FollowerId = follower ?? number, Grade = 1, Equipped = true };
        }, 2 * Half);
        prepare?.Invoke();
        Lay(Pit, new(4), 0, true);
        Lay(new(Fence + 1, 0, 0), new(2, 2 * Half), 3, false);
        _ = new GameObject("StartPoint");
        VezCameraManager.Instance.CreateGameMainCamera();
        Log.Printed += Hear;
        var asleep = new GameObject("Scene");
        asleep.SetActive(false);
        var scene = asleep.Add<Scene>();
        var made = scene.CreateUserPlayer("StartPoint")!;
        scene.CreateSpiritMob(2000 + (uint)number, true);
        scene.CreateFollower(made);
        VezCameraManager.Instance.StartGameScene();
        Play(0.2f);
        States.Clear();
    }

    static void Lay(Vector3 place, Vector2 size, int area, bool isHole)
    {
        var piece = new GameObject("Ground");
        piece.SetActive(false);
        piece.Transform.Position = place;
        var ground = piece.Add<Ground>();
        ground.Size = size;
        ground.Area = area;
        ground.IsHole = isHole;
        piece.SetActive(true);
    }

    sealed class Scene : BaseScene
    {
        public override SceneType GetSceneType() => SceneType.GameScene;
    }

    void Hear(Severity level, string text)
    {
        if (level != Severity.Info)
            Complaints.Add(text);
    }

    public static VezPlayerManager Actors => VezPlayerManager.Instance;

    /// <summary>Whoever is on the field.</summary>
    public static PlayerFsmLifeObject Hero => Actors.GetMainPlayerScript<PlayerFsmLifeObject>()!;

    public static FollowerFsmLifeObject Follower => Actors.GameObject.GetBelow<FollowerFsmLifeObject>()!;

    public MonsterLifeObject Spawn(uint kind, Vector3 place) => yard.Monster(kind, place);

    /// <summary>A monster that takes any beating, and never strikes back.</summary>
    public Dummy Dummy(float x, float z) => yard.Dummy(new(x, 0, z)).Set((StatusType.HP, Endless));

    public const int Endless = 100_000_000;

    public static int Lost(BaseLifeObject actor) => actor.Attr.MaxHP - actor.Attr.HP;

    public void Step(float seconds = Frame)
    {
        yard.Game.World.Step(seconds);
        if (States is not [.., var last] || last != Hero.CurFsm)
            States.Add(Hero.CurFsm);
    }

    /// <param name="eachFrame">What the hands do meanwhile.</param>
    public void Play(float seconds, Action? eachFrame = null)
    {
        for (var left = seconds; left > Frame / 2; left -= Frame)
        {
            eachFrame?.Invoke();
            Step();
        }
    }

    public void PlayUntil(ePlayerFsm state, Action? eachFrame = null) =>
        PlayUntil(() => Hero.CurFsm == state, eachFrame);

    public void PlayUntil(Func<bool> isSo, Action? eachFrame = null, float seconds = 8)
    {
        for (; !isSo(); seconds -= Frame)
        {
            Assert.True(seconds > 0, $"it never came to that, but to {string.Join(" ", States)}; {string.Join("; ", Complaints)}");
            Play(Frame, eachFrame);
        }
    }

    public void Dispose()
    {
        Log.Printed -= Hear;
        yard.Dispose();
    }
}
