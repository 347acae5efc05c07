using Tools.Compile.Tables;

namespace Tools.Compile;

/// <summary>Files of ordinary kinds, which the game reads as they are.</summary>
sealed class CopyCompiler : ICompiler
{
    static readonly string[] endings = [".png", ".glb", ".ogg", ".wav", ".txt", ".json", ".glsl", ".material", ".clip"];

    public IEnumerable<string> Code => [];

    public string? PieceOf(string source) =>
        endings.Contains(Path.GetExtension(source)) && !TableCompiler.Takes(source) ? source : null;

    public void Compile(Piece piece) => piece.Write(piece.Name, piece.Read(piece.Name));
}
