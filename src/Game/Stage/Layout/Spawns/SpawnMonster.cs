using System.Collections;
using Engine.Core;
using Engine.Space;
using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Stage;

/// <summary>Monsters that come together.</summary>
[Record]
public sealed class PhaseSpawn
{
    /// <summary>Their points stand below it.</summary>
    public GameObject? m_goTargetMobList;

    /// <summary>Seconds after the phase before.</summary>
    public float m_fSpawnDelay;

    /// <summary>
    /// The monsters of a first phase see nobody until a <see cref="MonsterSightRecovery"/> wakes them.
    /// </summary>
    public bool m_bOffMonsterSight;

    public List<MobSpawnInfo> m_listSpawnInfo = [];
}

/// <summary>
/// A fight. Who comes into the volume on its object is fenced in; each phase comes when the one before is gone, and after the
/// last the fences open.
/// </summary>
public sealed class SpawnMonster : Component
{
    // Ordinary monsters don't all come in the same frame.
    const float Stagger = 0.05f, SecondsAfterTalk = 0.3f;

    public List<PhaseSpawn> m_cPhaseSpawnArr = [];

    /// <summary>The fight that begins by itself after this one.</summary>
    public GameObject? m_goNextSpawnTrigger;

    public eTriggerMode TriggerMode;

    /// <summary>Plays when it begins.</summary>
    public EventScene? m_triggerEvent;

    public List<eFenceLayer> m_eCloseFenceArr = [];

    /// <summary>Those of its monsters who see nobody yet.</summary>
    readonly List<long> m_listSpawnedMob = [];

    bool m_bPlayed, m_bSpawned, m_bSightRecovery;
    int m_iPhaseNum, m_iMonsterCount;

    public List<PhaseSpawn> PhaseInfo => m_cPhaseSpawnArr;

    public bool IsFinished { get; private set; }

    /// <summary>The first of its monsters stands there.</summary>
    public bool HasSomebodyCome { get; private set; }

    public void InitInfo()
    {
        m_iPhaseNum = 0;
        m_iMonsterCount = 0;
        m_bPlayed = false;
        IsFinished = false;
        HasSomebodyCome = false;
        foreach (var phase in m_cPhaseSpawnArr)
            if (phase.m_goTargetMobList)
                phase.m_listSpawnInfo = phase.m_goTargetMobList.GetAllBelow<MobSpawnInfo>();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (m_bPlayed || !IsAwaited(other.GameObject))
            return;
        // Where others say who comes, a fight brings nobody.
        Begin(spawns: VezStageManager.Instance.CurStageType is eStageType.eNormal or eStageType.eGuard
            or eStageType.eDefence or eStageType.eOffence or eStageType.eTrace or eStageType.eKill);
    }

    bool IsAwaited(GameObject guest) => TriggerMode switch
    {
        eTriggerMode.Player => Actors.IsMainPlayer(guest),
        eTriggerMode.NPC => guest.Get<MonsterLifeObject>()?.IsNpcObject() == true,
        eTriggerMode.Monster => guest.Get<MonsterLifeObject>()?.IsBossMonster() == true,
        _ => false,
    };

    /// <summary>Begins without anybody having come, unless it has begun.</summary>
    public void StartMonsterSpawn()
    {
        if (!m_bSpawned)
            Begin(spawns: true);
    }

    void Begin(bool spawns)
    {
        m_bPlayed = true;
        m_bSpawned = spawns;
        if (VezStageManager.Instance.CurStageType != eStageType.eZarn)
            VezFenceManager.Instance.StartBattle(m_eCloseFenceArr, false);
        if (spawns)
            StartRoutine(SpawnPhase());
        if (m_triggerEvent)
            m_triggerEvent.PlayScene(false);
    }

    static bool IsBeingTold => VezSceneManager.Instance.IsLoading || AutoFade.isFade || Screens.ReservedTalkPopup
        || Screens.GetActivePopup() == PopupUIType.TalkScriptPopupUI;

    IEnumerator SpawnPhase()
    {
        // Where nobody is shut in, a fight can begin with the stage itself; but not while its tale is being told.
        if (m_eCloseFenceArr.Count == 0 && m_iPhaseNum == 0)
            for (var quiet = 0f; quiet < SecondsAfterTalk; quiet = IsBeingTold ? 0 : quiet + Time.Delta)
                yield return Wait.Frame;
        m_listSpawnedMob.Clear();
        var phase = m_cPhaseSpawnArr.ElementAtOrDefault(m_iPhaseNum) ?? new();
        var points = phase.m_listSpawnInfo.FindAll(point => point && point.m_uMobID != 0);
        if (points.Count == 0)
        {
            VezLogManager.Debug("MobSpawnInfo NotFind m_iPhaseNum : {0}", m_iPhaseNum);
            EndPhase();
            yield break;
        }
        if (phase.m_fSpawnDelay != 0)
            yield return Wait.Seconds(phase.m_fSpawnDelay);
        m_iMonsterCount += points.Count;
        var ordinary = 0;
        foreach (var point in points)
        {
            var delay = point.m_fDelay;
            if (Tables.Monster.GetMonsterResInfo(point.m_uMobID) is { m_eMonsterType: MonsterType.NORMAL_MONSTER })
                delay += Stagger * ordinary++;
            StartRoutine(Spawn(point, delay, phase.m_bOffMonsterSight));
        }
    }

    IEnumerator Spawn(MobSpawnInfo point, float delay, bool isBlind)
    {
        if (delay != 0)
            yield return Wait.Seconds(delay);
        if (VezSpawnManager.Instance.m_bKillBoss)
            yield break;
        if (point.Transform.CreateMonster(point.m_uMobID, point.m_eSpawnAniType) is not { } mob)
        {
            VezSpawnManager.Instance.WriteOff(point.m_uMobID);
            ReduceMonsterCount(); // nobody stays shut in for one who never came
            yield break;
        }
        HasSomebodyCome = true;
        mob.SpiritAbleMob = point.m_bSpiritAbleMob && Actors.FindSpirit();
        mob.m_cSpawnMonster = this;
        mob.m_cMobSpawnInfo = point;
        if (point.MonsterAutoPath)
            mob.InitAutoPathMode(point.MonsterAutoPath.Name);
        VezFenceManager.Instance.ResetMobFenceLayer(mob);
        if (mob.IsBossMonster())
            VezSpawnManager.Instance.SetBossuID(point.m_uMobID);
        isBlind &= m_iPhaseNum == 0 && !m_bSightRecovery;
        mob.ReSetSightRangeInfo(isBlind ? 0 : -1);
        if (isBlind)
            m_listSpawnedMob.Add(mob.SerialID);
    }

    /// <summary>Called when one of its monsters has fallen or fled.</summary>
    public void ReduceMonsterCount()
    {
        if (m_bPlayed && !IsFinished && --m_iMonsterCount == 0)
            EndPhase();
    }

    void EndPhase()
    {
        if (++m_iPhaseNum < m_cPhaseSpawnArr.Count)
        {
            StartRoutine(SpawnPhase());
            return;
        }
        IsFinished = true;
        if (Actors.IsBossAlive())
            return;
        // Whoever has run on may be shut in elsewhere by now.
        if (m_eCloseFenceArr.Exists(VezFenceManager.Instance.IsShut))
            VezFenceManager.Instance.EndBattle();
        if (m_goNextSpawnTrigger && m_goNextSpawnTrigger.TryGet<SpawnMonster>(out var next))
            next.StartMonsterSpawn();
    }

    public void ResetMonsterSight()
    {
        m_listSpawnedMob.ForEach(Actors.ResetMonsterSight);
        m_listSpawnedMob.Clear();
        m_bSightRecovery = true;
    }
}
