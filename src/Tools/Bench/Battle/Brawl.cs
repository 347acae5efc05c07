using System.Numerics;
using Engine.Core;
using Game.Battle;
using Game.Model;
using Game.Stage;

namespace Tools.Bench.Battle;

/// <summary>A fight in which nobody falls, in the first hall of the open stage. For benches and tests.</summary>
sealed class Brawl
{
    public const int Crowd = 25;

    const uint Arrow = 1;
    const int InTheAir = 30;

    public static readonly uint[] Kinds = [1001, 1022, 1002, 1001, 1003];

    readonly List<MonsterLifeObject> monsters;
    readonly List<BaseLifeObject> all;
    readonly Vector3 middle;

    /// <summary>As soon as the hero has been fenced in.</summary>
    public Brawl(int count)
    {
        var fight = GameObject.FindFirst<SpawnMonster>()!;
        fight.StopRoutines(); // the stage's own stay away
        middle = fight.Transform.Parent!.Position;
        var point = new GameObject("Point").Transform;
        monsters = [.. Enumerable.Range(0, count).Select(i =>
        {
            point.Position = middle + Vector3.Transform(new(0, 0, 7 * MathF.Sqrt((i + 1f) / count)), Angles.Yaw(i * 137.5f));
            return point.CreateMonster(Kinds[i % Kinds.Length], eSpawnType.None)!;
        })];
        monsters.ForEach(VezFenceManager.Instance.ResetMobFenceLayer);
        // The stage may have sent some already.
        all = [.. VezPlayerManager.Instance.Monsters.ToList(), VezPlayerManager.Instance.GetMainPlayerScript()!];
        all.ForEach(actor => actor.Attr.SetMaxHP(int.MaxValue / 2));
    }

    /// <summary>Of the hero. From far away he would only watch.</summary>
    public float Distance => Vector3.Distance(VezPlayerManager.Instance.GetMainPlayer()!.Transform.Position, middle);

    /// <summary>Before each frame: replaces the arrows that have landed.</summary>
    public void Shoot()
    {
        // From the edge of the hall across it: from where the monsters stand, each would land at once.
        for (var i = VezMissileManager.Instance.Count; i < InTheAir; i++)
        {
            var archer = monsters[i % monsters.Count].GameObject;
            var side = Dice.Range(0f, 360f);
            var from = Edge(side);
            var to = Edge(side + Dice.Range(130f, 230f));
            var missile = VezMissileManager.Instance.CreateMissile(archer, Arrow)!.GetBelow<LauncherMovement>()!;
            missile.LaunchMissile(Arrow, new()
            {
                uiUnitCode = Arrow,
                goOwner = archer,
                v3StartPos = from,
                v3DestPos = to,
                fExpResScale = 1,
            });
        }

        Vector3 Edge(float degrees) => middle + Vector3.Transform(new(0, 1, 10), Angles.Yaw(degrees));
    }

    /// <summary>
    /// Goes on with the hero at rest. Answers the bytes of each frame in which nobody loses health and nothing is shot
    /// or lands.
    /// </summary>
    public List<long> QuietBytes(int frames, Action frame)
    {
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
        var quiet = new List<long>(frames);
        var isCollecting = false;
        for (var i = 0; i < frames; i++)
        {
            Shoot();
            var before = Tally();
            var collections = GC.CollectionCount(GC.MaxGeneration);
            var paused = GC.GetTotalPauseDuration();
            var bytes = GC.GetAllocatedBytesForCurrentThread();
            frame();
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            // A collection in the background counts the room that the thread had in hand as allocated, at its beginning
            // and once more later.
            isCollecting |= GC.CollectionCount(GC.MaxGeneration) != collections;
            var hasPaused = GC.GetTotalPauseDuration() != paused;
            if (Tally() == before && !isCollecting && !hasPaused)
                quiet.Add(bytes);
            isCollecting &= !hasPaused;
        }
        return quiet;

        (long, long, int) Tally() =>
            (all.Sum(actor => (long)actor.Attr.HP), VezMissileManager.Instance.Made, VezMissileManager.Instance.Count);
    }
}
