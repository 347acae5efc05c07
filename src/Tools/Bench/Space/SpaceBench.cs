using System.Numerics;
using Engine.Core;
using Engine.Space;

namespace Tools.Bench.Space;

/// <summary>Agents, and the questions that the game asks of the ground.</summary>
sealed class SpaceBench : IBench
{
    const float Frame = 1 / 30f;

    public string Name => "space";

    public IEnumerable<Row> Rows
    {
        get
        {
            yield return new Milliseconds("a frame of 100 agents that walk and avoid each other", 2, Crowd());
            yield return new Bytes("the same", 0, Crowd());
            yield return Paths();
        }
    }

    /// <summary>A hall of 500 polygons, with pillars everywhere.</summary>
    static void LayHall()
    {
        _ = new World();
        Lay(default, new(100), 4).IsHole = false;
        var chance = new Random(1);
        for (var i = 0; NavMesh.Current.PolygonCount < 500; i++)
        {
            var place = new Vector2(i % 10, i / 10) * 10 - new Vector2(45);
            place += new Vector2(chance.NextSingle(), chance.NextSingle()) * 3;
            Lay(place, new(4), 6 + i % 3).IsHole = true;
        }
    }

    static Ground Lay(Vector2 place, Vector2 size, int corners)
    {
        var made = new GameObject("Ground");
        made.Transform.Position = new(place.X, 0, place.Y);
        var ground = made.Add<Ground>();
        ground.Size = size;
        ground.Corners = corners;
        return ground;
    }

    /// <summary>All of them cross the hall, there and back, so that they meet in its middle.</summary>
    static Action Crowd()
    {
        LayHall();
        var agents = new List<NavAgent>();
        for (var i = 0; i < 100; i++)
        {
            var made = new GameObject("Agent");
            made.Transform.Position = Place(i);
            agents.Add(made.Add<NavAgent>());
        }
        var frame = 0;
        return () =>
        {
            if (frame++ % 200 == 0)
                for (var i = 0; i < agents.Count; i++)
                    agents[i].Destination = frame % 400 < 200 ? -Place(i) : Place(i);
            World.Current.Step(Frame);
        };

        static Vector3 Place(int i) => new(i % 10 * 2.5f - 40, 0, i / 10 * 2.5f - 12);
    }

    static Row Paths()
    {
        LayHall();
        var chance = new Random(2);
        var places = new Vector3[1001];
        for (var i = 0; i < places.Length; i++)
            NavMesh.Current.Nearest(new(chance.NextSingle() * 98 - 49, 0, chance.NextSingle() * 98 - 49), 10, -1, out places[i]);
        var path = new List<Vector3>();
        var name = $"1,000 paths through a hall of {NavMesh.Current.PolygonCount} polygons";
        return new Milliseconds(name, double.PositiveInfinity, () =>
        {
            for (var i = 0; i < 1000; i++)
                NavMesh.Current.FindPath(places[i], places[i + 1], -1, path);
        });
    }
}
