using System.Numerics;
using Engine.Assets;
using Engine.Assets.Templates;
using Engine.Graphics;
using Point = Tools.Compile.Bodies.Sculpture.Point;

namespace Tools.Compile.Bodies;

/// <summary>
/// Makes the shapes of a description. Each stands in the axes of a bone, or leads along several. What is on one of two like
/// bones (Hand) is on both, mirrored; so is what stands in the middle and asks for it.
/// </summary>
sealed class Sculptor(Skeleton skeleton, IReadOnlyDictionary<string, Color> palette)
{
    /// <summary>A section across a shape: how far along, half its width and depth, how far forward, and how square.</summary>
    readonly record struct Section(float At, float Width, float Depth, float Forward, float Square);

    /// <summary>How corners look and what they follow, wherever they are made.</summary>
    sealed record Look(Color Base, Color Tip, Func<float, BoneWeights> Bones);

    const int UsualSides = 10;

    Sculpture into = new();

    public void Add(Node node, Sculpture sculpture)
    {
        into = sculpture;
        var sheet = new Sheet(node);
        if (node.Tag == "Group")
        {
            sheet.End();
            foreach (var child in node.Children)
                Add(child, sculpture);
            return;
        }
        if (sheet.Text("along") != null)
        {
            AddAlong(sheet);
            return;
        }
        var name = sheet.Text("on");
        var (on, isSided) = name == null ? (null, false) : FindOn(node, name);
        var frame = on?.Frame ?? Matrix4x4.Identity;
        var isTwice = sheet.Flag("both") || isSided;
        var place = Place(sheet) * frame;
        var index = on?.Index ?? 0;
        for (var side = 0; side < (isTwice ? 2 : 1); side++)
        {
            if (side == 1)
            {
                place *= Matrix4x4.CreateScale(-1, 1, 1);
                index = on == null ? 0 : skeleton.Opposite(on).Index;
            }
            var weights = new BoneWeights(index);
            AddShape(sheet, place, _ => weights);
        }
    }

    (Bone, bool) FindOn(Node node, string name) =>
        skeleton.TryFind(name) is { } one ? (one, false) : (skeleton.TryFind("R " + name) ?? skeleton.Find(node, name), true);

    static Matrix4x4 Place(Sheet sheet) =>
        Matrix4x4.CreateFromQuaternion(Engine.Core.Angles.Rotation(sheet.Vector("turn"))) * Matrix4x4.CreateTranslation(sheet.Vector("at"));

    void AddShape(Sheet sheet, in Matrix4x4 place, Func<float, BoneWeights> bones)
    {
        var look = ReadLook(sheet, bones);
        switch (sheet.Node.Tag)
        {
            case "Solid": AddSolid(sheet, place, look); break;
            case "Loft": AddLoft(sheet, place, look); break;
            case "Spike": AddSpike(sheet, place, look); break;
            case "Plate": AddPlate(sheet, place, look); break;
            case "Ring": AddRing(sheet, place, look); break;
            case var tag: throw sheet.Node.Error($"there is no shape {tag}{Nearest.Hint(tag, ["Solid", "Loft", "Spike", "Plate", "Ring", "Group"])}");
        }
        sheet.End("on", "at", "turn", "both", "color", "tip", "glow", "along");
    }

    Look ReadLook(Sheet sheet, Func<float, BoneWeights> bones)
    {
        var color = sheet.Color("color", palette, Color.White);
        // The alpha says how much of the light a surface takes; the rest it gives itself.
        var lit = 1 - sheet.Number("glow");
        return new(color with { A = lit }, sheet.Color("tip", palette, color) with { A = lit }, bones);
    }

    // ---- Shapes

    /// <summary>From a ball to a box with round edges.</summary>
    void AddSolid(Sheet sheet, in Matrix4x4 place, Look look)
    {
        var half = sheet.Vector("size", new(0.2f)) / 2;
        var (square, sides) = (sheet.Number("square"), (int)sheet.Number("sides", 12));
        var (top, lean) = (sheet.Number("top", 1), sheet.Number("lean"));
        var power = 1 - 0.82f * square;
        var sections = new List<Section>();
        const int rings = 8;
        for (var i = 1; i < rings; i++)
        {
            var (sin, cos) = MathF.SinCos((i / (float)rings - 0.5f) * MathF.PI);
            var (height, wide) = (Power(sin, power), Power(cos, power));
            var part = (height + 1) / 2;
            var taper = float.Lerp(1, top, part);
            sections.Add(new(height * half.Y, half.X * wide * taper, half.Z * wide * taper, lean * (part - 0.5f), square));
        }
        AddSections(sections, place, look, sides, (-half.Y, half.Y), lean / 2);
    }

    void AddLoft(Sheet sheet, in Matrix4x4 place, Look look)
    {
        var (sections, ends) = ReadSections(sheet);
        AddSections(sections, place, look, (int)sheet.Number("sides", UsualSides), ends, null);
    }

    /// <summary>A horn, a tuft of hair, a claw, an ear: thick at its root or belly, and running out in a point.</summary>
    void AddSpike(Sheet sheet, in Matrix4x4 place, Look look)
    {
        var (way, bend) = (sheet.Vector("way", new(0, 0.2f, 0)), sheet.Vector("bend"));
        var (radius, flat, belly) = (sheet.Number("r", 0.05f), sheet.Number("flat", 1), sheet.Number("belly", 0.25f));
        var sides = (int)sheet.Number("sides", 6);
        const int rings = 7;
        var made = new List<Point[]>();
        var across = Across(way, bend);
        for (var i = 0; i < rings; i++)
        {
            var t = i / (float)rings;
            var forward = Vector3.Normalize(way + bend * 2 * (1 - 2 * t));
            var x = Vector3.Normalize(Vector3.Cross(forward, across));
            var z = Vector3.Cross(x, forward);
            var thick = radius * (t < belly ? float.Lerp(0.72f, 1, MathF.Sin(t / belly * MathF.PI / 2)) : 1 - (t - belly) / (1 - belly) * 0.96f);
            made.Add(Ring(At(t), x, z, thick, thick * flat, 0, sides, place, look, t));
        }
        into.AddRings(made, Corner(At(0) - Vector3.Normalize(way) * radius * 0.3f, place, look, 0), Corner(At(1), place, look, 1));

        Vector3 At(float t) => way * t + bend * (4 * t * (1 - t));
    }

    /// <summary>The direction that a bent shape is thin in: the one that it bends towards, or forward.</summary>
    static Vector3 Across(Vector3 way, Vector3 bend)
    {
        var w = Vector3.Normalize(way);
        foreach (var wanted in new[] { bend, Vector3.UnitZ, Vector3.UnitX })
            if (wanted - w * Vector3.Dot(wanted, w) is var side && side.Length() > 0.02f)
                return Vector3.Normalize(side);
        return Vector3.UnitX;
    }

    /// <summary>Cut from an outline, with a thickness and sharpened edges: blades, shields, wings.</summary>
    void AddPlate(Sheet sheet, in Matrix4x4 place, Look look)
    {
        var corners = Array.ConvertAll(sheet.Rows("outline", 2), p => new Vector2(p[0], p[1])).ToList();
        if (corners.Count < 3)
            throw sheet.Node.Error("a Plate needs an outline of three corners or more");
        if (sheet.Flag("mirror"))
            corners.AddRange(corners.AsEnumerable().Reverse().Where(p => p.X != 0).Select(p => new Vector2(-p.X, p.Y)).ToList());
        if ((int)sheet.Number("smooth") is > 1 and var between)
            corners = Outline.Smooth(corners, between);
        var (thick, edge, bow) = (sheet.Number("thick", 0.04f) / 2, sheet.Number("edge", 0.02f), sheet.Number("bow"));
        var (low, high) = (corners.Min(c => c.Y), corners.Max(c => c.Y));
        var widest = corners.Max(c => MathF.Abs(c.X));
        var inner = Outline.Shrink(corners, edge);
        var surface = new List<Point>();
        foreach (var (ring, z) in new[] { (corners, 0f), (inner, thick), (inner, -thick) })
            foreach (var c in ring)
                surface.Add(Corner(new(c.X, c.Y, z - bow * (c.X * c.X) / (widest * widest)), place, look, (c.Y - low) / (high - low)));
        var n = corners.Count;
        var triangles = new List<(int, int, int)>();
        for (var i = 0; i < n; i++)
        {
            var next = (i + 1) % n;
            triangles.AddRange([(i, next, n + next), (i, n + next, n + i), (next, i, 2 * n + i), (next, 2 * n + i, 2 * n + next)]);
        }
        var isTurned = Outline.Area(corners) < 0;
        foreach (var (a, b, c) in Outline.Fill(inner))
        {
            triangles.Add(isTurned ? (n + a, n + c, n + b) : (n + a, n + b, n + c));
            triangles.Add(isTurned ? (2 * n + a, 2 * n + b, 2 * n + c) : (2 * n + a, 2 * n + c, 2 * n + b));
        }
        into.Add(surface, triangles);
    }

    /// <summary>A hoop about the y axis: belts, collars, halos.</summary>
    void AddRing(Sheet sheet, in Matrix4x4 place, Look look)
    {
        var size = sheet.Vector("size", new(0.4f, 0, 0.4f)) / 2;
        var (width, thick) = (sheet.Number("wide", 0.06f) / 2, sheet.Number("thick", 0.04f) / 2);
        var (square, around) = (sheet.Number("square", 0.5f), (int)sheet.Number("around", 16));
        var rings = new List<Point[]>();
        for (var i = 0; i < around; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / around);
            var outwards = Vector3.Normalize(new Vector3(cos * size.Z, 0, sin * size.X));
            rings.Add(Ring(new(cos * size.X, 0, sin * size.Z), outwards, Vector3.UnitY, thick, width, square, 6, place, look, i / (float)around));
        }
        into.AddLoop(rings);
    }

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
            var flip = side == 0 ? Matrix4x4.Identity : Matrix4x4.CreateScale(-1, 1, 1);
            var own = side == 0 ? chain : chain.ConvertAll(skeleton.Opposite);
            var look = ReadLook(sheet, at => WeightsAt(own, at));
            AddSections(sections, Matrix4x4.Identity, look, sides, ends, null, at => FrameAt(chain, at) * flip);
        }
        sheet.End("at");
    }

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
        var number = Math.Clamp((int)MathF.Floor(at), 0, chain.Count - 1);
        var bone = chain[number];
        var place = bone.Place + bone.Way * (at - number);
        var joint = (int)MathF.Round(at);
        var frame = bone.Frame;
        if (joint > 0 && joint < chain.Count)
        {
            var share = Math.Clamp(at - joint + 0.5f, 0, 1);
            frame = Matrix4x4.Lerp(chain[joint - 1].Frame, chain[joint].Frame, share);
        }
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
        var keys = rows.Select(r => new Section(r[0], r[1], r[2], r.Length > 3 ? r[3] : 0, r.Length > 4 ? r[4] : square)).ToList();
        var fine = (int)sheet.Number("fine", 2);
        var sections = new List<Section>();
        for (var i = 0; i + 1 < keys.Count; i++)
            for (var k = 0; k < fine; k++)
                sections.Add(Between(keys, i, k / (float)fine));
        sections.Add(keys[^1]);
        // Round ends reach out by a part of their width, flat ones not at all.
        var round = sheet.Number("round", 0.35f);
        var scale = sheet.Text("along") == null ? 1 : 0;
        var (first, last) = (sections[0], sections[^1]);
        return (sections, (first.At - Out(first), last.At + Out(last)));

        float Out(Section end) => scale * round * Math.Min(end.Width, end.Depth);
    }

    static Section Between(List<Section> keys, int i, float t)
    {
        var (a, b, c, d) = (keys[Math.Max(i - 1, 0)], keys[i], keys[i + 1], keys[Math.Min(i + 2, keys.Count - 1)]);
        return new(float.Lerp(b.At, c.At, t), Curve(s => s.Width), Curve(s => s.Depth), Curve(s => s.Forward), Curve(s => s.Square));

        float Curve(Func<Section, float> of)
        {
            var (p, q, r, s) = (of(a), of(b), of(c), of(d));
            var value = 0.5f * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t + (3 * q - 3 * r + s - p) * t * t * t);
            // Never beyond the two that it lies between by much: a waist stays a waist.
            var (low, high) = (Math.Min(q, r), Math.Max(q, r));
            var room = (high - low) * 0.15f;
            return Math.Clamp(value, low - room, high + room);
        }
    }

    void AddSections(List<Section> sections, Matrix4x4 place, Look look, int sides, (float Start, float End) ends, float? lean, Func<float, Matrix4x4>? frameAt = null)
    {
        var rings = new List<Point[]>();
        var (low, high) = (sections[0].At, sections[^1].At);
        foreach (var s in sections)
        {
            var frame = frameAt == null ? place : frameAt(s.At);
            var center = new Vector3(0, frameAt == null ? s.At : 0, s.Forward);
            rings.Add(Ring(center, Vector3.UnitX, Vector3.UnitZ, s.Width, s.Depth, s.Square, sides, frame, look, (s.At - low) / (high - low), s.At));
        }
        into.AddRings(rings, End(ends.Start, sections[0], 0, -1), End(ends.End, sections[^1], 1, 1));

        Point End(float at, Section last, float part, int way)
        {
            var forward = lean is { } by ? way * by : last.Forward;
            if (frameAt == null)
                return Corner(new(0, at, forward), place, look, part, last.At);
            return Corner(new(0, way * 0.35f * Math.Min(last.Width, last.Depth), forward), frameAt(last.At), look, part, last.At);
        }
    }

    static Point[] Ring(Vector3 center, Vector3 x, Vector3 z, float width, float depth, float square, int sides, in Matrix4x4 place, Look look, float part, float at = 0)
    {
        var ring = new Point[sides];
        var power = 1 - 0.82f * square;
        for (var i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * 2 * MathF.PI / sides);
            ring[i] = Corner(center + x * Power(cos, power) * width + z * Power(sin, power) * depth, place, look, part, at);
        }
        return ring;
    }

    static Point Corner(Vector3 at, in Matrix4x4 place, Look look, float part, float along = 0) =>
        new(Vector3.Transform(at, place), Color.Lerp(look.Base, look.Tip, part), look.Bones(along));

    static float Power(float value, float power) => MathF.CopySign(MathF.Pow(MathF.Abs(value), power), value);
}
