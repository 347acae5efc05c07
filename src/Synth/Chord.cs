namespace Synth;

/// <summary>A chord by its name: its tones as halftones above C, the bass apart.</summary>
sealed record Chord(int Bass, int[] Tones)
{
    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["dim"] = [0, 3, 6], ["5"] = [0, 7],
        ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["add9"] = [0, 2, 4, 7], ["madd9"] = [0, 2, 3, 7],
    };

    public static Chord Read(string name)
    {
        var slash = name.IndexOf('/');
        var upper = slash < 0 ? name : name[..slash];
        var length = upper is [_, '#' or 'b', ..] ? 2 : 1;
        if (upper == "" || !kinds.TryGetValue(upper[length..], out var kind))
            throw new FormatException($"\"{name}\" is no chord; write one like Am, F#m7, Gsus4 or C/E");
        var root = ReadTone(upper[..length]);
        var bass = slash < 0 ? root : ReadTone(name[(slash + 1)..]);
        return new(bass, [.. kind.Select(tone => (root + tone) % 12)]);
    }

    /// <summary>
    /// Halftones above C of a tone such as "F#". Cb lies below C, and so is looked for an octave higher.
    /// </summary>
    static int ReadTone(string name) => Notes.Read(name + "1") % 12;

    /// <summary>The tone of that number (from 1), counted upwards from a note.</summary>
    public int Tone(int number, int from)
    {
        for (var note = from; ; note++)
            if (Tones.Contains(note % 12) && --number == 0)
                return note;
    }

    /// <summary>The bass, as the first such tone upwards from a note.</summary>
    public int BassFrom(int from) => from + (Bass - from % 12 + 12) % 12;
}
