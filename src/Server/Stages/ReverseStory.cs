/*
 * Lists the stages of the reverse story, begins one for stamina, and pays out a win. What a hero
 * has reached lies in ReverseProgress, which States saves, so the methods just change the object
 * that call.State hands them. Start checks, takes the stamina, counts the play and gives out a
 * key; Clear must bring that key back, since Runs ends only the run with the same stage and key.
 * Clear counts the win before it works out the missions, which read that count. BeginDay gives the
 * day's plays back.
 */
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Stages;

/// <summary>How far a hero has come in the reverse story.</summary>
sealed class ReverseProgress
{
    public sealed class Page
    {
        public int Clears, PlaysToday;
        public bool IsMissionDone;
    }

    public Dictionary<uint, Page> Stages = [];

    /// <summary>The stage that was begun last; 0 for none.</summary>
    public uint Latest;

    /// <summary>The missions that have been paid.</summary>
    public List<uint> Missions = [];

    /// <summary>
    /// Worked out anew at each read, so it follows Clears at once. It has no setter, and States
    /// therefore leaves it out of what it saves.
    /// </summary>
    public HashSet<uint> Cleared => [.. Stages.Where(stage => stage.Value.Clears > 0).Select(stage => stage.Key)];

    /// <summary>
    /// Adds an empty page to the saved state when there is none, so that changes to the result are
    /// kept. To look without adding, read Stages as Tell does.
    /// </summary>
    public Page Of(ReverseStoryInfo stage) =>
        Stages.TryGetValue(stage.m_uID, out var page) ? page : Stages[stage.m_uID] = new();
}

/// <summary>
/// The story from the other side. Its stages cost stamina, and each can be begun only so often a day.
/// </summary>
[Family]
static class ReverseStory
{
    static IEnumerable<ReverseStoryInfo> Rows => Tables.ReverseStory.Collection.Values;

    public static ReverseStoryInfoResponse Describe(Call call, ReverseStoryInfoRequest request) =>
        new() { InfoMap = Tell(call, request.Chapter) };

    public static StartReverseStoryResponse Start(Call call, StartReverseStoryRequest request)
    {
        var stage = Find(request.StageId);
        var progress = call.State<ReverseProgress>();
        Call.Require(call.Hero.ZarnStageInfoMap.ContainsKey((int)ReverseStoryRules.OpensWith),
            ErrorCode.MustClearZarnStage);
        Call.Require(IsOpen(stage, progress), ErrorCode.NotClearScenario);
        Call.Require(progress.Of(stage).PlaysToday < stage.m_iLimitCount, ErrorCode.UseAllBuyCountForToday);
        Wallet.Pay(call, MoneyType.STAMINA, stage.m_iConsumeStamina);
        // Counted at the start, so a lost or abandoned fight uses up a play as well.
        progress.Of(stage).PlaysToday++;
        progress.Latest = stage.m_uID;
        // The key sets this run apart from others of the same stage: one that a newer start has
        // replaced can't be cleared any more.
        var key = call.NextIndex();
        Runs.Begin(call, ContentType.REVERSE_STORY, request.StageId, idx: key);
        var (stamina, seconds) = Refills.Ask(call.Account, call.Hero, MoneyType.STAMINA);
        return new()
        {
            StageId = request.StageId, StartKey = key,
            RemainDailyPlayCount = stage.m_iLimitCount - progress.Of(stage).PlaysToday,
            DailyPlayCountRemainingTimeSec = (int)Calendar.SecondsOfDay, Stamina = stamina,
            StaminaRemainingTimeSec = seconds, StatusInfo = Stats.Of(call),
        };
    }

    public static ClearReverseStoryResponse Clear(Call call, ClearReverseStoryRequest request)
    {
        Runs.End(call, ContentType.REVERSE_STORY, request.StageId, ErrorCode.ScenarioNotStarted, request.StartKey);
        // A negative time or hit count would pass the upper limits in IsDone.
        Call.Require(request is { ClearSec: >= 0, HitCount: >= 0, HitCombo: >= 0 }, ErrorCode.WrongClear);
        var stage = Find(request.StageId);
        var progress = call.State<ReverseProgress>();
        var page = progress.Of(stage);
        // Has to be read before the next line raises the count.
        var isFirst = page.Clears == 0;
        page.Clears = Progress.Sum(page.Clears, 1);
        page.IsMissionDone |= IsDone(call, stage, request);

        var gold = Spoils.Gold(call, stage.m_iGold, HOT_TIME_EVENT_CONTENT.HotTimeEventStage);
        // The spreads run both iterators to their end here, before Grant is called. MissionsDone
        // needs the count raised above, and notes what it pays as it goes.
        Rewards.Grant(call, [gold, .. Loot(call, stage), .. MissionsDone(stage, progress)]);
        Levels.Gain(call, Spoils.Exp(call, stage.m_iExp, HOT_TIME_EVENT_CONTENT.HotTimeEventStage));
        return call.Tell(new ClearReverseStoryResponse
        {
            StageId = request.StageId, IsFirstClear = isFirst, InfoMap = Tell(call), StatusInfo = Stats.Of(call),
        });
    }

    /// <summary>
    /// What is sure, and perhaps something of each kind that the stage's card
    /// shows: those have a group each, numbered after its own.
    /// </summary>
    static IEnumerable<Reward> Loot(Call call, ReverseStoryInfo stage)
    {
        foreach (var (type, id, count) in ReverseStoryRules.FixedRewards(stage))
            yield return new(type, id, count);
        var who = call.Hero.HeroId;
        int[] chances = [stage.m_iRandomRewardChance1, stage.m_iRandomRewardChance2, stage.m_iRandomRewardChance3];
        // Next gives 0 up to Odds.Certain - 1, so a chance of 0 never hits and one of Odds.Certain
        // always does. The groups follow the reference: 500 leads to 501, 502 and 503.
        foreach (var (i, chance) in chances.Index())
            if (call.Random.Next(Odds.Certain) < chance)
                yield return Rewards.Draw(call, stage.m_uRandomRewardTIDRef + (uint)i + 1, IsOfUse);

        // Books are each for one hero or partner.
        double IsOfUse(Reward reward)
        {
            if (reward.Type != RewardType.MATERIAL)
                return 1;
            var reader = Tables.Storage.Collection[reward.Id].m_eCharacter;
            // Only the last three digits are compared: both 7 and 2007 fit hero 7.
            return reader is CharacterConstant.ALL or CharacterConstant.NONE || (int)reader % 1000 == who ? 1 : 0;
        }
    }

    /// <summary>The rewards of the missions that a win has completed.</summary>
    static IEnumerable<Reward> MissionsDone(ReverseStoryInfo stage, ReverseProgress progress)
    {
        var group = stage.m_uReverseStoryMissionGIDRef;
        // One win can complete several: at a progress of 5, unpaid missions with values 3 and 5
        // are both paid. Their entry in Missions keeps them from being paid again.
        foreach (var mission in Tables.ReverseStoryMission.GetReverseMissionList(group))
            if (!progress.Missions.Contains(mission.m_uID)
                && ReverseStoryRules.Progress(group, progress.Cleared) >= mission.m_iMissionValue)
            {
                progress.Missions.Add(mission.m_uID);
                yield return new(mission.m_eRewardType, mission.m_uRewardTIDRef, mission.m_iRewardValue);
            }
    }

    /// <summary>
    /// The limits include the value itself. For DAMAGED_LIMIT it is the percentage of health that
    /// may be lost: with 30 and an FHP of 1000, 700 left is enough, as 70000 &gt;= 70000. A kind
    /// without a case here is never done.
    /// </summary>
    static bool IsDone(Call call, ReverseStoryInfo stage, ClearReverseStoryRequest fight) =>
        stage.m_eHiddenMission switch
        {
            HiddenMission.HIT_COUNT => fight.HitCount <= stage.m_iHiddenMissionValue,
            HiddenMission.DAMAGED_LIMIT => fight.Hp * 100.0 >= Stats.Of(call).FHP * (100 - stage.m_iHiddenMissionValue),
            HiddenMission.TIME_LIMIT => fight.ClearSec <= stage.m_iHiddenMissionValue,
            HiddenMission.HIT_COMBO => fight.HitCombo >= stage.m_iHiddenMissionValue,
            _ => false,
        };

    static bool IsOpen(ReverseStoryInfo stage, ReverseProgress progress) =>
        ReverseStoryRules.IsOpen(stage, progress.Cleared,
            progress.Stages.Where(page => page.Value.IsMissionDone).Select(page => page.Key));

    /// <param name="chapter">0 for all.</param>
    static ReverseStory_Info Tell(Call call, int chapter = 0)
    {
        var progress = call.State<ReverseProgress>();
        var info = new ReverseStory_Info { LatestPlayStageId = (int)progress.Latest };
        // A chapter without rows leaves the map empty and is not refused.
        foreach (var stages in Rows.GroupBy(stage => (int)stage.m_eChapter)
            .Where(stages => chapter == 0 || chapter == stages.Key))
            info.ChapterStagesMap.Add(stages.Key, new()
            {
                Chapter = stages.Key, Stages = { stages.Select(stage => Tell(stage, progress)) },
            });
        return info;
    }

    static ReverseStory_Stage Tell(ReverseStoryInfo stage, ReverseProgress progress)
    {
        // The spare page is not stored, so merely listing the stages leaves the saved state
        // unchanged.
        var page = progress.Stages.GetValueOrDefault(stage.m_uID) ?? new();
        return new()
        {
            Chapter = (int)stage.m_eChapter, StageId = (int)stage.m_uID,
            StageType = (int)stage.m_eStageType, IsOpen = IsOpen(stage, progress),
            ClearCnt = page.Clears, IsHiddenMissionClear = page.IsMissionDone,
            DailyPlayCntRemain = stage.m_iLimitCount - page.PlaysToday, DailyPlayCntInitCnt = stage.m_iLimitCount,
            DailyPlayCntInitRemainingTimeSec = (int)Calendar.SecondsOfDay,
        };
    }

    static ReverseStoryInfo Find(int id) => Tables.ReverseStory.Collection.GetValueOrDefault((uint)id)
        ?? throw new Refusal(ErrorCode.WrongStage);

    /// <summary>
    /// Only the day's plays go back to 0; wins, hidden missions and paid missions stay.
    /// </summary>
    [At(Moment.NewDay)]
    static void BeginDay(Call call)
    {
        foreach (var page in call.State<ReverseProgress>().Stages.Values)
            page.PlaysToday = 0;
    }
}
