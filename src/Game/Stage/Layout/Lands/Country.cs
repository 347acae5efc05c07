using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Render;

namespace Game.Stage;

/// <summary>The hills and the sea round a stage. They keep below its floor, and low enough to hide nobody on it.</summary>
sealed class Country
{
    /// <summary>The floor is seen for so far beyond where feet can stand.</summary>
    public const float Rim = 1;

    /// <summary>How far from the floor there are hills. Beyond that all is flat.</summary>
    public const float Extent = 46;

    const float Step = 2.3f, SteepestRise = 0.42f, Coast = 9, Horizon = 900, Wettest = 0.72f;
    const int StepsInPiece = 14;

    readonly record struct Part(Outline Outline, Vector2 Middle, float Radius, Hall? Hall, Passage? Way);

    readonly Land land;
    readonly List<Part> parts = [];
    readonly int seed;

    public Country(Land land, StagePlan plan)
    {
        this.land = land;
        SeaLevel = land.SeaLevelOf(plan);
        seed = plan.Seed * 977 + plan.Halls.Sum(hall => (int)hall.Transform.LocalPosition.X);
        foreach (var hall in plan.Halls)
            Add(hall.Outline(Rim), hall, null);
        foreach (var way in plan.Passages)
            Add(Outline.Strip(way.Flat(way.Start - Rim), way.Flat(way.End + Rim), way.Width + 2 * Rim), null, way);
        Lowest = new(float.MaxValue);
        Highest = new(float.MinValue);
        foreach (var part in parts)
        {
            var reach = new Vector2(part.Radius + Extent);
            Lowest = Vector2.Min(Lowest, part.Middle - reach);
            Highest = Vector2.Max(Highest, part.Middle + reach);
        }
        Chance = new(seed);

        void Add(Outline outline, Hall? hall, Passage? way)
        {
            var middle = outline.Middle;
            var radius = outline.Corners.Max(corner => Vector2.Distance(corner, middle));
            parts.Add(new(outline, middle, radius, hall, way));
        }
    }

    public Vector2 Lowest { get; }

    public Vector2 Highest { get; }

    /// <summary>The height of the sea in this stage.</summary>
    public float SeaLevel { get; }

    /// <summary>The sea is only ponds, and the horizon is dry.</summary>
    bool IsInland => land.Level > SeaLevel;

    /// <summary>A bed is there that the sea has left.</summary>
    public bool IsDry => SeaLevel < land.SeaLevel;

    /// <summary>The dice of the country: the same stage always looks the same.</summary>
    public Random Chance { get; }

    /// <summary>From -1 to 1, and about the same at places that are nearer than 1 to each other.</summary>
    public float Noise(Vector2 place, int kind = 0)
    {
        var cell = Vector2.Round(place, MidpointRounding.ToNegativeInfinity);
        var x = (int)cell.X;
        var y = (int)cell.Y;
        var part = place - cell;
        return PerlinNoiseMath.Interpolate(Row(y), Row(y + 1), part.Y);

        float Row(int row) => PerlinNoiseMath.Interpolate(Hash(x, row, kind), Hash(x + 1, row, kind), part.X);
    }

    float Hash(int x, int y, int kind)
    {
        var bits = (uint)(x * 374761393 + y * 668265263 + (seed + kind) * 1274126177);
        bits = (bits ^ bits >> 13) * 1274126177;
        return ((bits ^ bits >> 16) & 0xffff) / 32767.5f - 1;
    }

    /// <summary>How far a place is from the floor, below 0 on it, and how high the floor is there.</summary>
    public (float Distance, float Height) FloorAt(Vector2 place, bool withBridges = true)
    {
        var least = float.MaxValue;
        var height = 0f;
        foreach (var part in parts)
        {
            if (Vector2.Distance(place, part.Middle) - part.Radius > least
                || (!withBridges && part.Way is { IsBridge: true }))
                continue;
            var distance = part.Outline.Distance(place);
            if (distance < least)
            {
                least = distance;
                height = part.Way is { } way
                    ? way.HeightAt(Vector2.Dot(place - way.From.Middle, way.Way))
                    : part.Hall!.Height;
            }
        }
        return (least, height);
    }

    public float HeightAt(Vector2 place)
    {
        var (distance, floor) = FloorAt(place, withBridges: false);
        var hills = 0.75f * Noise(place / land.HillSize) + 0.3f * Noise(place / land.HillSize * 2.3f, 1);
        var own = land.Level + land.Hills * hills;
        var foot = Math.Min(floor, floor / 3);
        var height = float.Lerp(foot - land.Drop, own, Soft(distance / land.Shore))
            + land.Roughness * Noise(place / Step, 2);
        height = Math.Min(height, foot - 0.4f + Math.Max(0, distance - Step) * SteepestRise);
        var bed = land.SeaLevel - 2;
        foreach (var part in parts)
            if (part.Way is { IsBridge: true } way && part.Outline.Distance(place) is < 30 and var aside)
            {
                // What a bridge leads over goes on for a while to both sides.
                var along = Vector2.Dot(place - way.From.Middle, way.Way) + 2 * Noise(place / 7, 3);
                var inside = Soft(Math.Min(along - way.Start + 2, way.End + 2 - along) / 4) * (1 - Soft((aside - 16) / 14));
                height = float.Lerp(height, Math.Min(height, bed), inside);
            }
        return float.Lerp(height, Math.Min(height, bed), Soft((distance - Extent + Coast) / (Coast - 2)));
    }

    static float Soft(float part)
    {
        var t = Math.Clamp(part, 0, 1);
        return t * t * (3 - 2 * t);
    }

    public void Build(Transform scenery)
    {
        var ground = new Facets();
        var bed = new Facets();
        var sea = new Facets();
        var points = new Vector3[StepsInPiece + 1, StepsInPiece + 1];
        for (var x = (int)(Lowest.X / Step); x * Step < Highest.X; x += StepsInPiece)
            for (var z = (int)(Lowest.Y / Step); z * Step < Highest.Y; z += StepsInPiece)
            {
                var inPiece = new Vector2(x + StepsInPiece / 2, z + StepsInPiece / 2) * Step;
                if (FloorAt(inPiece).Distance > Extent + StepsInPiece * Step * 0.71f)
                    continue;
                for (var i = 0; i <= StepsInPiece; i++)
                    for (var j = 0; j <= StepsInPiece; j++)
                    {
                        var shift = new Vector2(Hash(x + i, z + j, 4), Hash(x + i, z + j, 5));
                        var place = (new Vector2(x + i, z + j) + 0.3f * shift) * Step;
                        points[i, j] = Facets.Lift(place, HeightAt(place));
                    }
                for (var i = 0; i < StepsInPiece; i++)
                    for (var j = 0; j < StepsInPiece; j++)
                    {
                        Add(ground, bed, sea, points[i, j], points[i + 1, j], points[i + 1, j + 1]);
                        Add(ground, bed, sea, points[i, j], points[i + 1, j + 1], points[i, j + 1]);
                    }
                ground.Show(scenery, "Hills", castsShadow: false);
                bed.Show(scenery, "Bed", castsShadow: false, land.BedSurface);
                sea.Show(scenery, "Sea", castsShadow: false, land.Sea);
            }
        BuildHorizon(scenery);
    }

    void BuildHorizon(Transform scenery)
    {
        var middle = (Lowest + Highest) / 2;
        var beyond = Outline.Strip(middle - new Vector2(Horizon, 0), middle + new Vector2(Horizon, 0), 2 * Horizon);
        var (color, surface) = (IsDry, IsInland) switch
        {
            (true, _) => (land.Bed[0] with { A = Wettest }, land.BedSurface),
            (_, true) => (land.Heights[^2], null),
            _ => (land.Deep with { A = 0 }, land.Sea),
        };
        var horizon = new Facets();
        horizon.Add(color, beyond, SeaLevel - 0.2f);
        horizon.Show(scenery, "Horizon", castsShadow: false, surface);
        scenery.GetChild(scenery.ChildCount - 1).Get<Renderer>()!.Order = 1; // last, when most of it is hidden
    }

    void Add(Facets ground, Facets bed, Facets sea, Vector3 a, Vector3 b, Vector3 c)
    {
        var middle = (a + b + c) / 3;
        var distance = FloorAt(new(middle.X, middle.Z), withBridges: false).Distance;
        if (distance < -1.5f * Step)
            return; // the floor covers it
        var highest = Math.Max(a.Y, Math.Max(b.Y, c.Y));
        if (IsDry && highest > SeaLevel && middle.Y < land.SeaLevel)
            bed.Add(OnBed(a), OnBed(b), OnBed(c));
        else if (highest > SeaLevel)
        {
            var color = ColorAt(middle, land.Heights, land.SeaLevel, Math.Max(land.Level + land.Hills, -land.Drop));
            ground.Add(Vary(color, 0.025f), Vector3.UnitY, a, b, c);
        }
        if (Math.Min(a.Y, Math.Min(b.Y, c.Y)) < SeaLevel && !(IsInland && distance > Extent - Coast))
            sea.Add(OnSea(a), OnSea(b), OnSea(c));
    }

    /// <summary>The alpha tells the bed's shader how wet it is.</summary>
    Vertex OnBed(Vector3 place)
    {
        var depth = (land.SeaLevel - place.Y) / (land.SeaLevel - SeaLevel);
        var color = ColorAt(place, land.Bed, SeaLevel, land.SeaLevel);
        return new(place, Vector3.UnitY, default, color with { A = Math.Clamp(depth, 0, Wettest) });
    }

    Color ColorAt(Vector3 place, List<Color> colors, float lowest, float highest)
    {
        var part = (place.Y - lowest) / (highest - lowest) + 0.1f * Noise(new(place.X / 5, place.Z / 5), 6);
        var at = Math.Clamp(part, 0, 0.999f) * (colors.Count - 1);
        return Color.Lerp(colors[(int)at], colors[(int)at + 1], at - (int)at);
    }

    /// <summary>The alpha tells the sea's shader how near the shore is.</summary>
    Vertex OnSea(Vector3 bed)
    {
        var depth = SeaLevel - bed.Y;
        var color = Color.Lerp(land.Shallow, land.Deep, Math.Clamp(depth / 1.8f, 0, 1));
        var nearShore = Math.Clamp(1 - depth / 1.2f, 0, 1);
        return new(bed with { Y = SeaLevel }, Vector3.UnitY, default, color with { A = nearShore });
    }

    /// <summary>A little lighter or darker.</summary>
    public Color Vary(Color color, float by) =>
        new Color(color.AsVector * (1 + by * (2 * Chance.NextSingle() - 1))) with { A = 1 };
}
