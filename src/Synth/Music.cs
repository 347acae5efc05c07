namespace Synth;

/// <summary>A piece that goes round: what still sounds at its end sounds into its beginning.</summary>
public sealed class Music
{
    /// <summary>Beats a minute.</summary>
    public float Tempo = 100;

    /// <summary>Beats in a bar.</summary>
    public int Beats = 4;

    /// <summary>The sections as they follow each other; as they are written, if it is not given.</summary>
    public string Order = "";

    /// <inheritdoc cref="Effect.Room"/>
    public float Room = 0.25f;

    /// <inheritdoc cref="Effect.Echo"/>
    public float Echo = 2;

    /// <inheritdoc cref="Effect.Gain"/>
    public float Gain;

    internal Dictionary<string, Section> Sections { get; } = [];

    IEnumerable<Section> Sequence() => Order == "" ? Sections.Values : Order.Split(' ').Select(Find);

    Section Find(string name) =>
        Sections.GetValueOrDefault(name) ?? throw new FormatException($"there is no section {name}");

    internal void Check() => Play((_, _, _, _, _) => { });

    internal Piece Make()
    {
        // Each part is made by itself, all at once.
        var notes = new List<(Part Part, float Note, float At, float Length, float Loudness)>();
        Play((part, note, at, length, loudness) => notes.Add((part, note, at, length, loudness)));
        var pieces = notes.GroupBy(n => n.Part).AsParallel().AsOrdered().Select((played, number) =>
        {
            var piece = new Piece((int)(Seconds() * Piece.Rate));
            var chance = new Random(number);
            foreach (var (part, note, at, length, loudness) in played)
            {
                // Nobody plays like a machine.
                var late = chance.NextSingle() * 0.012f;
                var strength = 0.9f + chance.NextSingle() * 0.15f;
                Voice.Play(piece, part, note, at + late, length, loudness * strength, chance);
            }
            Loudness.Balance(piece, played.Key.Gain - 20, longest: 0.4f, deep: 50);
            return piece;
        }).ToList();
        var whole = new Piece();
        pieces.ForEach(piece => whole.Add(piece));
        Synth.Room.Add(whole, Room, Echo);
        whole.Fold((int)(Seconds() * Piece.Rate));
        Loudness.Even(whole, -22 + Gain, longest: 3);
        return whole;
    }

    float Seconds() => Sequence().Sum(s => s.Chords.Split(' ').Length) * Beats * 60 / Tempo;

    /// <summary>Goes through all notes: their part, pitch, beginning and length in seconds, and loudness.</summary>
    void Play(Action<Part, float, float, float, float> note)
    {
        var beat = 60 / Tempo;
        var start = 0f;
        foreach (var section in Sequence())
        {
            var chords = section.Chords.Split(' ').Select(Chord.Read).ToArray();
            var beats = chords.Length * Beats;
            foreach (var part in section.Parts)
            {
                var signs = part.Notes.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                    .Where(sign => sign != "|").ToArray();
                if (signs.Length == 0)
                    throw new FormatException("a part without notes");
                var count = (int)MathF.Round(beats / part.Step);
                for (var i = 0; i < count; i++)
                {
                    var sign = signs[i % signs.Length];
                    if (sign is "." or "-")
                        continue;
                    var held = 1;
                    while (i + held < count && signs[(i + held) % signs.Length] == "-")
                        held++;
                    var loudness = sign[^1] switch { '!' => 1.3f, '?' => 0.6f, _ => 1 };
                    var chord = chords[(int)(i * part.Step / Beats)];
                    var at = start + i * part.Step * beat;
                    foreach (var name in sign.TrimEnd('!', '?').Split('+'))
                    {
                        var pitch = Pitch(name, chord, Notes.Read(part.From));
                        note(part, pitch, at, held * part.Step * beat, loudness);
                        at += part.Strum;
                    }
                }
            }
            start += beats * beat;
        }
    }

    /// <summary>The pitch that a sign stands for; NaN for "x", the tone's own.</summary>
    static float Pitch(string name, Chord chord, int from) => name switch
    {
        "R" => chord.BassFrom(from),
        "x" => float.NaN,
        _ when int.TryParse(name, out var number) && number > 0 => chord.Tone(number, from),
        _ => Notes.Read(name),
    };
}
