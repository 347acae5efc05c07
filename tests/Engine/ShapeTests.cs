using System.Numerics;
using Engine.Graphics;

namespace Engine.Tests;

public class ShapeTests
{
    [Theory]
    [InlineData(ShapeKind.Box)]
    [InlineData(ShapeKind.Sphere)]
    [InlineData(ShapeKind.Cylinder)]
    [InlineData(ShapeKind.Cone)]
    [InlineData(ShapeKind.Rock)]
    public void A_body_is_closed_and_seen_from_outside(ShapeKind kind)
    {
        var corners = ShapeBuilder.Make(kind).Vertices.ToArray();
        var edges = new Dictionary<(Vector3, Vector3), int>();
        for (var i = 0; i < corners.Length; i += 3)
        {
            var a = corners[i].Position;
            var b = corners[i + 1].Position;
            var c = corners[i + 2].Position;
            // With left-handed axes, corners that go round against the clock have their cross product behind them.
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), a + b + c) < 0, $"triangle {i / 3} looks inwards");
            foreach (var (from, to) in ((Vector3, Vector3)[])[(a, b), (b, c), (c, a)])
            {
                var edge = (Rounded(from), Rounded(to));
                edges[edge] = edges.GetValueOrDefault(edge) + 1;
            }
        }
        Assert.All(edges, e => Assert.Equal(e.Value, edges.GetValueOrDefault((e.Key.Item2, e.Key.Item1))));
        Assert.All(corners, c => Assert.Equal(c.Position, Vector3.Clamp(c.Position, new(-0.501f), new(0.501f))));
    }

    static Vector3 Rounded(Vector3 v) =>
        new(MathF.Round(v.X, 3) + 0f, MathF.Round(v.Y, 3) + 0f, MathF.Round(v.Z, 3) + 0f);
}
