using Rules.Tables;

namespace Rules.Model;

/// <summary>What of the story can be played and what it gives, for the screen and the server alike.</summary>
public static class StoryRules
{
    /// <summary>What a hero's list of stages holds for each one that is done.</summary>
    public const int Cleared = 3;

    public const int StagesInChapter = 5;

    /// <summary>From then on, heroes can fight alone.</summary>
    public const int StagesBeforeAuto = 5;

    /// <summary>The second stage is a lesson, and over once it is learned.</summary>
    public static bool IsPlayedOut(uint stage, int cleared) => stage == 2 && cleared >= 2;

    /// <param name="cleared">How many stages the hero has done.</param>
    public static bool IsOpen(uint stage, int cleared) => stage <= cleared + 1 && !IsPlayedOut(stage, cleared);

    /// <summary>The one after a stage, or after those behind it that can't be played again.</summary>
    public static uint NextOpen(uint stage, int cleared)
    {
        do
            stage++;
        while (IsPlayedOut(stage, cleared));
        return stage;
    }

    /// <summary>The materials for a stage's first clear.</summary>
    public static IEnumerable<(uint Material, int Count)> FirstRewards(ScenarioInfo stage)
    {
        if (VezTemplateManager.ScenarioReward.FindContext(stage.m_uScenarioRewardTGIDRef) is not { } row)
            yield break;
        if (row.m_uStorageTIDRef1 != 0)
            yield return (row.m_uStorageTIDRef1, row.m_iValue1);
        if (row.m_uStorageTIDRef2 != 0)
            yield return (row.m_uStorageTIDRef2, row.m_iValue2);
    }
}
