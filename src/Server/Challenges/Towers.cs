using Google.Protobuf.Collections;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Stages;
using Server.Web;
using static Rules.Tables.InfiniteTowerMainType;

namespace Server.Challenges;

sealed class TowerNews
{
    /// <summary>The hero's floors are gone, and its player has not been told.</summary>
    public bool HaveTurned;
}

/// <summary>Two towers, climbed floor by floor. With each month they turn, and everybody begins anew.</summary>
[Family]
static class Towers
{
    /// <summary>So shortly before the towers turn, nobody goes in.</summary>
    static readonly TimeSpan closedFor = TimeSpan.FromMinutes(10);

    static DateTime NextTurn
    {
        get
        {
            var now = Calendar.Now;
            return new DateTime(now.Year, now.Month, 1).AddMonths(1);
        }
    }

    static bool AreClosed => Calendar.SecondsOfMonth < closedFor.TotalSeconds;

    public static InfiniteTowerInfoResponse Describe(Call call, InfiniteTowerInfoRequest request)
    {
        var (tickets, seconds) = Tickets(call);
        return new()
        {
            InfiniteTowerTicket = tickets, InfiniteTowerTicketRemainingTimeSec = seconds,
            InfiniteTowerInfoMap = { Records(call) },
            IsResetRec = TellOfTurn(call), IsNoEntryTime = AreClosed,
            NoEntryStartDate = (NextTurn - closedFor).ToOADate(), ResetDate = NextTurn.ToOADate(),
        };
    }

    public static StartInfiniteTowerResponse Start(Call call, StartInfiniteTowerRequest request)
    {
        var (floor, tower) = Find(call, request.StageId);
        Call.Require(call.Hero.ZarnStageInfoMap.ContainsKey((int)ChallengeRules.OpensTowers),
            ErrorCode.MustClearZarnStage);
        RequireEntry(call);
        Call.Require(tower.IsOpen, ErrorCode.InfiniteTowerNotOpen);
        Call.Require(floor.m_uOpenInfiniteTowerTIDRef == tower.LastClearStageId, ErrorCode.InfiniteTowerNotNextFloor);
        Wallet.Pay(call, MoneyType.INFINITE_TOWER_TICKET, 1);
        var key = call.NextIndex();
        Runs.Begin(call, ContentType.INFINITE_TOWER, request.StageId, idx: key);

        var stats = Stats.Of(call);
        var buff = new InfiniteTower_FailStageDefeatBuff
        {
            Atk = stats.FATK * floor.RetryBonus(InfiniteTowerRetryBuff.Atk, tower.FailCount),
            Def = stats.FDEF * floor.RetryBonus(InfiniteTowerRetryBuff.Def, tower.FailCount),
            Hp = stats.FHP * floor.RetryBonus(InfiniteTowerRetryBuff.Hp, tower.FailCount),
        };
        stats.FATK += buff.Atk;
        stats.FDEF += buff.Def;
        stats.FHP += buff.Hp;
        var (tickets, seconds) = Tickets(call);
        return new()
        {
            StageId = request.StageId, StartKey = key, InfiniteTowerTicket = tickets,
            InfiniteTowerTicketRemainingTimeSec = seconds,
            InfiniteTowerInfo = tower, StatusInfo = stats, FailStageDefeatBuff = buff,
        };
    }

    /// <summary>
    /// A floor that was begun before the towers turned is still paid for, but
    /// leads nowhere, even if its player has been told meanwhile.
    /// </summary>
    public static ClearInfiniteTowerResponse Clear(Call call, ClearInfiniteTowerRequest request)
    {
        var run = Runs.End(call, ContentType.INFINITE_TOWER, request.StageId,
            ErrorCode.InfiniteTowerNotExistStartReqData, request.StartKey);
        var (floor, tower) = Find(call, request.StageId);
        var haveTurned = TellOfTurn(call) | IsOfOldTower(run);
        if (!haveTurned)
        {
            tower.LastClearStageId = request.StageId;
            tower.FailStageId = 0;
            tower.FailCount = 0;
            tower.KeyCount += (int)floor.m_uAquireKeyCount;
        }
        Rewards.Grant(call,
            Spoils.Of(call, floor.m_eClear1Reward, floor.m_uClear1RewardID, floor.m_iClear1RewardCount));
        Rewards.Grant(call,
            Spoils.Of(call, floor.m_eClear2Reward, floor.m_uClear2RewardID, floor.m_iClear2RewardCount));
        var (tickets, seconds) = Tickets(call);
        return call.Tell(new ClearInfiniteTowerResponse
        {
            StageId = request.StageId, InfiniteTowerTicket = tickets, InfiniteTowerTicketRemainingTimeSec = seconds,
            InfiniteTowerInfoMap = { Records(call) }, IsResetRec = haveTurned, IsNoEntryTime = AreClosed,
        });
    }

    /// <summary>The hero has fallen. A fall that is told twice counts once.</summary>
    public static ClearFailInfiniteTowerResponse Fail(Call call, ClearFailInfiniteTowerRequest request)
    {
        var tower = Find(call, request.StageId).Tower;
        var haveTurned = TellOfTurn(call);
        if (Runs.TryEnd(call, ContentType.INFINITE_TOWER, request.StageId, request.StartKey) is { } run
            && !(haveTurned |= IsOfOldTower(run)))
        {
            tower.FailStageId = request.StageId;
            tower.FailCount++;
        }
        var (tickets, seconds) = Tickets(call);
        return new()
        {
            StageId = request.StageId, InfiniteTowerTicket = tickets, InfiniteTowerTicketRemainingTimeSec = seconds,
            InfiniteTowerInfoMap = { Records(call) }, IsResetRec = haveTurned, IsNoEntryTime = AreClosed,
        };
    }

    public static OpenInfiniteTowerResponse Open(Call call, OpenInfiniteTowerRequest request)
    {
        RequireEntry(call);
        var records = Records(call);
        var price = ChallengeRules.KeysFor((InfiniteTowerMainType)request.TargetTowerMainType);
        var tower = records.GetValueOrDefault(request.TargetTowerMainType);
        var silrum = records[(int)INFINITE_TOWER_SILRUM];
        Call.Require(tower != null, ErrorCode.InfiniteTowerNotExistData);
        Call.Require(!tower.IsOpen, ErrorCode.InfiniteTowerAlreadyOpen);
        Call.Require(silrum.KeyCount >= price, ErrorCode.InfiniteTowerKeyShortage);
        silrum.KeyCount -= price;
        tower.IsOpen = true;
        var (tickets, seconds) = Tickets(call);
        return new()
        {
            InfiniteTowerTicket = tickets, InfiniteTowerTicketRemainingTimeSec = seconds,
            InfiniteTowerInfoMap = { records },
        };
    }

    [At(Moment.NewMonth)]
    static void Turn(Call call)
    {
        var towers = call.Hero.InfiniteTowerInfoMap;
        var wereClimbed = towers.Values.Any(tower => tower.LastClearStageId != 0 || tower.FailCount != 0);
        call.State<TowerNews>().HaveTurned |= wereClimbed;
        towers.Clear();
    }

    static bool IsOfOldTower(RunningStage run) => run.Begun < NextTurn.AddMonths(-1);

    static bool TellOfTurn(Call call) => Interlocked.Exchange(ref call.State<TowerNews>().HaveTurned, false);

    static void RequireEntry(Call call)
    {
        Call.Require(!call.State<TowerNews>().HaveTurned, ErrorCode.InfiniteTowerResetRecords);
        Call.Require(!AreClosed, ErrorCode.InfiniteTowerNoEntryTime);
    }

    /// <summary>The hero's records, always of both towers.</summary>
    static MapField<int, InfiniteTower_Info> Records(Call call)
    {
        var records = call.Hero.InfiniteTowerInfoMap;
        foreach (var tower in (InfiniteTowerMainType[])[INFINITE_TOWER_SILRUM, INFINITE_TOWER_INFERNO])
            records.TryAdd((int)tower, new() { TowerType = (int)tower, IsOpen = tower == INFINITE_TOWER_SILRUM });
        return records;
    }

    static (InfiniteTowerInfo Floor, InfiniteTower_Info Tower) Find(Call call, int id) =>
        Tables.InfiniteTower.Collection.GetValueOrDefault((uint)id) is { } floor
            ? (floor, Records(call)[(int)floor.m_eInfiniteTowerMainType])
            : throw new Refusal(ErrorCode.InfiniteTowerNotExistData);

    static (int Count, int Seconds) Tickets(Call call)
    {
        var (count, seconds) = Refills.Ask(call.Account, call.Hero, MoneyType.INFINITE_TOWER_TICKET);
        return (count, (int)seconds);
    }
}
