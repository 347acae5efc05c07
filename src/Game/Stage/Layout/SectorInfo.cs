using Engine.Core;
using Engine.Space;
using Rules.Failures;

namespace Game.Stage;

/// <summary>The part of a stage that is played: where it begins, and its gates.</summary>
public sealed class SectorInfo : Component
{
    public List<GateTrigger> m_listGateTrigger = [];
    public List<GimmickTrigger> m_listGimmickTrigger = [];

    // For each gate, the points of each of its phases.
    readonly Dictionary<GateTrigger, List<List<MobSpawnInfo>>> m_dicZarnSpawnInfo = [];

    public GameObject? StartPoint { get; private set; }

    public void InitializeInfo()
    {
        if ((StartPoint = GetBelow<StartPoint>()?.GameObject) is { } start)
            VezStageManager.Instance.SetStartPointObject(start);
        HidingPlace.Choose(this);
    }

    /// <summary>Each object below a gate is a phase. Its points stay empty until the dungeon says who comes there.</summary>
    public void InitializeZarnState()
    {
        if (m_listGateTrigger.Count == 0)
            throw new ClientException.Undefined("No trigger registered to sector info");
        m_dicZarnSpawnInfo.Clear();
        foreach (var gate in m_listGateTrigger.Where(gate => gate.Transform.ChildCount > 0))
        {
            m_dicZarnSpawnInfo[gate] = [.. Enumerable.Range(0, gate.Transform.ChildCount)
                .Select(i => gate.Transform.GetChild(i).GameObject.GetAllBelow<MobSpawnInfo>())];
            foreach (var point in m_dicZarnSpawnInfo[gate].SelectMany(phase => phase))
                point.m_uMobID = 0;
        }
    }

    /// <inheritdoc cref="TriggerEvent4"/>
    public void AddEventHandlerToGateTriggers(Action<Collider, Collider, bool, int>? action)
    {
        if (action != null)
            m_listGateTrigger.ForEach(gate => gate.AddEventHandler(action));
    }

    public void SetGimmickMobInfo(uint uiMobID, string szMsg) =>
        m_listGimmickTrigger.ForEach(gimmick => gimmick.SetGimmickMobInfo(uiMobID, szMsg));

    /// <summary>Phases beyond a gate's last take place where that does.</summary>
    public List<MobSpawnInfo> GetSpawners(GateTrigger key, int phase) =>
        m_dicZarnSpawnInfo.TryGetValue(key, out var phases)
            ? phases[Math.Min(phase, phases.Count - 1)]
            : throw new ClientException.Undefined("wrong trigger");

    public MobSpawnInfo? GetZarnBossSpawner() => Transform.Find("BOSS")?.Get<MobSpawnInfo>();
}
