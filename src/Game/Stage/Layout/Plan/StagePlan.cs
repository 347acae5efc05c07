using System.Numerics;
using Engine.Core;
using Engine.Space;

namespace Game.Stage;

/// <summary>
/// Makes a stage of the <see cref="Hall"/>s below it: the ground, the ways between them, fences and a trigger for each fight,
/// and the route to the last hall. The land of the scene makes what is seen of the same, so the two can't disagree.
/// </summary>
public sealed class StagePlan : Component
{
    const int FirstFenceArea = 3, MostFences = 28;
    const float FenceWidth = 8, PointsApart = 8;

    // A trigger begins so far inside its hall that whoever touches it is past the fence.
    const float TriggerInside = 2.5f, TriggerDepth = 3;

    const float FinishRadius = 2.5f;

    /// <summary>What is seen of a fence: switched off, and 8 wide.</summary>
    public GameObject Fence;

    /// <summary>Another number lets the land grow otherwise.</summary>
    public int Seed;

    /// <summary>The sea of the land has left this stage, and what lay under it is seen.</summary>
    public bool IsDry;

    /// <summary>What of the land stands elsewhere: names of its <see cref="Scatter"/>s.</summary>
    public List<string> Without = [];

    /// <summary>Coming to the end of the route wins, if the stage's name says that it is about that.</summary>
    public bool EndsAtLastPoint;

    int fences;

    public IReadOnlyList<Hall> Halls { get; private set; } = [];

    public IReadOnlyList<Passage> Passages { get; private set; } = [];

    protected override void OnCreate()
    {
        Survey();
        LayGround();
        foreach (var hall in Halls)
            ArmFight(hall);
        LayRoute();
        GameObject.FindFirst<Land>()?.Dress(this);
    }

    void Survey()
    {
        var halls = GameObject.GetAllBelow<Hall>(inactive: true);
        Halls = halls;
        Passages = [.. halls.Index()
            .Skip(1)
            .Where(one => one.Item.Way != WayKind.None)
            .Select(one => new Passage(one.Item.From ?? halls[one.Index - 1], one.Item))];
    }

    void LayGround()
    {
        foreach (var way in Passages)
        {
            var foot = way.Start + Passage.Landing;
            var head = way.End - Passage.Landing;
            if (way.From.Height == way.To.Height)
                Lay(way, 0, way.Length);
            else
                foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(0, foot), (head, way.Length), (foot, head)])
                    Lay(way, from, to);
        }
        foreach (var hall in Halls)
            Place("Floor", new(0, hall.Height, 0), Quaternion.Identity).Add<Ground>().Outline = [.. hall.Outline().Corners];
        foreach (var prop in GameObject.GetAllBelow<Prop>())
        {
            var hole = Place("Hole", prop.Transform.Position, Quaternion.Identity).Add<Ground>();
            hole.Size = new(2 * prop.Reach);
            hole.Corners = 8;
            hole.IsHole = true;
        }
    }

    Ground Lay(Passage way, float from, float to)
    {
        var start = way.At(from);
        var end = way.At(to);
        var ground = Place("Way", (start + end) / 2, Angles.Towards(end - start)).Add<Ground>();
        ground.Size = new(way.Width, Vector3.Distance(start, end));
        return ground;
    }

    GameObject Place(string name, Vector3 position, Quaternion rotation)
    {
        var made = new GameObject(name, Transform);
        made.Transform.Position = position;
        made.Transform.Rotation = rotation;
        return made;
    }

    // ---- Fights

    /// <summary>A fight or a gate in a hall gets its volume across the entrance, and a fence in every way out.</summary>
    void ArmFight(Hall hall)
    {
        var fight = (Component?)hall.GetBelow<SpawnMonster>() ?? hall.GetBelow<GateTrigger>();
        if (!fight || fight.Get<Collider>())
            return;
        var entry = Passages.FirstOrDefault(way => way.To == hall);
        var inwards = entry?.Way ?? Vector2.Normalize(new(hall.Transform.Forward.X, hall.Transform.Forward.Z));
        var reach = hall.Outline().Reach(hall.Middle, -inwards);
        if (entry != null)
            reach = Math.Min(reach, entry.Length - entry.End);
        var door = hall.Middle - inwards * (reach - TriggerInside - TriggerDepth / 2);
        LayAcross(fight.Transform, hall, door, inwards);

        eFenceLayer[] layers = [.. Passages.Where(way => way.From == hall || way.To == hall)
            .Select(way => Shut(way, way.To == hall ? way.End - Passage.Landing : way.Start))];
        if (fight.TryGet<BossCloseFence>(out var own))
            own.m_ECloseFenceArr = layers;
        if (fight is SpawnMonster spawner)
            spawner.m_eCloseFenceArr.AddRange(layers);
        else
            fight.GameObject.GetOrAdd<ControlFenceList>().m_listFencesToClose.AddRange(layers);

        if (fight is SpawnMonster first)
            FollowUp(hall, first);
    }

    /// <summary>A fight that nobody begins by walking in follows the hall's own, behind the same fences.</summary>
    static void FollowUp(Hall hall, SpawnMonster first)
    {
        foreach (var next in hall.GameObject.GetAllBelow<SpawnMonster>())
            if (next != first && next.TriggerMode == eTriggerMode.PlayerNPC)
            {
                first.m_goNextSpawnTrigger = next.GameObject;
                next.m_eCloseFenceArr.AddRange(first.m_eCloseFenceArr);
                return;
            }
    }

    /// <summary>What stands below the trigger stays where it is; waves, cut-scenes and gates turn to the entrance.</summary>
    static void LayAcross(Transform trigger, Hall hall, Vector2 door, Vector2 inwards)
    {
        var below = Enumerable.Range(0, trigger.ChildCount)
            .Select(trigger.GetChild)
            .Select(child => (child, child.Position, child.Rotation)).ToList();
        var ahead = new Vector3(inwards.X, 0, inwards.Y);
        var outline = hall.Outline();
        var facing = trigger.Get<GateTrigger>() ? -1 : 1;
        trigger.Position = new(door.X, hall.Height, door.Y);
        trigger.Rotation = Angles.Towards(ahead * facing);
        foreach (var (child, position, rotation) in below)
        {
            var turns = child.Get<Wave>() || child.Get<EventScene>() || child.Get<SpawnMonster>();
            child.Position = position;
            child.Rotation = turns ? Angles.Towards(-ahead) : rotation;
        }

        var left = outline.Reach(door, Outline.Left(inwards));
        var right = outline.Reach(door, -Outline.Left(inwards));
        var volume = trigger.GameObject.Add<BoxCollider>();
        volume.IsTrigger = true;
        volume.Center = new(facing * (right - left) / 2, 2, 0);
        volume.Size = new(left + right + TriggerDepth, 6, TriggerDepth);
    }

    eFenceLayer Shut(Passage way, float from)
    {
        var area = FirstFenceArea + fences++ % MostFences;
        Lay(way, from, from + Passage.Landing).Area = area;
        var fence = Instantiate(Fence, way.At(from + Passage.Landing / 2), Angles.Yaw(way.Yaw), Transform);
        fence.Transform.LocalScale = new((way.Width + 1) / FenceWidth, 1, 1);
        fence.Get<FenceAnimation>()!.m_eFenceLayer = (eFenceLayer)(1 << area);
        fence.SetActive(true);
        return (eFenceLayer)(1 << area);
    }

    // ---- The route

    /// <summary>
    /// Lays the route from the start to the middle of the last hall, unless the stage brings its own.
    /// </summary>
    void LayRoute()
    {
        if (Halls.Count == 0
            || GameObject.GetAllBelow<AutoModePathRoot>().Exists(own => own.Name == AutoModePathRoot.OwnName))
            return;
        var ways = new Stack<Passage>();
        var hall = Halls[^1];
        while (ways.Count < Passages.Count && Passages.FirstOrDefault(way => way.To == hall) is { } entry)
        {
            ways.Push(entry);
            hall = entry.From;
        }
        var route = new GameObject(AutoModePathRoot.OwnName, Transform).Add<AutoModePathRoot>();
        foreach (var way in ways)
        {
            var count = (int)MathF.Ceiling(way.Length / PointsApart);
            for (var i = 0; i < count; i++)
                route.Add(way.At(way.Length * i / count)).Transform.PutOnGround(PointsApart);
        }
        var last = route.Add(Halls[^1].Transform.Position);
        last.Transform.PutOnGround(PointsApart);
        last.m_bStageModeEndCheck = EndsAtLastPoint;
        if (!EndsAtLastPoint)
            return;
        var finish = last.GameObject.Add<SphereCollider>();
        finish.IsTrigger = true;
        finish.Radius = FinishRadius;
        last.GameObject.Add<Finish>();
    }

    [ContentRule]
    static void HallsFit(StagePlan plan, ContentReport report)
    {
        plan.Survey();
        foreach (var way in plan.Passages)
        {
            var run = way.End - way.Start - 2 * Passage.Landing;
            var rise = Math.Abs(way.To.Height - way.From.Height);
            if (run < 2 * rise)
                report.Add($"the hall at {way.To.Transform.LocalPosition} needs {2 * rise - run:0.0} more room from the one before, for fences and stairs");
        }
        foreach (var (i, hall) in plan.Halls.Index())
        {
            var outline = hall.Outline();
            var ways = plan.Passages.Where(way => way.From != hall && way.To != hall)
                .Select(way => Outline.Strip(way.From.Middle, way.To.Middle, way.Width));
            if (plan.Halls.Take(i).Select(other => other.Outline()).Concat(ways).Any(LiesOver))
                report.Add($"the hall at {hall.Transform.LocalPosition} lies over another, or over a way: there no fence would hold");

            bool LiesOver(Outline other) => outline.Within(other).Corners.Length > 0;
        }
    }
}
