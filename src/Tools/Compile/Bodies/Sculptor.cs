/*
 * Turns the elements of a body's description into surfaces in a Sculpture. Add is the way in: it
 * sets the field into, which the shape methods write to, walks through groups, and sends what
 * leads along bones to AddAlong. Other shapes get a matrix from their own place and their bone,
 * and AddShape picks the method for the tag, once for each side. The shape methods read their
 * measures from the Sheet, build corners through Ring and Corner, and pass them on. With simpleAt
 * set they use fewer rings and sides.
 */
using System.Numerics;
using Engine.Assets.Templates;
using Engine.Graphics;
using Point = Tools.Compile.Bodies.Sculpture.Point;

namespace Tools.Compile.Bodies;

/// <summary>
/// Makes the shapes of a description. Each stands in the axes of a bone, or leads along several. What is on one of two like
/// bones (Hand) is on both, mirrored; so is what stands in the middle and asks for it.
/// </summary>
/// <param name="simpleAt">For the simple model of battles, the size that it is seen at: small shapes get fewer corners
/// than large ones.</param>
sealed partial class Sculptor(Skeleton skeleton, IReadOnlyDictionary<string, Color> palette, float? simpleAt = null)
{
    /// <summary>How corners look and what they follow, wherever they are made.</summary>
    sealed record Look(Color Base, Color Tip, Func<float, BoneWeights> Bones, int Dye);

    const int UsualSides = 10;

    /// <summary>
    /// Add replaces this before a shape is made, so the shape methods must be reached through it.
    /// </summary>
    Sculpture into = new();

    public void Add(Node node, Sculpture sculpture)
    {
        into = sculpture;
        var sheet = new Sheet(node);
        if (node.Tag == "Group")
        {
            // A Group may have no attributes: End is called before any is asked for.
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
        var frame = Matrix4x4.Identity;
        // An upright shape takes the size and place of its bone but not its turn.
        if (on != null)
            frame = sheet.Flag("upright")
                ? Matrix4x4.CreateScale(on.Size) * Matrix4x4.CreateTranslation(on.Place)
                : on.Frame;
        var isTwice = sheet.Flag("both") || isSided;
        var place = Place(sheet) * frame;
        // Without a bone the shape follows the one with index 0.
        var index = on?.Index ?? 0;
        for (var side = 0; side < (isTwice ? 2 : 1); side++)
        {
            if (side == 1)
            {
                // The mirror comes after the bone's frame, so it works across the middle of the
                // body and not within the bone. It turns the surface inside out, which
                // Sculpture.Add sets right by the sign of the volume.
                place *= Matrix4x4.CreateScale(-1, 1, 1);
                index = on == null ? 0 : skeleton.Opposite(on).Index;
            }
            var weights = new BoneWeights(index);
            AddShape(sheet, place, _ => weights);
        }
    }

    (Bone, bool) FindOn(Node node, string name) =>
        skeleton.TryFind(name) is { } one
            ? (one, false)
            : (skeleton.TryFind("R " + name) ?? skeleton.Find(node, name), true);

    /// <summary>
    /// Vectors multiply from the left here, so a shape is turned about its own origin first and
    /// moved afterwards.
    /// </summary>
    static Matrix4x4 Place(Sheet sheet) =>
        Matrix4x4.CreateFromQuaternion(Engine.Core.Angles.Rotation(sheet.Vector("turn")))
            * Matrix4x4.CreateTranslation(sheet.Vector("at"));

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
            case var tag: throw sheet.Node.Error($"there is no shape {tag}{Nearest.Hint(tag, shapes)}");
        }
        // This must follow the shape's method, since End refuses every attribute that has not been
        // asked for by then. The names given here are allowed for all shapes.
        sheet.End("on", "at", "turn", "both", "color", "tip", "glow", "along");
    }

    static readonly string[] shapes = ["Solid", "Loft", "Spike", "Plate", "Ring", "Group"];

    Look ReadLook(Sheet sheet, Func<float, BoneWeights> bones)
    {
        var color = sheet.Color("color", palette, Color.White);
        // The alpha says how much of the light a surface takes; the rest it gives itself.
        var lit = 1 - sheet.Number("glow");
        // A colour that is no dye gives -1 from IndexOf and so dye 0; the first dye is 1. The tip
        // is the base colour unless it is given.
        return new(color with { A = lit }, sheet.Color("tip", palette, color) with { A = lit }, bones,
            Array.IndexOf(DyeCompiler.Names, sheet.Text("color")) + 1);
    }

    /// <summary>How many corners go round something of that radius.</summary>
    int Sides(int wanted, float radius) =>
        simpleAt is { } size ? Math.Min(wanted, Math.Max(4, (int)(3.5f + radius * size * 11))) : wanted;

    // ---- Shapes

    /// <summary>From a ball to a box with round edges.</summary>
    void AddSolid(Sheet sheet, in Matrix4x4 place, Look look)
    {
        var half = sheet.Vector("size", new(0.2f)) / 2;
        var square = sheet.Number("square");
        var sides = (int)sheet.Number("sides", 12);
        if (simpleAt != null)
        {
            // For a half width of 0.1 seen at size 1.8 this gives (int)(3.5 + 1.98), so 5 sides,
            // and a box then gets 4.
            sides = Sides(sides, Math.Max(half.X, half.Z));
            // A box needs one corner at each of its four edges, or two.
            if (square > 0.5f)
                sides = sides > 5 ? 8 : 4;
        }
        var top = sheet.Number("top", 1);
        var lean = sheet.Number("lean");
        var power = 1 - 0.82f * square;
        var sections = new List<Section>();
        // The loop below leaves out both poles, which become the closing points: 8 makes seven
        // rings, and the least, 3, makes two.
        var rings = simpleAt == null ? 8 : Math.Max(3, Sides(16, half.Y) * 2 / 3);
        for (var i = 1; i < rings; i++)
        {
            // The angle climbs from pole to pole. A quarter of the way up a ball is at -0.71 of
            // its half height and 0.71 of its width; with square 1 both become 0.94, close to the
            // edge of a box.
            var (sin, cos) = MathF.SinCos((i / (float)rings - 0.5f) * MathF.PI);
            var height = Power(sin, power);
            var wide = Power(cos, power);
            var part = (height + 1) / 2;
            // With top at 0.5 the width shrinks from whole at the bottom to 0.75 in the middle and
            // half at the top.
            var taper = float.Lerp(1, top, part);
            sections.Add(new(height * half.Y, half.X * wide * taper, half.Z * wide * taper, lean * (part - 0.5f), square));
        }
        AddSections(sections, place, look, sides, (-half.Y, half.Y), lean / 2);
    }

    void AddLoft(Sheet sheet, in Matrix4x4 place, Look look)
    {
        // The null for lean leaves it to AddSections to lower the number of sides for a simple
        // model.
        var (sections, ends) = ReadSections(sheet);
        AddSections(sections, place, look, (int)sheet.Number("sides", UsualSides), ends, null);
    }

    /// <summary>A horn, a tuft of hair, a claw, an ear: thick at its root or belly, and running out in a point.</summary>
    void AddSpike(Sheet sheet, in Matrix4x4 place, Look look)
    {
        var way = sheet.Vector("way", new(0, 0.2f, 0));
        var bend = sheet.Vector("bend");
        var radius = sheet.Number("r", 0.05f);
        var flat = sheet.Number("flat", 1);
        var belly = sheet.Number("belly", 0.25f);
        var sides = Sides((int)sheet.Number("sides", 6), radius);
        var rings = 7;
        // A straight spike needs just its root and its belly; a bent one needs rings between them
        // to show the curve.
        if (simpleAt != null)
            rings = bend == default ? 2 : 4;
        var made = new List<Point[]>();
        var across = Across(way, bend);
        for (var i = 0; i < rings; i++)
        {
            var t = rings == 2 ? i * belly : i / (float)rings;
            // The rings tilt with the bend: towards it at the root, along way in the middle, and
            // away from it near the point.
            var forward = Vector3.Normalize(way + bend * 2 * (1 - 2 * t));
            var x = Vector3.Normalize(Vector3.Cross(forward, across));
            var z = Vector3.Cross(x, forward);
            // The thickness grows from 0.72 of the radius at the root to all of it at the belly,
            // then falls evenly towards 0.04. With belly 0 the first case is never taken, so
            // nothing is divided by zero.
            var thick = radius * (t < belly
                ? float.Lerp(0.72f, 1, MathF.Sin(t / belly * MathF.PI / 2))
                : 1 - (t - belly) / (1 - belly) * 0.96f);
            made.Add(Ring(At(t), x, z, thick, thick * flat, 0, sides, place, look, t));
        }
        // The root closes a little behind its first ring, by 0.3 of the radius, which rounds it.
        into.AddRings(made, Corner(At(0) - Vector3.Normalize(way) * radius * 0.3f, place, look, 0), Corner(At(1), place, look, 1));

        // The bend is strongest at t = 0.5, where it adds exactly bend; both ends stay where way
        // puts them.
        Vector3 At(float t) => way * t + bend * (4 * t * (1 - t));
    }

    /// <summary>The direction that a bent shape is thin in: the one that it bends towards, or forward.</summary>
    static Vector3 Across(Vector3 way, Vector3 bend)
    {
        // What lies along way is taken off each candidate, and the first with enough left wins. No
        // bend leaves nothing, so forward is next; a spike that points forward itself falls
        // through to x.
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
        // The copies go back in reverse order to keep one closed outline. Corners on the middle
        // line are left out, or they would be there twice: (0,1), (0.2,0), (0,-1) gains only
        // (-0.2,0).
        if (sheet.Flag("mirror"))
            corners.AddRange(corners.AsEnumerable().Reverse().Where(p => p.X != 0).Select(p => new Vector2(-p.X, p.Y)).ToList());
        // The number is read before simpleAt is tested, so that End knows "smooth" for simple
        // models too.
        if ((int)sheet.Number("smooth") is > 1 and var between && simpleAt == null)
            corners = Outline.Smooth(corners, between);
        var thick = sheet.Number("thick", 0.04f) / 2;
        var edge = sheet.Number("edge", 0.02f);
        var bow = sheet.Number("bow");
        var low = corners.Min(c => c.Y);
        var high = corners.Max(c => c.Y);
        var widest = corners.Max(c => MathF.Abs(c.X));
        var inner = Outline.Shrink(corners, edge);
        var surface = new List<Point>();
        // Three layers of n corners: the outline itself from 0, the front from n, the back from
        // 2n. The outline has no thickness, which makes the edge sharp. The bow moves corners back
        // by the square of x, by all of bow at the widest place. Corner i of inner has to belong
        // to corner i of the outline.
        foreach (var (ring, z) in new[] { (corners, 0f), (inner, thick), (inner, -thick) })
            foreach (var c in ring)
                surface.Add(Corner(new(c.X, c.Y, z - bow * (c.X * c.X) / (widest * widest)), place, look,
                    (c.Y - low) / (high - low)));
        var n = corners.Count;
        var triangles = new List<(int, int, int)>();
        for (var i = 0; i < n; i++)
        {
            var next = (i + 1) % n;
            triangles.AddRange([(i, next, n + next), (i, n + next, n + i), (next, i, 2 * n + i), (next, 2 * n + i, 2 * n + next)]);
        }
        // Sculpture.Add turns a surface as a whole, so its triangles must agree with each other.
        // Those along the edge follow the outline's direction; for a negative area the filled ones
        // are swapped to match.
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
        var width = sheet.Number("wide", 0.06f) / 2;
        var thick = sheet.Number("thick", 0.04f) / 2;
        var square = sheet.Number("square", 0.5f);
        // The whole width goes in as the radius, so a simple hoop keeps more corners than a solid
        // of its size.
        var around = Sides((int)sheet.Number("around", 16), size.X * 2);
        var rings = new List<Point[]>();
        for (var i = 0; i < around; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / around);
            // This is the normal of the ellipse, not the direction from its centre; the two differ
            // when x and z do. It keeps the band equally thick all round.
            var outwards = Vector3.Normalize(new Vector3(cos * size.Z, 0, sin * size.X));
            rings.Add(Ring(new(cos * size.X, 0, sin * size.Z), outwards, Vector3.UnitY, thick, width, square,
                simpleAt == null ? 6 : 4, place, look, i / (float)around));
        }
        into.AddLoop(rings);
    }
}
