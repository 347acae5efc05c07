using Rules.Tables;

namespace Rules.Model;

/// <summary>How the screens show a stat: as an amount, as points of a rating, or as a percentage.</summary>
static class StatText
{
    public static readonly int Count = Enum.GetValues<StatusType>().Length;

    public static string Of(StatusType stat, float value) => stat switch
    {
        StatusType.ATK or StatusType.HP or StatusType.DEF => $"{value:n0}",
        StatusType.Critical or StatusType.DefensePierce or StatusType.ResistCritical or StatusType.ResistPenetratePer =>
            $"{value * 1200 / 0.01f:n0}",
        StatusType.WhenHitAddHP => $"{MathF.Round(value):n0}",
        _ => $"{value * 100:f1}%",
    };
}
