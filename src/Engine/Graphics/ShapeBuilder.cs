using System.Numerics;

namespace Engine.Graphics;

/// <summary>
/// Makes the corners of each <see cref="ShapeKind"/>. All are outlines turned about the up axis; a box has four sides.
/// </summary>
static class ShapeBuilder
{
    const float Half = 0.5f;
    const float Corner = 0.70710678f; // from the middle of a square to its corner

    public static Mesh Make(ShapeKind kind) => kind switch
    {
        ShapeKind.Box => Turn([new(0, -Half), new(Corner, -Half), new(Corner, Half), new(0, Half)], 4, pictures: 4),
        ShapeKind.Sphere => Turn(Arc(10, 0, Half, -90, 90), 16),
        ShapeKind.Cylinder => Turn([new(0, -Half), new(Half, -Half), new(Half, Half), new(0, Half)], 12),
        ShapeKind.Cone => Turn([new(0, -Half), new(Half, -Half), new(0, Half)], 8),
        ShapeKind.Plane => Turn([new(0, 0), new(Corner, 0), new(0, 0)], 4),
        ShapeKind.Ring => Turn(Arc(8, 0.42f, 0.08f, 0, 360), 24),
        ShapeKind.Rock => Turn(Arc(5, 0, Half, -90, 90), 7, rough: 0.3f),
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, null),
    };

    /// <summary>Part of a circle, as distances from the axis (x) and heights (y).</summary>
    static Vector2[] Arc(int parts, float middle, float radius, float from, float to)
    {
        var points = new Vector2[parts + 1];
        for (var i = 0; i <= parts; i++)
        {
            var (sin, cos) = MathF.SinCos(float.Lerp(from, to, i / (float)parts) * MathF.PI / 180);
            points[i] = new(middle + radius * cos, radius * sin);
        }
        return points;
    }

    /// <summary>
    /// Turns an outline about the up axis. Seen from outside, the corners of each triangle go round against the clock,
    /// if the outline goes up where it is outside.
    /// </summary>
    static Mesh Turn(ReadOnlySpan<Vector2> outline, int sides, int pictures = 1, float rough = 0)
    {
        var made = new List<Vertex>();
        for (var i = 0; i + 1 < outline.Length; i++)
            for (var side = 0; side < sides; side++)
            {
                var isFlat = outline[i].Y == outline[i + 1].Y;
                var lower = At(outline[i], i, side);
                var upper = At(outline[i + 1], i + 1, side + 1);
                if (outline[i].X > 1e-5f)
                    made.AddRange([lower, At(outline[i], i, side + 1), upper]);
                if (outline[i + 1].X > 1e-5f)
                    made.AddRange([lower, upper, At(outline[i + 1], i + 1, side)]);

                Vertex At(Vector2 point, int ring, int corner)
                {
                    var (sin, cos) = MathF.SinCos((corner - Half) / sides * 2 * MathF.PI);
                    var size = 1 - rough * Chance(point.X < 1e-5f ? ring : ring * sides + corner % sides);
                    var place = new Vector3(point.X * sin, point.Y, -point.X * cos) * size;
                    var picture = isFlat
                        ? new Vector2(place.X + Half, place.Z + Half)
                        : new(corner * pictures / (float)sides, point.Y + Half);
                    return new(place, default, picture);
                }
            }
        return WithSides(made);
    }

    /// <summary>A mesh whose triangles look flat: the corners of each have its own normal.</summary>
    static Mesh WithSides(List<Vertex> corners)
    {
        var triangles = new ushort[corners.Count];
        for (var i = 0; i < triangles.Length; i++)
            triangles[i] = (ushort)i;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            // Left-handed axes have the cross product of corners that go round against the clock behind them.
            var first = corners[i].Position;
            var across = Vector3.Cross(corners[i + 2].Position - first, corners[i + 1].Position - first);
            var normal = Vector3.Normalize(across);
            for (var j = i; j < i + 3; j++)
                corners[j] = corners[j] with { Normal = normal };
        }
        return new(corners.ToArray(), triangles);
    }

    /// <summary>A number from 0 to 1, always the same for the same whole number.</summary>
    static float Chance(int number)
    {
        var wild = MathF.Sin(number * 78.233f + 1) * 43758.547f;
        return wild - MathF.Floor(wild);
    }
}
