using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;

namespace Tools.Bench.Drawing;

/// <summary>Bodies that move: clips, a cross-fade, and the matrices that the graphics card bends their meshes by.</summary>
sealed class ActorBench : IBench
{
    const int Actors = 50, Bones = 50;
    const float Frame = 1 / 30f;

    public string Name => "drawing";

    public IEnumerable<Row> Rows
    {
        get
        {
            yield return Pose();
            yield return Steady();
        }
    }

    /// <summary>The same products for the same bones, whose places are in arrays already.</summary>
    sealed class Bare
    {
        readonly (Vector3 Place, Quaternion Turn)[] poses = new (Vector3, Quaternion)[Bones];
        readonly Matrix4x4[] world = new Matrix4x4[Bones], binds = new Matrix4x4[Bones], skin = new Matrix4x4[Bones];

        public Bare()
        {
            Array.Fill(poses, (Vector3.UnitY, Angles.Yaw(3)));
            Array.Fill(binds, Matrix4x4.CreateTranslation(0, -1, 0));
        }

        public void Run()
        {
            for (var i = 0; i < Bones; i++)
            {
                var local = Matrix4x4.CreateFromQuaternion(poses[i].Turn) * Matrix4x4.CreateTranslation(poses[i].Place);
                world[i] = i == 0 ? local : local * world[ParentOf(i)];
                skin[i] = binds[i] * world[i];
            }
        }
    }

    /// <summary>Limbs of five bones on a trunk.</summary>
    static int ParentOf(int bone) => bone % 5 == 0 ? Math.Max(bone - 5, 0) : bone - 1;

    static Ratio Pose()
    {
        var world = new World();
        var actors = Make();
        var bare = Enumerable.Range(0, Actors).Select(_ => new Bare()).ToArray();
        var rows = new Rows();
        return new($"{Actors} actors of {Bones} bones posed, blended and skinned", 2, () =>
        {
            world.Step(Frame);
            rows.Clear();
            foreach (var actor in actors)
                actor.Prepare(rows);
        }, "the matrix products alone", () =>
        {
            foreach (var one in bare)
                one.Run();
        });
    }

    static Bytes Steady()
    {
        var world = new World();
        Make();
        return new($"a frame of {Actors} actors", 0, () => world.Step(Frame));
    }

    static SkinnedMeshRenderer[] Make()
    {
        var run = Clip("Run");
        var strike = Clip("Strike");
        return [.. Enumerable.Range(0, Actors).Select(_ =>
        {
            var actor = new GameObject("Actor");
            var bones = new Transform[Bones];
            for (var i = 0; i < Bones; i++)
                bones[i] = new GameObject($"Bone{i}", i == 0 ? actor.Transform : bones[ParentOf(i)]).Transform;
            var player = actor.Add<ClipPlayer>();
            player.AddClip(run);
            player.AddClip(strike);
            player.Play(run.Name);
            player.CrossFade(strike.Name, 1e6f); // always between the two
            var skinned = actor.Add<SkinnedMeshRenderer>();
            skinned.Mesh = new() { BindPoses = [.. Enumerable.Repeat(Matrix4x4.CreateTranslation(0, -1, 0), Bones)] };
            skinned.Bones = bones;
            return skinned;
        })];
    }

    static Clip Clip(string name)
    {
        var tracks = new List<Track>();
        for (var bone = 0; bone < Bones; bone++)
        {
            var turns = new Vector4[31];
            for (var i = 0; i < turns.Length; i++)
                turns[i] = Angles.Yaw(MathF.Sin(i + bone) * 30).AsVector4();
            tracks.Add(new($"Bone{bone}", TrackKind.Rotation, turns));
        }
        return new(name, 1, true, tracks);
    }
}
