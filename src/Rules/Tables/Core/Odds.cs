namespace Rules.Tables;

public static class Odds
{
    /// <summary>Chances in tables are whole numbers; this one always comes.</summary>
    public const int Certain = 100_000;
}
