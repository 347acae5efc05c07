using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>The story, the Zarn dungeon and its boxes, the towers.</summary>
partial class HeroData
{
    const uint NewStageText = 251010042;

    /// <summary>One entry for each story stage that was cleared.</summary>
    public readonly List<int> scenario_state = [];

    /// <summary>The dungeons of weekdays that were cleared: each opens the next difficulty.</summary>
    public readonly List<int> daily_State = [];

    /// <summary>How far the hero is in each region.</summary>
    public readonly OrderedDictionary<int, ZarnCategory_Info> ZarnCategoryInfo = [];

    /// <summary>Cleared stages, by the ids of their rows.</summary>
    public readonly OrderedDictionary<int, ZarnStage_Info> ZarnStageInfoMap = [];

    /// <summary>By the ids of their rows.</summary>
    public readonly OrderedDictionary<int, OvrinBox> MapOvrinBoxInventory = [];

    /// <summary>Every stage, by region and difficulty.</summary>
    public readonly OrderedDictionary<ZarnCategory, OrderedDictionary<ZarnLevel, List<ZarnRewardQuest>>> ZarnRewardQuestDic = [];

    public readonly OrderedDictionary<InfiniteTowerMainType, InfiniteTowerInfoData> InfiniteTowerDic = [];

    /// <summary>The next story stage.</summary>
    public uint PendingScenarioID => (uint)scenario_state.Count + 1;

    // ---- Zarn

    public void UpdateZarnCategoryInfo(OvrinCommon.ZarnCategory_Info? record)
    {
        if (record != null)
            ZarnCategoryInfo[record.ZarnCategory] = new(record);
    }

    /// <summary>A stage was cleared. The first time, it may open the next region, which the player is told.</summary>
    public void UpdateZarnStageState(OvrinCommon.ZarnStage_Info? serverInfo)
    {
        if (serverInfo == null)
            return;
        if (!ZarnStageInfoMap.ContainsKey(serverInfo.ZarnId) && FindOpened((uint)serverInfo.ZarnId) is { } opened)
        {
            var title = TemplateExtension.GetText(opened.m_uTitleStringTIDRef);
            var difficulty = GameSession.GetZarnLevelText(opened.m_eZarnLevel);
            Session.Announce(TemplateExtension.GetTextFormat(NewStageText, title, difficulty), opened.m_szClearPopUpIcon);
        }
        ZarnStageInfoMap[serverInfo.ZarnId] = new(serverInfo);
    }

    /// <summary>
    /// The dungeon that begins behind a stage. It is never hell: that is called like the dungeon above it, and its
    /// opening has a message of its own.
    /// </summary>
    ZarnInfo? FindOpened(uint cleared) => VezTemplateManager.Zarn.Collection.Values.FirstOrDefault(row =>
        row.m_eModeType != ModeType.ZARN_HELL
        && row.m_iLevel == 1
        && row.m_uOpenZarnTIDRef == cleared
        && row.m_uOpenScenarioTIDRef < PendingScenarioID
        && !ZarnStageInfoMap.ContainsKey((int)row.m_uID));

    public ZarnStage_Info? GetZarnStageState(uint uID) => ZarnStageInfoMap.GetValueOrDefault((int)uID);

    /// <summary>Cleared stages that are not of hell.</summary>
    public int GetZarnClearCount() => ZarnStageInfoMap.Keys.Count(id => !VezTemplateManager.Zarn.IsHellMode((uint)id));

    /// <summary>Points and stars after a clear.</summary>
    public void ApplyZarnRewardCategoryInfo(ZarnReward reward)
    {
        var stage = VezTemplateManager.Zarn.FindContext((uint)(reward.ZarnStageInfo?.ZarnId ?? 0), true)!;
        if (ZarnCategoryInfo.GetValueOrDefault((int)stage.m_eZarnCategory) is not { } region)
            return;
        region.LatestZarnID = (int)stage.m_uID;
        region.HellPoint = reward.CurHellpoint;
        ZarnCategory_Info.Replace(region.NormalStarList, reward.NormalStarList);
        ZarnCategory_Info.Replace(region.HellStarList, reward.HellStarList);
    }

    public void UpdateHellPoint(uint uZarnID, int hellPoint)
    {
        if (VezTemplateManager.Zarn.FindContext(uZarnID) is { } stage
            && ZarnCategoryInfo.GetValueOrDefault((int)stage.m_eZarnCategory) is { } region)
            region.HellPoint = hellPoint;
    }

    /// <summary>How many star rewards were taken at a difficulty.</summary>
    public void ApplyZarnStarRewardCategoryInfo(int category, int level, int normalReceiveCount, int hellReceiveCount)
    {
        if (ZarnCategoryInfo.GetValueOrDefault(category) is not { } region || !IsDifficulty(level))
            return;
        region.NormalStarReceiveCountList[level - 1] = normalReceiveCount;
        region.HellStarReceiveCountList[level - 1] = hellReceiveCount;
    }

    static bool IsDifficulty(int level) => level is >= (int)ZarnLevel.NORMAL and <= (int)ZarnLevel.MASTER;

    /// <summary>Which of the three star rewards can be taken next, from 0 on; -1 for none.</summary>
    public int IsZarnStarRewardAcceptable(ZarnCategory category, ZarnLevel level, ModeType mode)
    {
        if (ZarnCategoryInfo.GetValueOrDefault((int)category) is not { } region
            || !IsDifficulty((int)level)
            || VezTemplateManager.ZarnStarReward.GetZarnStarRewardInfo(category, level, mode) is not { } row)
            return -1;
        var place = (int)level - 1;
        var (taken, stars) = mode switch
        {
            ModeType.ZARN => (region.NormalStarReceiveCountList[place], region.NormalStarList[place]),
            ModeType.ZARN_HELL => (region.HellStarReceiveCountList[place], region.HellStarList[place]),
            _ => (0, 0),
        };
        var needed = taken switch
        {
            0 => row.m_iNeedValue1,
            1 => row.m_iNeedValue2,
            2 => row.m_iNeedValue3,
            _ => int.MaxValue,
        };
        return stars >= needed ? taken : -1;
    }

    // ---- Rewards for the first time and for repeating

    public void InitZarnRewardQuest(IEnumerable<ZarnFirstAndRepeat_Info> records)
    {
        ZarnRewardQuestDic.Clear();
        for (var category = ZarnCategory.FIRST; category < ZarnCategory.MAX; category++)
            for (var level = ZarnLevel.NORMAL; level <= ZarnLevel.MASTER; level++)
                SubDictionary(ZarnRewardQuestDic, category)[level] = [];
        foreach (var row in VezTemplateManager.Zarn.Collection.Values)
            ZarnRewardQuestDic.GetValueOrDefault(row.m_eZarnCategory)?.GetValueOrDefault(row.m_eZarnLevel)?.Add(new(row));
        Each(records, UpdateZarnRewardQuest);
    }

    public void UpdateZarnRewardQuest(ZarnFirstAndRepeat_Info record)
    {
        foreach (var quest in ZarnRewardQuestDic.Values.SelectMany(levels => levels.Values).SelectMany(quests => quests))
            if (quest.zarnTemplateID == record.ZarnId)
            {
                quest.currentValue = record.ClearCount;
                quest.isFirstComplate = record.ReceiveFirstReward;
                quest.isRepeatComplate = record.IsClear;
            }
    }

    public ZarnRewardQuest GetZarnRewardQuest(ZarnInfo stage) =>
        ZarnRewardQuestDic[stage.m_eZarnCategory][stage.m_eZarnLevel].First(quest => quest.zarnTemplateID == stage.m_uID);

    /// <summary>A reward waits in a region, at one difficulty or at any (NONE).</summary>
    public bool ZarnFirstAndRepeatRewardBadge(ZarnCategory category, ZarnLevel level, ModeType mode) =>
        ZarnRewardQuestDic.GetValueOrDefault(category) is { } levels
        && levels.Any(of => (level == ZarnLevel.NONE || of.Key == level)
            && of.Value.Any(quest => quest.ZarnContext.m_eModeType == mode && quest.HasReward));

    // ---- Ovrin boxes

    public OvrinBox? UpdateOvrinBox(OvrinCommon.OvrinBox? record) =>
        record == null ? null : MapOvrinBoxInventory[record.OvrinBoxID] = new(record);

    /// <summary>Whether the hero has such a box and what opens it.</summary>
    public bool CanOpenOvrinBox(uint uOvrinBoxID) =>
        VezTemplateManager.OvrinBox.FindContext(uOvrinBoxID) is { } row
        && MapOvrinBoxInventory.GetValueOrDefault((int)uOvrinBoxID) is { OvrinBoxCount: > 0 }
        && GetMaterialCount(row.m_uCommonMateriallTIDRef) >= row.m_iNeedValue;

    // ---- Towers

    public void UpdateInfiniteTower(InfiniteTower_Info record) =>
        InfiniteTowerDic[(InfiniteTowerMainType)record.TowerType] = new(record);
}
