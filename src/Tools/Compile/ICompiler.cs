namespace Tools.Compile;

/// <summary>
/// Turns sources of one kind into what the game loads. Every class here that implements it is found by itself. What it
/// makes keeps the path of its source, but for the ending.
/// </summary>
interface ICompiler
{
    /// <summary>Later ones find what earlier ones have made, through the engine's Content.</summary>
    int Order => 0;

    /// <summary>
    /// The folders of the code that decides what comes out: by itself, the one that this class stands in. When a file there
    /// changes, everything of this kind is compiled again.
    /// </summary>
    IEnumerable<string> Code => ["src/" + GetType().Namespace!.Replace('.', '/')];

    /// <summary>
    /// The piece of work that a source belongs to, or null if it is of another kind. Most are a piece of their own and
    /// answer their path; those that answer the same name are compiled together.
    /// </summary>
    string? PieceOf(string source);

    /// <summary>
    /// Reads the sources of a piece and writes what they become. Mistakes are thrown, or added if there are several.
    /// </summary>
    void Compile(Piece piece);
}
