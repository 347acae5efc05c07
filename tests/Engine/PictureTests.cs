using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Raylib_cs;
using Color = Engine.Graphics.Color;
using Mesh = Engine.Graphics.Mesh;
using Shader = Engine.Graphics.Shader;

namespace Engine.Tests;

/// <summary>Draws small scenes and looks at what came out.</summary>
[Trait("needs", "screen")]
public sealed class PictureTests : IDisposable
{
    static readonly Color red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1), night = new(0, 0, 0.2f);

    readonly Photographer photographer = new();
    readonly Camera camera;

    public PictureTests()
    {
        camera = new GameObject("Camera").Add<Camera>();
        camera.Transform.Position = new(0, 0, -10);
        camera.Background = night;
    }

    World World => photographer.World;

    Window Window => photographer.Window;

    public void Dispose() => photographer.Dispose();

    static Shape Put(Vector3 place, Color color, float size = 1)
    {
        var shape = new GameObject("Shape").Add<Shape>();
        shape.Transform.Position = place;
        shape.Transform.LocalScale = new(size);
        shape.Color = color;
        shape.Glow = 1;
        return shape;
    }

    void Draw() => photographer.Shoot();

    Color At(Vector3 place) => photographer.At(camera.WorldToScreen(place) is var seen ? new(seen.X, seen.Y) : default);

    static void Same(Color expected, Color actual) =>
        Assert.True(Vector4.Distance(expected.AsVector, actual.AsVector) < 0.02f, $"expected {expected}, got {actual}");

    [Fact]
    public void Shapes_are_seen_where_they_stand()
    {
        Put(new(2, 0, 0), red);
        Put(new(2, 0, 0), blue, size: 0.5f);   // inside the red one
        Put(new(2.6f, 0, 3), blue);            // and behind it
        Put(new(0, 2, 0), green);
        Put(new(-2, 0, 0), red).Transform.LocalScale = new(-1, 1, 1);
        Put(new(-2, 0, 0.2f), blue, size: 0.5f);
        Put(new(0, -2, 0), red);
        Put(new(0, -1.6f, -2), new(0, 0, 1, 0.5f));
        Put(new(0, 0, 0), red).GameObject.SetActive(false);
        Put(new(0, 0, 0), red).GameObject.Layer = 3;
        camera.LayerMask = ~(1u << 3);

        Draw();

        Same(red, At(new(2, 0, -0.5f)));
        Same(green, At(new(0, 2, -0.5f)));
        Same(red, At(new(-2, 0, -0.5f)));
        Same(new(0.5f, 0, 0.5f), At(new(0, -1.6f, -2.5f)));
        Same(night, At(default));
        // What looks alike is drawn at once; the last one shows the picture.
        Assert.Equal(3 + 1, World.Service<Drawing>().DrawCalls);
    }

    [Fact]
    public void A_shape_shows_its_picture_or_a_stand_in()
    {
        using var content = new ContentFolder(
            ("Wall.xml", """<Shape Glow="1" pos="2 0 0" Texture="Half"/>"""),
            ("Hole.xml", """<Shape Glow="1" pos="-2 0 0" Texture="Nothing"/>"""));
        var half = Raylib.GenImageColor(32, 32, new(255, 0, 0, 255));
        Raylib.ImageDrawRectangle(ref half, 0, 0, 32, 16, new(0, 0, 255, 255));
        Raylib.ExportImage(half, Path.Combine(content.Root, "Half.png"));
        Raylib.UnloadImage(half);
        foreach (var name in (string[])["Wall", "Hole"])
            EngineObject.Instantiate(Content.Load<GameObject>(name)!);

        Draw();

        Same(blue, At(new(2, 0.4f, -0.5f)));
        Same(red, At(new(2, -0.4f, -0.5f)));
        var squares = from i in Enumerable.Range(0, 20) select At(new(-2.4f + i * 0.04f, 0.1f, -0.5f));
        Assert.True(squares.Max(c => c.R) - squares.Min(c => c.R) > 0.5f);
        Assert.All(squares, c => Assert.True(c.G < 0.1f));
    }

    [Fact]
    public void What_is_hidden_can_show_through_and_looks_as_ever_where_it_is_seen()
    {
        using var content = new ContentFolder(
            ("Shader/Hero.glsl", """
                #pragma queue 2900
                #pragma hidden Veil
                #include "Shape"
                """),
            ("Shader/Veil.glsl", """
                #pragma depth none
                #include "Parts/Body"
                #ifdef FRAGMENT
                void main() { result = vec4(0, 1, 0, 1); }
                #endif
                """));
        Put(default, red, size: 2).SharedMaterial = new("Hero");
        Put(new(0, 0, -0.5f), red, size: 1.2f).SharedMaterial = new("Hero"); // a part of it, before the rest
        Put(new(1, 0, -3), blue);

        Draw();

        Same(red, At(new(-0.8f, 0, -1)));
        Same(red, At(new(0, 0, -1.1f)));
        Same(green, At(new(0.6f, 0, -3.5f)));
        Same(blue, At(new(1.4f, 0, -3.5f)));
    }

    [Theory]
    [InlineData(ShadowKind.Soft)]
    [InlineData(ShadowKind.Hard)]
    [InlineData(ShadowKind.None)]
    public void A_body_throws_a_shadow(ShadowKind allowed)
    {
        World.Service<Drawing>().Quality.Shadows = allowed;
        camera.Transform.Position = new(0, 8, -8);
        camera.Transform.LookAt(default);
        new GameObject("Light").Add<Light>().Transform.LocalAngles = new(45, 90, 0); // from the left
        var ground = Put(default, Color.White, 30);
        ground.Kind = ShapeKind.Plane;
        ground.Glow = Put(new(0, 1, 0), red).Glow = 0;

        Draw();

        var inShadow = At(new(1, 0, 0));
        var inLight = At(new(-2, 0, 0));
        Assert.Equal(allowed != ShadowKind.None, inShadow.G < inLight.G - 0.2f);
    }

    [Fact]
    public void Near_shadows_stay_fine_however_far_the_world_reaches()
    {
        camera.Transform.Position = new(0, 2, -4);
        camera.Transform.LookAt(default);
        new GameObject("Light").Add<Light>().Transform.LocalAngles = new(45, 90, 0);
        var ground = Put(default, Color.White, 200);
        var stick = Put(new(-1, 1, 0), red);
        ground.Kind = ShapeKind.Plane;
        stick.Transform.LocalScale = new(0.5f, 0.5f, 0.1f);
        ground.Glow = stick.Glow = Put(new(0, 1, 90), red).Glow = 0;

        Draw();

        Same(At(new(-2, 0, 0.1f)), At(new(0, 0, 0.1f)));
        Assert.True(At(default).G < At(new(-2, 0, 0)).G - 0.3f);
    }

    [Theory]
    [InlineData(8, 0.15f)]
    [InlineData(35, 0.3f)]
    [InlineData(-44, 0.8f)]
    [InlineData(100, 0.15f)]
    public void An_edge_is_smoothed_without_fraying(float degrees, float errorLeft)
    {
        camera.Background = Color.Black;
        var board = Put(default, Color.White).Transform;
        board.LocalScale = new(6, 2, 0.001f);
        board.LocalAngles = new(0, 0, degrees);
        var pixelsAUnit = camera.WorldToScreen(Vector3.UnitX).X - Screen.Size.X / 2;

        Assert.InRange(Error(smooths: true) / Error(smooths: false), 0, errorLeft);

        // How bright the pixels along the edge are, against how much of each the board covers.
        float Error(bool smooths)
        {
            World.Service<Drawing>().Quality.SmoothsEdges = smooths;
            Draw();
            return (from x in Enumerable.Range(500, 280)
                    from y in Enumerable.Range(220, 280)
                    let place = new Vector2(x + 0.5f, y + 0.5f) - Screen.Size / 2
                    let inside = pixelsAUnit - Vector3.Dot(new(place, 0), board.Up)
                    where Math.Abs(inside) < 3
                    select MathF.Pow(photographer.At(new(x, y)).G - Math.Clamp(inside + 0.5f, 0, 1), 2)).Sum();
        }
    }

    [Fact]
    public void A_skinned_mesh_is_drawn_where_its_bones_are()
    {
        var body = new GameObject("Body").Add<SkinnedMeshRenderer>();
        var box = Shape.MeshOf(ShapeKind.Box);
        var mesh = new Mesh(box.Vertices, box.Triangles) { BindPoses = [Matrix4x4.Identity, Matrix4x4.Identity] };
        // The lower half goes with one bone, the upper half with the other.
        var weights = from corner in box.Vertices.ToArray() select new BoneWeights(corner.Position.Y < 0 ? 0 : 1);
        mesh.SetWeights([.. weights]);
        body.Mesh = mesh;
        body.SharedMaterial = new("Missing");
        body.Bones = [new GameObject("Low").Transform, new GameObject("High").Transform];
        body.Bones[1].Position = new(0, 3, 0);

        Draw();

        foreach (var height in (float[])[-0.3f, 1, 2, 3.3f])
            Same(new(1, 0, 0.8f), At(new(0, height, -0.5f)));
        Same(night, At(new(0, 3.8f, -0.5f)));
    }

    [Fact]
    public void The_life_of_a_particle_runs_through_its_tiles()
    {
        const int size = 64;
        Color[] tiles = [red, green, blue, Color.White]; // from left to right and from above
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            var color = tiles[i / size * 2 / size * 2 + i % size * 2 / size];
            pixels[i * 4] = (byte)(color.R * 255);
            pixels[i * 4 + 1] = (byte)(color.G * 255);
            pixels[i * 4 + 2] = (byte)(color.B * 255);
            pixels[i * 4 + 3] = 255;
        }
        var system = new GameObject("Book").Add<ParticleSystem>();
        system.Picture = Sprite.Whole(new(size, size, pixels));
        system.Tiles = new(2, 2);
        system.Shine = 0;
        system.Bursts = [new(1, 0)];
        system.Life = 4;
        system.Size = 2;
        system.Restart();

        foreach (var tile in tiles)
        {
            World.Play(0.5f, 0.1f);
            Draw();
            Same(tile, At(default));
            World.Play(0.4f, 0.1f);
        }
    }

    [Fact]
    public void A_camera_can_draw_into_a_picture_that_others_show()
    {
        var inner = new GameObject("Inner").Add<Camera>();
        inner.Target = new(64, 64);
        inner.Background = blue;
        inner.Transform.Position = new(500, 0, 0);
        Put(new(500, 0, 5), green);
        Put(new(500, 1.5f, 5), red);
        Put(default, Color.White, 4).Texture = inner.Target;

        Draw();

        Same(green, At(new(0, 0, -2)));
        Same(red, At(new(0, 1.4f, -2)));
        Same(blue, At(new(0, -1.4f, -2)));
        Same(night, At(new(3, 0, 0)));
    }

    [Fact]
    public void The_last_of_several_cameras_covers_the_others_from_the_first_frame_on()
    {
        Put(default, red);
        for (var order = 1; order < 3; order++)
        {
            var next = new GameObject("Camera").Add<Camera>();
            next.Order = order;
            next.Transform.Position = camera.Transform.Position;
        }
        Draw();
        Same(red, At(default));
    }

    [Fact]
    public void Fog_goes_with_its_scene()
    {
        Put(default, red);
        var fog = new GameObject("Fog").Add<Fog>();
        fog.Color = green;
        fog.Near = 1;
        fog.Far = 2;
        Draw();
        Assert.InRange(At(default).R, 0, 0.1f);
        EngineObject.DestroyNow(fog.GameObject);
        Draw();
        Same(red, At(default));
    }

    [Fact]
    public void Every_shader_works()
    {
        var root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Game.slnx")))
            root = Path.GetDirectoryName(root)!;
        Content.Open(Path.Combine(root, "content"));
        var folder = Path.Combine(root, "content", Shader.Folder);
        var files = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories);
        var names = typeof(Shader).Assembly.GetManifestResourceNames()
            .Concat(files.Select(file => Path.GetRelativePath(folder, file)))
            .Where(name => name.EndsWith(Shader.Ending) && !name.StartsWith("Parts/"));
        foreach (var name in names)
            foreach (var shadows in Enum.GetValues<ShadowKind>())
                Assert.True(Shader.Find(name[..^Shader.Ending.Length])!.ProgramFor(shadows).Works, name);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        for (var i = 0; i < 50; i++)
        {
            var shape = Put(new(i % 7 - 3, i % 5 - 2, i), new(1, 1, 1, i % 2 == 0 ? 1 : 0.5f));
            shape.GameObject.Add<Sway>().Way = Vector3.UnitY;
        }
        var moving = new GameObject("Moving").Add<Sway>();
        moving.Way = new(3, 0, 0);
        var sparks = moving.GameObject.Add<ParticleSystem>();
        sparks.Loop = true;
        sparks.StartsFull = true;
        sparks.Rate = 200;
        sparks.Life = 0.3f;
        moving.GameObject.Add<TrailRenderer>();
        var body = new GameObject("Body").Add<SkinnedMeshRenderer>();
        body.Mesh = new(Shape.MeshOf(ShapeKind.Box).Vertices[..3], [0, 1, 2]) { BindPoses = [Matrix4x4.Identity] };
        body.Mesh.SetWeights([new(0), new(0), new(0)]);
        body.Bones = [moving.Transform];
        body.SharedMaterial = new("Character");
        new GameObject("Light").Add<Light>().GameObject.Add<Fog>();
        camera.GameObject.Add<PictureLook>().Rush = 0.1f;
        // The runtime itself takes some now and then, when it improves the code that runs.
        Assert.Contains(0, from round in Enumerable.Range(0, 10) select Allocated());

        long Allocated()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 20; i++)
                Window.Step(0.05f);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
