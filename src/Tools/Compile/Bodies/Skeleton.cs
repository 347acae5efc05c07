using System.Numerics;
using Engine.Assets.Templates;
using Engine.Core;

namespace Tools.Compile.Bodies;

/// <summary>
/// The bones of a plan with the proportions of one body, and what that body adds: a cape, a tail, ears. The size of the body
/// is not in it; it comes with the top object.
/// </summary>
sealed class Skeleton
{
    public const string Root = "Bip001";

    readonly List<Bone> bones = [];
    readonly Dictionary<string, Bone> byName = [];

    public IReadOnlyList<Bone> Bones => bones;

    public List<Limb> Limbs { get; } = [];

    /// <summary>
    /// Named points: the bone that each hangs on (none for those of the whole body), where, how it leans, and what it
    /// carries.
    /// </summary>
    public List<(string Name, Bone? On, Vector3 Place, Quaternion Turn, List<Node> Parts)> Points { get; } = [];

    public Skeleton(Node plan, Sheet body)
    {
        var groups = plan.Children.SelectMany(Below)
            .Where(n => n.Tag == "Bone")
            .Select(n => n["part"]).OfType<string>().ToHashSet();
        var sizes = groups.ToDictionary(g => g, g => body.Number(g, 1));
        foreach (var node in plan.Children)
            switch (node.Tag)
            {
                case "Bone": AddBone(node, null, sizes, ""); break;
                case "Limb" or "Point": break; // they need all bones, so their turn comes below
                default: throw node.Error($"a plan has Bone, Limb and Point, no {node.Tag}");
            }
        EndBones();
        // On its feet, whatever the legs are like now; without any, it hovers.
        var soles = new Sheet(plan).Number("sole");
        var ground = soles > 0 ? bones.Min(b => b.Place.Y) - soles : -body.Number("hover");
        foreach (var bone in bones)
        {
            bone.Place = bone.Place with { Y = bone.Place.Y - ground };
            bone.End = bone.End with { Y = bone.End.Y - ground };
        }
        foreach (var node in plan.Children)
            if (node.Tag == "Limb")
                AddLimb(new(node));
            else if (node.Tag == "Point")
                AddPoint(new(node));
    }

    static IEnumerable<Node> Below(Node node) => node.Children.SelectMany(Below).Prepend(node);

    /// <summary>The bone of that name, with or without the root's name in front.</summary>
    public Bone Find(Node by, string name) =>
        TryFind(name) ?? throw by.Error($"there is no bone {name}{Nearest.Hint(name, bones.Select(b => WithoutSide(b.Name)))}");

    static string WithoutSide(string name)
    {
        var own = Short(name);
        return own.Length > 2 && own[1] == ' ' ? own[2..] : own;
    }

    public Bone? TryFind(string name) => byName.GetValueOrDefault(name) ?? byName.GetValueOrDefault($"{Root} {name}");

    public static string Short(string name) =>
        name.StartsWith(Root + " ", StringComparison.Ordinal) ? name[(Root.Length + 1)..] : name;

    /// <summary>The bone on the other side; those in the middle are their own.</summary>
    public Bone Opposite(Bone bone)
    {
        if (MathF.Abs(bone.Place.X) <= 1e-4f)
            return bone;
        var mirrored = bone.Place * new Vector3(-1, 1, 1);
        return bones.Find(b => b != bone
            && b.Depth == bone.Depth
            && Vector3.DistanceSquared(b.Place, mirrored) < 1e-8f) ?? bone;
    }

    /// <summary>Adds a row of bones that swing by themselves: NAME1, NAME2 and so on.</summary>
    public void AddChain(Sheet sheet)
    {
        var name = sheet.Needed("name");
        var parent = Find(sheet.Node, sheet.Needed("on"));
        var at = sheet.Vector("at");
        var way = sheet.Vector("way", new(0, -0.3f, 0));
        var count = (int)sheet.Number("count", 3);
        var curl = sheet.Vector("curl");
        var soft = sheet.Number("soft", 0.3f);
        var behind = sheet.Flag("behind");
        var both = sheet.Flag("both");
        sheet.End();
        var place = Vector3.Transform(at, parent.Frame);
        Add(both ? "R " : "", Vector3.One);
        if (both)
            Add("L ", new(-1, 1, 1));

        void Add(string side, Vector3 flip)
        {
            var on = parent;
            var from = place;
            var to = way;
            for (var i = 1; i <= count; i++)
            {
                on = new($"{Root} {side}{name}{i}", on, from * flip) { Soft = soft, StaysBehind = behind, End = (from + to) * flip };
                Put(on);
                from += to;
                to += curl;
            }
        }
    }

    /// <summary>
    /// Adds a bone to what a hand holds, for what poses stretch, show and hide: by its name, they say how much larger
    /// it is.
    /// </summary>
    public void AddStretch(Sheet sheet)
    {
        var grip = Find(sheet.Node, sheet.Needed("on"));
        Put(new($"{Root} {sheet.Needed("name")}", grip.Parent, Vector3.Transform(sheet.Vector("at"), grip.Frame))
        {
            Turn = grip.Turn * Angles.Rotation(sheet.Vector("turn")),
            End = grip.End,
            Stretch = sheet.Vector("rest"),
        });
        sheet.End();
    }

    public void AddPoint(Sheet sheet)
    {
        var name = sheet.Needed("name");
        var on = sheet.Text("on");
        var at = sheet.Vector("at");
        var turn = Angles.Rotation(sheet.Vector("turn"));
        var above = sheet.Flag("above") ? Height : 0;
        sheet.End();
        Points.RemoveAll(p => p.Name == name);
        var bone = on == null ? null : Find(sheet.Node, on);
        var place = bone == null ? at with { Y = at.Y + above } : Vector3.Transform(at, bone.Frame);
        Points.Add((name, bone, place, turn, sheet.Node.Children));
    }

    /// <summary>From the ground to the end of the highest bone.</summary>
    public float Height => bones.Where(b => b.Soft == null).Max(b => Math.Max(b.Place.Y, b.End.Y));

    void AddBone(Node node, Bone? parent, Dictionary<string, float> sizes, string side)
    {
        var sheet = new Sheet(node);
        // What has no side in its name has two names.
        var names = sheet.Names("names");
        var name = names.Length > 0 ? "" : sheet.Needed("name");
        var scale = sheet.Text("part") is { } part ? sizes[part] : 1;
        var at = sheet.Vector("at") * scale;
        var end = sheet.Vector("end") * scale;
        var size = sheet.Flag("grows") ? scale : 1;
        var both = sheet.Flag("both");
        var isGrip = sheet.Flag("grip");
        sheet.End();
        Make(both ? "R " : side);
        if (both)
            Make("L ");

        void Make(string of)
        {
            var flip = of == "L " ? new Vector3(-1, 1, 1) : Vector3.One;
            var place = (parent?.Place ?? default) + at * flip;
            var own = names.Length > 0 ? names[of == "L " ? 1 : 0] : of + name;
            var bone = new Bone(name == Root ? name : $"{Root} {own}", parent, place) { Size = size };
            if (end != default)
                bone.End = place + end * flip;
            if (isGrip)
                bone.Turn = Grip(parent!);
            Put(bone);
            foreach (var child in node.Children)
                AddBone(child, bone, sizes, of);
        }
    }

    /// <summary>What a hand holds leads forward out of it (y), its edge to where the knuckles are (x).</summary>
    static Quaternion Grip(Bone hand)
    {
        var x = Vector3.Normalize(hand.Way with { Z = 0 });
        var z = Vector3.Cross(x, Vector3.UnitZ);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, 0, 0, 1, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    void Put(Bone bone)
    {
        bone.Index = bones.Count;
        bones.Add(bone);
        byName[bone.Name] = bone;
    }

    void EndBones()
    {
        foreach (var bone in bones)
            if (bone.End == default)
                bone.End = bones.Find(b => b.Parent == bone)?.Place ?? bone.Place + (bone.Place - bone.Parent!.Place);
    }

    void AddLimb(Sheet sheet)
    {
        var name = sheet.Needed("name");
        var names = sheet.Names("bones");
        var isLeg = sheet.Flag("leg");
        var bend = sheet.Vector("bend", new(0, 0, -1));
        var phase = sheet.Number("phase");
        sheet.End();
        foreach (var (side, flip, later) in new[] { ("R ", 1, 0f), ("L ", -1, 0.5f) })
        {
            var parts = Array.ConvertAll(names, n => Find(sheet.Node, side + n));
            if (parts is not [var upper, var lower, var tip])
                throw sheet.Node.Error("a Limb has three bones");
            Limbs.Add(new(name + side[..1], upper, lower, tip, isLeg, Vector3.Normalize(bend * new Vector3(flip, 1, 1)),
                (phase + later) % 1));
        }
    }
}
