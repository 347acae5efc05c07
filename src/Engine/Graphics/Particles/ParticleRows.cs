using System.Numerics;
using Transform = Engine.Core.Transform;

namespace Engine.Graphics.Particles;

/// <summary>Writes down pictures in the air for the shaders: four rows for each, which Particle.glsl reads.</summary>
static class ParticleRows
{
    public static readonly PictureMaterials Materials = new("Particle");

    /// <summary>What pictures are drawn on.</summary>
    public static readonly Mesh Quad = new(
        [
            new(new(-0.5f, -0.5f, 0), default), new(new(0.5f, -0.5f, 0), default),
            new(new(0.5f, 0.5f, 0), default), new(new(-0.5f, 0.5f, 0), default),
        ],
        [0, 1, 2, 0, 2, 3]);

    /// <summary>Writes the rows of particles that are pictures.</summary>
    /// <param name="colors">At each step of a life, as <paramref name="sizes"/>.</param>
    public static void Write(
        ParticleSystem system, Swarm swarm, ReadOnlySpan<Vector4> colors, ReadOnlySpan<float> sizes, Rows rows)
    {
        var to = rows.Take(swarm.Count * 4);
        var places = swarm.Places.AsSpan(0, swarm.Count);
        var ways = swarm.Ways.AsSpan(0, places.Length);
        var looks = swarm.Looks.AsSpan(0, places.Length);
        ref readonly var world = ref system.Transform.ToWorld;
        var turn = system.Transform.Rotation;
        var tint = system.Color.AsVector;
        var stretched = system.Extent * new Vector2(system.Width, 1);
        var pixels = system.Picture?.Pixels ?? new(0, 0, 1, 1);
        var tiles = Vector2.Max(system.Tiles, Vector2.One);
        var tileCount = (int)(tiles.X * tiles.Y);
        pixels /= new Vector4(1, 1, tiles.X, tiles.Y);
        var corner = Rows.Pack(pixels.X, pixels.Y);
        var extent = Rows.Pack(pixels.Z, pixels.W);
        var kind = KindOf((int)system.Facing, system.Shine, system.Core);
        var still = new Vector4(Short(turn), extent);

        for (var i = 0; i < places.Length; i++)
        {
            var place = places[i];
            var way = ways[i];
            var look = looks[i];
            var age = Math.Clamp(place.W, 0, 0.999f);
            var step = (int)(age * Swarm.Steps);
            if (system.Follows)
                place = Vector4.Transform(place with { W = 1 }, world);
            if (tileCount > 1)
            {
                var rounds = system.TileRounds > 0 ? age * system.TileRounds : look.W;
                var tile = (int)(rounds * tileCount) % tileCount;
                var (row, column) = Math.DivRem(tile, (int)tiles.X);
                corner = Rows.Pack(pixels.X + column * pixels.Z, pixels.Y + row * pixels.W);
            }
            var size = look.X * sizes[step];
            var own = to.Slice(i * 4, 4);
            own[0] = place with { W = corner };
            own[1] = colors[step] * tint;
            own[2] = new(size * stretched, look.Y, kind + age);
            if (system.Facing == ParticleFacing.Way)
            {
                if (system.Follows)
                    way = new(Vector3.Transform(way.AsVector3(), turn), 0);
                own[2].Y += system.Stretch * way.AsVector3().Length();
                own[3] = way with { W = extent };
            }
            else
            {
                own[3] = still;
            }
        }
    }

    /// <summary>
    /// How a picture is turned and how it shines, as one whole number: the share of the life can
    /// follow behind the point.
    /// </summary>
    public static int KindOf(int facing, float shine, float core) =>
        facing + 8 * (int)(Math.Clamp(shine, 0, 1) * 15 + 0.5f) + 128 * (int)(Math.Clamp(core, 0, 1) * 15 + 0.5f);

    /// <summary>A rotation in three numbers; the fourth follows from them if it is not below 0.</summary>
    static Vector3 Short(Quaternion turn) => turn.AsVector4().AsVector3() * (turn.W < 0 ? -1 : 1);

    /// <summary>Writes the rows of particles that are bodies, as ordinary ones have them.</summary>
    /// <param name="colors">At each step of a life, as <paramref name="sizes"/>.</param>
    public static void WriteBodies(
        ParticleSystem system, Swarm swarm, ReadOnlySpan<Vector4> colors, ReadOnlySpan<float> sizes, Rows rows)
    {
        var to = rows.Take(swarm.Count * 5);
        var tint = system.Color.AsVector;
        var unit = system.Unit;
        for (var i = 0; i < swarm.Count; i++)
        {
            var place = swarm.Places[i];
            var look = swarm.Looks[i];
            var step = (int)(Math.Clamp(place.W, 0, 0.999f) * Swarm.Steps);
            // Each tumbles about an axis of its own.
            var axis = Vector3.Normalize(new(look.W - 0.5f, 0.4f, look.W * 7 % 1 - 0.5f));
            var size = look.X * sizes[step] * colors[step].W * unit;
            var at = system.Follows ? system.Transform.TransformPoint(place.AsVector3()) : place.AsVector3();
            var turn = Quaternion.CreateFromAxisAngle(axis, look.Y);
            var width = size * system.Width;
            var row = to.Slice(i * 5, 5);
            Rows.Write(row, Transform.Compose(at, turn, new(width, size, width)));
            row[3] = colors[step] * tint with { W = 1 };
            row[4] = new(system.Shine, 0, 0, 0);
        }
    }
}
