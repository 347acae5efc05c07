using System.Numerics;
using Engine.Core;
using Engine.Space;

namespace Engine.Tests;

public class NavigationTests
{
    const int Fence = 3;

    readonly World world = new();

    static Ground Lay(Vector2 middle, Vector2 size, int area = 0, bool isHole = false, int corners = 4)
    {
        var made = new GameObject("Ground");
        made.Transform.Position = new(middle.X, 0, middle.Y);
        var ground = made.Add<Ground>();
        ground.Size = size;
        ground.Area = area;
        ground.IsHole = isHole;
        ground.Corners = corners;
        return ground;
    }

    static NavAgent Put(Vector2 place, int mask = -1)
    {
        var made = new GameObject("Agent");
        made.Transform.Position = new(place.X, 0, place.Y);
        var agent = made.Add<NavAgent>();
        agent.AreaMask = mask;
        return agent;
    }

    /// <summary>
    /// A hall from -10 to 10 with a pillar in its middle, and a strip at x = 5 that a fence can shut.
    /// </summary>
    static void LayHall()
    {
        Lay(default, new(20));
        Lay(default, new(4), isHole: true);
        Lay(new(5, 0), new(1, 20), Fence);
    }

    /// <summary>Places it again and again as a player's stick does, and answers where it ends.</summary>
    static Vector3 Run(NavAgent agent, Vector2 way, int steps)
    {
        for (var i = 0; i < steps; i++)
            agent.Transform.Position += new Vector3(way.X, 0, way.Y);
        return agent.Transform.Position;
    }

    static void At(float x, float z, Vector3 place) =>
        Assert.True(Vector3.Distance(new(x, 0, z), place) < 0.02f, $"expected {x} {z}, got {place.X} {place.Z}");

    [Fact]
    public void A_survey_shows_ground_and_holes_and_what_is_just_beyond_them()
    {
        LayHall();
        const int side = 48;
        var map = NavMesh.Current.Survey(new(-12), 0.5f, side, side, beyond: 0.5f);
        byte At(float x, float z) => map[(int)((z + 12) * 2) * side + (int)((x + 12) * 2)];
        Assert.Equal((new Vector2(-10), new Vector2(10)), NavMesh.Current.Reach);
        Assert.Equal((255, 255, 255), (At(-8, 3), At(5, 0), At(-10.2f, 0)));
        Assert.Equal((0, 0, 0), (At(0, 0), At(-11.2f, 0), At(11.5f, 11.5f)));
    }

    [Fact]
    public void Steps_slide_along_walls_and_leaps_land_on_the_nearest_ground()
    {
        LayHall();
        var agent = Put(new(-8, 0));
        At(-10, 1.2f, Run(agent, new(-0.2f, 0.06f), 20));
        At(-10, 10, Run(agent, new(-0.1f, 0.2f), 100)); // into the corner
        agent.Transform.Position = new(0, 0, 1.5f);     // inside the pillar
        At(0, 2, agent.Transform.Position);
        agent.Transform.Position = new(-30, 5, -3);
        At(-10, -3, agent.Transform.Position);
        At(-10, -2.5f, Run(agent, new(0, 0.1f), 5));
        agent.Enabled = false;
        agent.Transform.Position = new(-30, 5, -3);
        Assert.Equal(new Vector3(-30, 5, -3), agent.Transform.Position);
    }

    [Theory]
    [InlineData(3, 9, 0, 1, true)]       // beside the gate
    [InlineData(-3, 9, 0, 1, true)]
    [InlineData(0, 10.5f, 1, 0, true)]   // in it, and on along the hall
    [InlineData(3, 9, 0.27f, 1, true)]   // not quite towards it
    [InlineData(3, 9, 0.7f, 1, false)]   // sliding away from it
    [InlineData(5, 9, 0, 1, false)]      // too far aside
    public void Who_is_steered_against_a_post_gets_round_it(float x, float z, float right, float ahead, bool passes)
    {
        Lay(default, new(20));
        Lay(new(0, 13), new(4, 8));
        var agent = Put(new(x, z));
        var step = 0.2f * Vector3.Normalize(new(right, 0, ahead));
        for (var i = 0; i < 60; i++)
            agent.Transform.Position = agent.Steer(agent.Transform.Position + step);
        Assert.Equal(passes, right == 1 ? agent.Transform.Position.X > 5 : agent.Transform.Position.Z > 12);
    }

    [Fact]
    public void A_shut_fence_stops_steps_leaps_and_paths()
    {
        LayHall();
        var agent = Put(new(3, 5), mask: ~(1 << Fence));
        At(4.5f, 5, Run(agent, new(0.2f, 0), 50));
        agent.Transform.Position = new(5.1f, 0, 0); // a leap onto the strip
        At(5.5f, 0, agent.Transform.Position);
        agent.Warp(new(3, 0, 0));
        agent.Destination = new(9, 0, 0);
        Assert.Equal(PathState.Partial, agent.PathState);
        agent.AreaMask = -1;
        agent.Speed = 6;
        world.Play(1.1f);
        At(9, 0, agent.Transform.Position);
        At(9.8f, 0, Run(agent, new(0.2f, 0), 4));
        At(3, 0, Run(agent, new(-0.2f, 0), 34));
    }

    [Fact]
    public void Who_stands_on_a_strip_that_closes_walks_off_and_does_not_come_back()
    {
        LayHall();
        var agent = Put(new(5.2f, 0));
        agent.AreaMask = 7;
        At(5.3f, 0, Run(agent, new(0.1f, 0), 1));
        At(6.3f, 0, Run(agent, new(0.1f, 0), 10));
        At(5.5f, 0, Run(agent, new(-0.1f, 0), 20));

        agent.AreaMask = -1;
        agent.Transform.Position = new(5, 0, 0);
        agent.AreaMask = 7;
        agent.Destination = new(8, 0, 0);
        world.Play(2);
        At(8, 0, agent.Transform.Position);
    }

    [Fact]
    public void A_mask_without_any_ground_pins_it()
    {
        LayHall();
        var agent = Put(new(-5, 0));
        agent.Destination = new(-8, 0, 0);
        agent.AreaMask = 2;
        var bully = Put(new(-5.3f, 0));
        bully.Priority = 0;
        Run(agent, new(1, 0), 3);
        world.Play(1);
        At(-5, 0, agent.Transform.Position);
        // It made way instead.
        Assert.True(Vector3.Distance(bully.Transform.Position, agent.Transform.Position) > 0.99f);
        agent.Warp(new(-3, 0, 0));
        At(-3, 0, agent.Transform.Position);
    }

    [Fact]
    public void Slanted_ground_is_walked_up_and_steps_that_are_too_high_are_not()
    {
        Lay(new(0, 0), new(10));
        var ramp = Lay(new(10, 0), new(10.5f, 10));
        ramp.Transform.Position = new(10, 1, 0);
        ramp.Transform.LocalAngles = new(0, 0, MathF.Atan(0.2f) * 180 / MathF.PI); // from 0 at x = 5 to 2 at x = 15
        Lay(new(0, 10), new(10)).Transform.Position = new(0, 1, 10);
        var agent = Put(default);
        Assert.Equal(1, Run(agent, new(0.5f, 0), 20).Y, 0.02f);
        agent.Warp(default);
        At(0, 5, Run(agent, new(0, 0.5f), 20));
    }

    [Fact]
    public void Paths_are_short_and_stay_on_the_ground()
    {
        var chance = new Random(3);
        Lay(default, new(30));
        var pillars = new List<Vector2>();
        while (pillars.Count < 10)
        {
            var place = new Vector2(chance.Next(-12, 13), chance.Next(-12, 13));
            if (pillars.Exists(p => Vector2.Distance(p, place) < 5))
                continue;
            pillars.Add(place);
            Lay(place, new(4), isHole: true, corners: 8);
        }
        var mesh = NavMesh.Current;
        var path = new List<Vector3>();
        var walked = 0f;
        var shortest = 0f;
        for (var i = 0; i < 60; i++)
        {
            var from = Free();
            var to = Free();
            Assert.Equal(PathState.Complete, mesh.FindPath(from, to, -1, path));
            path.Insert(0, from);
            var length = 0f;
            for (var leg = 1; leg < path.Count; leg++)
            {
                length += Vector3.Distance(path[leg - 1], path[leg]);
                Assert.True(IsFree(path[leg - 1], path[leg]), $"{path[leg - 1]} to {path[leg]} leads through a pillar");
            }
            var least = Shortest(from, to);
            Assert.True(length <= least * 1.01f, $"{from} to {to}: {length} instead of {least}");
            walked += length;
            shortest += least;
        }

        Assert.True(walked < shortest * 1.005f, $"{walked} instead of {shortest}");

        Vector3 Free()
        {
            Vector3 place;
            do
                place = new(chance.NextSingle() * 29 - 14.5f, 0, chance.NextSingle() * 29 - 14.5f);
            while (pillars.Exists(p => Vector2.Distance(p, new(place.X, place.Z)) < 2.1f));
            return place;
        }

        bool IsFree(Vector3 a, Vector3 b)
        {
            for (var t = 0f; t <= 1; t += 0.03f)
                if (!mesh.Nearest(Vector3.Lerp(a, b, t), 0.02f, -1, out _))
                    return false;
            return true;
        }

        // Along the corners of the pillars, as in a graph of what sees what.
        float Shortest(Vector3 from, Vector3 to)
        {
            List<Vector3> points = [from, to];
            foreach (var p in pillars)
                for (var k = 0; k < 8; k++)
                    points.Add(new(p.X + MathF.Cos(k * MathF.PI / 4) * 2, 0, p.Y + MathF.Sin(k * MathF.PI / 4) * 2));
            var length = points.ConvertAll(_ => float.MaxValue);
            var done = new bool[points.Count];
            length[0] = 0;
            while (true)
            {
                var at = -1;
                for (var k = 0; k < points.Count; k++)
                    if (!done[k] && (at < 0 || length[k] < length[at]))
                        at = k;
                if (at == 1)
                    return length[1];
                done[at] = true;
                for (var k = 0; k < points.Count; k++)
                    if (!done[k]
                        && length[at] + Vector3.Distance(points[at], points[k]) is var sum
                        && sum < length[k]
                        && IsFree(points[at], points[k]))
                        length[k] = sum;
            }
        }
    }

    [Fact]
    public void Who_is_pushed_out_of_a_closed_strip_stays_at_it_and_holds_up_nobody()
    {
        Lay(default, new(20));
        Lay(default, new(1, 20), Fence);
        var pushed = Put(new(-3, 0), ~(1 << Fence));
        var other = Put(new(-8, 5));
        pushed.Warp(new(-0.45f, 0, 0)); // from inside it may leave on either side
        pushed.Speed = 0;
        pushed.Destination = new(5, 0, 0);
        world.Play(0.5f);
        pushed.Transform.Position = new(-0.51f, 0, 0);
        pushed.Speed = 3;
        other.Destination = new(-3, 0, 5);
        var before = other.Transform.Position;
        world.Step(1 / 30f);
        Assert.NotEqual(before, other.Transform.Position);
        At(-0.5f, 0, pushed.Transform.Position);
    }

    [Fact]
    public void Whoever_ends_a_long_step_just_at_his_goal_stays_there()
    {
        Lay(default, new(20));
        for (var degrees = 0; degrees < 360; degrees++)
        {
            var agent = Put(default);
            var goal = Vector3.Transform(new(0, 0, 6.25f), Angles.Yaw(degrees));
            agent.Speed = 12.5f;
            agent.Destination = goal;
            world.Play(1, frame: 0.1f);
            At(goal.X, goal.Z, agent.Transform.Position);
            EngineObject.DestroyNow(agent.GameObject);
        }
    }

    [Fact]
    public void Two_that_meet_pass_each_other_without_touching()
    {
        Lay(default, new(20));
        var one = Put(new(-8, 0));
        var other = Put(new(8, 0.05f));
        one.Destination = new(8, 0, 0);
        other.Destination = new(-8, 0, 0);
        var nearest = float.MaxValue;
        for (var i = 0; i < 180; i++)
        {
            world.Step(1 / 30f);
            nearest = Math.Min(nearest, Vector3.Distance(one.Transform.Position, other.Transform.Position));
        }
        Assert.InRange(nearest, 0.9f, 3);
        At(8, 0, one.Transform.Position);
        At(-8, 0, other.Transform.Position);
    }

    [Fact]
    public void A_crowd_closes_in_on_its_target_and_nobody_stands_in_another()
    {
        Lay(default, new(40));
        var target = Put(default, mask: 2);
        var crowd = Enumerable.Range(0, 20).Select(i => Put(new(i % 5 * 2 - 15, i / 5 * 2 - 15))).ToArray();
        foreach (var agent in crowd)
            agent.Destination = default;
        world.Play(10);
        At(0, 0, target.Transform.Position);
        Assert.All(crowd, a => Assert.InRange(a.Transform.Position.Length(), 0.8f, 4));
        foreach (var a in crowd)
            Assert.DoesNotContain(crowd, b =>
                a != b && Vector3.Distance(a.Transform.Position, b.Transform.Position) <= 0.7f);
    }
}
