using System.Diagnostics;
using System.Numerics;
using Engine.Animation;
using Engine.Assets;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.Space;
using Engine.UI.Painting;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.Tables;
using Game.UI.Framework;
using Tools.View;

namespace Tools.Bench.Battle;

/// <summary>A real stage with its screen: the hero, a follower, 25 monsters, and 30 things in the air.</summary>
sealed class BattleBench : IBench
{
    const uint Stage = 7, Arrow = 1;
    const int Crowd = 25, InTheAir = 30, Frames = 300, DrawnEvery = 15;
    const float Frame = 1 / 30f;

    static readonly uint[] kinds = [1001, 1022, 1002, 1001, 1003];

    Client client = null!;
    List<MonsterLifeObject> monsters = [];
    Vector3 middle;

    public string Name => "battle";

    public IEnumerable<Row> Rows
    {
        get
        {
            Viewer.Prepare();
            UserFolder.Root = Directory.CreateTempSubdirectory("bench-").FullName;
            Log.Shown = Engine.Core.LogLevel.Error;
            using (Start(WindowKind.None))
            {
                for (var i = 0; i < 5; i++) // until the runtime has compiled all of it for speed
                    Fight(Crowd);
                var usual = Fight(Crowd);
                yield return new Figure("bytes in a frame in which nobody is hit, comes or goes", 0, "bytes", QuietBytes);
                var many = Fight(4 * Crowd);
                var walking = Walk();
                yield return new Figure($"a frame without drawing, {usual:0.00} ms", 3, $"x the same only walking, {walking:0.00} ms", () => usual / walking);
                yield return new Figure($"the same with {4 * Crowd} monsters, {many:0.00} ms", 5, "x", () => many / usual);
            }
            using (Start(WindowKind.Hidden))
            {
                VezDataManager.Option.GameGraphic = GraphicOptionValue.Low;
                VezGameSystem.GameOption!.ApplayGraphicsOption(GraphicOptionValue.Low);
                yield return new Figure("from the server's answer to the first frame", 2, "s beyond the fades", () => Open(eAutoMode.Mode_Skill, 1));
                var (bytes, slowest) = PlayWhole();
                yield return new Figure("allocated over a whole stage", 1024, "bytes a frame", () => bytes);
                yield return new Figure("its slowest drawn frame", 3, "x the middle one", () => slowest);
                Fight(Crowd);
                yield return new Figure("a drawn frame at the lowest quality", 80, "ms of all processors", () => Enumerable.Range(0, 40).Average(_ => Draw(keepsShooting: true)));
                VezGameSystem.GameOption.ApplayGraphicsOption(VezDataManager.Option.GameGraphic = GraphicOptionValue.Ultra);
                Fight(Crowd);
                yield return new Figure("draw calls at the highest", 150, "calls", () => Enumerable.Range(0, 10).Max(_ =>
                {
                    Draw(keepsShooting: true);
                    return client.World.Service<Engine.Graphics.Drawing>().DrawCalls + client.World.Service<Canvases>().DrawCalls;
                }));
            }
            Directory.Delete(UserFolder.Root, recursive: true);
        }
    }

    Client Start(WindowKind window)
    {
        client = new(Project.Here.Output, null, window);
        while (VezSceneManager.CurrentScene is not SplashScene { IsLoading: false } || VezSceneManager.Instance.IsLoading)
            Step();
        return client;
    }

    void Step()
    {
        if (client.Window is { } window)
            window.Skip(Frame);
        else
            client.World.Step(Frame);
        if (VezUIManager.IsInstance())
            Trial.SkipTalk();
    }

    /// <summary>Seconds of work: fades take none here, since no frame waits for its time.</summary>
    double Open(eAutoMode mode, float share)
    {
        Trial.SignIn(Stage, CharacterConstant.RESIAK, share, withFollower: true);
        var start = Stopwatch.GetTimestamp();
        Trial.Open(Stage, mode);
        while (!Trial.HasBegun)
            Step();
        client.Window?.Step(Frame);
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    /// <summary>Milliseconds of the middle frame of a fight in which nobody falls.</summary>
    double Fight(int count)
    {
        Open(eAutoMode.Mode_Auto, 1);
        while (!VezFenceManager.Instance.IsInBattle)
            Step();
        GameObject.FindFirst<SpawnMonster>()!.StopRoutines(); // the stage's own stay away
        var hero = VezPlayerManager.Instance.GetMainPlayerScript()!;
        middle = GameObject.FindFirst<SpawnMonster>()!.Transform.Parent!.Position;
        var point = new GameObject("Point").Transform;
        monsters = [.. Enumerable.Range(0, count).Select(i =>
        {
            point.Position = middle + Vector3.Transform(new(0, 0, 7 * MathF.Sqrt((i + 1f) / count)), Angles.Yaw(i * 137.5f));
            return point.CreateMonster(kinds[i % kinds.Length], eSpawnType.None)!;
        })];
        monsters.ForEach(VezFenceManager.Instance.ResetMobFenceLayer);
        foreach (var actor in monsters.Append(hero))
            actor.Attr.SetMaxHP(int.MaxValue / 2);
        return Middle(() =>
        {
            Shoot();
            Step();
        });
    }

    void Shoot()
    {
        // From the edge of the hall across it: from where the monsters stand, each would land at once.
        for (var i = VezMissileManager.Instance.Count; i < InTheAir; i++)
        {
            var (archer, side) = (monsters[i % monsters.Count].GameObject, Dice.Range(0f, 360f));
            var (from, to) = (Edge(side), Edge(side + Dice.Range(130f, 230f)));
            VezMissileManager.Instance.CreateMissile(archer, Arrow)!.GetBelow<LauncherMovement>()!
                .LaunchMissile(Arrow, new() { uiUnitCode = Arrow, goOwner = archer, v3StartPos = from, v3DestPos = to, fExpResScale = 1 });
        }

        Vector3 Edge(float degrees) => middle + Vector3.Transform(new(0, 1, 10), Angles.Yaw(degrees));
    }

    /// <summary>Of the frames in which nobody loses health and nothing is shot or lands.</summary>
    double QuietBytes()
    {
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
        List<BaseLifeObject> all = [.. monsters, VezPlayerManager.Instance.GetMainPlayerScript()!];
        List<long> quiet = [];
        for (var frame = 0; frame < 6 * Frames; frame++)
        {
            var (before, bytes) = (Tally(), GC.GetAllocatedBytesForCurrentThread());
            client.World.Step(Frame);
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            if (Tally() == before)
                quiet.Add(bytes);
        }
        return quiet.Average();

        (long, long, int) Tally() => (all.Sum(actor => (long)actor.Attr.HP), VezMissileManager.Instance.Made, VezMissileManager.Instance.Count);
    }

    /// <summary>The same bodies on the same ground, without anything else of the game.</summary>
    double Walk()
    {
        var bodies = kinds.Select(kind => "Monster/" + VezTemplateManager.Monster.GetMonsterResInfo(kind)!.m_szModelFile).ToList();
        var models = Enumerable.Range(0, Crowd).Select(i => bodies[i % bodies.Count]).Append("Player/Resiak").Append("Monster/Pip").Select(Content.Load<GameObject>).ToList();
        var run = Content.Load<Clip>("Player/Resiak/Ani/Resiak_RUN")!;
        client.World.Dispose();
        var world = new World();
        new GameObject("Ground").Add<Ground>().Size = new(18);
        var agents = models.ConvertAll(model =>
        {
            var made = EngineObject.Instantiate(model!);
            var clips = made.GetBelow<ClipPlayer>() ?? made.Add<ClipPlayer>();
            clips.AddClip(clips.Clips.Find(clip => clip.Name.EndsWith("_RUN", StringComparison.Ordinal)) ?? run);
            clips.Play(clips.Clips[^1].Name);
            return made.GetOrAdd<NavAgent>();
        });
        return Middle(() =>
        {
            foreach (var agent in agents)
                if (!agent.HasPath)
                    agent.Destination = new(Dice.Range(-9f, 9f), 0, Dice.Range(-9f, 9f));
            world.Step(Frame);
        });
    }

    static double Middle(Action frame)
    {
        var times = new double[2 * Frames];
        for (var i = 0; i < times.Length; i++)
        {
            var start = Stopwatch.GetTimestamp();
            frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        return times[Frames..].Order().ElementAt(Frames / 2);
    }

    /// <summary>Only some frames are drawn, or it would take many minutes. Each of those answers for the slowest one before it too.</summary>
    (double BytesInFrame, double Slowest) PlayWhole()
    {
        var (times, bytes) = (new List<double>(20000), GC.GetAllocatedBytesForCurrentThread());
        while (!VezStageManager.Instance.EndStage && !VezPlayerManager.Instance.IsDyingMainPlayer())
        {
            var slowest = 0d;
            for (var i = 1; i < DrawnEvery; i++)
            {
                var start = Environment.CpuUsage.TotalTime;
                Step();
                slowest = Math.Max(slowest, (Environment.CpuUsage.TotalTime - start).TotalMilliseconds);
            }
            times.Add(slowest + Draw(keepsShooting: false));
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        times.Sort();
        return ((double)bytes / times.Count / DrawnEvery, times[^1] / times[times.Count / 2]);
    }

    /// <summary>Milliseconds of all processors: others may be at work on this machine, so the clock on the wall says little.</summary>
    double Draw(bool keepsShooting)
    {
        var before = Environment.CpuUsage.TotalTime;
        if (keepsShooting)
            Shoot();
        client.Window!.Step(Frame);
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }
}
