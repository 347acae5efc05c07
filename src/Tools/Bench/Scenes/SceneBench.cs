using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.Graphics.Particles;

namespace Tools.Bench.Scenes;

/// <summary>A fight: 30 actors of 50 bones on a stage with 300 things, in light with shadows. The times depend on the graphics card.</summary>
sealed class SceneBench : IBench
{
    const int Actors = 30, Parts = 4, Bones = 50;
    const float Frame = 1 / 30f;

    public string Name => "drawing";

    public IEnumerable<Row> Rows
    {
        get
        {
            yield return new Figure("draw calls for 30 actors of 4 parts that look alike", 25, "calls", () => Run(false, 2, d => d.DrawCalls));
            yield return new Figure("draw calls for 30 actors in colours of their own", 170, "calls", () => Run(true, 2, d => d.DrawCalls));
            for (var preset = 0; preset < Quality.Presets; preset++)
            {
                var quality = preset;
                yield return new Figure($"a frame of them at quality {quality}", 100, "ms", () => Run(true, quality, null));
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
        var times = new List<double>();
        for (var i = 0; i < 40; i++)
        {
            window.Step(Frame);
            times.Add(window.Work);
        }
        times.Sort();
        return times[times.Count / 2];
    }

    static void Build(bool own)
    {
        var camera = new GameObject("Camera").Add<Camera>();
        (camera.FieldOfView, camera.Transform.Position) = (40, new(0, 25, -32));
        camera.Transform.LookAt(default);
        camera.GameObject.Add<PictureLook>();
        var light = new GameObject("Light").Add<Light>();
        light.Transform.LocalAngles = new(50, 30, 0);
        light.GameObject.Add<Fog>();

        Put(ShapeKind.Plane, new(0, 0, 0), 80);
        for (var i = 0; i < 300; i++)
            Put((ShapeKind)(i % 4 == 0 ? ShapeKind.Rock : ShapeKind.Cone), new(i % 20 * 3 - 30, 0.5f, i / 20 * 3 - 15), 1);

        var material = new Material("Character");
        var meshes = new Mesh[Parts];
        for (var part = 0; part < Parts; part++)
            meshes[part] = Limb(part);
        for (var i = 0; i < Actors; i++)
        {
            var actor = new GameObject("Actor").Transform;
            actor.Position = new(i % 6 * 4 - 10, 0, i / 6 * 4 - 8);
            var bones = new Transform[Bones];
            for (var bone = 0; bone < Bones; bone++)
                (bones[bone] = new GameObject("Bone", bone == 0 ? actor : bones[bone - 1]).Transform).LocalPosition = new(0, 2f / Bones, 0);
            for (var part = 0; part < Parts; part++)
            {
                var renderer = new GameObject("Part", actor).Add<SkinnedMeshRenderer>();
                (renderer.Mesh, renderer.Bones, renderer.SharedMaterial) = (meshes[part], bones, material);
                if (own)
                    renderer.Material!.Color = new(i / 30f, 0.5f, 1 - i / 30f);
            }
        }
        for (var i = 0; i < 10; i++)
        {
            var sparks = new GameObject("Sparks").Add<ParticleSystem>();
            (sparks.Loop, sparks.Rate, sparks.Speed, sparks.Angle, sparks.Size) = (true, 60, 4, 40, 0.4f);
            sparks.Transform.Position = new(i * 3 - 15, 0, 0);
        }
    }

    static void Put(ShapeKind kind, Vector3 place, float size)
    {
        var shape = new GameObject("Thing").Add<Shape>();
        (shape.Kind, shape.Color) = (kind, new(0.4f, 0.5f, 0.45f));
        (shape.Transform.Position, shape.Transform.LocalScale) = (place, new(size));
    }

    /// <summary>A part of a body as real ones are: some 600 triangles, each corner between two bones.</summary>
    static Mesh Limb(int part)
    {
        const int rings = 25, sides = 12;
        var vertices = new List<Vertex>();
        var weights = new List<BoneWeights>();
        var triangles = new List<ushort>();
        for (var ring = 0; ring <= rings; ring++)
            for (var side = 0; side < sides; side++)
            {
                var (sin, cos) = MathF.SinCos(side * 2 * MathF.PI / sides);
                var height = ring / (float)rings * 2;
                vertices.Add(new(new(sin * 0.2f + part * 0.3f - 0.45f, height, cos * 0.2f), new(sin, 0, cos)));
                var bone = Math.Min(ring * 2, Bones - 2);
                weights.Add(new(new(bone, bone + 1, 0, 0), new(0.6f, 0.4f, 0, 0)));
                if (ring == rings)
                    continue;
                var (a, b) = (ring * sides + side, ring * sides + (side + 1) % sides);
                triangles.AddRange([(ushort)a, (ushort)(a + sides), (ushort)b, (ushort)b, (ushort)(a + sides), (ushort)(b + sides)]);
            }
        var mesh = new Mesh([.. vertices], [.. triangles]);
        mesh.SetWeights([.. weights]);
        mesh.BindPoses = new Matrix4x4[Bones];
        for (var bone = 0; bone < Bones; bone++)
            mesh.BindPoses[bone] = Matrix4x4.CreateTranslation(0, -2f / Bones * (bone + 1), 0);
        return mesh;
    }
}
