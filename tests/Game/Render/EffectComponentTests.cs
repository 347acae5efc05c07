using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Game.Render;
using static Game.Render.TileAnimation.AnimationType;

namespace Game.Tests.Render;

public sealed class EffectComponentTests : EffectFixture
{
    static Shape NewSheet(Transform? parent = null, string material = "Fx/Pillar")
    {
        var sheet = new GameObject("Sheet", parent).Add<Shape>();
        sheet.SharedMaterial = Content.Load<Material>(material);
        return sheet;
    }

    /// <summary>Tells which of two by two tiles is seen, frame by frame; a dot stands for nothing.</summary>
    string Film(Renderer sheet, int frames, string texture = "_MainTex")
    {
        var film = "";
        for (var i = 0; i < frames; i++)
        {
            World.Step(Frame);
            var at = sheet.SharedMaterial!.GetOffset(texture) * 2;
            film += sheet.Enabled ? $"{at.X + (1 - at.Y) * 2}" : ".";
        }
        return film;
    }

    [Theory]
    [InlineData(false, Once, 4, 0, 0, 0, 1, "0123........")]
    [InlineData(false, Once, 0, 0, 0, 0, 0.5f, "00112233....")]
    [InlineData(false, ClampForaver, 4, 2, 0, 0, 1, "..0123333333")]
    [InlineData(false, ClampForaver, 3, 0, 1, 0, 1, ".01111111111")]
    [InlineData(false, Loop, 3, 0, 0, 0, 1, "012012012012")]
    [InlineData(false, Loop, 9, 2, 0, 0, 1, "..0123..0123")]
    [InlineData(false, Loop, 6, 0, 1, 1, 1, ".123...123..")]
    [InlineData(true, Loop, 6, 2, 0, 0, 1, "..0123..0123")]
    [InlineData(true, Loop, 4, 2, 0, 0, 2, "..0202020202")]
    [InlineData(true, Loop, 0, 0, 0, 0, 15, "00112233....")]
    public void Tiles_come_at_their_frames_each_time(
        bool isLayer, TileAnimation.AnimationType type, int round, int wait, int hidden, int skipped, float speed, string film)
    {
        const EF_SpriteAniMultiTex.SpriteTextureIndexType secondLayer = EF_SpriteAniMultiTex.SpriteTextureIndexType.Layer2Tex;
        var sheet = NewSheet();
        TileAnimation tiles = isLayer
            ? Make<EF_SpriteAniMultiTex>(layer => layer.SpriteTextureIndex = secondLayer, sheet.GameObject)
            : sheet.GameObject.Add<EF_SpriteAni>();
        tiles.m_uvTileX = 2;
        tiles.m_uvTileY = 2;
        tiles.m_AniType = type;
        tiles.m_TimeGap = speed;
        tiles.m_LoopAllFrame = round;
        tiles.m_FirstStartFrame = wait;
        tiles.m_LoopStartFrame = hidden;
        tiles.m_JumpStartFrame = skipped;
        for (var use = 0; use < 2; use++, Replay(tiles))
            Assert.Equal(film, Film(sheet, film.Length, isLayer ? "_Layer2Tex" : "_MainTex"));
    }

    [Fact]
    public void A_sheet_that_was_cut_short_before_it_began_has_its_colour_the_next_time()
    {
        var sheet = NewSheet(material: "Fx/Bubble");
        var color = sheet.SharedMaterial!.GetColor("_TintColor");
        var effect = Make<SpriteAnimationEffect>(effect => effect.m_liAniInfo.Add(new()
        {
            uvTileX = 2,
            uvTileY = 2,
            delayTime = 0.05f,
            playTime = 0.3f,
        }), sheet.GameObject);
        Replay(effect);
        Assert.Equal(".00112233.", Film(sheet, 10));
        Assert.Equal(color, sheet.SharedMaterial.GetColor("_TintColor"));
        Assert.False(sheet.Enabled);
    }

    [Theory]
    [InlineData(Billboard_type.None, "0 0 1", "0 0 0")]
    [InlineData(Billboard_type.X, "0 0 1", "1 0 0")]
    [InlineData(Billboard_type.Y, "0 0 1", "0 1 0")]
    [InlineData(Billboard_type.Z, "0 0 1", "0 0 1")]
    [InlineData(Billboard_type.LocalX, "0 0 1", "1 0 0")]
    [InlineData(Billboard_type.LocalY, "1 0 0", "0 1 0")]
    [InlineData(Billboard_type.LocalZ, "0 1 0", "0 0 1")]
    public void A_billboard_turns_a_side_to_the_camera_as_far_as_its_axis_lets_it(Billboard_type type, string side, string round)
    {
        Actor.Transform.LocalAngles = new(20, 50, -30);
        var board = Make<BillboardEffect>(b => b.Axis = type, new GameObject("Board", Actor.Transform)).Transform;
        var axis = type >= Billboard_type.LocalX
            ? Vector3.Transform(Read(round), Actor.Transform.Rotation)
            : Read(round);
        var way = Camera.Transform.Position;
        World.Play(0.2f);
        var asFarAsItCan = Vector3.Normalize(way - axis * Vector3.Dot(way, axis));
        AssertNear(asFarAsItCan, Vector3.Transform(Read(side), board.Rotation));

        static Vector3 Read(string text) => new([.. text.Split(' ').Select(float.Parse)]);
    }

    [Fact]
    public void Each_use_throws_its_own_turn_and_size_from_where_the_object_was()
    {
        var thrown = Make<EF_RondomROt>(dice =>
        {
            dice.RotY = new(10, 20);
            dice.ScaleXYZ = new(2, 3);
        });
        thrown.Transform.LocalYaw = 100;
        HashSet<float> seen = [];
        for (var use = 0; use < 20; use++, Replay(thrown))
        {
            World.Play(0.1f);
            Assert.InRange(thrown.Transform.LocalYaw, 109.9f, 120.1f);
            Assert.InRange(thrown.Transform.LocalScale.Z, 2, 3);
            seen.Add(thrown.Transform.LocalYaw);
        }
        Assert.True(seen.Count > 10);
    }

    [Theory]
    [InlineData(0, 3900)]
    [InlineData(10.2f, 3700)]
    [InlineData(300, 3010)]
    public void Sorted_meshes_are_drawn_later_the_nearer_they_are(float distance, int queue)
    {
        var sorted = new GameObject("Sorted").Add<EF_Sorting>().Transform;
        var back = NewSheet(sorted);
        var front = NewSheet(sorted, "Fx/PillarCore");
        sorted.Position = Camera.Transform.Position + new Vector3(0, 0, distance);
        World.Play(0.1f);
        Assert.Equal(queue, back.SharedMaterial!.Queue);
        Assert.Equal(queue + 1, front.SharedMaterial!.Queue);
        Assert.Equal(3000, Content.Load<Material>("Fx/Pillar")!.Queue);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void In_an_effect_twice_as_large_particles_fall_twice_as_far(bool follows, bool keepsSize)
    {
        var system = Make<ParticleSystem>(system =>
        {
            system.Bursts = [new(1, 0)];
            system.Follows = follows;
            system.Life = 5;
            if (keepsSize)
                system.Gravity = 8;
            else
                system.Force = new(0, -8, 0);
        });
        if (keepsSize)
            system.GameObject.Add<ParticleScalerOff>().GameObject.Add<ParticleGravityScaler>();
        var small = Fall(1);
        var large = Fall(2);
        Assert.Equal(keepsSize ? 1 : 2, system.Size.Highest);
        Assert.True(small > 1);
        Assert.Equal(small * 2, large, 0.01f);

        float Fall(float scale)
        {
            VezEffectManager.SetEffectScale(system.GameObject, new(scale));
            Replay(system);
            World.Play(1);
            return -system.Bounds.Lowest.Y - system.Size.Highest / 2;
        }
    }

    [Fact]
    public void A_copy_of_a_scaled_effect_knows_its_true_size()
    {
        var soul = EngineObject.Instantiate(Content.Load<GameObject>("Fx/Soul")!);
        var width = soul.GetBelow<TrailRenderer>()!.Width;
        var kept = soul.GetBelow<ParticleSystem>()!;
        var size = kept.GameObject.Add<ParticleScalerOff>().Get<ParticleSystem>()!.Size;
        soul.Add<ParticleScaler>().ReSetParticleScale(4);
        var copy = EngineObject.Instantiate(soul);
        copy.Get<ParticleScaler>()!.ReSetParticleScale(-1);
        Assert.Equal(width * 4, copy.GetBelow<TrailRenderer>()!.Width);
        copy.Get<ParticleScaler>()!.particleScale = 2;
        World.Step(Frame);
        Assert.Equal((width * 2, size), (copy.GetBelow<TrailRenderer>()!.Width, copy.GetBelow<ParticleSystem>()!.Size));
    }

    [Fact]
    public void Paused_particles_stay_at_their_moment()
    {
        var heal = EngineObject.Instantiate(Content.Load<GameObject>("Fx/Heal")!);
        Make<ParticlePause>(p => p.fPauseTime = 0.5f, heal);
        World.Step(Frame);
        var systems = heal.GetAllBelow<ParticleSystem>();
        var still = systems.ConvertAll(s => s.Bounds);
        World.Play(5);
        Assert.All(systems, s => Assert.True(s.Count > 0));
        Assert.Equal(still, systems.ConvertAll(s => s.Bounds));
    }

    [Fact]
    public void Guides_outline_what_an_attack_reaches_for_two_seconds()
    {
        var guide = new GameObject("Guide").Add<AngleGuide>();
        var line = guide.Get<LineRenderer>()!;
        Actor.Transform.Position = new(10, 0, 0);
        Actor.Transform.LocalYaw = 90;
        guide.ShowSquareGuide(2, 4, Actor, new(1, 5, 2));
        AssertNear(new(12, 0.25f, 0), line.Points[0]);
        AssertNear(new(16, 0.25f, 0), line.Points[1]);
        AssertNear(new(16, 0.25f, -2), line.Points[2]);
        AssertNear(new(12, 0.25f, -2), line.Points[3]);

        World.Play(1);
        guide.ShowAngleGuide(MathF.Sqrt(2), 90, Actor, default, -180);
        AssertNear(new(10, 0.25f, 0), line.Points[0]);
        AssertNear(new(9, 0.25f, 1), line.Points[1]);
        AssertNear(new(9, 0.25f, -1), line.Points[^1]);
        World.Play(1.9f);
        Assert.True(line.Enabled);
        World.Play(0.2f);
        Assert.False(line.Enabled);

        guide.Transform.Position = new(0, 0, 7);
        guide.m_fRadius = 3;
        guide.SetCircleGuide();
        Assert.True(line.Enabled);
        AssertNear(new(0, 0.25f, 7), line.Bounds.Center, 0.01f);
        Assert.All(line.Points, point => Assert.Equal(3, (point with { Y = 0 }).Length(), 0.001f));
    }

    [Fact]
    public void Places_become_colours()
    {
        Vertex[] corners = [new(new(10, 50, 100), default), new(new(-20, 0, 0), default)];
        var mesh = MovePositionToColor.GenerateMovePositionToColor(new(corners, []));
        AssertNear(new(0.9f, 0.5f, 0), mesh.Vertices[0].Color.AsVector.AsVector3());
        AssertNear(new(1.2f, 1, 1), mesh.Vertices[1].Color.AsVector.AsVector3());
    }

    // ---- Mufflers

    TrailMuffler NewMuffler(int points, Action<TrailMuffler>? fill = null) => Make<TrailMuffler>(muffler =>
    {
        for (var i = 0; i < points; i++)
        {
            muffler.TrailPoints.Add(new GameObject("Point", Actor.Transform).Add<TrailPoint>());
            muffler.TrailPoints[i].Transform.LocalPosition = new(i * 0.1f, 0, 0);
        }
        fill?.Invoke(muffler);
    }, Actor);

    static Vector3 Corner(TrailMuffler muffler, int index) =>
        muffler.Transform.TransformPoint(muffler.Get<MeshRenderer>()!.Mesh!.Vertices[index].Position);

    [Theory]
    [InlineData(0, 3)]
    [InlineData(2, 3)]
    [InlineData(5, 3)]
    [InlineData(2, 0)] // nothing draws it in, so it only falls
    public void A_muffler_streams_behind_who_runs_and_hangs_down_when_he_stands(int points, float shrinkSpeed)
    {
        var muffler = NewMuffler(points, muffler => muffler.ShrinkSpeed = shrinkSpeed);
        for (var i = 0; i < 60; i++)
        {
            Actor.Transform.Position += new Vector3(0, 0, 0.31f);
            World.Step(Frame);
        }
        Assert.True(muffler.IsTrailMode);
        AssertNear(Actor.Transform.Position - new Vector3(0, 0, 5), Corner(muffler, 0), 0.3f);
        World.Play(5);
        Assert.False(muffler.IsTrailMode);
        AssertNear(Actor.Transform.Position - new Vector3(0, 1.5f, 0), Corner(muffler, 0), 0.2f);
    }

    [Fact]
    public void A_muffler_on_one_point_shows_nothing()
    {
        var muffler = NewMuffler(1);
        World.Play(0.2f);
        Assert.True(muffler.Get<MeshRenderer>()!.Mesh!.Triangles.IsEmpty);
    }

    [Theory]
    [InlineData(false, false, false, 0, 1)]
    [InlineData(false, false, true, 1, 0)]
    [InlineData(false, true, false, 1, 0)]
    [InlineData(true, false, false, 5, 4)]
    public void At_rest_a_muffler_takes_the_form_of_its_cloth(
        bool neckFirst, bool otherWay, bool swapped, int left, int right)
    {
        var cloth = new GameObject("Cloth").Add<SkinnedMeshRenderer>();
        var bone = new GameObject("Bone").Transform;
        cloth.Bones = [bone];
        var corners = Enumerable.Range(0, 6).Select(i => new Vertex(new(i % 2, i / 2, 0), Vector3.UnitZ));
        cloth.Mesh = new([.. corners], []) { BindPoses = [Matrix4x4.Identity] };
        cloth.Mesh.SetWeights([.. Enumerable.Repeat(new BoneWeights(default, Vector4.UnitX), 6)]);
        var muffler = NewMuffler(2, muffler =>
        {
            muffler.PointPairCount = 3;
            muffler.MufflerSkinRenderer = cloth;
            muffler.InversedVerticalOrder = neckFirst;
            muffler.InversedHorizontalOrder = otherWay;
            muffler.FixInversedHorizontalEnd = swapped;
        });
        bone.Position = new(0, 0, 4);
        World.Play(6);
        AssertNear(cloth.Mesh.Vertices[left].Position + bone.Position, Corner(muffler, 0));
        AssertNear(cloth.Mesh.Vertices[right].Position + bone.Position, Corner(muffler, 1));
    }
}
