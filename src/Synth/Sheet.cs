/*
 * Reads a sound file into a list of named factories, each of which makes its Piece only when
 * called. Read walks the top elements in order: Use and Tone fill the dictionary of tones, Sound
 * and Music become recordings. Fill sets an object's members from the attributes of its node, and
 * ReadPlay first lays a named tone beneath them. Names of tones are looked up at once, so a tone
 * has to stand above whatever uses it.
 */
using Engine.Assets.Templates;

namespace Synth;

/// <summary>
/// A file of sounds and music. Each element says what sounds, and its attributes are the fields of a class here.
/// </summary>
public sealed class Sheet
{
    public const string Ending = ".sound";

    readonly Dictionary<string, Tone> tones = [];

    /// <summary>What the file describes, ready to be made, by name.</summary>
    public List<(string Name, Func<Piece> Make)> Recordings { get; } = [];

    /// <param name="path">Below content/, with its ending.</param>
    /// <param name="find">Answers the full path of such a file; null if there is none.</param>
    public static Sheet Read(string path, Func<string, string?> find)
    {
        // Has to come before the first Fill: fields such as Pitch and Low are of type Sweep, and
        // Values.Read must know how to read one.
        Values.Register(Sweep.Read);
        var sheet = new Sheet();
        foreach (var node in Node.Read(find(path)!, path).Children)
            switch (node.Tag)
            {
                case "Use":
                    var used = (node["tones"] ?? throw node.Error("Use needs tones=\"FILE\"")) + Ending;
                    if (find(used) == null)
                        throw node.Error($"there is no {used}");
                    // Only the tones are taken over; the recordings of the used file are dropped.
                    // Tones that it got through its own Use come along. Where a name is there
                    // already, the later tone replaces the earlier one.
                    foreach (var (name, tone) in Read(used, find).tones)
                        sheet.tones[name] = tone;
                    break;
                case "Tone":
                    sheet.tones[NameOf(node)] = sheet.Fill(new Tone(), node);
                    break;
                case "Sound":
                    sheet.Add(node, sheet.Fill(new Effect(), node));
                    break;
                case "Music":
                    sheet.Add(node, sheet.Fill(new Music(), node));
                    break;
                default:
                    throw Unknown(node, "Use", "Tone", "Sound", "Music");
            }
        return sheet;
    }

    void Add(Node node, Effect effect)
    {
        foreach (var play in node.Children)
            effect.Plays.Add(play.Tag == "Play" ? ReadPlay(play, new Play()) : throw Unknown(play, "Play"));
        // A "hit" with three takes is recorded as hit~1, hit~2 and hit~3; with a single take it is
        // plain hit.
        for (var take = 1; take <= effect.Takes; take++)
        {
            // A for loop has one variable for all its rounds, and the lambda runs only later.
            // Without this copy, each of three takes would call Make(4).
            var number = take;
            Add(node, effect.Takes == 1 ? NameOf(node) : $"{NameOf(node)}~{take}", () => effect.Make(number));
        }
    }

    void Add(Node node, string name, Func<Piece> make)
    {
        if (Recordings.Exists(r => r.Name == name))
            throw node.Error($"there is a {NameOf(node)} already");
        Recordings.Add((name, make));
    }

    void Add(Node node, Music music)
    {
        foreach (var child in node.Children)
        {
            var section = child.Tag == "Section" ? Fill(new Section(), child) : throw Unknown(child, "Section");
            // The list is copied but its Part objects are shared, so parts added below don't turn
            // up in the model. This section is stored only after the lookup, hence Like finds just
            // those above it.
            if (music.Sections.TryGetValue(section.Like, out var model))
                section.Parts.AddRange(model.Parts);
            else if (section.Like != "")
                throw child.Error($"there is no section {section.Like} before this one");
            foreach (var part in child.Children)
                section.Parts.Add(part.Tag == "Part" ? ReadPlay(part, new Part()) : throw Unknown(part, "Part"));
            music.Sections[NameOf(child)] = section;
        }
        Guard(node, music.Check);
        Add(node, NameOf(node), music.Make);
    }

    T ReadPlay<T>(Node node, T play) where T : Tone
    {
        if (node.Find("tone") is { } named)
        {
            if (!tones.TryGetValue(named.Value, out var tone))
                throw named.Place.Error($"there is no tone {named.Value}{Nearest.Hint(named.Value, tones.Keys)}");
            // Comes before Fill so that the element's own attributes win: over a tone with a Fade
            // of 0.5, fade="0.2" gives 0.2, and without it 0.5 stays.
            foreach (var member in Member.All(typeof(Tone)).Values)
                member.Set(play, member.Get(tone));
        }
        return Fill(play, node);
    }

    T Fill<T>(T target, Node node) where T : notnull
    {
        var members = Member.All(target.GetType());
        foreach (var (name, value, place) in node.Settings)
        {
            if (name is "name" or "tone")
                continue;
            if (!members.TryGetValue(Capital(name), out var member))
            {
                var known = members.Keys.Select(key => char.ToLowerInvariant(key[0]) + key[1..]);
                throw place.Error($"{node.Tag} has no {name}{Nearest.Hint(name, known)}");
            }
            try
            {
                var written = member.Type.IsEnum ? Capital(value) : value;
                member.Set(target, Values.Read(member.Type, written, Theme.None));
            }
            catch (FormatException e)
            {
                throw place.Error($"{name}: {e.Message}");
            }
        }
        // The result is thrown away. Chords reads all its notes at once, so a FormatException
        // turns up here, with a place in the file, and not when the sound is made.
        if (target is Play play)
            Guard(node, () => play.Chords());
        return target;
    }

    /// <summary>Content writes small letters where the fields and values of classes begin with a capital.</summary>
    static string Capital(string name) => name == "" ? "" : char.ToUpperInvariant(name[0]) + name[1..];

    static void Guard(Node node, Action check)
    {
        try
        {
            check();
        }
        catch (FormatException e)
        {
            throw node.Error(e.Message);
        }
    }

    static string NameOf(Node node) => node["name"] ?? throw node.Error($"a {node.Tag} needs a name");

    static ContentException Unknown(Node node, params string[] known) =>
        node.Error($"{node.Tag} has no place here{Nearest.Hint(node.Tag, known)}");
}
