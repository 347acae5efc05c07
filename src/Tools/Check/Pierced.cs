using System.Numerics;
using Engine.Animation;
using Engine.Assets.Templates;
using Engine.Core;
using Engine.Graphics;
using Tools.View;

namespace Tools.Check;

/// <summary>
/// Finds clips in which an arm, or what it holds, goes through the head or the chest of its own body for longer than a
/// blow takes.
/// </summary>
sealed class Pierced(ContentReport report)
{
    const int FramesPerSecond = 30;

    /// <summary>Nobody sees where a blade is for a tenth of a second.</summary>
    const int MostFrames = 3;

    /// <summary>
    /// A sleeve may sink in a little, and the end of a handle more: from 0, the surface, to 1, as deep as it gets.
    /// </summary>
    const float MostOfArm = 0.3f, MostHeld = 0.5f;

    /// <summary>What must not be gone through. It goes along with the first of its bones.</summary>
    static readonly (string Name, string[] Bones)[] parts = [("head", ["Head"]), ("chest", ["Spine1", "Spine", "Neck", "Pelvis"])];

    readonly World world = new(); // the bodies stand somewhere

    public void Check(string path, GameObject model)
    {
        if (Find(model, "Prop1") == null)
            return; // who can't hold anything has paws or fins, and folds them as he likes
        var body = EngineObject.Instantiate(model);
        var player = body.GetBelow<ClipPlayer>()!;
        var solids = new List<(string Name, Transform Bone, Solid Solid)>();
        foreach (var part in parts)
            if (Find(body, part.Bones[0]) is { } bone)
                solids.Add((part.Name, bone, new(CornersOn(body, part.Bones))));
        var brim = new Sheets(Find(body, "Head") ? CornersOn(body, "Head") : []);
        var limbs = FindLimbs(body);
        foreach (var clip in ModelView.ClipsOf(player))
        {
            var name = Path.GetFileName(clip);
            if (!player.Has(name))
                player.AddClip(Content.Load<Clip>(clip)!);
            player.Play(name);
            var found = new Dictionary<(string What, string Part), (int First, int Count)>();
            for (var frame = 0; frame < player[name]!.Length * FramesPerSecond; frame++)
            {
                player[name]!.Time = frame / (float)FramesPerSecond;
                player.Sample();
                foreach (var (part, bone, solid) in solids)
                {
                    Matrix4x4.Invert(bone.ToWorld, out var toPart);
                    foreach (var (what, limb, places, most) in limbs)
                    {
                        var way = limb.ToWorld * toPart;
                        if (!IsIn(solid, most, places, way)
                            && !(part == "head" && places.Exists(place => brim.IsIn(Vector3.Transform(place, way)))))
                            continue;
                        found[(what, part)] = found.TryGetValue((what, part), out var last)
                            ? last with { Count = last.Count + 1 }
                            : (frame, 1);
                    }
                }
            }
            var ownName = name[(player.DefaultClip!.Name.LastIndexOf('_') + 1)..];
            foreach (var ((what, part), (first, count)) in found)
                if (count > MostFrames)
                    report.Add(PlaceOf(path, ownName),
                        $"{what} goes through the {part} in {name}, for {count} frames from {first} on");
        }
        EngineObject.DestroyNow(body);
    }

    static bool IsIn(Solid solid, float most, List<Vector3> places, in Matrix4x4 way)
    {
        foreach (var place in places)
            if (solid.DepthAt(Vector3.Transform(place, way)) > most)
                return true;
        return false;
    }

    static Transform? Find(GameObject body, string bone) => body.Transform.FindDescendant("Bip001 " + bone);

    /// <summary>The middle of forearms and hands, and the surfaces of weapons, each as places seen from a bone.</summary>
    static List<(string What, Transform Bone, List<Vector3> Places, float Most)> FindLimbs(GameObject body)
    {
        var limbs = new List<(string, Transform, List<Vector3>, float)>();
        foreach (var (side, prop, name) in new[] { ("R", "Prop1", "right"), ("L", "Prop2", "left") })
        {
            var forearm = Find(body, side + " Forearm")!;
            var hand = Find(body, side + " Hand")!;
            var held = Find(body, prop)!;
            limbs.Add(($"the {name} arm", forearm,
                [hand.LocalPosition / 2, hand.LocalPosition * 0.75f, hand.LocalPosition], MostOfArm));
            limbs.Add(($"the {name} hand", hand, [held.LocalPosition], MostOfArm));
            limbs.Add(($"what the {name} hand holds", held, Scatter(CornersOn(body, prop)), MostHeld));
        }
        return limbs;
    }

    /// <summary>The triangles that stand on some bones, seen from the first of them.</summary>
    static List<Vector3> CornersOn(GameObject body, params string[] bones)
    {
        var corners = new List<Vector3>();
        foreach (var skin in body.GetAllBelow<SkinnedMeshRenderer>())
        {
            var wanted = Array.ConvertAll(bones, bone => Array.IndexOf(skin.Bones, Find(body, bone)));
            var mesh = skin.Mesh!;
            for (var i = 0; i < mesh.Triangles.Length; i += 3)
                if (wanted.Contains(Chief(mesh.Weights[mesh.Triangles[i]]))
                    && wanted.Contains(Chief(mesh.Weights[mesh.Triangles[i + 1]]))
                    && wanted.Contains(Chief(mesh.Weights[mesh.Triangles[i + 2]])))
                    for (var j = i; j < i + 3; j++)
                        corners.Add(Vector3.Transform(mesh.Vertices[mesh.Triangles[j]].Position, mesh.BindPoses[wanted[0]]));
        }
        var first = Find(body, bones[0])!;
        Matrix4x4.Invert(first.ToWorld, out var toFirst);
        foreach (var still in first.GameObject.GetAllBelow<MeshRenderer>())
            if (still.Transform.Parent == first)
                foreach (var corner in still.Mesh!.Triangles)
                    corners.Add(Vector3.Transform(still.Mesh.Vertices[corner].Position, still.Transform.ToWorld * toFirst));
        return corners;
    }

    /// <summary>The bone that a corner follows most.</summary>
    static int Chief(BoneWeights weights)
    {
        var most = 0;
        for (var i = 1; i < 4; i++)
            if (weights.Weights[i] > weights.Weights[most])
                most = i;
        return (int)weights.Bones[most];
    }

    /// <summary>Places all over some triangles, a twentieth apart.</summary>
    internal static List<Vector3> Scatter(List<Vector3> corners)
    {
        const float apart = 0.05f;
        var places = new Dictionary<Vector3, Vector3>();
        for (var i = 0; i < corners.Count; i += 3)
        {
            var a = corners[i];
            var u = corners[i + 1] - corners[i];
            var v = corners[i + 2] - corners[i];
            var count = (int)(Math.Max(u.Length(), v.Length()) / apart) + 1;
            for (var s = 0; s <= count; s++)
                for (var t = 0; t <= count - s; t++)
                    if (a + (u * s + v * t) / count is var place)
                        places.TryAdd(Vector3.Round(place / apart), place);
        }
        return [.. places.Values];
    }

    /// <summary>Where its clip is written: in the body, or in the last of its moves that have one of that name.</summary>
    static Place PlaceOf(string path, string clip)
    {
        var body = Read(path + ".body");
        var moves = body["moves"]!.Split(' ').Where(set => set[0] != '(').Select(set => Read($"Body/{set}.moves"));
        var clips = from file in moves.Reverse().Prepend(body)
                    from node in file.Children
                    where node.Tag == "Clip" && node["name"] == clip
                    select node.Place;
        return clips.FirstOrDefault(body.Place);

        static Node Read(string file) => Node.Read(Content.FindFile(file)!, file);
    }
}
