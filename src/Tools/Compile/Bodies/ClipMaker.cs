/*
 * Turns a clip node into a Clip of bone tracks and its motion rows. Make first gathers poses and
 * single keys into one Curve per control, with gaits and waves beside them, all timed in scaled
 * frames. Play then asks for the sum of these at each frame, has the rig solve it and the Swing
 * follow, and records the turns. Rig and Swing carry state from one step to the next, so OwnTurn
 * tells only of the latest step. Offsets from SetOffsets go into clips made after that call.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Assets.Templates;

namespace Tools.Compile.Bodies;

/// <summary>Plays the keys of a clip on a rig, frame by frame, and keeps what the bones did.</summary>
sealed class ClipMaker(Skeleton skeleton, Rig rig, Moves moves, Sheet body)
{
    public const int FramesPerSecond = 30;
    const int FramesToSettle = 40;
    const int FramesToRest = 8;

    static readonly string[] attributes = ["name", "length", "loop", "keys", "pose", "tempo", "wind", .. MotionRows.Words];

    readonly float tempo = body.Number("tempo", 1);
    readonly string? voice = body.Text("voice");
    /// <summary>
    /// A Gait falls back on this when it names no speed: 6 on a body of size 2 gives 3.
    /// </summary>
    readonly float speed = body.Number("speed", 6) / body.Number("size", 1);
    PoseValues offsets = new();

    /// <summary>Adds to every pose of the body: a hunch, a wide stance.</summary>
    public void SetOffsets(Node stance)
    {
        // Starting afresh lets a second stance replace the first instead of adding to it.
        offsets = new();
        offsets.Read(stance);
        Check(offsets);
    }

    public (Clip Clip, List<MotionRow> Rows) Make(Node node, string name)
    {
        var sheet = new Sheet(node);
        var length = sheet.Number("length");
        if (length <= 0)
            throw node.Error($"clip {node["name"]} needs a length in frames");
        // Every time in the clip is multiplied by this. A length of 30 at body tempo 1.5 gives 20
        // frames. Key times stay unrounded, but the frame count is whole and at least 1, because
        // later steps divide by it.
        var scale = 1 / (tempo * sheet.Number("tempo", 1));
        var frames = Math.Max(1, (int)MathF.Round(length * scale));
        var loops = sheet.Flag("loop");
        var wind = new Vector3(0, 0, -sheet.Number("wind"));

        var curves = new Dictionary<string, Curve>();
        // Poses go in before single keys: Curve.Add replaces a key at the same time, so a Key wins
        // over a pose there.
        AddPoses(node, sheet, curves, scale, frames, loops);
        var gaits = new List<Gait>();
        var waves = new List<(PoseValues By, float Times, float Shift)>();
        // A Gait takes the height of the hips while the children are walked, so a body Key counts
        // for it only when it stands before the Gait.
        foreach (var child in node.Children)
            if (child.Tag == "Key")
                AddKey(child, curves, scale);
            else if (child.Tag == "Gait")
                gaits.Add(new(new(child), skeleton, rig.Unit, frames / (float)FramesPerSecond, speed, HeightOfHips()));
            else if (child.Tag == "Wave")
                waves.Add(ReadWave(child));
        var rows = MotionRows.Read(sheet, name, scale, frames, voice);
        sheet.End(attributes);
        foreach (var gait in gaits)
            wind += gait.Wind;

        var tracks = Play(frames, loops, wind, (control, frame) =>
        {
            var part = frame / (float)frames;
            var value = offsets[control];
            // The loop length lets the curve take its slopes across the seam; 0 makes the ends
            // stand alone.
            if (curves.TryGetValue(control, out var curve))
                value += curve.At(frame, loops ? frames : 0);
            foreach (var gait in gaits)
                value += gait.At(control, part);
            // A wave swings "times" rounds per clip, so a whole number ends a loop where it began.
            // A shift of 0.25 starts it at full reach, as sin(π/2) is 1.
            foreach (var (by, times, shift) in waves)
                if (by[control] is var reach && reach != default)
                    value += reach * MathF.Sin((part * times + shift) * 2 * MathF.PI);
            return value;
        });
        return (new(name, frames / (float)FramesPerSecond, loops, tracks), rows);

        // Gait takes this as its crouch: lower hips leave the leg more room to reach forward.
        float HeightOfHips() =>
            offsets["body"].Y + (curves.TryGetValue("body", out var hips) ? hips.At(0, 0).Y : 0);
    }

    // ---- What the clip says

    void AddPoses(Node node, Sheet sheet, Dictionary<string, Curve> curves, float scale, int frames, bool loops)
    {
        var poses = new List<(float Time, PoseValues Pose, Ease? Ease)>();
        if (sheet.Text("pose") is { } only)
            poses.Add((0, moves.Find(node.Find("pose")!.Place, only), null));
        if (sheet.Text("keys") is { } keys)
            foreach (var key in Values.Split(keys))
                poses.Add(ReadKey(key, node.Find("keys")!.Place, scale));
        // The way back to the first pose uses the first key's own ease. One pose alone is constant
        // and needs no second key.
        if (loops && poses.Count > 1)
            poses.Add(poses[0] with { Time = frames });
        // What none of them speaks of is left to single keys, such as those of a somersault.
        var spoken = poses.SelectMany(p => p.Pose.Names).ToHashSet();
        foreach (var (time, pose, ease) in poses)
        {
            Check(pose);
            // Each spoken control gets a key from every pose, even one that doesn't name it, so no
            // pose is skipped on the way.
            foreach (var control in spoken)
                CurveOf(curves, control).Add(time, pose[control], ease);
        }
    }

    (float, PoseValues, Ease?) ReadKey(string key, Place place, float scale)
    {
        if (key.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var time, var pose, .. var how]
            || how.Length > 1)
            throw place.Error($"keys: \"{key}\" is not a frame, a pose and how it is come to");
        try
        {
            var ease = how is [var word] ? (Ease)Values.Read(typeof(Ease), word, Theme.None)! : (Ease?)null;
            return (Values.Numbers(time, 1)[0] * scale, moves.Find(place, pose), ease);
        }
        catch (FormatException e)
        {
            throw place.Error($"keys: {e.Message}");
        }
    }

    /// <summary>A key that says a few values only; the others go on as they were going.</summary>
    void AddKey(Node node, Dictionary<string, Curve> curves, float scale)
    {
        var sheet = new Sheet(node);
        var time = sheet.Number("at") * scale;
        // Without an ease it stays null, and Curve runs its smooth cubic instead.
        var ease = sheet.Read<Ease?>("ease", text => (Ease)Values.Read(typeof(Ease), text, Theme.None)!, null);
        var pose = new PoseValues();
        pose.Read(node, "at", "ease");
        Check(pose);
        foreach (var name in pose.Names)
            CurveOf(curves, name).Add(time, pose[name], ease);
    }

    (PoseValues, float, float) ReadWave(Node node)
    {
        var sheet = new Sheet(node);
        var by = new PoseValues();
        by.Read(node, "times", "shift");
        Check(by);
        return (by, sheet.Number("times", 1), sheet.Number("shift"));
    }

    static Curve CurveOf(Dictionary<string, Curve> curves, string name)
    {
        if (curves.TryGetValue(name, out var curve))
            return curve;
        // Directions keep their length between keys: halfway from (0, 0, 1) to (0, -1, 0) a plain
        // blend is only 0.71 long, and Curve brings it back to 1.
        var isDirection = name.StartsWith("Hand", StringComparison.Ordinal)
            || name.StartsWith("blade", StringComparison.Ordinal);
        return curves[name] = new(isDirection);
    }

    /// <summary>A pose may speak of limbs that other bodies have, but not of what none has.</summary>
    void Check(PoseValues pose)
    {
        foreach (var name in pose.Names)
            if (!rig.Names.Contains(name) && !PlanNames.Contains(name))
                throw pose.PlaceOf(name).Error($"no body has a {name}{Nearest.Hint(name, rig.Names)}");
    }

    /// <summary>
    /// Check lets these pass on a rig that lacks them. A limb name that only some bodies have must
    /// stand here, or a shared pose fails on the others.
    /// </summary>
    static readonly HashSet<string> PlanNames =
    [
        "HandR", "HandL", "bladeR", "bladeL", "elbowR", "elbowL",
        "FootR", "FootL", "toeR", "toeL", "PawR", "PawL", "toePawR", "toePawL", "Jaw",
    ];

    // ---- What the bones do

    List<Track> Play(int frames, bool loops, Vector3 wind, Func<string, int, Vector3> value)
    {
        var swing = new Swing(skeleton, rig);
        var count = skeleton.Bones.Count;
        var turns = new Vector4[count][];
        for (var i = 0; i < count; i++)
            turns[i] = new Vector4[frames + 1];
        var places = new Vector4[frames + 1];
        // Soft parts come to rest first; in a loop, they come back to where they were, after some whole rounds.
        var first = loops ? -(FramesToSettle / frames + 1) * frames : -FramesToSettle;
        // A loop of 30 frames starts at -60, one of 50 at -50, and a clip without loop at -40. The
        // end is included, so there are frames + 1 samples, and a loop's last one falls on its
        // first.
        for (var frame = first; frame <= frames; frame++)
        {
            var at = frame;
            // The remainder of a negative number is negative, hence the second step: -10 of 30
            // becomes 20. A clip without loop holds its first pose meanwhile.
            if (frame < 0)
                at = loops ? (frame % frames + frames) % frames : 0;
            rig.Solve(control => value(control, at));
            swing.Follow(wind);
            if (frame < 0)
                continue;
            foreach (var bone in skeleton.Bones)
            {
                var q = OwnTurn(bone);
                // q and -q are the same turn. Taking the sign nearer to the previous sample keeps
                // blending between samples on the short way.
                turns[bone.Index][frame] = frame > 0 && Vector4.Dot(q, turns[bone.Index][frame - 1]) < 0 ? -q : q;
            }
            places[frame] = new(rig.Places[0], 0);
        }
        // Settle must run while the rig still holds the last frame, since it goes on swinging from
        // there.
        if (loops)
            Close(turns);
        else
            Settle(turns, swing, wind);

        var tracks = new List<Track> { new(skeleton.Bones[0].Name, TrackKind.Position, Shorten(places)) };
        // Bones with axes of their own get no rotation track, nor do those that stay within about
        // half a degree of no turn (W of 0.99999).
        foreach (var bone in skeleton.Bones)
            if (bone.Turn == Quaternion.Identity
                && Shorten(turns[bone.Index]) is var samples
                && (samples.Length > 1 || samples[0].W < 0.99999f))
                tracks.Add(new(bone.Name, TrackKind.Rotation, samples));
        foreach (var bone in skeleton.Bones)
            if (bone.Stretch is { } rest)
            {
                var scales = new Vector4[frames + 1];
                for (var frame = 0; frame <= frames; frame++)
                    scales[frame] = new(rest + value(Skeleton.Short(bone.Name), frame), 0);
                tracks.Add(new(bone.Name, TrackKind.Scale, Shorten(scales)));
            }
        return tracks;
    }

    /// <summary>What swings by itself ends a loop nearly where it began; the rest is spread over all frames.</summary>
    void Close(Vector4[][] turns)
    {
        foreach (var bone in skeleton.Bones)
        {
            var own = turns[bone.Index];
            // The last sample takes the whole gap and the first none; of 31 samples, the middle
            // one takes half. With at least one frame there are two samples, so the divisor is not
            // 0.
            var gap = (Vector4.Dot(own[0], own[^1]) < 0 ? -own[0] : own[0]) - own[^1];
            for (var i = 0; i < own.Length; i++)
                own[i] = Vector4.Normalize(own[i] + gap * i / (own.Length - 1));
        }
    }

    /// <summary>
    /// The last pose of a clip may stay for long, so what swings has come to rest in it: nobody lies under a cape that
    /// stands.
    /// </summary>
    void Settle(Vector4[][] turns, Swing swing, Vector3 wind)
    {
        for (var i = 0; i < FramesToSettle; i++)
            swing.Follow(wind);
        foreach (var bone in skeleton.Bones.Where(b => b.Soft != null))
        {
            var own = turns[bone.Index];
            var rest = OwnTurn(bone);
            // With 8 frames to rest, i runs from the eighth sample from the end to the last,
            // weighing rest more each time. The cap for short clips leaves sample 0 as it was.
            var time = Math.Min(own.Length - 1, FramesToRest);
            for (var i = 1; i <= time; i++)
            {
                ref var turn = ref own[^(time - i + 1)];
                var nearer = Vector4.Dot(rest, turn) < 0 ? -rest : rest; // both are the same turn
                turn = Vector4.Normalize(Vector4.Lerp(turn, nearer, Ease.Soft.At(i / (float)time)));
            }
        }
    }

    /// <summary>How a bone is turned now, seen from the one that it hangs on.</summary>
    Vector4 OwnTurn(Bone bone)
    {
        // Taking the parent's turn away leaves the bone's own: 50° on a parent at 30°, about the
        // same axis, gives 20°. A root keeps its turn in the model.
        var own = bone.Parent == null ? rig.Turns[bone.Index]
            : Quaternion.Normalize(Quaternion.Conjugate(rig.Turns[bone.Parent.Index]) * rig.Turns[bone.Index]);
        return new(own.X, own.Y, own.Z, own.W);
    }

    /// <summary>
    /// Samples are compared with the first, not with their neighbours, so a slow drift still counts
    /// as movement. Play reads a single sample as a bone that keeps still.
    /// </summary>
    static Vector4[] Shorten(Vector4[] samples) =>
        Array.TrueForAll(samples, s => (s - samples[0]).LengthSquared() < 1e-9f) ? [samples[0]] : samples;
}
