using System.Numerics;

namespace Tools.Compile.Bodies;

/// <summary>
/// A walk or a run for any number of legs. A foot that is on the ground goes back as fast as the body goes forward, so it does
/// not slide.
/// </summary>
sealed class Gait
{
    readonly float speed, lift, bounce, swing, sway, kick;
    readonly Skeleton skeleton;
    // The part of the time that a foot stands, and how far in front of the hips it comes down.
    readonly float ground, front, travel;

    public Gait(Sheet sheet, Skeleton skeleton, float unit, float seconds, float speed, float crouch)
    {
        this.skeleton = skeleton;
        this.speed = sheet.Number("speed", speed);
        lift = sheet.Number("lift", 0.28f);
        bounce = sheet.Number("bounce", 0.05f);
        swing = sheet.Number("swing", 0.45f);
        sway = sheet.Number("sway", 8);
        var reach = sheet.Number("reach", 0.62f);
        kick = sheet.Number("kick", 55);
        sheet.End("for");
        // A leg does not reach further than it is long: who runs upright makes short steps.
        var leg = skeleton.Limbs.Find(l => l.IsLeg);
        var high = leg == null ? 1 : (leg.Upper.Place.Y - leg.Tip.Place.Y) / unit + crouch + bounce * 0.5f;
        reach = Math.Min(reach, MathF.Sqrt(Math.Max(Rig.MostStretch * Rig.MostStretch - high * high, 0.04f)));
        // As long on the ground as the leg reaches from front to back, but not much longer than half of the time.
        travel = MathF.Abs(this.speed) * seconds / unit;
        ground = Math.Clamp(2 * reach / Math.Max(travel, 0.01f), 0.12f, 0.6f);
        front = Math.Min(travel * ground / 2, reach) * MathF.Sign(this.speed);
    }

    public Vector3 Wind => new(0, 0, -speed * 2.2f);

    /// <summary>What it adds to a value of the pose at a part of the stride.</summary>
    public Vector3 At(string name, float part)
    {
        var wave = MathF.Cos(part * 2 * MathF.PI); // 1 when the right foot comes down
        switch (name)
        {
            case "body": return new(0, -bounce * MathF.Cos((part - ground / 2) * 4 * MathF.PI), 0);
            case "turn": return new(0, -sway * wave, 0);
            case "chest": return new(0, 2.2f * sway * wave, 0);
            case "HandR": return new Vector3(-0.1f * MathF.Abs(wave), 0.12f * -wave, -wave) * swing;
            case "HandL": return new Vector3(-0.1f * MathF.Abs(wave), 0.12f * wave, wave) * swing;
        }
        foreach (var limb in skeleton.Limbs)
            if (limb.IsLeg && (name == limb.Name || name == limb.Turn))
                return Step((part + limb.Phase) % 1, name != limb.Name);
        return default;
    }

    Vector3 Step(float part, bool isToe)
    {
        if (part < ground)
        {
            var done = part / ground;
            return isToe ? new(float.Lerp(-14, 0, Math.Min(done * 4, 1)) + 35 * MathF.Max(0, done - 0.6f) / 0.4f, 0, 0)
                : new(0, 0.1f * MathF.Max(0, done - 0.7f), front * (1 - 2 * done));
        }
        var way = (part - ground) / (1 - ground);
        if (isToe)
            return new(kick * MathF.Sin(MathF.Min(way * 1.35f, 1) * MathF.PI) + float.Lerp(35, -14, way), 0, 0);
        var smooth = way * way * (3 - 2 * way);
        // It goes on back while it comes up, and swings further forward than it comes down.
        var follow = 0.26f * MathF.Sign(speed) * MathF.Min(travel / 2, 1) * MathF.Sin(way * 2 * MathF.PI);
        return new(0, lift * MathF.Sin(MathF.Pow(way, 0.8f) * MathF.PI) + 0.03f * (1 - way), front * (2 * smooth - 1) - follow);
    }
}
