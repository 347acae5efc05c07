/*
 * Holds the ring that the rules work out for a kind of match against the ground that the engine
 * builds from the same match row's prefab. The seats must lie on the start points, and the ring's
 * edge must be where the navigation mesh ends.
 */
using System.Numerics;
using Engine.Core;
using Engine.Space;
using Rules.Fight;
using Rules.Matches;
using Rules.Tables;

namespace Game.Tests;

public sealed class RingTests
{
    [Theory]
    [InlineData(BattleType.TEAM)]
    [InlineData(BattleType.SYNC_DUEL)]
    [InlineData(BattleType.WORLDBOSS)]
    public void A_server_knows_the_start_points_and_the_edge_of_the_ground_that_games_put_up(BattleType type)
    {
        using var game = new GameFixture();
        Tables.CreateTemplate();
        game.ReadOwnTables(eTemplateType.eBattle);
        var match = MatchRules.RowOf(type);
        EngineObject.Instantiate(Content.Load<GameObject>(match.m_szIngamePrefab)!);
        game.World.Step(0);

        var ring = Ring.Of(match);

        Assert.Equal(4, ring.Seats.Count);
        // Seats count from 0 and the objects from 1, so seat 0 belongs to StartPoint1.
        foreach (var (i, seat) in ring.Seats.Index())
        {
            var start = GameObject.Find($"StartPoint{i + 1}")!.Transform.Position;
            Assert.True(Vector3.Distance(seat, start) < 0.01f, $"{seat}, and not {start}");
        }
        for (var degrees = 0; degrees < 360; degrees += 15)
        {
            // A place 100 out is pulled back to the edge. That must still be ground, and 15%
            // further from the origin must not: for an edge at 20, 23 is off.
            var edge = ring.Hold(Vector3.UnitZ.Turned(degrees) * 100);
            Assert.True(IsGround(edge) && !IsGround(edge * 1.15f), $"{edge}");
        }

        static bool IsGround(Vector3 place) => NavMesh.Current.Nearest(place, 0.1f, -1, out _);
    }
}
