using Rules.Failures;
using Rules.Tables;

namespace Rules.Model;

/// <summary>Words that many screens share.</summary>
partial class GameSession
{
    public static string GetZarnLevelText(ZarnLevel level) => LevelText(level, 251010002);

    public static string GetRaidlevelText(ZarnLevel level) => LevelText(level, 252000001);

    /// <param name="before">The text before that of the first level.</param>
    static string LevelText(ZarnLevel level, uint before) => level switch
    {
        ZarnLevel.NONE => "",
        >= ZarnLevel.NORMAL and <= ZarnLevel.MASTER => TemplateExtension.GetText(before + (uint)level),
        _ => throw new ClientException.InvalidConsantValue(typeof(ZarnLevel), (int)level),
    };

    public static string GetWeekdayText(DayType day) => TemplateExtension.GetText(day switch
    {
        DayType.NONE => 207020019,
        >= DayType.MONDAY and <= DayType.SUNDAY => 253010005 + (uint)day,
        DayType.ALLDAY => 253010026,
        _ => throw new ClientException.InvalidConsantValue(typeof(DayType), (int)day),
    });

    public static DayType GetToday(DayOfWeek today) => today == DayOfWeek.Sunday ? DayType.SUNDAY : (DayType)today;
}
