using System.Numerics;
using Engine.Core;
using Engine.Space;
using Rules.Tables;

namespace Game.Stage;

/// <summary>
/// What a stage must be like, so that it can be played to its end. Each is put up, and looked at as it then stands.
/// </summary>
public static partial class LayoutChecks
{
    const string Tag = "StagePrefab";
    const float WidestStep = 10.5f;

    // In a stage with one of these in its name, fights bring no monsters.
    static readonly string[] namesWithoutSpawns = ["Zarn", "PVP", "TEAM"];

    [ContentRule]
    static void OfStory(ScenarioTemplate table, ContentReport report)
    {
        Check(table.Collection.Values, row => row.m_szIngamePrefab, endsWithBoss: true, report);
        foreach (var row in table.Collection.Values.Where(row => !Content.Exists<GameObject>(row.m_szIngamePrefab)))
            report.Add(row, $"there is no stage {row.m_szIngamePrefab}");
    }

    [ContentRule]
    static void OfReverseStory(ReverseStoryTemplate table, ContentReport report) =>
        Check(table.Collection.Values, row => row.m_szIngamePrefab, endsWithBoss: false, report);

    [ContentRule]
    static void OfRaids(RaidTemplate table, ContentReport report) =>
        Check(table.Collection.Values, row => row.m_szIngamePrefab, endsWithBoss: true, report);

    [ContentRule]
    static void OfDays(DailyInvasionTemplate table, ContentReport report) =>
        Check(table.Collection.Values, row => row.m_szIngamePrefab, endsWithBoss: false, report);

    [ContentRule]
    static void OfTowers(InfiniteTowerTemplate table, ContentReport report) =>
        Check(table.Collection.Values, row => row.m_szIngamePrefab, endsWithBoss: false, report);

    static void Check<T>(IEnumerable<T> rows, Func<T, string> layoutOf, bool endsWithBoss, ContentReport report)
    {
        foreach (var path in rows.Select(layoutOf).Distinct().Where(Content.Exists<GameObject>))
            if (Content.Load<GameObject>(path) is { } layout)
                foreach (var fault in FindFaults(layout, endsWithBoss))
                    report.Add(new Place(path + ".xml", 1), fault);
    }

    /// <summary>
    /// What is wrong with a stage whose fights bring their own monsters. No other may stand in the world meanwhile.
    /// </summary>
    public static List<string> FindFaults(GameObject layout, bool endsWithBoss)
    {
        var root = EngineObject.Instantiate(layout);
        var sector = root.GetAllBelow<SectorInfo>().Find(one => one.Transform.Parent == root.Transform);
        var fights = root.GetAllBelow<SpawnMonster>();
        fights.ForEach(fight => fight.InitInfo());
        var met = fights.Where(fight => fight.TriggerMode == eTriggerMode.Player && !BringsWard(fight));
        List<string> faults = root.Tag != Tag || !sector
            ? [$"a stage has the tag {Tag}, and a SectorInfo right below it"]
            :
            [
                .. OfTree(root, sector, fights),
                .. fights.SelectMany(OfFight),
                .. OfBoss(fights, endsWithBoss && VezStageManager.TypeOf(root) != eStageType.eTrace),
                .. OfFences(root, fights),
                .. OfWay(root, [.. met]),
            ];
        EngineObject.DestroyNow(root);
        VezFenceManager.Instance.Clear();
        return [.. faults.Distinct()];
    }

    /// <summary>It is there from the beginning, and shuts nobody in.</summary>
    static bool BringsWard(SpawnMonster fight) =>
        fight.PhaseInfo is [{ m_listSpawnInfo: [var one] }] && TypeOf(one) == MonsterType.NPC_MONSTER;

    static IEnumerable<string> OfTree(GameObject root, SectorInfo sector, List<SpawnMonster> fights)
    {
        if (namesWithoutSpawns.FirstOrDefault(root.Name.Contains) is { } word)
            yield return $"with \"{word}\" in its name, its fights bring nobody";
        if (fights.Exists(fight => fight.GetAbove<SectorInfo>() != sector))
            yield return "a fight outside of the sector is never made ready";
        foreach (var next in fights.Where(fight => fight.m_goNextSpawnTrigger)
            .Select(fight => fight.m_goNextSpawnTrigger!.Get<SpawnMonster>()))
            if (next is not { TriggerMode: eTriggerMode.PlayerNPC })
                yield return "a fight that follows another has the TriggerMode PlayerNPC, so that nobody begins it by walking in";
        foreach (var point in root.GetAllBelow<SumSpawnInfo>()
            .Where(point => TypeOf(point) is not { } type || !SumSpawnInfo.CanBeCalled(type)))
            yield return $"monster {point.m_uMobID} can't be called up";
    }

    static MonsterType? TypeOf(SpawnPoint point) =>
        Tables.Monster.HasMonsterResInfo(point.m_uMobID)
            ? Tables.Monster.GetMonsterResInfo(point.m_uMobID)!.m_eMonsterType
            : null;

    static IEnumerable<string> OfFight(SpawnMonster fight)
    {
        if (fight.PhaseInfo.Count == 0
            || fight.PhaseInfo.Exists(phase => phase.m_listSpawnInfo.TrueForAll(point => point.m_uMobID == 0)))
            yield return $"{Where(fight)} has a phase without monsters";
        var points = fight.PhaseInfo.SelectMany(phase => phase.m_listSpawnInfo)
            .Where(point => point.m_uMobID != 0).ToList();
        foreach (var point in points)
            if (TypeOf(point) is not { } type) // whoever names it is told so
                continue;
            else if (type is MonsterType.BROKEN_MONSTER or MonsterType.GIMMICK_MONSTER
                || SumSpawnInfo.CanBeCalled(type))
                yield return $"the end of monster {point.m_uMobID} is never counted, so {Where(fight)} would never be over";
            else if (type == MonsterType.NPC_MONSTER && (points.Count > 1 || fight.m_eCloseFenceArr.Count > 0))
                yield return $"{Where(fight)} lasts as long as the ally {point.m_uMobID} lives: that needs a trigger of its own, without fences";
            else if (!point.Transform.PutOnGround())
                yield return $"a monster of {Where(fight)} stands off the ground";
    }

    static IEnumerable<string> OfBoss(List<SpawnMonster> fights, bool endsWithBoss)
    {
        var phases = fights.SelectMany(fight => fight.PhaseInfo).ToList();
        var all = phases.Index()
            .SelectMany(phase => phase.Item.m_listSpawnInfo.Select(point => (Phase: phase.Index, Type: TypeOf(point))))
            .ToList();
        var last = all.FindAll(one => one.Type is MonsterType.BOSS_MONSTER or MonsterType.RAID2_BOSS_MONSTER);
        if (endsWithBoss && (last.Count != 1 || last[0].Phase != phases.Count - 1))
            yield return "it has to end with one boss, in the last phase of the last fight";
        else if (last.Count > 1)
            yield return "it has several bosses, and the first to fall can end it";
        foreach (var first in all.Where(one => one.Type == MonsterType.RAID1_BOSS_MONSTER))
            if (!last.Exists(next => next.Phase == first.Phase + 1))
                yield return "the first form of a raid's boss needs its last form in the next phase";
    }

    static IEnumerable<string> OfFences(GameObject root, List<SpawnMonster> fights)
    {
        var seen = root.GetAllBelow<FenceAnimation>().Select(fence => fence.m_eFenceLayer).ToHashSet();
        foreach (var layer in fights.SelectMany(fight => fight.m_eCloseFenceArr))
            if (!seen.Contains(layer) || (NavMesh.Current.Areas & (int)layer) == 0)
                yield return $"{layer} needs a strip of ground and a FenceAnimation";
        foreach (var strip in root.GetAllBelow<Ground>())
            if (fights.Find(fight => Shuts(fight, strip) && Holds(fight, strip.Transform.Position, 1)) is { } early)
                yield return $"{Where(early)} begins on its own fence, and could shut the hero out";

        static bool Shuts(SpawnMonster fight, Ground strip) =>
            fight.m_eCloseFenceArr.Contains((eFenceLayer)(1 << strip.Area));
    }

    static IEnumerable<string> OfWay(GameObject root, List<Component> fights)
    {
        if (root.GetAllBelow<StartPoint>().FindAll(point => point.Name == nameof(StartPoint)) is not [var start])
        {
            yield return "it needs one StartPoint, of that name";
            yield break;
        }
        var shutting = fights.Where(fight => fight is not SpawnMonster { m_eCloseFenceArr.Count: 0 });
        if (!start.Transform.PutOnGround(within: 0.1f)
            || shutting.Any(fight => Holds(fight, start.Transform.Position, 0.5f)))
            yield return "the StartPoint has to be on plain ground, and outside of every fight that shuts fences";

        var route = new Route();
        route.Read(root.GetAllBelow<AutoModePathRoot>().Find(one => one.Name == AutoModePathRoot.OwnName)?.GameObject);
        var open = root.GetAllBelow<FenceAnimation>()
            .Aggregate(0b111, (mask, fence) => mask | (int)fence.m_eFenceLayer);
        var at = start.Transform.Position;
        var unmet = fights.ToList();
        var corners = new List<Vector3>();
        for (var i = 0; i < route.Count; i++)
        {
            var point = route[i]!.Transform.Position;
            if (route[i]!.m_pathIndex != i + 1
                || Vector3.Distance(at, point) > 2 * WidestStep
                || NavMesh.Current.FindPath(at, point, open, corners) != PathState.Complete)
                yield return $"{route[i]!.Name} has to be the point number {i + 1} of the route, near the one before, and within reach";
            for (var part = 0f; part <= 1; part += 0.05f)
                unmet.RemoveAll(fight => Holds(fight, Vector3.Lerp(at, point, part), 0));
            at = point;
        }
        foreach (var fight in unmet)
            yield return $"the route {AutoModePathRoot.OwnName} does not lead through {Where(fight)}";
    }

    /// <summary>Whether somebody of that radius who stands there is in the fight's volume.</summary>
    static bool Holds(Component fight, Vector3 place, float radius)
    {
        if (fight.Get<BoxCollider>() is not { } box)
            return false;
        var inside = box.Transform.InverseTransformPoint(place + Vector3.UnitY) - box.Center;
        return Vector3.LessThanOrEqualAll(Vector3.Abs(inside), box.Size / 2 + new Vector3(radius));
    }

    static string Where(Component fight) => $"the fight at {(fight.GetAbove<Hall>() ?? fight).Transform.LocalPosition}";
}
