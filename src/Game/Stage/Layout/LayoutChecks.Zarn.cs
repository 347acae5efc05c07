using System.Numerics;
using Engine.Core;
using Engine.Space;
using Rules.Model;
using Rules.Tables;

namespace Game.Stage;

// Stages of Zarn: their gates only have points, and a row says who comes there.
partial class LayoutChecks
{
    [ContentRule]
    static void OfZarn(ZarnSpawnTemplate table, ContentReport report)
    {
        foreach (var row in table.Collection.Values)
            if (!Content.Exists<GameObject>(row.m_szIngamePrefab))
                report.Add(row, $"there is no stage {row.m_szIngamePrefab}");
            else if (Content.Load<GameObject>(row.m_szIngamePrefab) is { } layout)
                foreach (var fault in FindFaults(layout, row))
                    report.Add(new Place(row.m_szIngamePrefab + ".xml", 1), $"for the row {row.m_uID}, {fault}");
    }

    /// <summary>
    /// What is wrong with a stage of Zarn, as that row fills it. No other may stand in the world meanwhile.
    /// </summary>
    public static List<string> FindFaults(GameObject layout, ZarnSpawnInfo row)
    {
        var root = EngineObject.Instantiate(layout);
        var sector = root.GetAllBelow<SectorInfo>().Find(one => one.Transform.Parent == root.Transform);
        List<string> faults = root.Tag != Tag || !sector ? [$"a stage has the tag {Tag}, and a SectorInfo right below it"]
            : [.. OfGates(root, sector, row), .. OfWay(root, [.. sector.m_listGateTrigger])];
        EngineObject.DestroyNow(root);
        VezFenceManager.Instance.Clear();
        return [.. faults.Distinct()];
    }

    static IEnumerable<string> OfGates(GameObject root, SectorInfo sector, ZarnSpawnInfo row)
    {
        var gates = sector.m_listGateTrigger;
        var counts = row.PhasesPerGate();
        var groups = new Queue<uint>(row.PhaseGroups());
        if (!root.Name.Contains("Zarn"))
            yield return "its name needs \"Zarn\" in it";
        if (sector.GetZarnBossSpawner() is not { } boss || !boss.Transform.PutOnGround())
            yield return "it needs a MobSpawnInfo called BOSS, right below the sector and on the ground";
        if (gates.Count != counts.Count
            || gates.Exists(gate => gate.Transform.ChildCount == 0 || !gate.Get<Collider>()))
        {
            yield return $"it needs {counts.Count} gates, each with a volume and the points of a phase";
            yield break;
        }
        sector.InitializeZarnState();
        var before = root.GetBelow<StartPoint>()?.Transform.Position ?? default;
        foreach (var (gate, count) in gates.Zip(counts))
        {
            if (Vector3.Dot(before - gate.Transform.Position, gate.Transform.Forward) <= 0)
                yield return $"{Where(gate)} has to face whoever comes to it";
            before = (gate.GetAbove<Hall>() ?? (Component)gate).Transform.Position;
            for (var phase = 0; phase < count && groups.TryDequeue(out var group); phase++)
                if (Tables.ZarnMonster.GetMonsterInfoList(group).Count is var monsters
                    && sector.GetSpawners(gate, phase).Count(point => point.Transform.PutOnGround()) < monsters)
                    yield return $"phase {phase + 1} of {Where(gate)} needs {monsters} points on the ground";
        }
    }
}
