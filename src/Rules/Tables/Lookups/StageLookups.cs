/*
 * Finds stages of the story, daily dungeons, raids, the world boss, the reverse story and the
 * towers. The methods filter the rows of one table by mode, chapter, day, group or tower. Where a
 * list has to follow the order of play it is sorted by id, so ids must rise with the stages; other
 * lists keep the order of the table. Single lookups give null when nothing fits, and most list
 * lookups give an empty list.
 */
using Rules.Model;

namespace Rules.Tables;

public static partial class TemplateExtension
{
    // ---- Story

    public static int FindScenarioMaxCount(this ScenarioTemplate template, ModeType mode) =>
        template.Collection.Values.Count(stage => stage.m_eModeType == mode);

    /// <summary>
    /// The first stage is the one with the lowest id, whatever its place in the table. A mode
    /// without stages gives 0 as its lowest id, so Contains is needed to turn down a stage id of 0
    /// that has no row.
    /// </summary>
    public static bool IsFirstSceneOfMode(this ScenarioTemplate template, ModeType mode, uint stageID) =>
        IdsOfMode(template, mode).DefaultIfEmpty().Min() == stageID && template.Contains(stageID);

    /// <summary>
    /// The same test with the highest id: for stages 5, 6 and 7 of a mode only 7 passes.
    /// </summary>
    public static bool IsLastSceneOfMode(this ScenarioTemplate template, ModeType mode, uint stageID) =>
        IdsOfMode(template, mode).DefaultIfEmpty().Max() == stageID && template.Contains(stageID);

    /// <summary>
    /// Runs lazily, so each question about the first or last stage scans the table again.
    /// </summary>
    static IEnumerable<uint> IdsOfMode(ScenarioTemplate template, ModeType mode) =>
        from stage in template.Collection.Values where stage.m_eModeType == mode select stage.m_uID;

    public static WorldMapInfo? FindByChapter(this WorldMapTemplate template, ChapterSequence chapter) =>
        template.Collection.Values.FirstOrDefault(map => map.m_eChapter == chapter);

    // ---- Dungeons of the day

    public static List<DailyInvasionInfo> GetDayDailyDungeonList(this DailyInvasionTemplate template, DayOfWeek day) =>
        [.. template.Collection.Values.Where(stage => stage.m_eSortingType == GameSession.GetToday(day))];

    /// <summary>
    /// Compares m_eDayType directly, while GetDayDailyDungeonList turns a DayOfWeek into today's
    /// value and compares m_eSortingType. The two read different columns and can't stand in for
    /// each other.
    /// </summary>
    public static List<DailyInvasionInfo> GetAvailableDailyDungeonList(this DailyInvasionTemplate template, DayType day) =>
        [.. template.Collection.Values.Where(stage => stage.m_eDayType == day)];

    // ---- Raids and the world boss

    public static RaidInfo? GetRaidInfoByGroupId(this RaidTemplate template, uint groupID, RaidLevel level) =>
        template.Collection.Values.FirstOrDefault(raid => raid.m_uGroupID == groupID && raid.m_eRaidLevel == level);

    public static List<RaidMissionInfo> GetRaidMissionGroup(this RaidMissionTemplate template, uint groupID) =>
        [.. template.Collection.Values.Where(mission => mission.m_uGroupID == groupID)];

    /// <summary>None, not an empty list, for a boss that there isn't.</summary>
    public static List<WorldBossInfo>? GetWorldBossInfoList(this WorldBossTemplate template, WorldBossType type) =>
        template.Collection.Values.Where(boss => boss.m_eWorldBossType == type).ToList() is { Count: > 0 } bosses
            ? bosses
            : null;

    /// <summary>
    /// Only the first row of the group is returned, even if several share it.
    /// </summary>
    public static WorldBossRewardInfo? GetWorldBossPhaseReward(this WorldBossRewardTemplate template, uint groupID) =>
        template.Collection.Values.FirstOrDefault(reward => reward.m_uGroupID == groupID);

    // ---- Reverse story

    public static List<ReverseStoryInfo> GetReverseChapterList(this ReverseStoryTemplate template, ChapterSequence chapter) =>
        [.. template.Collection.Values.Where(stage => stage.m_eChapter == chapter).OrderBy(stage => stage.m_uID)];

    /// <summary>For each chapter, the stage that opens first.</summary>
    public static List<ReverseStoryInfo> GetReverseCategoryInfo(this ReverseStoryTemplate template)
    {
        // Keeps chapters in the order in which they are first met; a better stage replaces the
        // value but not the chapter's place.
        var first = new OrderedDictionary<ChapterSequence, ReverseStoryInfo>();
        // Keeps the lowest m_uOpenStageID. Values of 30, 10 and 20 keep 30, replace it by 10 and
        // pass over 20. On a tie the earlier row stays.
        foreach (var stage in template.Collection.Values)
            if (!first.TryGetValue(stage.m_eChapter, out var kept) || stage.m_uOpenStageID < kept.m_uOpenStageID)
                first[stage.m_eChapter] = stage;
        return [.. first.Values];
    }

    public static List<ReverseStoryMissionInfo> GetReverseMissionList(this ReverseStoryMissionTemplate template, uint groupID) =>
        [.. template.Collection.Values
            .Where(mission => mission.m_uGroupID == groupID)
            .OrderBy(mission => mission.m_uID)];

    // ---- Towers

    public static List<InfiniteTowerInfo> GetInfiniteInfoList(this InfiniteTowerTemplate template, InfiniteTowerMainType tower) =>
        [.. template.Collection.Values
            .Where(floor => floor.m_eInfiniteTowerMainType == tower)
            .OrderBy(floor => floor.m_uID)];

    /// <summary>The floor that opens when this one of the tower is cleared.</summary>
    public static InfiniteTowerInfo? GetInfiniteTowerInfo(
        this InfiniteTowerTemplate template, InfiniteTowerMainType tower, uint floorID) =>
        template.GetInfiniteInfoList(tower).FindLast(floor => floor.m_uOpenInfiniteTowerTIDRef == floorID);

    /// <summary>
    /// Looks through all towers and takes the last match in table order, where GetInfiniteTowerInfo
    /// keeps to one tower and takes the match with the highest id.
    /// </summary>
    public static InfiniteTowerInfo? GetInfiniteTowerStageInfo(this InfiniteTowerTemplate template, uint floorID) =>
        template.Collection.Values.LastOrDefault(floor => floor.m_uOpenInfiniteTowerTIDRef == floorID);
}
