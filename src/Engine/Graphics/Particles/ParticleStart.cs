using System.Numerics;

namespace Engine.Graphics.Particles;

/// <summary>Throws the dice for new particles.</summary>
sealed class ParticleStart(ParticleSystem system)
{
    uint seed = (uint)system.Id * 2654435761 | 1;

    /// <summary>A number from 0 to 1. The same system always throws the same.</summary>
    float Chance()
    {
        seed ^= seed << 13;
        seed ^= seed >> 17;
        seed ^= seed << 5;
        return (seed >> 8) / 16777216f;
    }

    /// <summary>Adds one that began some time ago, away from where the object is now.</summary>
    /// <param name="part">Its place among those that come together, from 0 to 1; -1 if it comes alone.</param>
    public void Add(Swarm swarm, float ago, Vector3 off, float part)
    {
        var (place, way) = Throw(part);
        var speed = system.Speed.At(Chance());
        var life = Math.Max(system.Life.At(Chance()), 0.01f);
        if (!system.Follows)
        {
            place = system.Transform.TransformPoint(place) + off;
            way = Vector3.Transform(way, system.Transform.Rotation) * system.Unit;
        }
        var i = swarm.Add();
        swarm.Ways[i] = new(way * speed, 1 / life);
        swarm.Places[i] = new Vector4(place, 0) + swarm.Ways[i] * ago;
        const float toRadians = MathF.PI / 180;
        var spin = system.Spin.At(Chance()) * toRadians;
        swarm.Looks[i] = new(system.Size.At(Chance()), system.Roll.At(Chance()) * toRadians, spin, Chance());
        swarm.Bounds = swarm.Bounds.With(place);
    }

    /// <summary>Where a particle begins, and which way it goes, in the object's own coordinates.</summary>
    (Vector3 Place, Vector3 Way) Throw(float part)
    {
        var depth = 1 - system.Depth * (1 - MathF.Sqrt(Chance()));
        var turn = ((part >= 0 && system.IsEven ? part : Chance()) - 0.5f) * system.Arc * MathF.PI / 180;
        var round = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn));
        var spread = system.Angle * MathF.PI / 180;
        switch (system.Source)
        {
            case ParticleSource.Ball or ParticleSource.Dome:
                var height = system.Source == ParticleSource.Dome ? Chance() : Chance() * 2 - 1;
                var way = round * MathF.Sqrt(1 - height * height) + new Vector3(0, height, 0);
                return (way * system.Radius * depth, way);
            case ParticleSource.Ring:
                var (up, outwards) = MathF.SinCos(spread);
                return (round * system.Radius * depth, round * outwards + new Vector3(0, up, 0));
            case ParticleSource.Cone:
                return (round * system.Radius * depth, Lean(round, spread * depth));
            case ParticleSource.Box:
                var corner = new Vector3(Chance(), Chance(), Chance()) - new Vector3(0.5f);
                return (corner * system.Box, Lean(round, spread * MathF.Sqrt(Chance())));
            default:
                return (default, Lean(round, spread * MathF.Sqrt(Chance())));
        }
    }

    static Vector3 Lean(Vector3 towards, float angle) =>
        towards * MathF.Sin(angle) + new Vector3(0, MathF.Cos(angle), 0);

    /// <summary>Takes all particles round the object's up axis and towards it.</summary>
    public void Draw(Swarm swarm, float seconds)
    {
        var middle = system.Follows ? default : system.Transform.Position;
        var turn = Matrix4x4.CreateRotationY(system.Swirl * seconds * MathF.PI / 180);
        for (var i = 0; i < swarm.Count; i++)
        {
            var off = swarm.Places[i].AsVector3() - middle;
            var far = off.Length();
            if (far > 1e-4f)
                off *= Math.Max(1 - system.Pull * seconds / far, 0);
            swarm.Places[i] = new(Vector3.Transform(off, turn) + middle, swarm.Places[i].W);
        }
    }
}
