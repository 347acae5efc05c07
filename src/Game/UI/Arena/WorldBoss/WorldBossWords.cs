using Game.UI.Modes;
using Rules.Tables;
using static Rules.Tables.TemplateExtension;

namespace Game.UI.Arena;

/// <summary>What several screens say about the world boss.</summary>
static class WorldBossWords
{
    public const uint Power = 257030047;

    const uint TooWeak = 257020002, EasierFirst = 257020003, ReallyJoin = 257020011;

    public static string GetDifficultyString(WorldBossLevel level) =>
        GetText(level switch { WorldBossLevel.NORMAL => 200020092u, WorldBossLevel.EXPERT => 200020093u, _ => 200020094u });

    public static string AskToJoin(WorldBossInfo row) =>
        GetTextFormat(ReallyJoin, GetDifficultyString(row.m_eWorldBossLevel));

    /// <summary>Null if the hero may face it.</summary>
    public static string? WhyNot(WorldBossInfo row)
    {
        var hero = MyHero;
        var level = row.m_eWorldBossLevel;
        var boss = GetText(row.m_uTitleStringTIDRef);
        var isBegun = hero.scenario_state.Count >= row.m_uOpenScenarioTIDRef;
        var isStrong = hero.GetHeroWarPoint >= row.m_iBattlePowerLimit;
        if (isBegun && !hero.worldBossData.IsCanEnterDifficulty(level, false))
            return GetTextFormat(EasierFirst, boss, GetDifficultyString(level - 1), boss, GetDifficultyString(level));
        if (!isStrong)
            return GetTextFormat(TooWeak, boss, GetDifficultyString(level), row.m_iBattlePowerLimit.ToString("N0"));
        return isBegun
            ? null
            : GetTextFormat(Texts.FirstClearStoryStage, StoryPopupUI.NumberOf(row.m_uOpenScenarioTIDRef));
    }
}
