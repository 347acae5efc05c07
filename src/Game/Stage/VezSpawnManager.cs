using System.Collections;
using Engine.Core;
using Game.App;
using Game.Battle;
using Rules.Fight;
using Rules.Tables;

namespace Game.Stage;

/// <summary>
/// Brings monsters into a stage, counts those that fall, and ends the stage when its goal is reached. It goes with its
/// scene.
/// </summary>
public sealed class VezSpawnManager : MonoSingleton<VezSpawnManager>
{
    const float SecondsToEnjoy = 1.5f, SecondsBetweenSpawns = 0.1f;

    /// <summary>The points of monsters that come after a delay, while that runs.</summary>
    readonly List<MobSpawnInfo> m_reservedSpawnInfos = [];

    uint m_uNextMobSerialID;
    int m_iMonsterCount;
    bool mayLackBoss;

    /// <summary>The goal of the stage.</summary>
    public ModeType GameModeType { get; set; }

    /// <summary>The one on whom the stage hangs has fallen: nobody comes any more.</summary>
    public bool m_bKillBoss { get; private set; }

    /// <summary>While the game is stopped, monsters whose time has come stay away for good.</summary>
    public bool IsGameStopped { get; set; }

    /// <summary>The row of the boss that came last.</summary>
    public uint BossuID { get; private set; }

    /// <summary>The monster of that point could not be made.</summary>
    public event Action<MobSpawnInfo>? WrittenOff;

    public int KillMonsterCount { get; private set; }
    public int RemainMonsterCount => m_iMonsterCount - KillMonsterCount;

    /// <summary>All who are left have been struck down, and count as soon as they lie.</summary>
    public bool IsLastFalling
    {
        get
        {
            var falling = 0;
            foreach (var mob in Actors.Monsters)
                if (mob is MonsterFsmLifeObject { CurFsm: not eMobFsm.Dead } && mob.IsDying())
                    falling++;
            return RemainMonsterCount > 0 && falling >= RemainMonsterCount;
        }
    }

    public uint GetNextSerialID()
    {
        m_uNextMobSerialID %= uint.MaxValue;
        return m_uNextMobSerialID++;
    }

    public void SetBossuID(uint uId) => BossuID = uId;

    public void SetGameMode(ModeType modeType) => GameModeType = modeType;

    public void SetMonsterCount(int i) => m_iMonsterCount = Math.Max(0, i);

    /// <summary>Before a stage: all who will come in its fights, and count for its goal.</summary>
    public bool PreloadMonster(List<SpawnMonster> spawnerList)
    {
        spawnerList.ForEach(fight => fight.InitInfo());
        var all = spawnerList.SelectMany(fight => fight.PhaseInfo)
            .SelectMany(phase => phase.m_listSpawnInfo)
            .Select(point => point.m_uMobID)
            .Where(id => id != 0).ToList();
        m_iMonsterCount = all.Count(id => !IsWard(id));
        return PreloadMonster(all);
    }

    /// <summary>An ally, for whose fall nobody waits.</summary>
    static bool IsWard(uint id) =>
        Tables.Monster.Collection.GetValueOrDefault(id)?.m_eMonsterType == MonsterType.NPC_MONSTER;

    /// <summary>Loads the monsters of a stage that does its own counting.</summary>
    public bool PreloadMonster(IEnumerable<uint>? mobIDs)
    {
        if (mobIDs == null)
            return false;
        m_bKillBoss = false;
        IsGameStopped = false;
        foreach (var id in mobIDs)
            Actors.PreloadMobResources(id);
        return true;
    }

    /// <summary>Drops all monsters that are still to come.</summary>
    public void CleanUp()
    {
        m_reservedSpawnInfos.Clear();
        StopRoutines();
    }

    // ---- The goal

    /// <summary>
    /// A monster could not be made. The stage doesn't wait for it; without its boss, it ends with its last monster.
    /// </summary>
    public void WriteOff(uint uMobID)
    {
        if (IsWard(uMobID))
            return;
        mayLackBoss |= Tables.Monster.Collection.GetValueOrDefault(uMobID)?.m_eMonsterType
            is null or MonsterType.BOSS_MONSTER or MonsterType.RAID2_BOSS_MONSTER;
        if (--m_iMonsterCount == KillMonsterCount && GameModeType != ModeType.DEFENCE)
            VezStageManager.Instance.SetEndStage(true, SecondsToEnjoy);
    }

    /// <summary>A monster has died or fled.</summary>
    public void ReduceMonsterCount(BaseLifeObject obj)
    {
        KillMonsterCount++;
        var (byBoss, byCount) = GameModeType switch
        {
            ModeType.STORY or ModeType.HIDDEN or ModeType.OFFENCE or ModeType.ZARN or ModeType.ZARN_HELL =>
                (true, mayLackBoss),
            ModeType.KILL or ModeType.SURVIVAL => (false, true),
            ModeType.DEFENCE => (false, false),
            _ => (true, true),
        };
        var isAboutWard = GameModeType == ModeType.DEFENCE
            || VezStageManager.Instance.CurStageType is eStageType.eDefence or eStageType.eGuard;
        if (isAboutWard && obj.IsNpcBossObject())
        {
            m_bKillBoss = true;
            VezStageManager.Instance.SetEndStage(false, 0);
        }
        else if (byBoss && obj.IsBossMonster() && !obj.IsRaidPhaseMonster())
        {
            Actors.KillAllMonster();
            m_bKillBoss = true;
            VezStageManager.Instance.SetEndStage(true, SecondsToEnjoy);
        }
        else if (byCount && RemainMonsterCount <= 0)
        {
            VezStageManager.Instance.SetEndStage(true, SecondsToEnjoy);
        }
    }

    // ---- Coming

    /// <summary>Lets monsters come shortly after each other, each with its own delay on top.</summary>
    public void DelaySpawnMonsters(List<MobSpawnInfo> spawnInfoList) =>
        StartRoutine(SpawnInTurn(spawnInfoList.FindAll(point => point.m_uMobID != 0)));

    public void DelaySpawnMonster(MobSpawnInfo spawnInfo) => StartRoutine(SpawnWhenDue(spawnInfo));

    /// <summary>Lets a monster come at once, for whoever tries something out.</summary>
    public GameObject? TestSpawnMonster(Transform trPos, uint uID, eSpawnType eSpawnAni) =>
        uID == 0 ? null : Create(uID, trPos, eSpawnAni);

    /// <summary>Lets the next monster come now, whatever is left of its delay.</summary>
    public void ForceSpawnNext() => FindNextFromReserveList()?.m_fDelay = 0;

    public MobSpawnInfo? FindNextFromReserveList() => m_reservedSpawnInfos.MinBy(point => point.m_fDelay);

    IEnumerator SpawnInTurn(List<MobSpawnInfo> points)
    {
        foreach (var point in points)
        {
            DelaySpawnMonster(point);
            yield return Wait.Seconds(SecondsBetweenSpawns);
        }
    }

    IEnumerator SpawnWhenDue(MobSpawnInfo point)
    {
        m_reservedSpawnInfos.Add(point);
        for (; point.m_fDelay > 0; point.m_fDelay -= Time.Delta)
            yield return Wait.Frame;
        m_reservedSpawnInfos.Remove(point);
        if (m_bKillBoss || IsGameStopped)
            yield break;
        if (Create(point.m_uMobID, point.Transform, point.m_eSpawnAniType).Actor<MonsterLifeObject>() is not { } monster)
        {
            WriteOff(point.m_uMobID);
            WrittenOff?.Invoke(point);
            yield break;
        }
        monster.m_cMobSpawnInfo = point;
        if (monster.IsSpecialMonster())
            monster.SetSpecialMonsterInfo(point.m_iSpecialSpawnIdx, point.m_cSpecialRewardInfo);
        if (point.MonsterAutoPath)
            monster.InitAutoPathMode(point.MonsterAutoPath.Name);
        VezFenceManager.Instance.ResetMobFenceLayer(monster);
        if (monster.IsBossMonster())
            BossuID = point.m_uMobID;
    }

    GameObject? Create(uint id, Transform point, eSpawnType clip) =>
        Actors.CreateMonster(GetNextSerialID(), id, point.Position, Angles.Towards(point.Forward with { Y = 0 }), clip);
}
