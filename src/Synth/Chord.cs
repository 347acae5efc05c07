namespace Synth;

/// <summary>A chord by its name: its tones as halftones above C, the bass apart.</summary>
sealed record Chord(int Bass, int[] Tones)
{
    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["add9"] = [0, 2, 4, 7], ["madd9"] = [0, 2, 3, 7], ["dim"] = [0, 3, 6], ["5"] = [0, 7],
    };

    public static Chord Read(string name)
    {
        var slash = name.IndexOf('/');
        var upper = slash < 0 ? name : name[..slash];
        var root = upper is [_, '#' or 'b', ..] ? 2 : 1;
        if (upper == "" || !kinds.TryGetValue(upper[root..], out var kind))
            throw new FormatException($"\"{name}\" is no chord; write one like Am, F#m7, Gsus4 or C/E");
        var at = Notes.Read(upper[..root] + "0");
        return new((slash < 0 ? at : Notes.Read(name[(slash + 1)..] + "0")) % 12, [.. kind.Select(tone => (at + tone) % 12).Order()]);
    }

    /// <summary>The tone of that number (from 1), counted upwards from a note.</summary>
    public int Tone(int number, int from)
    {
        for (var note = from; ; note++)
            if (Tones.Contains(note % 12) && --number == 0)
                return note;
    }

    public int BassFrom(int from) => from + (Bass - from % 12 + 12) % 12;
}
