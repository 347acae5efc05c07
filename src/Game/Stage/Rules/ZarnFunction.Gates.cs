using Engine.Space;
using Game.Battle;
using OvrinCommon;
using Rules.Failures;
using Rules.Model;
using Rules.Tables;

namespace Game.Stage;

// Gates, the phases behind them, and what their monsters leave.
partial class ZarnFunction
{
    const string TooFewPoints = "Zarn : {0}, Map : {1}, Spawn : {2}\n스포너의 수({3})는 해당 페이즈의 몹의 수({4})보다 같거나 많아야 합니다";

    List<int> m_listPhasePerTrigger = [];
    Queue<List<ZarnMonsterInfo>> m_queZarnMonsterInfo = [];
    Queue<SpecialMonsterGroup> m_queSpecialSpawn = [];
    GateTrigger m_goCurrentTrigger = null!;
    int m_iTriggerdCount, m_iPhaseOfTrigger, m_iRemainPhaseOfTrigger;

    /// <summary>The points of the running phase whose monsters are not gone yet. Nobody else's end counts for it.</summary>
    readonly HashSet<MobSpawnInfo> m_setRemainOfPhase = [];

    /// <summary>For each special group that has come, which of its rewards were won.</summary>
    readonly List<List<int>> m_listKilledSpecialMobInfo = [];

    /// <summary>The one of those lists that a point's monster belongs to.</summary>
    readonly Dictionary<MobSpawnInfo, List<int>> m_dicGroupOfPoint = [];

    static SpecialMonsterInfo RowOf(SpecialMonsterGroup group) =>
        Tables.SpecialMonster.FindContext((uint)group.ZarnSpecialMonsterSpawnID, true)!;

    void QueuePhases()
    {
        m_queZarnMonsterInfo = new(m_zarnSpawnInfo.PhaseGroups().Select(Tables.ZarnMonster.GetMonsterInfoList));
        m_listPhasePerTrigger = m_zarnSpawnInfo.PhasesPerGate();
        m_queSpecialSpawn = new(m_msc.SpecialSpawnList);
        if (m_queZarnMonsterInfo.Count < m_listPhasePerTrigger.Sum())
            throw new ClientException.Undefined("Phase count not matches to ZarnSpwanTemplate");
    }

    void DoActivateTrigger(Collider coll, Collider hit, bool isFront, int idx)
    {
        if (hit.GameObject.Tag == ActorTag.Pc && isFront && coll.Get<GateTrigger>() is { } gate)
            Open(gate);
    }

    void Open(GateTrigger gate)
    {
        if (m_iTriggerdCount >= m_listPhasePerTrigger.Count)
            return;
        m_goCurrentTrigger = gate;
        m_iPhaseOfTrigger = 0;
        m_iRemainPhaseOfTrigger = m_listPhasePerTrigger[m_iTriggerdCount++];
        m_setRemainOfPhase.Clear();
        var isLast = m_iTriggerdCount == m_listPhasePerTrigger.Count;
        ProcessNextPhase();
        // A chase shuts nobody in before its last hall.
        if (m_setRemainOfPhase.Count > 0
            && gate.Get<ControlFenceList>() is { } fences
            && (isLast || VezStageManager.Instance.CurStageType != eStageType.eTrace))
            VezFenceManager.Instance.StartBattle(fences.ToArray(), false);
        if (isLast)
            SpawnZarnBoss();
    }

    /// <summary>A phase without monsters is over at once.</summary>
    void ProcessNextPhase()
    {
        while (m_setRemainOfPhase.Count == 0 && m_iRemainPhaseOfTrigger > 0)
            StartPhase();
        if (m_setRemainOfPhase.Count > 0)
            return;
        VezFenceManager.Instance.EndBattle();
        VezSpawnManager.Instance.ForceSpawnNext(); // a boss who has waited for the others
        // A leap can lead round a gate. Those who are still to come are met at the last one then.
        if (m_goCurrentTrigger == m_cSectorInfo.m_listGateTrigger[^1])
            Open(m_goCurrentTrigger);
    }

    void StartPhase()
    {
        if (m_queZarnMonsterInfo.TryDequeue(out var rows))
        {
            var points = m_cSectorInfo.GetSpawners(m_goCurrentTrigger, m_iPhaseOfTrigger);
            SetSpawnInfo(points, rows);
            VezSpawnManager.Instance.DelaySpawnMonsters(points);
        }
        m_iPhaseOfTrigger++;
        m_iRemainPhaseOfTrigger--;
    }

    void SetSpawnInfo(List<MobSpawnInfo> spawnObjs, List<ZarnMonsterInfo> zarnMobInfos)
    {
        if (spawnObjs.Count < zarnMobInfos.Count)
            VezLogManager.Error(TooFewPoints, m_msc.uID, m_msc.uMapID, m_msc.uSpawnID, spawnObjs.Count, zarnMobInfos.Count);
        spawnObjs.ForEach(point => point.m_uMobID = 0);
        var used = spawnObjs.Take(zarnMobInfos.Count).ToList();
        foreach (var (point, row) in used.Zip(zarnMobInfos))
        {
            point.m_uMobID = row.m_uMonsterResourceTIDRef;
            point.m_fDelay = row.m_fDelay;
            point.m_eSpawnAniType = (eSpawnType)row.m_iSpawnAni;
        }
        if (RandomDecision(m_queSpecialSpawn.Count, m_queZarnMonsterInfo.Count))
            PlaceSpecialGroup(m_queSpecialSpawn.Dequeue(), used);
        m_setRemainOfPhase.UnionWith(used.Where(point => point.m_uMobID != 0));
    }

    /// <summary>Each of its rewards takes the place of one monster.</summary>
    void PlaceSpecialGroup(SpecialMonsterGroup group, List<MobSpawnInfo> points)
    {
        var row = RowOf(group);
        var placed = 0;
        m_listKilledSpecialMobInfo.Add([]);
        foreach (var (i, point) in points.Index())
        {
            if (!RandomDecision(group.RewardList.Count - placed, points.Count - i))
                continue;
            point.m_uMobID = row.m_uMonsterResourceTIDRef;
            point.m_iSpecialSpawnIdx = placed;
            point.m_cSpecialRewardInfo = group.RewardList[placed++];
            m_dicGroupOfPoint[point] = m_listKilledSpecialMobInfo[^1];
        }
        if (placed > 0 && row.m_uSpawnStringTIDRef != 0)
            Bus?.OnSpawnGimmick(TemplateExtension.GetText(row.m_uSpawnStringTIDRef));
    }

    /// <summary>Whether this place gets one of the things that are still to be spread over so many places.</summary>
    static bool RandomDecision(int checkValue, int range) => Dice.Range(0, range) < checkValue;

    void SpawnZarnBoss()
    {
        if (m_bossZarnMonsterInfo is not { } boss || m_cSectorInfo.GetZarnBossSpawner() is not { } point)
            return;
        point.m_uMobID = boss.m_uMonsterResourceTIDRef;
        point.m_fDelay = boss.m_fDelay;
        VezSpawnManager.Instance.DelaySpawnMonster(point);
    }

    // ---- Monsters that are gone

    public override void OnMobDead(MonsterFsmLifeObject mob)
    {
        if (!mob.IsSpecialMonster())
            ProcessItemDrop(mob);
        else if (mob.m_cMobSpawnInfo && m_dicGroupOfPoint.Remove(mob.m_cMobSpawnInfo, out var killed))
            killed.Add(mob.SpecialRewardIdx);
        OnMobEscape(mob);
    }

    public override void OnMobEscape(MonsterFsmLifeObject mob)
    {
        if (mob.m_cMobSpawnInfo)
            OnGone(mob.m_cMobSpawnInfo);
        mob.m_cMobSpawnInfo = null; // the point may bring another in the next phase
    }

    void OnGone(MobSpawnInfo point)
    {
        m_dicGroupOfPoint.Remove(point);
        if (!m_setRemainOfPhase.Remove(point) || VezSpawnManager.Instance.m_bKillBoss)
            return;
        if (m_setRemainOfPhase.Count == 0)
            ProcessNextPhase();
        else if (!IsAnyFoeLeft())
            VezSpawnManager.Instance.ForceSpawnNext();
    }

    static bool IsAnyFoeLeft()
    {
        foreach (var monster in Actors.Monsters)
            if (!monster.IsDying() && monster.IsTargetingAbleObject())
                return true;
        return false;
    }

    // ---- Drops. They are only seen; gear alone has something to show.

    void ProcessItemDrop(MonsterLifeObject mob)
    {
        var items = m_msc.ItemIdList;
        var runes = m_msc.RuneIdList;
        var materials = m_msc.MaterialIdList;
        if (!mob.IsTargetingAbleObject() || mob.IsNpcObject() || items.Count == 0)
            return;
        if (mob.IsBossMonster())
        {
            foreach (var (i, id) in items.Index())
                ExecuteDropItem(mob, id, i);
            items.Clear();
            runes.Clear();
            materials.Clear();
            return;
        }
        var draw = Dice.Range(0, VezSpawnManager.Instance.RemainMonsterCount);
        if (m_msc.TotalDropRemainCount <= 1 || draw >= m_msc.TotalDropRemainCount) // the last is the boss's
            return;
        if (draw < items.Count)
        {
            ExecuteDropItem(mob, items[0], 0);
            items.RemoveAt(0);
        }
        else if (draw < items.Count + runes.Count)
        {
            runes.RemoveAt(0);
        }
        else
        {
            materials.RemoveAt(0);
        }
    }

    static void ExecuteDropItem(MonsterLifeObject mob, uint uID, int positionIdx)
    {
        if (Tables.ItemEquip.FindContext(uID) is { } item)
            mob.ExecuteItemDrop(item.m_szBoxModelFile, positionIdx, fMoveTime: 1, fForwardDist: 4.5f, bSoulItem: false, bRotRes: false, null);
    }
}
