namespace Rules.Tables;

/// <summary>How much a purse holds at most.</summary>
public static partial class TemplateExtension
{
    public const int MostHonor = 500, MostGold = 999_999_999, MostCash = 99_999_999, MostMileage = 9_999_999;

    /// <summary>What no purchase may bring a purse to; none for those that hold anything.</summary>
    public static int? CeilingOf(MoneyType type) => type switch
    {
        MoneyType.HONOR_POINT => MostHonor,
        MoneyType.GOLD => MostGold,
        MoneyType.CASH => MostCash,
        MoneyType.MILEAGE => MostMileage,
        _ => null,
    };
}
