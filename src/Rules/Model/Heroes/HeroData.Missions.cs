using Rules.Tables;

namespace Rules.Model;

/// <summary>Quests, achievements and the main quest. The server counts; this follows it and says what is reached.</summary>
partial class HeroData
{
    static readonly QuestDivision[] timedDivisions = [QuestDivision.DAILY, QuestDivision.WEEKLY, QuestDivision.MONTHLY];

    /// <summary>The quests that have begun anew since the times for that were told.</summary>
    readonly HashSet<QuestDivision> begunAnew = [];

    /// <summary>By the ids of their rows.</summary>
    public readonly OrderedDictionary<long, Quest> QuestList = [];

    /// <summary>By the chain, whose first tier gives it its id.</summary>
    public readonly OrderedDictionary<long, Achieve> AchieveList = [];

    /// <summary>By step, then by the ids of their rows.</summary>
    public readonly OrderedDictionary<int, OrderedDictionary<uint, MainQuestData>> MainQuestDic = [];

    public MainQuestData? currentMainQuestData;

    /// <summary>
    /// Seconds until quests begin anew, as they were when <see cref="NetworkData.QuestRemainSecAcquireTime"/> was set.
    /// </summary>
    public double DailyQuestRemainSec;
    public double WeeklyQuestRemainSec;
    public double MonthlyQuestRemainSec;

    // ---- Quests

    public void UpdateQuestList(IEnumerable<OvrinCommon.Quest>? quests) => Each(quests, quest => UpdateQuest(quest));

    /// <summary>A quest keeps the index that it came with: news about another one of the same row are passed over.</summary>
    public Quest UpdateQuest(OvrinCommon.Quest quest)
    {
        var wasAccomplished = false;
        if (QuestList.TryGetValue(quest.QuestId, out var held))
        {
            wasAccomplished = held.IsAccomplished;
            held.UpdateData(quest);
        }
        else
        {
            QuestList.Add(quest.QuestId, held = new(quest));
        }
        if (!wasAccomplished && held.IsAccomplished)
            Session.News.QuestAccomplished?.Invoke(held);
        return held;
    }

    /// <summary>The reward of a quest was taken.</summary>
    public Quest? UpdateQuestComplete(long serverIdx)
    {
        var quest = QuestList.Values.FirstOrDefault(quest => quest.ServerIdx == serverIdx);
        quest?.SetAsComplete();
        return quest;
    }

    public void ResetQuestDivisionDatas(QuestDivision div)
    {
        foreach (var quest in QuestList.Values)
            if (quest.Division == div)
                quest.Reset();
    }

    public List<Quest> GetQuestEntities(QuestDivision division) =>
        [.. QuestList.Values.Where(quest => quest.Division == division)];

    /// <summary>Until the quests of a division begin anew; below 0 when they have.</summary>
    public double GetQuestSecondsLeft(QuestDivision division) =>
        QuestRemainSec(division) - (Time.RealNow - Account.Net.QuestRemainSecAcquireTime);

    /// <summary>
    /// New times until quests begin anew, for all heroes of the account. Those whose old time had run out do so now.
    /// </summary>
    public void SetQuestRemainSec(OvrinProtocol.QuestRemainSecResponse res)
    {
        foreach (var hero in Account.heroData_list)
        {
            foreach (var division in timedDivisions)
                hero.BeginAnewIfDue(division);
            hero.begunAnew.Clear();
            hero.DailyQuestRemainSec = res.DailyQuestRemainSec;
            hero.WeeklyQuestRemainSec = res.WeeklyQuestRemainSec;
            hero.MonthlyQuestRemainSec = res.MonthlyQuestRemainSec;
        }
        Account.Net.UpdateQuestRemainSecAcquireTime();
    }

    /// <summary>
    /// Before a reply's progress is taken up: what a new day has brought already must not be wiped with the old one
    /// later.
    /// </summary>
    public void BeginDueQuests()
    {
        foreach (var division in timedDivisions)
            if (QuestRemainSec(division) > 0)
                BeginAnewIfDue(division);
    }

    /// <summary>For a hero that has come later than the times of the others: its own count from then, too.</summary>
    internal void AlignQuestTimes()
    {
        foreach (var division in timedDivisions)
            QuestRemainSec(division) += Time.RealNow - Account.Net.QuestRemainSecAcquireTime;
    }

    /// <summary>Whatever else is counted by the day, the week or the month begins anew with its quests.</summary>
    void BeginAnewIfDue(QuestDivision division)
    {
        if (GetQuestSecondsLeft(division) > 0 || !begunAnew.Add(division))
            return;
        ResetQuestDivisionDatas(division);
        ForgetPurchases(division switch
        {
            QuestDivision.DAILY => BuyLimitType.DAILY,
            QuestDivision.WEEKLY => BuyLimitType.WEEKLY,
            _ => BuyLimitType.MONTHLY,
        });
        if (division == QuestDivision.WEEKLY)
            ResetQuestDivisionDatas(QuestDivision.GUILD);
        if (division != QuestDivision.DAILY)
            return;
        InitPlayEventData();
        reversePlaysLeft.Clear();
        foreach (var standing in (PvPData[])[PvPInfo, ArenaInfo, SyncDuelInfo])
            standing.BeginDay();
        Session.ChangeBadge("Event_Play");
        Session.ChangeBadge("Battle");
    }

    ref double QuestRemainSec(QuestDivision division)
    {
        switch (division)
        {
            case QuestDivision.DAILY: return ref DailyQuestRemainSec;
            case QuestDivision.MONTHLY: return ref MonthlyQuestRemainSec;
            default: return ref WeeklyQuestRemainSec;
        }
    }

    /// <summary>How far a request has brought all of them: most replies carry these four.</summary>
    public void UpdateProgress(IEnumerable<OvrinCommon.Quest>? quests, IEnumerable<OvrinCommon.Achieve>? achieves,
        IEnumerable<OvrinCommon.Journey>? journeys, OvrinCommon.MainQuest? mainQuest)
    {
        UpdateQuestList(quests);
        UpdateAchieveList(achieves);
        UpdateJourneyEventInfo(journeys);
        UpdateMainQuestInfo(mainQuest);
    }

    // ---- Achievements

    /// <summary>The first tier of every chain, with nothing done.</summary>
    public void GenerateAchieveDefaultData()
    {
        foreach (var row in VezTemplateManager.Achieve.Collection.Values)
            if (row.m_bIsProgress && row.m_uID == row.m_uGroupID)
                AchieveList.TryAdd(row.m_uGroupID, new(row));
    }

    public void UpdateAchieveList(IEnumerable<OvrinCommon.Achieve>? achieves)
    {
        if (achieves == null)
            return;
        Each(achieves, achieve => UpdateAchieve(achieve));
        Session.News.AchievesRefreshed?.Invoke();
    }

    /// <summary>Takes up how far a chain of achievements is. A new tier takes the place of the one before.</summary>
    public Achieve UpdateAchieve(OvrinCommon.Achieve achieve)
    {
        var wasAccomplished = false;
        if (AchieveList.TryGetValue(achieve.GroupId, out var held))
        {
            wasAccomplished = held.IsAccomplished && held.TemplateId == achieve.AchieveId;
            held.UpdateData(achieve);
        }
        else
        {
            AchieveList.Add(achieve.GroupId, held = new(achieve));
        }
        if (!wasAccomplished && held.IsAccomplished)
            Session.News.AchieveAccomplished?.Invoke(held);
        Session.News.AchieveUpdated?.Invoke(held);
        return held;
    }

    /// <summary>The reward of an achievement waits to be taken.</summary>
    public bool IsThereAccomplishedAchieve() =>
        AchieveList.Values.Any(achieve => achieve.CurrentState == MissionData.State.RewardAcceptable);

    // ---- The main quest

    public void InitMainQuesttData()
    {
        MainQuestDic.Clear();
        foreach (var row in VezTemplateManager.MainQuest.Collection.Values)
            SubDictionary(MainQuestDic, row.m_iStep).Add(row.m_uID, new(row));
        currentMainQuestData = MainQuestDic.Values.FirstOrDefault()?.Values.First();
    }

    /// <summary>The quest that the hero is at. All before it are done.</summary>
    public void UpdateMainQuestInfo(OvrinCommon.MainQuest? mainQuest)
    {
        if (mainQuest is not { QuestId: > 0, QuestStep: > 0 })
            return;
        if (!MainQuestDic.TryGetValue(mainQuest.QuestStep, out var step)
            || !step.TryGetValue((uint)mainQuest.QuestId, out var current))
        {
            VezLogManager.Error("There is no main quest {0} in step {1}", mainQuest.QuestId, mainQuest.QuestStep);
            return;
        }
        current.currentValue = mainQuest.CurrentValue;
        current.isComplete = mainQuest.IsComplete;
        currentMainQuestData = current;
        foreach (var quest in MainQuestDic.Values.SelectMany(quests => quests.Values))
            if (quest.questStep < current.questStep
                || (quest.questStep == current.questStep && quest.questId < current.questId))
                quest.Complete();
    }

    public bool IsClearStep(int stepID) =>
        MainQuestDic.GetValueOrDefault(stepID)?.Values.All(quest => quest.isComplete) ?? false;

    /// <summary>The main quest is not offered: its buttons go by these two.</summary>
    public bool IsClearMainQuest() => false;

    public bool IsEndMainquest() => true;
}
