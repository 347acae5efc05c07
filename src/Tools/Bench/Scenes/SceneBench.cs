using System.Diagnostics;
using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Tools.View;

namespace Tools.Bench.Scenes;

/// <summary>
/// A fight of 30 on a stage with 300 things, in light with shadows. Without a graphics card, the processors draw.
/// </summary>
sealed class SceneBench : IBench
{
    const int Actors = 30, Frames = 40;
    const float Frame = 1 / 30f;

    public string Name => "drawing";

    public IEnumerable<Row> Rows
    {
        get
        {
            Viewer.Prepare();
            yield return new Figure("draw calls for 3 heroes and 27 monsters", 100, "calls",
                () => Run(false, 2, d => d.DrawCalls));
            yield return new Figure("draw calls if each has a material of its own", 250, "calls",
                () => Run(true, 2, d => d.DrawCalls));
            for (var preset = 0; preset < Quality.Presets; preset++)
            {
                var quality = preset;
                yield return new Figure($"a frame of them at quality {quality}", 120 * (quality + 1),
                    "ms of all processors", () => Run(true, quality, null));
            }
        }
    }

    static double Run(bool own, int quality, Func<Engine.Graphics.Drawing, double>? count)
    {
        var world = new World();
        using var window = new Window(world, nameof(SceneBench), hidden: true);
        var drawing = world.Service<Engine.Graphics.Drawing>();
        drawing.Quality.Select(quality);
        drawing.Quality.Lines = quality == Quality.Presets - 1 ? 720 : 576;
        Build(own);
        for (var i = 0; i < 5; i++)
            window.Step(Frame);
        if (count != null)
            return count(drawing);
        // Others may be at work on this machine, so the clock on the wall says little.
        using var process = Process.GetCurrentProcess();
        var before = process.TotalProcessorTime;
        for (var i = 0; i < Frames; i++)
            window.Step(Frame);
        process.Refresh();
        return (process.TotalProcessorTime - before).TotalMilliseconds / Frames;
    }

    static void Build(bool own)
    {
        var camera = new GameObject("Camera").Add<Camera>();
        camera.FieldOfView = 40;
        camera.Transform.Position = new(0, 25, -32);
        camera.Transform.LookAt(default);
        camera.GameObject.Add<PictureLook>();
        var light = new GameObject("Light").Add<Light>();
        light.Transform.LocalAngles = new(50, 30, 0);
        light.GameObject.Add<Fog>();

        Put(ShapeKind.Plane, new(0, 0, 0), 80);
        for (var i = 0; i < 300; i++)
            Put(i % 4 == 0 ? ShapeKind.Rock : ShapeKind.Cone, new(i % 20 * 3 - 30, 0.5f, i / 20 * 3 - 15), 1);

        string[] cast = ["Player/Resiak", "Player/Sina", "Player/Rai"];
        string[] crowd = ["Monster/Rasp", "Monster/Quill", "Monster/Boulder"];
        for (var i = 0; i < Actors; i++)
        {
            var body = i < cast.Length ? cast[i] : crowd[i % crowd.Length];
            var actor = EngineObject.Instantiate(Content.Load<GameObject>(body)!);
            actor.Transform.Position = new(i % 6 * 4 - 10, 0, i / 6 * 4 - 8);
            if (own)
                foreach (var renderer in actor.GetAllBelow<Renderer>())
                    foreach (var material in renderer.Materials)
                        material.Color = new(1, 0.9f, 0.8f);
        }
        for (var i = 0; i < 10; i++)
        {
            var sparks = new GameObject("Sparks").Add<ParticleSystem>();
            sparks.Loop = true;
            sparks.Rate = 60;
            sparks.Speed = 4;
            sparks.Angle = 40;
            sparks.Size = 0.4f;
            sparks.Transform.Position = new(i * 3 - 15, 0, 0);
        }
    }

    static void Put(ShapeKind kind, Vector3 place, float size)
    {
        var shape = new GameObject("Thing").Add<Shape>();
        shape.Kind = kind;
        shape.Color = new(0.4f, 0.5f, 0.45f);
        shape.Transform.Position = place;
        shape.Transform.LocalScale = new(size);
    }
}
