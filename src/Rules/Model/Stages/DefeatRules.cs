using Rules.Tables;

namespace Rules.Model;

/// <summary>What falling costs and brings, for the screen and the server alike.</summary>
public static class DefeatRules
{
    /// <summary>In cash.</summary>
    public const int RebirthPrice = 100;

    /// <summary>Each hero gets it once, after the first lost battle.</summary>
    public const int FirstFailCash = 100;

    /// <summary>How often a hero may rise again in one battle.</summary>
    public static int RebirthsIn(ContentType content) =>
        content is ContentType.SCENARIO or ContentType.ZARN or ContentType.RAID or ContentType.DAILY ? 1 : 0;
}
