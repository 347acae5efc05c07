using Rules.Tables;

namespace Rules.Model;

/// <summary>What of the reverse story can be played and what it gives, for the screens and the server alike.</summary>
public static class ReverseStoryRules
{
    /// <summary>The stage of Zarn that opens it.</summary>
    public const uint OpensWith = 11001;

    /// <param name="cleared">The stages that were won.</param>
    /// <param name="found">Those of them whose hidden mission was done: each leads to a stage that nobody sees before.</param>
    public static bool IsOpen(ReverseStoryInfo stage, IReadOnlyCollection<uint> cleared, IEnumerable<uint> found) =>
        stage.m_uOpenStageID == 0
        || cleared.Contains(stage.m_uOpenStageID)
        || found.Any(id => VezTemplateManager.ReverseStory.FindContext(id)?.m_uHiddenMissionStageID == stage.m_uID);

    /// <summary>Winning the stage opens another one.</summary>
    public static bool LeadsOn(uint stage) =>
        VezTemplateManager.ReverseStory.Collection.Values.Any(next => next.m_uOpenStageID == stage && next.m_uID != stage);

    /// <summary>What is sure to come with each win, beside gold and experience.</summary>
    public static IEnumerable<(RewardType Type, uint Id, int Count)> FixedRewards(ReverseStoryInfo stage)
    {
        if (stage.m_uFixRewardID1 != 0)
            yield return (stage.m_eFixRewardType1, stage.m_uFixRewardID1, stage.m_iFixRewardValue1);
        if (stage.m_uFixRewardID2 != 0)
            yield return (stage.m_eFixRewardType2, stage.m_uFixRewardID2, stage.m_iFixRewardValue2);
    }

    /// <summary>How far the missions of a chapter have come: both kinds count its stages. Hidden ones are extra.</summary>
    public static int Progress(uint missionGroup, IReadOnlyCollection<uint> cleared) =>
        VezTemplateManager.ReverseStory.Collection.Values.Count(stage =>
            stage.m_uReverseStoryMissionGIDRef == missionGroup
            && stage.m_eStageType != ReverseStoryStageType.REVERSE_HIDDEN
            && cleared.Contains(stage.m_uID));
}
