using OvrinCommon;
using OvrinProtocol;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;
using Server.Arena;
using Server.Companions;
using Server.Deeds;
using Server.MadeUp;
using Server.Play;
using Server.Stages;
using Server.Web;
using Tools.Fights;
using Calendar = Server.Deeds.Calendar;

namespace Tools.Economy;

partial class HonestPlayer
{
    /// <summary>What he plays in turns, and how often in a row. Most of it is Zarn.</summary>
    (string Mode, int Most, Func<bool> Fight)[] Turns => field ??=
    [
        ("story", 6, Story), ("Zarn", 8, Zarn), ("raids", 2, Raid), ("reverse story", 2, ReverseStory),
        ("Zarn", 4, Zarn), ("rifts", 2, Rift), ("story", 3, Story),
        ("towers", 2, Tower), ("team arena", 1, () => Live(BattleType.TEAM)), ("Zarn", 4, Zarn), ("duels", 2, Duel),
        ("world boss", 1, WorldBoss), ("Zarn", 4, Zarn), ("live duels", 1, () => Live(BattleType.SYNC_DUEL)),
        ("team arena", 1, () => Live(BattleType.TEAM)),
    ];

    int turn;

    /// <summary>He goes on where he stopped the last time, until the time is up or nothing is left.</summary>
    void Fight(double until)
    {
        for (var idle = 0; idle < Turns.Length && Diary.Minutes < until; turn++)
        {
            var (mode, most, fight) = Turns[turn % Turns.Length];
            var count = 0;
            Diary.Mode = mode;
            for (; count < most && Diary.Minutes < until && fight(); count++)
                if (mode is "story" or "Zarn")
                    Grow();
            Diary.Mode = "";
            idle = count > 0 ? 0 : idle + 1;
            if (count > 0)
                Grow();
        }
    }

    /// <summary>Where a quest asks for a page a day and all are read, he reads the last one again.</summary>
    bool Story()
    {
        var last = H.ScenarioState.Count;
        var next = Tables.Scenario.Collection.Values.FirstOrDefault(row =>
            row.m_eModeType == ModeType.STORY && row.m_uID == last + 1);
        var stage = next?.m_iOfferPower <= Power ? last + 1 : last;
        return stage > 0
            && (stage > last || H.QuestList.Values.Any(AsksForStory))
            && Did(new StartScenarioRequest { ScenarioId = stage })
            && Fought(2)
            && Did(new ClearScenarioRequest { ScenarioID = stage, ClearSec = 90 });
    }

    static bool AsksForStory(OvrinCommon.Quest quest) =>
        quest.ProcessValue == 0
        && Tables.Quest.Collection[(uint)quest.QuestId] is var row
        && row.m_eDivision == QuestDivision.DAILY
        && row.m_eQuestType == QuestType.STORY_COMPLETE;

    /// <summary>A new stage, or the deepest that can still be played today.</summary>
    bool ReverseStory()
    {
        var progress = Look.State<ReverseProgress>();
        var row = Tables.ReverseStory.Collection.Values.Where(CanPlay).MaxBy(row => row.m_uID);
        if (row == null || !H.ZarnStageInfoMap.ContainsKey((int)ReverseStoryRules.OpensWith))
            return false;
        var stage = (int)row.m_uID;
        return Ask<StartReverseStoryResponse>(new StartReverseStoryRequest { StageId = stage }) is { } start
            && Fought(1.5)
            && Did(new ClearReverseStoryRequest { StageId = stage, StartKey = start.StartKey, ClearSec = 70, HitCombo = 60 });

        bool CanPlay(ReverseStoryInfo row) =>
            row.m_iOfferPower <= Power
            && (row.m_uOpenStageID == 0 || progress.Cleared.Contains(row.m_uOpenStageID))
            && progress.Of(row).PlaysToday < row.m_iLimitCount
            && row.m_iConsumeStamina <= H.Stamina;
    }

    /// <summary>Before each fight.</summary>
    public Action? GoesToFight { get; set; }

    /// <summary>His hero, as a sign-in would bring it.</summary>
    public Contender Contender
    {
        get
        {
            var user = new User
            {
                SessionId = "trial",
                UserIdx = account.User.UserIdx,
                ActiveHeroIdx = H.HeroIdx,
                HeroList = { H },
                MasterLevel = account.User.MasterLevel,
                MasterExp = account.User.MasterExp,
                CashPoint = account.User.CashPoint,
            };
            return new(Power, user, new() { OwnerHeroIdx = H.HeroIdx, Monsters = { Look.State<OwnSpirits>().All } });
        }
    }

    bool Fought(double minutes)
    {
        GoesToFight?.Invoke();
        Diary.Play(minutes);
        Calendar.Now += TimeSpan.FromMinutes(minutes);
        return true;
    }

    bool Has(ZarnInfo stage) => HasWonZarn(stage.m_uID);

    bool HasWonZarn(uint stage) => H.ZarnStageInfoMap.ContainsKey((int)stage);

    IEnumerable<ZarnInfo> OpenZarn() => Tables.Zarn.Collection.Values.Where(row =>
        row.m_uOpenScenarioTIDRef <= H.ScenarioState.Count
        && (row.m_uOpenZarnTIDRef == 0 || HasWonZarn(row.m_uOpenZarnTIDRef))
        && row.m_iOfferPower <= Power
        && H.ZarnCategoryInfo[(int)row.m_eZarnCategory].HellPoint >= row.m_iHellOpenPoint
        && H.Stamina >= row.m_iConsumeStamina);

    bool Zarn() => (NextZarn() ?? BestZarn()) is { } stage && Play(stage);

    ZarnInfo? NextZarn() => OpenZarn().Where(row => !Has(row)).MinBy(row => row.m_iOfferPower);

    /// <summary>Each dungeon has hell points of its own: he earns them where a stage of hell waits that he could win.</summary>
    ZarnInfo? BestZarn()
    {
        var hell = WantedHell();
        return OpenZarn().Where(row => hell == null || !row.IsHell() && row.m_eZarnCategory == hell.m_eZarnCategory)
            .MaxBy(row => (row.IsHell(), row.m_iOfferPower));
    }

    ZarnInfo? WantedHell() => Tables.Zarn.Collection.Values
        .Where(row => row.IsHell() && row.m_iOfferPower <= Power && !Has(row) && HasWonZarn(row.m_uOpenZarnTIDRef))
        .MinBy(row => row.m_iOfferPower);

    bool Play(ZarnInfo row)
    {
        MakeRoom();
        if (Ask<StartZarnResponse>(new StartZarnRequest { ZarnId = (int)row.m_uID }) is not { } start)
            return false;
        Fought(1.5);
        var clear = new ClearZarnRequest
        {
            ZarnID = (int)row.m_uID,
            ZarnMapID = start.ZarnMapID,
            ZarnSpawnID = start.ZarnSpawnID,
            ClearSec = 75,
        };
        foreach (var group in start.SpecialMonsterGroup)
            clear.SpecialMonsterKillInfos.Add(
                new ClearZarnSpecialInfos { SpecialMonsterKillIndex = { Enumerable.Range(0, group.RewardList.Count) } });
        return Did(clear);
    }

    /// <summary>A new one, then one whose follower is still missing or still grows, then the hardest.</summary>
    bool Raid()
    {
        MakeRoom();
        var row = Tables.RaidTemplate.Collection.Values.Where(CanPlay).MaxBy(row =>
            (!HasWon(row.m_uID), MissesFollower(SoulsOf(row)), HasGrowingFollower(SoulsOf(row)), row.m_iOfferPower));
        if (row == null
            || H.RaidTicket < row.m_iConsumeRaidTicket
            || Ask<StartRaidResponse>(new StartRaidRequest { RaidId = (int)row.m_uID }) is not { } start)
            return false;
        Fought(2.5);
        var isEasy = Power > row.m_iOfferPower * 1.15;
        return Did(new ClearRaidRequest
        {
            RaidId = (int)row.m_uID,
            RaidIdx = start.RaidIdx,
            ClearSec = isEasy ? 110 : 150,
            HitCount = isEasy ? 20 : 60,
            Hp = isEasy ? (int)Stats.Of(Look).FHP : 100,
        });

        bool CanPlay(RaidInfo row) =>
            row.m_iOfferPower <= Power
            && HasWonZarn(row.m_uOpenZarnTIDRef)
            && (row.Follows() == 0 || HasWon(row.Follows()));

        bool HasWon(uint raid) => H.ClearRaidList.Any(won => won.ClearRaidId == raid);

        static uint SoulsOf(RaidInfo row) => Tables.RaidReward.Collection[row.m_uRaidRewardTIDRef].m_uSoulStoneTIDRef;

        bool MissesFollower(uint id) =>
            H.FollowerList.Values.All(follower => follower.FollowerId != id)
            && SoulCount(id) < Tables.FollowerBase.Collection[id].m_iSummonSoulStone;

        bool HasGrowingFollower(uint id) =>
            H.FollowerList.Values.Any(follower => follower.FollowerId == id && follower.Grade < 6);
    }

    int SoulCount(uint id) => Bag.Souls(Look, id)?.SoulCount ?? 0;

    bool Rift()
    {
        var today = GameSession.GetToday(Calendar.Now.DayOfWeek);
        var row = Tables.DailyInvasion.Collection.Values.Where(CanPlay).MaxBy(row => row.m_iLevel);
        if (row == null || H.DailyInvasionCount == 0)
            return false;
        var rift = (int)row.m_uID;
        if (Ask<StartDailyInvasionResponse>(new StartDailyInvasionRequest { DailyInvasionId = rift }) is not { } start)
            return false;
        Fought(1.5);
        return Did(new ClearDailyInvasionRequest
        {
            DailyInvasionId = rift,
            DailyInvasionIdIdx = start.DailyInvasionIdIdx,
            ClearSec = 60,
            ClearFlag = true,
        });

        bool CanPlay(DailyInvasionInfo row) =>
            row.m_eDayType == today
            && row.m_iOfferPower <= Power
            && HasWonZarn(row.m_uOpenZarnTIDRef)
            && (row.m_uOpenDailyDungeonTIDRef == 0
                || H.ClearDailyInvasionList.Contains((int)row.m_uOpenDailyDungeonTIDRef));
    }

    int Floor(int tower) => H.InfiniteTowerInfoMap.GetValueOrDefault(tower)?.LastClearStageId ?? 0;

    bool Tower()
    {
        if (H.InfiniteTowerTicket < 1 || !H.ZarnStageInfoMap.ContainsKey((int)ChallengeRules.OpensTowers))
            return false;
        Did(new InfiniteTowerInfoRequest());
        foreach (var (tower, info) in H.InfiniteTowerInfoMap.OrderBy(one => one.Key).ToList())
        {
            var next = Tables.InfiniteTower.Collection.Values.FirstOrDefault(row =>
                (int)row.m_eInfiniteTowerMainType == tower && row.m_uOpenInfiniteTowerTIDRef == Floor(tower));
            if (next == null || next.m_iOfferPower > Power || !info.IsOpen && !Opens(next))
                continue;
            if (Ask<StartInfiniteTowerResponse>(new StartInfiniteTowerRequest { StageId = (int)next.m_uID }) is { } start)
                return Fought(2)
                    && Did(new ClearInfiniteTowerRequest { StageId = (int)next.m_uID, StartKey = start.StartKey, ClearSec = 60 });
        }
        return false;

        bool Opens(InfiniteTowerInfo row) =>
            H.InfiniteTowerInfoMap.Values.Sum(tower => tower.KeyCount) >= row.m_iOpenItemCount
            && Did(new OpenInfiniteTowerRequest { TargetTowerMainType = (int)row.m_eInfiniteTowerMainType });
    }

    bool Duel()
    {
        if (!Leagues.IsUnlocked(Look, BattleType.DUEL)
            || Leagues.Tickets(Look, BattleType.DUEL).Count < 1
            || Ask<StartDuelResponse>(new StartDuelRequest()) is not { } start)
            return false;
        var isWon = Beats(start.HeroStatus.IWarPoint, start.OpponentStatus.IWarPoint);
        Season.Note(BattleType.DUEL, isWon);
        return Fought(1.5) && Did(new EndDuelRequest { DuelPvpIdx = start.DuelPvpIdx, IsWin = isWon, BattleTime = 60 });
    }

    bool Live(BattleType type)
    {
        if (!Leagues.IsUnlocked(Look, type)
            || Leagues.Tickets(Look, type).Count < 1
            || !MatchRules.IsOpen(type, Calendar.Now))
            return false;
        Fought(3);
        return Settle($"{type}", call =>
        {
            Wallet.Pay(call, HeroData.TicketOf(type), 1);
            var others = Leagues.FindRivals(call, type, [call], MatchRules.RowOf(type).m_iMaxPlayer - 1);
            var rivals = others.Where((_, place) => place % 2 == 0).ToList(); // the sides take turns
            var isWon = Beats(Stats.Of(call).IWarPoint + PowerOf(others.Except(rivals)), PowerOf(rivals));
            Season.Note(type, isWon);
            if (isWon)
                rivals.ForEach(rival => MadeUpPlayers.Train(rival, Stats.Of(call).IWarPoint));
            return Leagues.Settle(call, type, isWon ? PVP_RESULT_STATUS.Win : PVP_RESULT_STATUS.Lose,
                Leagues.PointsOf(rivals, type));

            int PowerOf(IEnumerable<Call> some) =>
                some.Sum(other => Leagues.StatsAgainst([call], other, type).IWarPoint);
        }) != null;
    }

    /// <summary>
    /// As people fare with made-up players: against the same power he wins seven of ten, and a tenth more or less
    /// decides it.
    /// </summary>
    bool Beats(double power, double rival) => Look.Random.NextDouble() < 0.7 + 4 * (1 - rival / power);

    /// <summary>There are four at a boss, so each needs to bring only a part of what it takes.</summary>
    bool WorldBoss()
    {
        var row = Tables.WorldBoss.Collection.Values.Where(CanPlay).MaxBy(row => row.m_eWorldBossLevel);
        if (row == null || Refills.Ask(account, H, MoneyType.WORLDBOSS_TICKET).Count < 1)
            return false;
        Fought(5);
        return Settle("boss", call =>
        {
            BossRules.RequireFit(call, row);
            var damage = (long)Stats.Of(call).IWarPoint * BossRanking.DamageOfPower;
            BossRules.Settle(call, row, new(IsWon: true, Phase: 3, damage, Share: 0.25f, IsFirst: false));
            return row;
        }) != null;

        bool CanPlay(WorldBossInfo row) =>
            BossRules.IsThere(row)
            && row.m_iBattlePowerLimit <= Power
            && H.ScenarioState.Count >= row.m_uOpenScenarioTIDRef
            && (row.m_uOpenWorldBossTIDRef == 0
                || H.WorldBossLightList.Contains((int)row.m_uOpenWorldBossTIDRef)
                || H.WorldBossDarknessList.Contains((int)row.m_uOpenWorldBossTIDRef));
    }
}
