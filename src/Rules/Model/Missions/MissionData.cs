using Rules.Tables;

namespace Rules.Model;

/// <summary>How the mission screens sort missions.</summary>
public static class MissionData
{
    public enum TabType
    {
        Daily = 0,
        Weekly = 1,
        Monthly = 2,
        Guild = 3,
        Achieve = 4,
        None = 5,
    }

    public enum State
    {
        InProgress = 0,
        RewardAcceptable = 1,
        Complete = 2,
    }

    public static TabType FindTabType(QuestDivision division) => division switch
    {
        QuestDivision.DAILY => TabType.Daily,
        QuestDivision.WEEKLY => TabType.Weekly,
        QuestDivision.MONTHLY => TabType.Monthly,
        QuestDivision.GUILD => TabType.Guild,
        _ => TabType.None,
    };

    public static QuestDivision FindQuestDivision(TabType tab) => tab switch
    {
        TabType.Daily => QuestDivision.DAILY,
        TabType.Weekly => QuestDivision.WEEKLY,
        TabType.Monthly => QuestDivision.MONTHLY,
        TabType.Guild => QuestDivision.GUILD,
        _ => QuestDivision.NONE,
    };

    public static State GetMissionState(IMissionEntity mission)
    {
        if (mission.IsComplete)
            return State.Complete;
        return mission.CurrentValue >= mission.MaxValue ? State.RewardAcceptable : State.InProgress;
    }
}
