using Engine.Core;
using Rules.Tables;

namespace Game.Stage;

// A plan is drawn by the land of each scene in which it is played.
partial class LayoutChecks
{
    /// <summary>How far a floor has to lie above the sea at least.</summary>
    const float LeastHeight = 0.5f;

    [ContentRule]
    static void InLands(ZarnMapTemplate maps, ContentReport report)
    {
        foreach (var (path, scene) in FindPlayed(maps).Distinct()
            .Where(played => Content.Exists<GameObject>(played.Path)))
            if (Content.Load<GameObject>(path)?.GetBelow<StagePlan>(inactive: true) is { } plan
                && FindLand(scene) is { } land)
                foreach (var fault in FindFaults(plan, land))
                    report.Add(new Place(path + ".xml", 1), $"in {scene}, {fault}");
    }

    static IEnumerable<(string Path, string Scene)> FindPlayed(ZarnMapTemplate maps) =>
    [
        .. Tables.Scenario.Collection.Values.Select(row => (row.m_szIngamePrefab, row.m_szIngameScene)),
        .. Tables.ReverseStory.Collection.Values.Select(row => (row.m_szIngamePrefab, row.m_szIngameScene)),
        .. Tables.RaidTemplate.Collection.Values.Select(row => (row.m_szIngamePrefab, row.m_szIngameScene)),
        .. Tables.DailyInvasion.Collection.Values.Select(row => (row.m_szIngamePrefab, row.m_szIngameScene)),
        .. Tables.InfiniteTower.Collection.Values.Select(row => (row.m_szIngamePrefab, row.m_szIngameScene)),
        .. from row in Tables.ZarnSpawn.Collection.Values
           from map in maps.Collection.Values
           where map.m_eMapType == row.m_eMapType
           select (row.m_szIngamePrefab, map.m_szIngameScene),
    ];

    public static Land? FindLand(string scene) =>
        Content.Load<GameObject>(Scenes.Folder + scene)?.GetBelow<Land>(inactive: true);

    public static IEnumerable<string> FindFaults(StagePlan plan, Land land)
    {
        var sea = land.SeaLevelOf(plan);
        foreach (var hall in plan.GameObject.GetAllBelow<Hall>(inactive: true)
            .Where(hall => hall.Height < sea + LeastHeight))
            yield return $"the hall at {hall.Transform.LocalPosition} lies in the sea, which reaches up to {sea}";
        if (plan.IsDry && land.Bed.Count < 2)
            yield return "the sea can't leave: the land needs colours for its Bed";
        var grown = land.GameObject.GetAllBelow<Scatter>(inactive: true).Select(kind => kind.Name);
        foreach (var name in plan.Without.Except(grown))
            yield return $"there is no {name} to leave out";
    }
}
