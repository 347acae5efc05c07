/*
 * Turns rows of six tables into one common record, so that fights of any mode can be played and
 * judged alike. All yields them lazily, and the tables have to be open before it is enumerated.
 * FightsCommand shares the fights out by their position in this sequence, so the order must be the
 * same in each process. Danger groups them by Kind and looks for certain words in it.
 */
using Game.App;
using Rules.Model;
using Rules.Tables;

namespace Tools.Fights;

/// <summary>A stage of any mode, and what the tables ask for there.</summary>
/// <param name="Kind">Those of a kind are judged together.</param>
sealed record Battle(
    string Kind, ContentType Content, SceneType Scene,
    uint Id, uint Level, int Power, int Limit, ZarnStageContext? Zarn = null)
{
    /// <summary>
    /// Only what stands before the comma, then the row: "story, chapter 3" with row 12 is "story
    /// 12". FightsCommand cuts the number off at the last space.
    /// </summary>
    public string Name => $"{Kind.Split(',')[0]} {Id}";

    /// <summary>The race, the kettle and the lamplighter, each in another of the dungeons.</summary>
    static bool IsTask(ZarnInfo row) => row.m_iLevel == row.m_eZarnCategory switch
    {
        ZarnCategory.FIRST => 3,
        ZarnCategory.SECOND => 5,
        ZarnCategory.THIRD => 8,
        _ => 0,
    };

    /// <summary>All modes from their beginning to their end; of long rows, some of each part.</summary>
    public static IEnumerable<Battle> All()
    {
        // Five rows make a chapter: 5 gives 9 / 5 = 1, and 6 gives 10 / 5 = 2. Danger compares
        // with "story, chapter 1" literally.
        foreach (var row in Tables.Scenario.Collection.Values.Where(row => row.m_eModeType == ModeType.STORY))
            yield return new($"story, chapter {(row.m_uID + 4) / 5}", ContentType.SCENARIO, SceneType.GameScene,
                row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower, row.m_iTimeLimit);
        // The last two digits choose the row and the rest is the chapter: 203 is taken, for
        // chapter 2. The time limit is that of Trials, not one from the row.
        foreach (var row in Tables.ReverseStory.Collection.Values.Where(row => row.m_uID % 100 is 1 or 3 or 5 or 6))
            yield return new($"reverse story, chapter {row.m_uID / 100}",
                ContentType.REVERSE_STORY, SceneType.ReverseStoryScene,
                row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower, Trials.Longest);
        // Each on another map.
        foreach (var (i, row) in Tables.Zarn.Collection.Values.Where(row => row.m_iLevel is 1 or 6 or 10 || IsTask(row)).Index())
        {
            // Here i counts only the rows that were let through, so maps go round from 1 to 5: the
            // seventh row, with i = 6, gets map 2.
            var map = Tables.ZarnMap.FindContext((uint)(i % 5) + 1)!;
            var dungeon = row.IsHell() ? "hell" : "Zarn";
            var level = $"{row.m_eZarnLevel}".ToLowerInvariant();
            // Danger knows tasks by the word "tasks" in this text, and spares them some of its
            // rules.
            yield return new($"{dungeon}{(IsTask(row) ? "'s tasks" : "")}, {level}",
                ContentType.ZARN, SceneType.GameScene,
                row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower, row.m_iTimeLimit,
                new() { uID = row.m_uID, uMapID = map.m_uID, uSpawnID = row.WaysToFill(map).First().m_uID });
        }
        // Danger looks for "raids" at the beginning, and halves the time with the boss for these.
        foreach (var row in Tables.RaidTemplate.Collection.Values)
            yield return new($"raids, {row.m_eRaidLevel}".ToLowerInvariant(), ContentType.RAID, SceneType.RaidScene,
                row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower, row.m_iTimeLimit);
        // Whole division, so rows up to 599 pass.
        foreach (var row in Tables.DailyInvasion.Collection.Values.Where(row => row.m_uID / 100 <= 5))
            yield return new($"rifts, level {row.m_iLevel}", ContentType.DAILY, SceneType.DailyInvasionScene, row.m_uID,
                row.m_uMonsterStatusTIDRef, row.m_iOfferPower, row.m_iLimitTime);
        // Floors 1, 5, 7 and 10 are judged as the lower half, 13, 15 and 20 as the upper.
        foreach (var row in Tables.InfiniteTower.Collection.Values)
            if (row.m_iFloor is 1 or 5 or 7 or 10 or 13 or 15 or 20)
                yield return new(
                    $"{(row.m_uID < 2000 ? "Silrum" : "Inferno")}, {(row.m_iFloor <= 10 ? "lower" : "upper")} half",
                    ContentType.INFINITE_TOWER, SceneType.InfiniteTowerScene,
                    row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower, row.m_iTimeLimit);
    }
}
