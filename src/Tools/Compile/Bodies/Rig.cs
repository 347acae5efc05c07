using System.Numerics;
using Engine.Core;

namespace Tools.Compile.Bodies;

/// <summary>
/// Turns a few values that say what a pose looks like into the rotations of all bones: where the hips are, how the chest
/// turns, where hands and feet are, where the weapon points. Elbows, knees, neck and shoulders follow.
/// </summary>
sealed class Rig
{
    /// <summary>An arm or a leg is never quite straight.</summary>
    public const float MostStretch = 0.985f;

    /// <summary>Nearer to the first hand than that, the second one is about to let go.</summary>
    const float Closing = 0.2f;

    readonly Skeleton skeleton;
    readonly Bone root;
    readonly Bone? chest, head, neck;
    readonly Bone[] spine;
    readonly Bone[] behind; // what hangs on hands and feet
    readonly float unit;

    /// <summary>Of the last pose: for each bone its rotation and place in the model.</summary>
    public readonly Quaternion[] Turns;
    public readonly Vector3[] Places;

    public Rig(Skeleton skeleton)
    {
        this.skeleton = skeleton;
        root = skeleton.Bones[0];
        chest = skeleton.TryFind("Spine1");
        neck = skeleton.TryFind("Neck");
        head = skeleton.TryFind("Head");
        spine = [.. skeleton.Bones.Where(b => Skeleton.Short(b.Name) is "Spine" or "Spine1")];
        unit = skeleton.Limbs.Find(l => l.IsLeg)?.Length ?? root.Place.Y;
        behind = [.. skeleton.Bones.Where(b => b.Soft == null && HangsOnLimb(b.Parent))];
        Turns = new Quaternion[skeleton.Bones.Count];
        Places = new Vector3[skeleton.Bones.Count];
        Names =
        [
            "body", "turn", "spin", "chest", "head", "loose", "hold",
            .. skeleton.Limbs.SelectMany(ControlsOf),
            .. skeleton.Bones.Where(b => b.Soft == null).Select(b => ControlOf(b)),
        ];
    }

    static string[] ControlsOf(Limb limb) => limb.IsLeg
        ? [limb.Name, limb.Turn]
        : [limb.Name, "blade" + limb.Name[^1..], "elbow" + limb.Name[^1..]];

    bool HangsOnLimb(Bone? bone) =>
        bone != null && (skeleton.Limbs.Exists(l => l.Tip == bone) || HangsOnLimb(bone.Parent));

    /// <summary>What poses can set on this body.</summary>
    public HashSet<string> Names { get; }

    /// <summary>The length of a leg: what places of hips and feet are measured in.</summary>
    public float Unit => unit;

    /// <summary>"R Wing" is called WingR in poses, so that both can be mirrored.</summary>
    static string ControlOf(Bone bone) =>
        Skeleton.Short(bone.Name) is var name && name.Length > 2 && name[1] == ' ' ? name[2..] + name[0] : name;

    /// <summary>Works out the pose.</summary>
    public void Solve(Func<string, Vector3> value)
    {
        var turn = Angles.Rotation(value("turn"));
        var bend = Angles.Rotation(value("chest"));
        var place = root.Place + value("body") * unit;
        foreach (var bone in skeleton.Bones)
        {
            var parent = bone.Parent;
            var own = bone.Soft == null ? Angles.Rotation(value(ControlOf(bone))) : Quaternion.Identity;
            Turns[bone.Index] = parent == null ? turn : Turns[parent.Index] * own;
            Places[bone.Index] = parent == null ? place
                : Places[parent.Index] + Vector3.Transform(bone.Place - parent.Place, Turns[parent.Index]);
            if (Array.IndexOf(spine, bone) is >= 0 and var link)
                Turns[bone.Index] = turn * Quaternion.Slerp(Quaternion.Identity, bend, (link + 1f) / spine.Length) * own;
            else if (bone == neck && head != null)
                Turns[bone.Index] = Quaternion.Slerp(Turns[parent!.Index], Gaze(value), 0.4f);
            else if (bone == head)
                Turns[bone.Index] = Gaze(value);
        }
        foreach (var limb in skeleton.Limbs)
            if (limb.IsLeg)
                Stand(limb, value);
            else
                Reach(limb, value);
        if (value("hold").X > 0)
            Hold(value);
        foreach (var bone in behind)
        {
            var parent = bone.Parent!;
            Turns[bone.Index] = Turns[parent.Index] * Angles.Rotation(value(ControlOf(bone)));
            Places[bone.Index] = Places[parent.Index] + Vector3.Transform(bone.Place - parent.Place, Turns[parent.Index]);
        }
        Spin(value("spin"));
    }

    /// <summary>Eyes stay on what is in front, whatever the chest does.</summary>
    Quaternion Gaze(Func<string, Vector3> value)
    {
        const float steady = 0.7f;
        var turn = Turns[root.Index];
        var own = chest == null ? turn : Turns[chest.Index];
        var ahead = Quaternion.Slerp(turn, Quaternion.Identity, 0.5f * (1 - value("loose").X));
        return Quaternion.Slerp(own, ahead, steady) * Angles.Rotation(value("head"));
    }

    void Reach(Limb limb, Func<string, Vector3> value)
    {
        var frame = Turns[limb.Upper.Parent!.Index];
        if (chest != null)
            frame = Turns[chest.Index];
        var flip = new Vector3(limb.Side, 1, 1);
        var wanted = value(limb.Name) * flip;
        var side = limb.Name[^1..];
        Lift(limb, wanted, frame);
        var from = Places[limb.Upper.Index];
        var to = from + Vector3.Transform(wanted * limb.Length, frame);
        var bend = Vector3.Transform(Vector3.Transform(Elbow(limb, -3 * value(limb.Name).X), Quaternion.CreateFromAxisAngle(
            Vector3.Normalize(wanted + new Vector3(0, 1e-4f, 0)), value("elbow" + side).X * limb.Side * MathF.PI / 180)), frame);
        Bend(limb, from, to, bend);

        var blade = value("blade" + side) * flip;
        if (blade.LengthSquared() < 0.01f)
        {
            Turns[limb.Tip.Index] = Turns[limb.Lower.Index];
            return;
        }
        // The fist closes round the handle: what it holds leads out of it across the forearm.
        var forearm = Vector3.Normalize(Places[limb.Tip.Index] - Places[limb.Lower.Index]);
        Turns[limb.Tip.Index] = Between(Vector3.UnitZ, limb.Tip.Way, Vector3.Transform(blade, frame), forearm);
    }

    /// <summary>
    /// Where an elbow points. The more the arm leads across the body, the more it points outwards: else it would be in
    /// the chest.
    /// </summary>
    static Vector3 Elbow(Limb limb, float across) =>
        Vector3.Lerp(limb.Bend, new(limb.Side, -0.6f, -0.25f), Math.Clamp(across, 0, 1));

    /// <summary>A shoulder goes up with its arm.</summary>
    void Lift(Limb limb, Vector3 wanted, Quaternion frame)
    {
        var shoulder = limb.Upper.Parent!;
        if (shoulder == chest || wanted.Y <= -0.2f)
            return;
        var rise = Math.Min(wanted.Y + 0.2f, 1) * 24 * limb.Side;
        Turns[shoulder.Index] = frame * Angles.Rotation(new(0, 0, rise));
        Places[limb.Upper.Index] = Places[shoulder.Index]
            + Vector3.Transform(limb.Upper.Place - shoulder.Place, Turns[shoulder.Index]);
    }

    /// <summary>
    /// The other hand takes hold of the same weapon, so far behind the first one. On the last bit down to 0 it lets go.
    /// </summary>
    void Hold(Func<string, Vector3> value)
    {
        var right = skeleton.Limbs.Find(l => l.Name == "HandR");
        var left = skeleton.Limbs.Find(l => l.Name == "HandL");
        if (right == null || left == null)
            return;
        var grip = Math.Min(value("hold").X / Closing, 1);
        var free = Places[left.Tip.Index];
        var own = Turns[left.Tip.Index];
        var blade = Vector3.Transform(Vector3.UnitZ, Turns[right.Tip.Index]);
        var fist = Places[right.Tip.Index] + Vector3.Transform(right.Tip.Way / 2, Turns[right.Tip.Index]);
        var to = fist - blade * value("hold").X;
        var from = Places[left.Upper.Index];
        Bend(left, from, Vector3.Lerp(free, to - Vector3.Normalize(to - from) * left.Tip.Way.Length() / 2, grip),
            Vector3.Transform(Elbow(left, grip), Turns[(chest ?? root).Index]));
        var forearm = Vector3.Normalize(Places[left.Tip.Index] - Places[left.Lower.Index]);
        Turns[left.Tip.Index] = Quaternion.Slerp(own, Between(Vector3.UnitZ, left.Tip.Way, blade, forearm), grip);
    }

    void Stand(Limb limb, Func<string, Vector3> value)
    {
        var loose = value("loose").X;
        var hips = Turns[limb.Upper.Parent!.Index];
        var step = value(limb.Name) * new Vector3(limb.Side, 1, 1) * unit;
        // On the ground, or hanging on the hips.
        var ground = limb.Tip.Place + step;
        var hanging = Places[limb.Upper.Index] + Vector3.Transform(limb.Tip.Place - limb.Upper.Place + step, hips);
        var toe = value(limb.Turn) * new Vector3(1, limb.Side, limb.Side);
        var foot = Quaternion.Slerp(Angles.Rotation(toe), hips * Angles.Rotation(toe), loose);
        var knee = Vector3.Transform(limb.Bend, Quaternion.Slerp(foot, hips, 0.5f));
        knee = Vector3.Lerp(Vector3.Transform(limb.Bend, hips), knee, 0.5f);
        Bend(limb, Places[limb.Upper.Index], Vector3.Lerp(ground, hanging, loose), knee);
        Turns[limb.Tip.Index] = foot;
    }

    /// <summary>
    /// Turns two bones so that the second one ends at a place, and the joint between them points where it should.
    /// </summary>
    void Bend(Limb limb, Vector3 from, Vector3 to, Vector3 joint)
    {
        var a = limb.Upper.Way.Length();
        var b = limb.Lower.Way.Length();
        var way = to - from;
        var distance = Math.Clamp(way.Length(), MathF.Abs(a - b) + 0.15f * Math.Min(a, b), (a + b) * MostStretch);
        way = way.LengthSquared() < 1e-8f ? -Vector3.UnitY : Vector3.Normalize(way);
        var side = joint - way * Vector3.Dot(joint, way);
        side = side.LengthSquared() < 1e-4f
            ? Vector3.Normalize(Vector3.Cross(way, Vector3.UnitX))
            : Vector3.Normalize(side);
        var along = (a * a + distance * distance - b * b) / (2 * distance);
        var aside = MathF.Sqrt(Math.Max(a * a - along * along, 0));
        var middle = from + way * along + side * aside;
        var end = from + way * distance;

        Turns[limb.Upper.Index] = Between(limb.Upper.Way, limb.Bend, middle - from, side);
        Turns[limb.Lower.Index] = Between(limb.Lower.Way, limb.Bend, end - middle, side);
        Places[limb.Lower.Index] = middle;
        Places[limb.Tip.Index] = end;
    }

    /// <summary>
    /// The rotation that takes one direction to another, and a second one as near to its goal as that leaves it.
    /// </summary>
    static Quaternion Between(Vector3 from, Vector3 fromSide, Vector3 to, Vector3 toSide) => Quaternion.Normalize(
        Quaternion.CreateFromRotationMatrix(Matrix4x4.Transpose(Axes(from, fromSide)) * Axes(to, toSide)));

    static Matrix4x4 Axes(Vector3 main, Vector3 side)
    {
        var y = Vector3.Normalize(main);
        var z = side - y * Vector3.Dot(side, y);
        if (z.LengthSquared() < 1e-6f)
            z = MathF.Abs(y.Y) < 0.9f ? Vector3.UnitY - y * y.Y : Vector3.UnitX - y * y.X;
        z = Vector3.Normalize(z);
        var x = Vector3.Cross(y, z);
        return new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1);
    }

    /// <summary>Turns everything about the hips: somersaults and pirouettes.</summary>
    void Spin(Vector3 angles)
    {
        if (angles == default)
            return;
        var spin = Angles.Rotation(angles);
        var about = angles is { X: 0, Z: 0 } ? Vector3.Zero : Places[root.Index];
        for (var i = 0; i < Turns.Length; i++)
        {
            Turns[i] = spin * Turns[i];
            Places[i] = about + Vector3.Transform(Places[i] - about, spin);
        }
    }
}
