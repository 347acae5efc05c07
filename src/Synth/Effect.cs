namespace Synth;

/// <summary>A short sound. All are made equally loud, so that only <see cref="Gain"/> tells them apart.</summary>
public sealed class Effect
{
    /// <summary>Decibels above the others, or below them.</summary>
    public float Gain;

    /// <summary>How much comes back from the walls, from 0 to 1.</summary>
    public float Room;

    /// <summary>For how many seconds the walls throw it back.</summary>
    public float Echo = 0.6f;

    /// <summary>
    /// How many versions there are, each a little higher or lower. What is heard often needs several.
    /// </summary>
    public int Takes = 1;

    internal List<Play> Plays { get; } = [];

    internal Piece Make(int take)
    {
        var chance = new Random(take);
        var piece = new Piece();
        var shift = Takes == 1 ? 0 : (take - 1f) / (Takes - 1) * 2 - 1;
        foreach (var play in Plays)
        {
            var chords = play.Chords();
            var length = play.Hold > 0 ? play.Every : play.Fade;
            for (var i = 0; i < chords.Count; i++)
                foreach (var note in chords[i])
                    Voice.Play(piece, play, note + shift * 0.7f, play.At + i * play.Every, length, 1, chance);
            if (chords.Count == 0)
            {
                var tone = play.Copy();
                var by = MathF.Pow(2, shift * 1.2f / 12);
                tone.Pitch = new(play.Pitch.From * by, play.Pitch.To * by);
                Voice.Play(piece, tone, float.NaN, play.At, play.Fade, 1, chance);
            }
        }
        Synth.Room.Add(piece, Room, Echo);
        piece.Trim();
        Loudness.Even(piece, -16 + Gain);
        return piece;
    }
}
