using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

partial class HeroData
{
    readonly Dictionary<uint, int> reversePlaysLeft = [];

    /// <summary>
    /// The stages of the reverse story that were won, by chapter. A chapter that is open and new has an empty list.
    /// </summary>
    public readonly OrderedDictionary<ChapterSequence, List<ReverseStoryData>> ReverseStoryDataDic = [];

    /// <summary>The server keeps the reverse story. Otherwise it is played for nothing, and costs nothing.</summary>
    public bool IsReverseStoryKept { get; private set; }

    /// <summary>The stage that was begun last; 0 for none.</summary>
    public uint LatestReverseStage { get; private set; }

    public HashSet<uint> ClearedReverseStages => [.. ReverseStoryDataDic.Values
        .SelectMany(chapter => chapter)
        .Where(stage => stage.bClear)
        .Select(stage => stage.uID)];

    public bool IsReverseStageOpen(ReverseStoryInfo stage) => ReverseStoryRules.IsOpen(stage, ClearedReverseStages,
        ReverseStoryDataDic.Values.SelectMany(chapter => chapter).Where(won => won.bHidden).Select(won => won.uID));

    /// <summary>How often a stage can still be begun today.</summary>
    public int GetReversePlaysLeft(ReverseStoryInfo stage) =>
        reversePlaysLeft.GetValueOrDefault(stage.m_uID, stage.m_iLimitCount);

    public void UpdateReverseStory(ReverseStory_Info record)
    {
        IsReverseStoryKept = true;
        LatestReverseStage = (uint)record.LatestPlayStageId;
        ReverseStoryDataDic.Clear();
        foreach (var (chapter, held) in record.ChapterStagesMap.OrderBy(pair => pair.Key))
        {
            if (held.Stages.Any(stage => stage.IsOpen))
                ReverseStoryDataDic[(ChapterSequence)chapter] = [.. held.Stages.Where(stage => stage.ClearCnt > 0)
                    .Select(ReverseStoryData.Create)];
            foreach (var stage in held.Stages)
                reversePlaysLeft[(uint)stage.StageId] = stage.DailyPlayCntRemain;
        }
    }

    public void BeginReverseStage(uint stage, int playsLeft)
    {
        LatestReverseStage = stage;
        reversePlaysLeft[stage] = playsLeft;
    }

    /// <summary>Adds a record of no stage to the first chapter, which opens the stages that follow none.</summary>
    public void InitReverseData()
    {
        if (VezTemplateManager.ReverseStory.Collection.Values.FirstOrDefault() is not { m_eChapter: var chapter })
            return;
        ReverseStoryDataDic.TryAdd(chapter, []);
        ReverseStoryDataDic[chapter].Add(new());
    }
}
