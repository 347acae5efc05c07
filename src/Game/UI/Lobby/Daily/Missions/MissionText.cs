/*
 * Puts a mission's own values into its texts. ComposeStringFromTemplate finds each digit in
 * braces, and Fill gives the words for it from the mission or from the tables.
 */
using System.Text.RegularExpressions;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>The words of missions, which can name their goal and what it is about.</summary>
static partial class MissionText
{
    /// <summary>
    /// One digit only: {3} is replaced, while {10} stays as it is.
    /// </summary>
    [GeneratedRegex(@"\{(\d)\}")]
    private static partial Regex Placeholder();

    public static string ComposeStringFromTemplate(IMissionEntity mission, uint uStringID) =>
        Placeholder().Replace(TemplateExtension.GetText(uStringID), place => Fill(mission, place.Groups[1].Value[0] - '0'));

    /// <summary>
    /// Only an achievement has a reference, so a quest fills {0} and leaves the other places empty.
    /// The same reference is looked up in another table for different places, so a text may use
    /// only those that fit what its achievement refers to.
    /// </summary>
    static string Fill(IMissionEntity mission, int place) => (place, (mission as Achieve)?.AchieveInfo.m_uReferenceTIDRef) switch
    {
        (0, _) => CommonUtil.Amount(mission.MaxValue),
        (1, { } id) => $"{id}",
        (2, { } id) => TemplateExtension.GetText(Tables.Zarn.FindContext(id, true)!.m_uTitleStringTIDRef),
        (3, { } id) => $"{Tables.Zarn.FindContext(id, true)!.m_iLevel}",
        (4, { } id) =>
            GameData.GetRaidlevelText((ZarnLevel)Tables.RaidTemplate.FindContext(id, true)!.m_eRaidLevel),
        (5, { } id) => GameData.GetWeekdayText(Tables.DailyInvasion.FindContext(id, true)!.m_eDayType),
        (6, { } id) => CommonUtil.GetGradeText(Tables.ItemRune.FindContext(id, true)!.m_eGrade),
        (7, { } id) =>
            TemplateExtension.GetText(Tables.ItemRune.FindContext(id, true)!.m_uNameStringTIDRef),
        (8, { } id) =>
            TemplateExtension.GetText(Tables.FollowerBase.FindContext(id, true)!.m_uNameStringTIDRef),
        _ => "",
    };
}
