using System.Numerics;

namespace Tools.Compile.Bodies;

/// <summary>Lets capes, tails, ears and hair follow the body late, as springs with a weight at their end.</summary>
sealed class Swing(Skeleton skeleton, Rig rig)
{
    const int StepsEachFrame = 4;
    const float Step = 1 / 30f / StepsEachFrame;
    const float Gravity = 22;
    const float Floor = 0.03f;
    const float MostSunk = 0.3f; // who is deeper comes out of the ground
    const float MostBend = 0.35f; // the cosine of the angle to where it would stand by itself

    readonly Bone[] soft = [.. skeleton.Bones.Where(b => b.Soft != null)];
    readonly Vector3[] ends = new Vector3[skeleton.Bones.Count];
    readonly Vector3[] speeds = new Vector3[skeleton.Bones.Count];
    readonly Vector3[] starts = new Vector3[skeleton.Bones.Count];
    bool isRunning;

    /// <summary>
    /// Takes the rig's pose one frame further. <paramref name="wind"/> is what blows against the body as it runs.
    /// </summary>
    public void Follow(Vector3 wind)
    {
        foreach (var bone in soft)
        {
            var parent = bone.Parent!;
            var turn = rig.Turns[parent.Index];
            var length = bone.Way.Length();
            var start = rig.Places[parent.Index] + Vector3.Transform(bone.Place - parent.Place, turn);
            var goal = Vector3.Transform(bone.Way, turn);
            if (!isRunning)
            {
                ends[bone.Index] = start + goal;
                starts[bone.Index] = start;
            }
            Move(bone, starts[bone.Index], start, goal, length, wind);
            starts[bone.Index] = start;
            rig.Places[bone.Index] = start;
            rig.Turns[bone.Index] = Shortest(goal / length, Vector3.Normalize(ends[bone.Index] - start)) * turn;
        }
        isRunning = true;
    }

    void Move(Bone bone, Vector3 from, Vector3 to, Vector3 goal, float length, Vector3 wind)
    {
        var firm = bone.Soft!.Value;
        var pull = 55 + 900 * firm * firm;
        var drag = 1.3f * MathF.Sqrt(pull) + 3;
        ref var end = ref ends[bone.Index];
        ref var speed = ref speeds[bone.Index];
        for (var i = 1; i <= StepsEachFrame; i++)
        {
            var start = Vector3.Lerp(from, to, i / (float)StepsEachFrame);
            var force = (start + goal - end) * pull + new Vector3(0, -Gravity * (1 - firm), 0) + wind * (1 - firm) - speed * drag;
            speed += force * Step;
            var before = end;
            var way = end + speed * Step - start;
            if (bone.StaysBehind)
                way = Behind(way, rig.Turns[0]);
            if (start.Y > Floor - MostSunk && start.Y + way.Y < Floor)
                way.Y = Floor - start.Y; // it lies on the ground
            end = start + Straighten(Vector3.Normalize(way), goal / length) * length;
            speed = Vector3.Lerp(speed, (end - before) / Step, 0.9f);
        }
    }

    /// <summary>Nothing folds back on itself.</summary>
    static Vector3 Straighten(Vector3 way, Vector3 goal)
    {
        var along = Vector3.Dot(way, goal);
        if (along >= MostBend)
            return way;
        var side = way - goal * along;
        return side.LengthSquared() < 1e-6f
            ? goal
            : goal * MostBend + Vector3.Normalize(side) * MathF.Sqrt(1 - MostBend * MostBend);
    }

    static Vector3 Behind(Vector3 way, Quaternion body)
    {
        var own = Vector3.Transform(way, Quaternion.Conjugate(body));
        var most = -0.12f * own.Length();
        return own.Z <= most ? way : Vector3.Transform(own with { Z = most }, body);
    }

    static Quaternion Shortest(Vector3 from, Vector3 to)
    {
        var dot = Vector3.Dot(from, to);
        return dot < -0.9999f ? Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI)
            : Quaternion.Normalize(new(Vector3.Cross(from, to), 1 + dot));
    }
}
