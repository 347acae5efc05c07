using Engine.Assets.Templates;

namespace Tools.Compile;

/// <summary>Object trees. The game reads the text itself, but only gets one in which it finds no mistake.</summary>
sealed class TreeCompiler : ICompiler
{
    /// <summary>They name assets that the others make.</summary>
    public int Order => 100;

    /// <summary>The classes whose fields the trees fill.</summary>
    public IEnumerable<string> Code => ["src/Base", "src/Engine", "src/Rules", "src/Game"];

    public string? PieceOf(string source) => source.EndsWith(".xml", StringComparison.Ordinal) ? source : null;

    public void Compile(Piece piece)
    {
        var tree = new StrictTemplate(piece.Name[..^".xml".Length]);
        piece.Mistakes.AddRange(tree.Mistakes);
        piece.Inputs.UnionWith(tree.Files);
        piece.Write(piece.Name, piece.Read(piece.Name));
    }
}
