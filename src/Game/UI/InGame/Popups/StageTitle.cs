using Game.Model;
using Rules.Tables;
using static Rules.Tables.TemplateExtension;

namespace Game.UI.InGame;

/// <summary>How a stage of any kind is called.</summary>
static class StageTitle
{
    const uint DailyLevels = 200020091, Reversed = 145220101;

    /// <summary>"" for what is no stage.</summary>
    public static string Of(ContentType content, uint id) => content switch
    {
        ContentType.ZARN => Of(Tables.Zarn, id, ZarnTitle),
        ContentType.RAID => Of(Tables.RaidTemplate, id,
            raid => $"{GetText(raid.m_uTitleStringTIDRef)} {GetText(raid.m_uNameStringTIDRef)}"),
        ContentType.DAILY => Of(Tables.DailyInvasion, id,
            day => GetTextFormat(day.m_uIngameTitleStringTIDRef, GetText(DailyLevels + (uint)day.m_iLevel))),
        ContentType.INFINITE_TOWER => Of(Tables.InfiniteTower, id, TowerTitle),
        ContentType.REVERSE_STORY => Of(Tables.ReverseStory, id,
            stage => $"{GetText(stage.m_uChapterStringTIDRef)} {GetText(Reversed)}"),
        ContentType.SCENARIO => Of(Tables.Scenario, id, stage => GetText(stage.m_uStageNameStringTIDRef)),
        _ => "",
    };

    static string Of<T>(BaseStandardTemplate<T> table, uint id, Func<T, string> title) where T : BaseStandardContext, new() =>
        table.Contains(id) ? title(table.FindContext(id)!) : "";

    static string ZarnTitle(ZarnInfo stage)
    {
        var words = stage.m_eModeType == ModeType.ZARN_HELL ? Texts.HellStage : Texts.ZarnStage;
        var number = GetTextFormat(words, GameData.GetZarnLevelText(stage.m_eZarnLevel), stage.m_iLevel);
        return $"[{GetText(stage.m_uTitleStringTIDRef)}]\n{number}";
    }

    static string TowerTitle(InfiniteTowerInfo floor)
    {
        var words = floor.m_eInfiniteTowerSubType == InfiniteTowerSubType.SPECIAL ? Texts.SpecialFloor : Texts.Floor;
        return $"{GetText(Texts.EndlessTowers)} {GetTextFormat(words, floor.m_iFloorString)}";
    }
}
