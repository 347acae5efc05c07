using Synth;

namespace Tools.Compile.Sounds;

/// <summary>Sounds and music from their descriptions. A file "UI.sound" becomes a folder "UI" of recordings.</summary>
sealed class SoundCompiler : ICompiler
{
    public IEnumerable<string> Code => ["src/Synth"];

    public string? PieceOf(string source) => source.EndsWith(Sheet.Ending, StringComparison.Ordinal) ? source : null;

    public void Compile(Piece piece)
    {
        var folder = piece.Name[..^Sheet.Ending.Length];
        var made = Sheet.Read(piece.Name, piece.Find).Recordings.AsParallel().AsOrdered()
            .Select(recording => (recording.Name, File: WaveFile.Write(recording.Make())));
        foreach (var (name, file) in made)
            piece.Write($"{folder}/{name}.wav", file);
    }
}
