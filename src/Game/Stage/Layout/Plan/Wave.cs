using System.Numerics;
using Engine.Core;
using Game.Battle;

namespace Game.Stage;

/// <summary>
/// How a wave stands: round the middle; in rows across the far side; close together; or the first before all others,
/// who stand round it.
/// </summary>
public enum WaveForm { Ring, Rows, Heap, Court }

/// <summary>Makes the points of monsters that come together. It faces whoever enters its hall.</summary>
public sealed class Wave : Component
{
    const int InARow = 5;
    const float Apart = 2.8f, GoldenAngle = 137.5f;

    /// <summary>Monsters by their ids, with a number in front for several: "4x1001, 1011".</summary>
    public List<string> Who = [];

    public WaveForm Form;

    /// <summary>How far from the middle they stand.</summary>
    public float Spread = 6;

    public eSpawnType Comes = eSpawnType.Spawn1;

    /// <summary>Seconds by which all but the first are late.</summary>
    public float Later;

    /// <summary>How many of them leave a soul, which lends a spirit its time.</summary>
    public int Souls;

    /// <summary>The name of the route that they walk. The hero's own is AutoModePath.</summary>
    public string Walks = "";

    public IEnumerable<uint> Ids =>
        Who.SelectMany(entry => Read(entry) is var (count, id) ? Enumerable.Repeat(id, count) : []);

    protected override void OnCreate()
    {
        var ids = Ids.ToList();
        var path = Walks != "" ? GameObject.Find(Walks) : null;
        foreach (var (i, id) in ids.Index())
        {
            var point = new GameObject("Point", Transform).Add<MobSpawnInfo>();
            point.m_uMobID = id;
            point.m_eSpawnAniType = Comes;
            point.m_fDelay = i > 0 ? Later : 0;
            point.MonsterAutoPath = path;
            point.m_bSpiritAbleMob = i < Souls;
            point.Transform.LocalPosition = PlaceOf(i, ids.Count);
            point.Transform.PutOnGround(within: Spread);
        }
    }

    Vector3 PlaceOf(int i, int count) => Form switch
    {
        WaveForm.Rows => InRows(i, count),
        WaveForm.Heap => Round(i * GoldenAngle, MathF.Sqrt(i) * Apart / 2),
        WaveForm.Court => i == 0 ? new(0, 0, -Spread / 2) : Round(60 + 240 * (i - 0.5f) / (count - 1), Spread),
        _ => Round(45 + 270 * (i + 0.5f) / count, Spread), // open towards who comes
    };

    Vector3 InRows(int i, int count)
    {
        var row = i / InARow;
        var inThisRow = Math.Min(InARow, count - row * InARow);
        return new((i % InARow - (inThisRow - 1) / 2f) * Apart, 0, -Spread + Apart * (1 - row));
    }

    static Vector3 Round(float degrees, float radius) => Vector3.Transform(new(0, 0, radius), Angles.Yaw(degrees));

    static (int Count, uint Id)? Read(string entry) => entry.Split('x') switch
    {
        [var one] when uint.TryParse(one, out var id) => (1, id),
        [var many, var one] when byte.TryParse(many, out var count) && uint.TryParse(one, out var id) => (count, id),
        _ => null,
    };

    [ContentRule]
    public static void NamesMonsters(Wave wave, ContentReport report)
    {
        foreach (var entry in wave.Who.Where(entry => Read(entry) == null))
            report.Add($"\"{entry}\" is neither the id of a monster, nor several of them like 4x1001");
        foreach (var id in wave.Ids.Distinct())
            SpawnPoint.Check(id, report);
    }
}
