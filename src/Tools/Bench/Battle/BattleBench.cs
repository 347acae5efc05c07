/*
 * Measures time, memory and draw calls of a stage, first with a client that has no window, then
 * with one whose window is hidden. Start brings a client up to its splash scene, Open enters the
 * stage, and Fight puts a new Brawl into it and times its frames. The fields client and brawl are
 * shared by nearly everything here and are replaced along the way. The functions in the rows read
 * them when called, so each row has to be worked out before the next one is requested.
 */
using System.Diagnostics;
using System.Runtime;
using Engine.Animation;
using Engine.Core;
using Engine.Space;
using Engine.UI.Painting;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;
using Tools.View;

namespace Tools.Bench.Battle;

/// <summary>A real stage with its screen: the hero, a follower, 25 monsters, and 30 things in the air.</summary>
sealed class BattleBench : IBench
{
    const uint Stage = 8;
    const int Crowd = Brawl.Crowd, Frames = 300, DrawnEvery = 15;
    const float Frame = 1 / 30f;

    Client client = null!;
    Brawl brawl = null!;

    public string Name => "battle";

    public IEnumerable<Row> Rows
    {
        get
        {
            Viewer.Prepare();
            // The user's folder is a fresh temporary one for the whole run, deleted after the last
            // row.
            UserFolder.Root = Directory.CreateTempSubdirectory("bench-").FullName;
            Log.Shown = Severity.Error;
            using (Start(WindowKind.None))
            {
                WarmUp();
                var usual = Fight(Crowd);
                yield return new Figure("from the hero to the middle of the crowd", 12, "m", () => brawl.Distance);
                yield return new Figure("bytes in a frame in which nobody is hit, comes or goes", 0, "bytes", QuietBytes);
                // Replaces the brawl, so the two rows above, which ask for the usual crowd, have
                // to be done by now.
                var many = Fight(4 * Crowd);
                // Last of the measurements without a window, because Walk disposes the client's
                // world.
                var walking = Walk();
                // A fight of 6 ms beside a walk of 2 ms gives 3. As a ratio, it depends less on
                // how fast the machine is.
                yield return new Figure($"a frame without drawing, {usual:0.00} ms", 3,
                    $"x the same only walking, {walking:0.00} ms", () => usual / walking);
                yield return new Figure($"the same with {4 * Crowd} monsters, {many:0.00} ms", 5, "x", () => many / usual);
            }
            using (Start(WindowKind.Hidden))
            {
                VezDataManager.Option.GameGraphic = GraphicOptionValue.Low;
                VezGameSystem.GameOption!.ApplayGraphicsOption(GraphicOptionValue.Low);
                yield return new Figure("from the server's answer to the first frame", 2, "s beyond the fades",
                    () => Open(eAutoMode.Mode_Skill, 1));
                // PlayWhole opens no stage itself. It plays on in the one that the function of the
                // row above has opened, so that function must have run first.
                var (bytes, slowest) = PlayWhole();
                yield return new Figure("allocated over a whole stage", 1024, "bytes a frame", () => bytes);
                yield return new Figure("its slowest drawn frame", 3, "x the middle one", () => slowest);
                // Gives Draw a brawl of this client to shoot with; until here the field still
                // holds one from the client before.
                Fight(Crowd);
                yield return new Figure("a drawn frame at the lowest quality", 80, "ms of all processors",
                    () => Enumerable.Range(0, 40).Average(_ => Draw(keepsShooting: true)));
                VezDataManager.Option.GameGraphic = GraphicOptionValue.Ultra;
                VezGameSystem.GameOption.ApplayGraphicsOption(GraphicOptionValue.Ultra);
                Fight(Crowd);
                yield return new Figure("draw calls at the highest", 150, "calls", () => Enumerable.Range(0, 10).Max(_ =>
                {
                    // The time is dropped here. The frame has to be drawn before the two counters
                    // are read.
                    Draw(keepsShooting: true);
                    return client.World.Service<Engine.Graphics.Drawing>().DrawCalls + client.World.Service<Canvases>().DrawCalls;
                }));
            }
            Directory.Delete(UserFolder.Root, recursive: true);
        }
    }

    Client Start(WindowKind window)
    {
        // The field is set before the loop, and not just by the caller, because Step reads it.
        client = new(Project.Here.Output, null, window);
        while (VezSceneManager.CurrentScene is not SplashScene { IsLoading: false }
            || VezSceneManager.Instance.IsLoading)
            Step();
        return client;
    }

    void Step()
    {
        // Both ways move the game on by a thirtieth of a second without drawing; frames to be
        // drawn go through Window.Step instead.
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
        // Stands before the clock is started, so signing in doesn't count.
        Trial.SignIn(Stage, CharacterConstant.RESIAK, share, withFollower: true);
        var start = Stopwatch.GetTimestamp();
        Trial.Open(Stage, mode);
        while (!Trial.HasBegun)
            Step();
        // With a window, the time includes the first drawn frame; without one, nothing happens
        // here.
        client.Window?.Step(Frame);
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    /// <summary>Milliseconds of the middle frame of a fight in which nobody falls.</summary>
    double Fight(int count)
    {
        Open(eAutoMode.Mode_Auto, 1);
        while (!VezFenceManager.Instance.IsInBattle)
            Step();
        brawl = new(count);
        return Middle(() =>
        {
            brawl.Shoot();
            Step();
        });
    }

    /// <summary>Until the runtime has compiled all of it for speed, which it does beside the game and in its own time.</summary>
    void WarmUp()
    {
        const int least = 5, most = 40, few = 40;
        var compiled = 0L;
        // Runs at least 5 fights and at most 40. From the fifth on, it stops once the last fight
        // had no more than 40 methods compiled: after 200 it goes on, after 30 it ends. The count
        // is taken anew before each fight, so the difference belongs to that fight alone.
        for (var i = 0; i < least || i < most && JitInfo.GetCompiledMethodCount() - compiled > few; i++)
        {
            compiled = JitInfo.GetCompiledMethodCount();
            Fight(Crowd);
        }
    }

    /// <summary>
    /// On average, once the hero has stood among them for a while: at first, more sparks fly than ever before, and need
    /// room.
    /// </summary>
    double QuietBytes()
    {
        // These 600 frames only let things settle, and their bytes are ignored. The average comes
        // from the quiet ones among the next 1800, of which there must be at least one, as Average
        // throws on an empty list.
        Play(2 * Frames);
        return Play(6 * Frames).Average();

        List<long> Play(int frames) => brawl.QuietBytes(frames, () => client.World.Step(Frame));
    }

    /// <summary>The same bodies on the same ground, without anything else of the game.</summary>
    double Walk()
    {
        var bodies = Brawl.Kinds.Select(kind => VezTemplateManager.Monster.GetMonsterResInfo(kind)!)
            .Select(row => $"Monster/{row.m_szModelFile}").ToList();
        // ToList loads the models right here, while the client's world still exists; a lazy query
        // would load them only after Dispose. The kinds of monsters take turns until the crowd is
        // full, then two more bodies join it.
        var models = Enumerable.Range(0, Crowd)
            .Select(i => bodies[i % bodies.Count])
            .Append("Player/Resiak")
            .Append("Monster/Pip")
            .Select(Content.Load<GameObject>).ToList();
        var run = Content.Load<Clip>("Player/Resiak/Ani/Resiak_RUN")!;
        client.World.Dispose();
        var world = new World();
        new GameObject("Ground").Add<Ground>().Size = new(18);
        var agents = models.ConvertAll(model =>
        {
            var made = EngineObject.Instantiate(model!);
            var clips = made.GetBelow<ClipPlayer>() ?? made.Add<ClipPlayer>();
            // A body without a running clip of its own borrows the one loaded above. The next line
            // plays the last clip in the list, which is why it comes after AddClip.
            clips.AddClip(clips.Clips.Find(clip => clip.Name.EndsWith("_RUN", StringComparison.Ordinal)) ?? run);
            clips.Play(clips.Clips[^1].Name);
            return made.GetOrAdd<NavAgent>();
        });
        return Middle(() =>
        {
            // Whoever has arrived gets a new goal, so that nobody stands still and makes the frame
            // cheaper. Goals lie up to 9 from the centre on each axis, for a ground of size 18.
            foreach (var agent in agents)
                if (!agent.HasPath)
                    agent.Destination = new(Dice.Range(-9f, 9f), 0, Dice.Range(-9f, 9f));
            world.Step(Frame);
        });
    }

    /// <summary>
    /// Times 600 frames, drops the first 300, sorts the others and takes the one at index 150. A
    /// few slow frames, such as those with a garbage collection, hardly move this value, whereas
    /// they would raise an average.
    /// </summary>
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

    /// <summary>
    /// Only some frames are drawn, or it would take many minutes. Each of those answers for the slowest one before it
    /// too.
    /// </summary>
    (double BytesInFrame, double Slowest) PlayWhole()
    {
        // Made with ample room before the bytes are first read, so that neither the list nor its
        // growth up to 20000 entries counts as memory of the game.
        var times = new List<double>(20000);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        while (!VezStageManager.Instance.EndStage && !VezPlayerManager.Instance.IsDyingMainPlayer())
        {
            var slowest = 0d;
            // Makes 14 steps without drawing; the drawn one below is the fifteenth. If the slowest
            // of the 14 took 5 ms and the drawn one 20 ms, 25 is noted for the group.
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
        // Each entry stands for 15 frames: 9,000,000 bytes over 200 entries are 3000 a frame. The
        // cast keeps the division from dropping fractions. Since the list is sorted, its last
        // entry is the slowest and the one at half its length the middle.
        return ((double)bytes / times.Count / DrawnEvery, times[^1] / times[times.Count / 2]);
    }

    /// <summary>
    /// Milliseconds of all processors: others may be at work on this machine, so the clock on the wall says little.
    /// </summary>
    double Draw(bool keepsShooting)
    {
        var before = Environment.CpuUsage.TotalTime;
        // Shooting lies within the measured time. PlayWhole passes false, as its stage is played
        // without a brawl.
        if (keepsShooting)
            brawl.Shoot();
        client.Window!.Step(Frame);
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }
}
