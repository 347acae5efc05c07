/*
 * Builds the models, clips and clip tables of a body from its text description. Each source is a
 * piece of its own, but shared ones are only parsed; a body gets a BodyMaker, which gathers its
 * colors, shapes, moves, outfits and weapons in fields and then writes them. The skeleton has to
 * be complete before anything is sculpted on it, and clips are written before the models, which
 * refer to them by name. Files that a body draws on are added to the inputs of its piece.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using Engine.Animation;
using Engine.Assets.Templates;
using Engine.Graphics;
using Engine.Space;
using Game.Battle;

namespace Tools.Compile.Bodies;

/// <summary>
/// Bodies from descriptions: NAME.body becomes NAME.glb, a clip for each motion, a table of what happens in them, and models
/// of the outfits and weapons that stand in it. Plans, parts and moves are what bodies share.
/// </summary>
sealed class BodyCompiler : ICompiler
{
    public const string Folder = "Body/";
    const string Heroes = "Player/";

    static readonly string[] shared = [".plan", ".part", ".moves"];

    /// <summary>What a body says of itself besides its shapes.</summary>
    static readonly string[] shapeless =
        ["Color", "Chain", "Stretch", "Point", "Stance", "Outfit", "Weapon", "With", "Clip", "Pose"];

    /// <summary>
    /// Any other source gives null and is not for this compiler. The endings in the shared list
    /// carry their dot because GetExtension returns it.
    /// </summary>
    public string? PieceOf(string source) =>
        source.EndsWith(".body", StringComparison.Ordinal) || shared.Contains(Path.GetExtension(source))
            ? source
            : null;

    public void Compile(Piece piece)
    {
        // A shared file writes nothing by itself, and must be the only input of its piece.
        if (!piece.Name.EndsWith(".body", StringComparison.Ordinal))
        {
            Node.Read(piece.Inputs.Single(), piece.Name); // that it can be read; the bodies tell the rest
            return;
        }
        new BodyMaker(piece, piece.Name[..^".body".Length]).Make();
    }

    /// <summary>
    /// Serves for one Make only: outfits, weapons, moves and components are added to and never
    /// emptied.
    /// </summary>
    sealed class BodyMaker(Piece piece, string path)
    {
        readonly bool isHero = path.StartsWith(Heroes, StringComparison.Ordinal);
        readonly string name = Path.GetFileName(path);
        /// <summary>
        /// Each dye name starts as white, so a shape can use it before any Color sets it; a Color
        /// of the same name replaces it.
        /// </summary>
        readonly Dictionary<string, Color> palette = DyeCompiler.Names.ToDictionary(dye => dye, _ => Color.White);
        Sculpture body = new();
        /// <summary>
        /// Sorted by ordinal, so meshes are written in the same order however the description lists
        /// them.
        /// </summary>
        readonly SortedDictionary<string, Sculpture> parts = new(StringComparer.Ordinal);
        readonly List<Node> outfits = [], weapons = [];
        readonly Moves moves = new();
        readonly List<Node> components = [];

        // What clips are called after: a possession body is "Mon_" and its own name.
        string Prefix => name.StartsWith("Mon_", StringComparison.Ordinal) ? name["Mon_".Length..] : name;

        /// <summary>
        /// Bodies that aren't heroes share one folder, where only the prefix keeps their clips
        /// apart. A hero Player/A has Player/A/Ani/ to itself.
        /// </summary>
        string ClipFolder => isHero ? $"{Heroes}{Prefix}/Ani/" : "Monster/Ani/";

        public void Make()
        {
            var problems = new Problems();
            var read = Read(path + ".body");
            var root = new Expander(TemplateFile.Theme, FindPart, PartNames, problems).Expand(read)!;
            var sheet = new Sheet(root);
            var skeleton = new Skeleton(Read($"{Folder}{sheet.Needed("plan")}.plan"), sheet);
            var size = sheet.Number("size", 1);
            var sculptor = new Sculptor(skeleton, palette);
            foreach (var set in sheet.Names("moves"))
            {
                // A set in brackets lends only its poses: "walk (swim)" takes all of walk, but no
                // clip of swim. Pierced.PlaceOf skips bracketed sets for the same reason.
                var wantsOnlyPoses = set.StartsWith('(');
                moves.Add(Read($"{Folder}{set.Trim('(', ')')}.moves").Children
                    .Where(node => !wantsOnlyPoses || node.Tag == "Pose"));
            }
            // Adds the body's own chains, stretches and points to the skeleton, so it comes before
            // the rig and the clip maker are built on it. It also adds the body's own clips after
            // those of the shared sets.
            Sort(root, skeleton, sculptor, out var stance);

            var rig = new Rig(skeleton);
            var maker = new ClipMaker(skeleton, rig, moves, sheet);
            if (stance != null)
                maker.SetOffsets(stance);
            var clips = WriteClips(maker, size);
            // Names tag, default and radius too, although WriteBody asks for them only after this
            // call.
            sheet.End("plan", "moves", "size", "tag", "default", "radius");
            // Gets a copy of the list, because WriteBody takes the default clip out of it; the
            // simple body below needs the whole list again.
            WriteBody(path, sheet, skeleton, sculptor, size, [.. clips]);
            if (sheet.Text("tag") == "Mob")
                WriteSimpleBody(root, sheet, skeleton, size, clips);
            if (isHero)
                WriteOwnClothes(skeleton, size);
            foreach (var outfit in outfits)
                WriteOutfit(outfit, skeleton, sculptor, size);
            foreach (var weapon in weapons)
                WriteWeapon(weapon, sculptor, size);
        }

        /// <summary>Deals out what stands in the description. Bones come first: shapes may stand on them.</summary>
        void Sort(Node root, Skeleton skeleton, Sculptor sculptor, out Node? stance)
        {
            // Stays null without a Stance; of several, the last one counts.
            stance = null;
            // Shapes and parts match no case and wait for SculptAll, so they may use a bone or
            // color that is described further down. A tag that gets a case here must also stand in
            // shapeless, or SculptAll would hand it to the sculptor as a shape.
            foreach (var node in root.Children.SelectMany(Ungrouped))
                switch (node.Tag)
                {
                    case "Color": AddColor(new(node)); break;
                    case "Chain": skeleton.AddChain(new(node)); break;
                    case "Stretch": skeleton.AddStretch(new(node)); break;
                    case "Point": skeleton.AddPoint(new(node)); break;
                    case "Stance": stance = node; break;
                    case "Outfit": outfits.Add(node); break;
                    case "Weapon": weapons.Add(node); break;
                    case "With": components.Add(node); break;
                    case "Clip" or "Pose": moves.Add([node]); break;
                }
            SculptAll(root, sculptor, isSimple: false);
        }

        /// <summary>Monsters come in crowds, so battles ask for the same body with fewer corners.</summary>
        void WriteSimpleBody(Node root, Sheet sheet, Skeleton skeleton, float size, List<string> clips)
        {
            // Puts simpler shapes in place of those in body and parts, so it must run after the
            // full body is written. Skeleton and clips are used again as they are; only the model
            // is new, under the path with _LOD.
            var sculptor = new Sculptor(skeleton, palette, simpleAt: size);
            SculptAll(root, sculptor, isSimple: true);
            WriteBody(path + "_LOD", sheet, skeleton, sculptor, size, clips);
        }

        /// <summary>
        /// Starts from empty shapes, as it may run twice for one body. Ungrouped opens only groups
        /// without settings; a group with settings stays whole and goes to the sculptor like a
        /// shape.
        /// </summary>
        void SculptAll(Node root, Sculptor sculptor, bool isSimple)
        {
            body = new(isSimple);
            parts.Clear();
            foreach (var node in root.Children.SelectMany(Ungrouped))
                if (node.Tag == "Part")
                    AddPart(node, sculptor, parts);
                else if (!shapeless.Contains(node.Tag))
                    sculptor.Add(node, body);
        }

        /// <summary>A part may bring outfits as well as shapes.</summary>
        static IEnumerable<Node> Ungrouped(Node node) =>
            node.Tag == "Group" && !node.Settings.Any() ? node.Children.SelectMany(Ungrouped) : [node];

        void AddColor(Sheet sheet)
        {
            // The value is read with the palette as it stands, so a color can build on one
            // described above it.
            palette[sheet.Needed("name")] = sheet.Color("value", palette, Color.White);
            sheet.End();
        }

        /// <summary>
        /// Parts of one name grow into one sculpture, even if they stand apart in the description.
        /// The dictionary is passed in, so that an outfit can collect its parts without touching
        /// those of the body.
        /// </summary>
        static void AddPart(Node node, Sculptor sculptor, SortedDictionary<string, Sculpture> parts)
        {
            var sheet = new Sheet(node);
            var name = sheet.Needed("name");
            sheet.End();
            if (!parts.TryGetValue(name, out var part))
                parts[name] = part = new();
            foreach (var shape in node.Children)
                sculptor.Add(shape, part);
        }

        List<string> WriteClips(ClipMaker maker, float size)
        {
            var names = new List<string>();
            // The header is written even if no clip has rows, so each body has its table.
            var lines = new StringBuilder("clip\twhat\tfirst\tsecond\tstart\tend\n");
            foreach (var (suffix, node) in moves.Clips)
            {
                var clipName = $"{Prefix}_{suffix}";
                var (clip, rows) = maker.Make(node, clipName);
                // The model is scaled by size, so distances in clips must be too: at size 1.5, a
                // shift of 0.2 becomes 0.3. Other tracks keep their values.
                foreach (var track in clip.Tracks)
                    if (track.Kind == TrackKind.Position)
                        for (var i = 0; i < track.Samples.Length; i++)
                            track.Samples[i] *= size;
                piece.Write($"{ClipFolder}{clipName}{ClipFile.Ending}", ClipFile.Write(clip));
                names.Add(clipName);
                foreach (var row in rows)
                    lines.Append(CultureInfo.InvariantCulture,
                        $"{row.Clip}\t{row.What}\t{row.First}\t{row.Second}\t{row.Start}\t{row.End}\n");
            }
            // Called after the full name, not the prefix: Unmade.InSources finds the body again by
            // this file name.
            piece.Write($"Motion/{name}.rows", Encoding.UTF8.GetBytes(lines.ToString()));
            return names;
        }

        /// <summary>
        /// Writes the shapes that body and parts hold at the moment. It takes the default clip out
        /// of the list it is given, so a caller who still needs the list must pass a copy.
        /// </summary>
        void WriteBody(string to, Sheet sheet, Skeleton skeleton, Sculptor sculptor, float size, List<string> clips)
        {
            var writer = new ModelWriter(name, size);
            if (sheet.Text("tag") is { } tag)
                ModelWriter.Tag(writer.Top, tag);
            // How broad it is for others, and where things belong on it.
            ModelWriter.With(writer.Top, nameof(NavAgent),
                (nameof(NavAgent.Radius), Text(sheet.Number("radius", 0.5f) * size)),
                (nameof(NavAgent.Height), Text(skeleton.Height * size)));
            ModelWriter.With(writer.Top, nameof(ObjectDummyList));
            foreach (var node in components)
                AddComponent(writer.Top, node);
            // A hero has one more node, Player, between the top and the pose.
            var pose = writer.Add(isHero ? writer.Add(writer.Top, "Player") : writer.Top, $"{Prefix}_T_Pose");
            writer.AddSkeleton(pose, skeleton);
            // A hero's clips are loaded when they are wanted, but for the one that gives them their names.
            var usual = $"{Prefix}_{sheet.Text("default") ?? "NIDL"}";
            // Removing the default clip shows that it exists, and keeps it from being listed twice
            // when it is put first: from A_RUN and A_NIDL, a monster holds A_NIDL, A_RUN and a
            // hero only A_NIDL.
            if (!clips.Remove(usual))
                throw sheet.Node.Error($"{name} has no clip {usual}");
            var held = isHero ? [usual] : clips.Prepend(usual);
            ModelWriter.With(pose, nameof(ClipPlayer),
                (nameof(ClipPlayer.Clips), string.Join(", ", held.Select(c => ClipFolder + c))));

            var meshes = writer.Add(pose, "MeshRoot");
            if (!body.IsEmpty)
                writer.AddSkinned(meshes, "Body", body.Finish(), skeleton);
            foreach (var (part, sculpture) in parts)
                writer.AddSkinned(meshes, part, sculpture.Finish(), skeleton);
            // Points without a bone hang on the pose as they are. For the others, the place is
            // turned back into the frame of the bone: half a unit above a bone that is turned by
            // 90° about Z becomes (0.5, 0, 0). The turn is passed on unchanged.
            foreach (var (point, on, place, turn, carried) in skeleton.Points)
            {
                var node = on == null ? writer.Add(pose, point, place, turn)
                    : writer.Add(writer.NodeOf(on), point,
                        Vector3.Transform(place - on.Place, Quaternion.Conjugate(on.Turn)), turn);
                foreach (var part in carried)
                    AddComponent(node, part);
            }
            // Only a weapon with a hand and worn="true" is part of the body's model: hand="1" puts
            // it on the bone Prop1. It is sculpted with the given sculptor, so a simple body holds
            // a simple weapon.
            foreach (var weapon in weapons)
                if (weapon["hand"] is { } hand && weapon["worn"] == "true")
                    writer.AddStill(writer.NodeOf(skeleton.Find(weapon, "Prop" + hand)), weapon["name"]!,
                        Sculpt(weapon, sculptor));
            piece.Write(to + ".glb", writer.Finish());
        }

        /// <summary>
        /// The setting "is" names the component, and the others are handed on as its values.
        /// </summary>
        static void AddComponent(SharpGLTF.Schema2.Node to, Node with) =>
            ModelWriter.With(to, with["is"] ?? throw with.Error("With needs is=\"COMPONENT\""),
                [.. with.Settings.Where(s => s.Name != "is").Select(s => (s.Name, s.Value))]);

        void WriteOutfit(Node node, Skeleton skeleton, Sculptor sculptor, float size)
        {
            var sheet = new Sheet(node);
            var outfit = sheet.Needed("name");
            sheet.End();
            var own = new SortedDictionary<string, Sculpture>(StringComparer.Ordinal);
            foreach (var part in node.Children)
                AddPart(part, sculptor, own);
            WriteOutfit(outfit, own, skeleton, size);
        }

        /// <summary>
        /// An outfit has the whole skeleton of its body, which its meshes are skinned to, but no
        /// clips and no components.
        /// </summary>
        void WriteOutfit(string outfit, IEnumerable<KeyValuePair<string, Sculpture>> meshes, Skeleton skeleton, float size)
        {
            var writer = new ModelWriter(outfit, size);
            writer.AddSkeleton(writer.Top, skeleton);
            foreach (var (part, sculpture) in meshes)
                writer.AddSkinned(writer.Top, part, sculpture.Finish(), skeleton);
            piece.Write($"{Heroes}{outfit}.glb", writer.Finish());
        }

        /// <summary>What a hero wears by itself is an outfit, too, to change back into: its ARMOR_01 is NAME_ARMOR_1.</summary>
        void WriteOwnClothes(Skeleton skeleton, float size)
        {
            // Each such part becomes an outfit alone. WriteBody has already called Finish on these
            // sculptures, so Finish must be repeatable.
            foreach (var part in parts)
                if (part.Key.EndsWith("_01", StringComparison.Ordinal))
                    WriteOutfit($"{name}_{part.Key[..^3]}_1", [part], skeleton, size);
        }

        void WriteWeapon(Node node, Sculptor sculptor, float size)
        {
            var sheet = new Sheet(node);
            var weapon = sheet.Needed("name");
            // Hand and worn are named here because WriteBody reads them, straight from the node.
            sheet.End("hand", "worn");
            var writer = new ModelWriter(weapon, size);
            // Each weapon also gets a model of its own, whether the body wears it or not.
            writer.AddStill(writer.Top, weapon, Sculpt(node, sculptor));
            piece.Write($"{Heroes}{weapon}.glb", writer.Finish());
        }

        static Mesh Sculpt(Node node, Sculptor sculptor)
        {
            var made = new Sculpture();
            foreach (var shape in node.Children)
                sculptor.Add(shape, made);
            return made.Finish();
        }

        /// <summary>
        /// At most three decimals, with a point in any culture: 0.5 stays 0.5, and 1.23456 becomes
        /// 1.235.
        /// </summary>
        static string Text(float number) => number.ToString("0.###", CultureInfo.InvariantCulture);

        // ---- What bodies share

        Node Read(string file)
        {
            var full = Content.FindFile(file);
            if (full == null)
            {
                var ending = Path.GetExtension(file);
                var others = Shared(ending).Select(n => $"{Folder}{n}{ending}");
                throw new Place(path + ".body", 1).Error($"there is no {file}{Nearest.Hint(file, others)}");
            }
            piece.Inputs.Add(full);
            return Node.Read(full, file);
        }

        /// <summary>
        /// Gives null for an unknown part, where Read would throw, and so leaves the answer to the
        /// Expander.
        /// </summary>
        Node? FindPart(string part) =>
            Content.FindFile($"{Folder}{part}.part") != null ? Read($"{Folder}{part}.part") : null;

        static IEnumerable<string> PartNames() => Shared(".part");

        /// <summary>
        /// Content folders without a Body folder are passed over, as listing them would throw.
        /// Subfolders aren't searched, and a name that stands in two content folders comes twice.
        /// </summary>
        static IEnumerable<string> Shared(string ending) =>
            from folder in Content.Folders
            let bodies = Path.Combine(folder, Folder)
            where Directory.Exists(bodies)
            from file in Directory.EnumerateFiles(bodies, "*" + ending)
            select Path.GetFileNameWithoutExtension(file);
    }
}
