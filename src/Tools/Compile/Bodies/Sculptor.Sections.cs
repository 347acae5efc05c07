/*
 * Turns rows of cross-sections into closed surfaces and hands them to the Sculpture in the shared
 * field into. ReadSections reads the rings of an element and lets Between fill in more;
 * AddSections then makes a Ring of corners for each section and a closing point at either end. On
 * a single bone a section's At is a height on the y axis. Under AddAlong it counts bones, so 1.5
 * is the middle of the second one, and FrameAt and WeightsAt turn that count into axes and bone
 * weights.
 */
using System.Numerics;
using Engine.Graphics;
using Point = Tools.Compile.Bodies.Sculpture.Point;

namespace Tools.Compile.Bodies;

/// <summary>Shapes that are rows of sections, on one bone or along several.</summary>
sealed partial class Sculptor
{
    /// <summary>A section across a shape: how far along, half its width and depth, how far forward, and how square.</summary>
    readonly record struct Section(float At, float Width, float Depth, float Forward, float Square);

    // ---- Along several bones

    /// <summary>Limbs, trunks, tails, capes. Positions count in bones; near a joint a corner follows both.</summary>
    void AddAlong(Sheet sheet)
    {
        var names = sheet.Names("along");
        if (sheet.Node.Tag != "Loft" || names.Length == 0)
            throw sheet.Node.Error("only a Loft leads along bones");
        var chain = new List<Bone>();
        var isSided = false;
        foreach (var name in names)
            if (name.EndsWith('*'))
            {
                // "Tail*" takes Tail1, Tail2 and so on up to the first number that is missing.
                // Without a Tail1 it takes "R Tail1" and its followers instead, and the shape is
                // made on both sides.
                var sided = skeleton.TryFind(name[..^1] + 1) == null;
                isSided |= sided;
                for (var i = 1; skeleton.TryFind((sided ? "R " : "") + name[..^1] + i) is { } link; i++)
                    chain.Add(link);
            }
            else
            {
                var (bone, sided) = FindOn(sheet.Node, name);
                chain.Add(bone);
                isSided |= sided;
            }
        if (chain.Count == 0)
            throw sheet.Node.Error($"there are no bones {names[0]}");
        isSided |= sheet.Flag("both");
        var (sections, ends) = ReadSections(sheet);
        var sides = (int)sheet.Number("sides", UsualSides);
        for (var side = 0; side < (isSided ? 2 : 1); side++)
        {
            // The second side uses the frames of the same chain, mirrored in the body's x after
            // they are placed, so both sides match. Only the weights go to the opposite bones.
            var flip = side == 0 ? Matrix4x4.Identity : Matrix4x4.CreateScale(-1, 1, 1);
            var own = side == 0 ? chain : chain.ConvertAll(skeleton.Opposite);
            var look = ReadLook(sheet, at => WeightsAt(own, at));
            AddSections(sections, Matrix4x4.Identity, look, sides, ends, null, at => FrameAt(chain, at) * flip);
        }
        sheet.End("at");
    }

    /// <summary>
    /// At 1.0, on the joint, both bones get half. At 1.14 near is 0.5 and share 0.75, which the
    /// smooth step makes 0.84 for the second bone. From 0.28 away a corner follows one bone alone.
    /// </summary>
    static BoneWeights WeightsAt(List<Bone> chain, float at)
    {
        const float reach = 0.28f; // of a bone, on either side of the joint
        var joint = (int)MathF.Round(at);
        var near = (at - joint) / reach;
        if (joint <= 0 || joint >= chain.Count || MathF.Abs(near) >= 1)
            return new(chain[Math.Clamp((int)MathF.Floor(at), 0, chain.Count - 1)].Index);
        var share = (near + 1) / 2;
        share = share * share * (3 - 2 * share);
        return new(new(chain[joint - 1].Index, chain[joint].Index, 0, 0), new(1 - share, share, 0, 0));
    }

    /// <summary>The axes across a row of bones at a place on it, turning softly from one to the next.</summary>
    static Matrix4x4 FrameAt(List<Bone> chain, float at)
    {
        // The clamp lets a shape begin before the first bone or end after the last: with three
        // bones, 3.2 lies at 1.2 times the way of the third.
        var number = Math.Clamp((int)MathF.Floor(at), 0, chain.Count - 1);
        var bone = chain[number];
        var place = bone.Place + bone.Way * (at - number);
        var joint = (int)MathF.Round(at);
        var frame = bone.Frame;
        if (joint > 0 && joint < chain.Count)
        {
            // The blend runs from the middle of one bone to the middle of the next: 0.25 at 0.75,
            // a half on the joint, 0.75 at 1.25.
            var share = Math.Clamp(at - joint + 0.5f, 0, 1);
            frame = Matrix4x4.Lerp(chain[joint - 1].Frame, chain[joint].Frame, share);
        }
        // Blended axes are neither of length one nor square to each other, so y is kept and z and
        // x are rebuilt around it. The sign of x follows the blended frame, or a section could
        // come out mirrored.
        var y = Vector3.Normalize(new(frame.M21, frame.M22, frame.M23));
        var z = new Vector3(frame.M31, frame.M32, frame.M33);
        z = Vector3.Normalize(z - y * Vector3.Dot(y, z));
        var x = Vector3.Cross(y, z);
        x = Vector3.Dot(x, new(frame.M11, frame.M12, frame.M13)) < 0 ? -x : x;
        return new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, place.X, place.Y, place.Z, 1);
    }

    // ---- Sections

    (List<Section> Sections, (float, float) Ends) ReadSections(Sheet sheet)
    {
        var rows = sheet.Rows("rings", 3, 4, 5);
        if (rows.Length < 2)
            throw sheet.Node.Error("a Loft needs two rings or more: how far along, half the width, half the depth, how far forward");
        var square = sheet.Number("square");
        // A row may leave out how far forward, which is then 0, and how square, which then comes
        // from the whole element.
        var keys = rows.Select(r => new Section(r[0], r[1], r[2], r.Length > 3 ? r[3] : 0, r.Length > 4 ? r[4] : square)).ToList();
        var fine = (int)sheet.Number("fine", 2);
        if (simpleAt != null)
            fine = Math.Min(fine, simpleAt > 1.8f ? 2 : 1);
        var sections = new List<Section>();
        // Each gap gives its start and the steps inside it, never its end, so the last key is
        // added by itself. Three keys with fine at 2 make five sections.
        for (var i = 0; i + 1 < keys.Count; i++)
            for (var k = 0; k < fine; k++)
                sections.Add(Between(keys, i, k / (float)fine));
        sections.Add(keys[^1]);
        // Round ends reach out by a part of their width, flat ones not at all.
        var round = sheet.Number("round", 0.35f);
        // Along bones At is no length, so the ends stay at their sections here, and AddSections
        // moves them out in the frame instead.
        var scale = sheet.Text("along") == null ? 1 : 0;
        var first = sections[0];
        var last = sections[^1];
        return (sections, (first.At - Out(first), last.At + Out(last)));

        float Out(Section end) => scale * round * Math.Min(end.Width, end.Depth);
    }

    /// <summary>
    /// A Catmull-Rom curve through the keys, where the first and last stand in for neighbours they
    /// lack. Only At runs evenly, which keeps the sections in order.
    /// </summary>
    static Section Between(List<Section> keys, int i, float t)
    {
        var a = keys[Math.Max(i - 1, 0)];
        var b = keys[i];
        var c = keys[i + 1];
        var d = keys[Math.Min(i + 2, keys.Count - 1)];
        return new(float.Lerp(b.At, c.At, t),
            Curve(s => s.Width), Curve(s => s.Depth), Curve(s => s.Forward), Curve(s => s.Square));

        float Curve(Func<Section, float> of)
        {
            var p = of(a);
            var q = of(b);
            var r = of(c);
            var s = of(d);
            var value = 0.5f * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t + (3 * q - 3 * r + s - p) * t * t * t);
            // Never beyond the two that it lies between by much: a waist stays a waist.
            var low = Math.Min(q, r);
            var high = Math.Max(q, r);
            // Between widths 0.1 and 0.2 the curve may reach 0.085 to 0.215; between equal ones it
            // stays flat.
            var room = (high - low) * 0.15f;
            return Math.Clamp(value, low - room, high + room);
        }
    }

    void AddSections(List<Section> sections, Matrix4x4 place, Look look, int sides, (float Start, float End) ends,
        float? lean, Func<float, Matrix4x4>? frameAt = null)
    {
        // A lean comes only from AddSolid, which has already settled its number of sides.
        if (lean == null)
            sides = Sides(sides, sections.Max(s => Math.Max(s.Width, s.Depth)));
        var rings = new List<Point[]>();
        var low = sections[0].At;
        var high = sections[^1].At;
        foreach (var s in sections)
        {
            // A frame from frameAt already stands at the section's place, so the centre must not
            // add At again.
            var frame = frameAt == null ? place : frameAt(s.At);
            var center = new Vector3(0, frameAt == null ? s.At : 0, s.Forward);
            rings.Add(Ring(center, Vector3.UnitX, Vector3.UnitZ, s.Width, s.Depth, s.Square, sides, frame, look,
                (s.At - low) / (high - low), s.At));
        }
        into.AddRings(rings, End(ends.Start, sections[0], 0, -1), End(ends.End, sections[^1], 1, 1));

        Point End(float at, Section last, float part, int way)
        {
            // A leaning solid ends half its lean back at the bottom and forward at the top, in
            // line with its sections.
            var forward = lean is { } by ? way * by : last.Forward;
            if (frameAt == null)
                return Corner(new(0, at, forward), place, look, part, last.At);
            return Corner(new(0, way * 0.35f * Math.Min(last.Width, last.Depth), forward), frameAt(last.At), look, part, last.At);
        }
    }

    static Point[] Ring(Vector3 center, Vector3 x, Vector3 z, float width, float depth, float square, int sides,
        in Matrix4x4 place, Look look, float part, float at = 0)
    {
        var ring = new Point[sides];
        // Square 0 gives an ellipse. Square 1 gives the power 0.18, which pushes the corners
        // outwards: at 45 degrees 0.71 becomes 0.94 of the half width.
        var power = 1 - 0.82f * square;
        for (var i = 0; i < sides; i++)
        {
            // The half step puts the corners beside the axes, so that four sides make a box that
            // faces along x and z, not a diamond.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * 2 * MathF.PI / sides);
            ring[i] = Corner(center + x * Power(cos, power) * width + z * Power(sin, power) * depth, place, look, part, at);
        }
        return ring;
    }

    static Point Corner(Vector3 at, in Matrix4x4 place, Look look, float part, float along = 0) =>
        new(Vector3.Transform(at, place), Color.Lerp(look.Base, look.Tip, part), look.Bones(along), look.Dye);

    /// <summary>
    /// The sign is put back afterwards, as a broken power of a negative number is NaN.
    /// </summary>
    static float Power(float value, float power) => MathF.CopySign(MathF.Pow(MathF.Abs(value), power), value);
}
