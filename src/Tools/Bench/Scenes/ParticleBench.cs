using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;

namespace Tools.Bench.Scenes;

/// <summary>Particles: moving them, and writing them down for the graphics card.</summary>
sealed class ParticleBench : IBench
{
    const int Count = 20000;
    const float Frame = 1 / 30f;

    public string Name => "drawing";

    public IEnumerable<Row> Rows
    {
        get
        {
            yield return Particles();
            yield return Steady();
        }
    }

    static ParticleSystem Make()
    {
        var system = new GameObject("Sparks").Add<ParticleSystem>();
        system.Bursts = [new(Count, 0)];
        system.Most = Count;
        system.Life = new(1e6f, 2e6f);
        system.Source = ParticleSource.Ball;
        system.Speed = new(1, 5);
        system.Size = new(0.1f, 0.3f);
        system.Spin = new(-90, 90);
        system.Gravity = 1;
        system.Follows = false;
        system.Grow = [new(0, 0), new(1, 0.2f), new(0, 1)];
        system.Colors = [Color.White, new(1, 0.5f, 0)];
        system.Fade = [new(1, 0), new(0, 1)];
        system.Restart();
        system.Advance(Frame);
        return system;
    }

    /// <summary>The same sums in a loop that knows what it has to do.</summary>
    static Ratio Particles()
    {
        _ = new World();
        var system = Make();
        var rows = new Rows();
        var view = new Engine.Graphics.View();
        var places = new Vector4[Count];
        var ways = new Vector4[Count];
        var looks = new Vector4[Count];
        var colors = new Vector4[64];
        var written = new Vector4[Count * 4];
        var sizes = new float[64];
        Array.Fill(ways, new(1, 2, 3, 1e-6f));
        Array.Fill(looks, new(0.2f, 0, 1, 0.5f));
        return new("20,000 particles moved and written down", 2, () =>
        {
            system.Advance(Frame);
            rows.Clear();
            system.Write(rows, view);
        }, "a bare loop over the same arrays", () =>
        {
            var push = new Vector4(0, -Frame, 0, 0);
            var keep = Vector4.One;
            for (var i = 0; i < places.Length; i++)
            {
                ways[i] = ways[i] * keep + push;
                places[i] += ways[i] * Frame;
                looks[i].Y += looks[i].Z * Frame;
                var step = (int)(places[i].W * 64) & 63;
                var size = looks[i].X * sizes[step];
                written[i * 4] = places[i];
                written[i * 4 + 1] = colors[step];
                written[i * 4 + 2] = new(size, size, looks[i].Y, places[i].W);
                written[i * 4 + 3] = ways[i];
            }
        });
    }

    static Bytes Steady()
    {
        var world = new World();
        var system = new GameObject("Smoke").Add<ParticleSystem>();
        system.Loop = true;
        system.Rate = 300;
        system.Life = new(0.5f, 1);
        return new("a frame of a system that emits all the time", 0, () => world.Step(Frame));
    }
}
