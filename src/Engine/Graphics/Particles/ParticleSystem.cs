using System.Numerics;
using Engine.Animation;
using Engine.Core;

namespace Engine.Graphics.Particles;

/// <summary>
/// Many small things that come, change and go: sparks, smoke, rays, rings. It begins anew each time its object is
/// switched on. The object's scale spreads them; their size is their own.
/// </summary>
public sealed class ParticleSystem : Renderer, IColored
{
    // ---- When and how many

    /// <summary>How long particles come, or how long one round takes.</summary>
    public float Seconds = 1;

    /// <summary>Round follows round until it is stopped.</summary>
    public bool Loop;

    /// <summary>Seconds before the first.</summary>
    public float Delay;

    /// <summary>A loop begins as if it had been on for a while.</summary>
    public bool StartsFull;

    /// <summary>Particles a second.</summary>
    public float Rate;

    /// <summary>Particles for each unit that the object moves.</summary>
    public float RatePerUnit;

    /// <summary>How many come at once: "12" at the beginning, "5@0.3" after 0.3 seconds.</summary>
    public Mark[] Bursts = [];

    /// <summary>No new ones come while there are so many.</summary>
    public int Most = 1000;

    /// <summary>How fast its time passes.</summary>
    public float Pace = 1;

    // ---- Where from

    public ParticleSource Source;

    /// <summary>The radius of the ball, circle or cone in which they begin.</summary>
    public float Radius;

    /// <summary>How much of the radius particles begin in: 1 is all of it, 0 only its edge.</summary>
    public float Depth = 1;

    /// <summary>Degrees: how far ways spread, or how much a ring lifts them.</summary>
    public float Angle;

    /// <summary>How many degrees of a ring or circle are used, half to each side of the forward axis.</summary>
    public float Arc = 360;

    /// <summary>The particles of a burst stand at equal distances on a ring.</summary>
    public bool IsEven;

    public Vector3 Box = Vector3.One;

    /// <summary>Particles move along with the object. Otherwise they stay where they have come to.</summary>
    public bool Follows = true;

    // ---- How they begin

    public Between Life = 1;
    public Between Speed = 0;
    public Between Size = 1;

    /// <summary>Width as a share of the size, which is the height.</summary>
    public float Width = 1;

    /// <summary>
    /// The object's scale stretches the pictures, too: its x their width, and its y their height, on the ground its z.
    /// </summary>
    public bool TakesScale;

    /// <summary>By how many degrees the picture is turned at first.</summary>
    public Between Roll = 0;

    // ---- How they change

    /// <summary>By how many degrees the picture turns in a second.</summary>
    public Between Spin = 0;

    /// <summary>The size over a life, as a share of <see cref="Size"/>.</summary>
    public Mark[] Grow = [];

    /// <summary>The colours over a life, at equal distances.</summary>
    public Color[] Colors = [];

    /// <summary>The alpha over a life.</summary>
    public Mark[] Fade = [];

    /// <summary>By how many units a second they fall faster with each second.</summary>
    public float Gravity;

    /// <summary>By how many units a second they get faster with each second, any way in the world.</summary>
    public Vector3 Force;

    /// <summary>
    /// The share of its speed that a particle loses in a second, roughly; more than 1 stops it sooner.
    /// </summary>
    public float Drag;

    /// <summary>Degrees a second round the object's up axis.</summary>
    public float Swirl;

    /// <summary>Units a second towards the object; below 0 away from it.</summary>
    public float Pull;

    // ---- How they look

    /// <summary>What each one shows.</summary>
    public Sprite? Picture;

    /// <summary>
    /// Columns and rows, if the picture holds several: a life runs through them, row by row from above.
    /// </summary>
    public Vector2 Tiles = Vector2.One;

    /// <summary>How often a life runs through the tiles; 0 leaves each particle one of them.</summary>
    public float TileRounds = 1;

    /// <summary>1 adds light to what is behind, 0 covers it.</summary>
    public float Shine = 1;

    /// <summary>How white the middle of the picture is.</summary>
    public float Core;

    public ParticleFacing Facing;

    /// <summary>With <see cref="ParticleFacing.Way"/>, units of length for each unit of speed.</summary>
    public float Stretch;

    /// <summary>Bodies in place of pictures: splinters, stones, coins.</summary>
    public ShapeKind? Body;

    [Content] Color color = Color.White;

    internal int PlaceAmongParticles;

    readonly Swarm swarm = new();
    ParticleStart start = null!;
    float time, owed;
    Vector3 lastPlace;
    bool isPaused, isStopped;

    /// <summary>
    /// How many units the size 1 has. In the world, sizes are what they say. In the UI, where a unit is a pixel, the
    /// object's scale says it, so that effects can be shown in both.
    /// </summary>
    internal float Unit => GameObject.Layer == Layers.UI ? Transform.Scale.Y : 1;

    /// <summary>By how much the width and the height of a picture are multiplied.</summary>
    internal Vector2 Extent
    {
        get
        {
            if (!TakesScale)
                return new(Unit);
            var scale = Transform.Scale;
            return new(scale.X, Facing == ParticleFacing.Ground ? scale.Z : scale.Y);
        }
    }

    /// <summary>Tints every particle.</summary>
    public Color Color { get => color; set => color = value; }

    /// <summary>How many particles there are now.</summary>
    public int Count => swarm.Count;

    /// <summary>Whether new particles come, or will.</summary>
    public bool IsPlaying => IsActive && !isStopped && (Loop || time < Seconds);

    /// <summary>Whether there is something to see, or will be.</summary>
    public bool IsAlive => IsPlaying || IsActive && swarm.Count > 0;

    /// <summary>Seconds from the start until the last particle is gone; endless for loops.</summary>
    public float Length
    {
        get
        {
            if (Loop)
                return float.PositiveInfinity;
            var last = 0f;
            foreach (var burst in Bursts)
                last = Math.Max(last, MomentOf(burst));
            return Delay + Life.Highest + (Rate > 0 || RatePerUnit > 0 ? Seconds : last);
        }
    }

    static float MomentOf(Mark burst) => float.IsNaN(burst.At) ? 0 : burst.At;

    public override Bounds Bounds
    {
        get
        {
            if (swarm.Count == 0)
                return Bounds.None;
            var largest = Grow.Length == 0 ? 1f : 0;
            foreach (var mark in Grow)
                largest = Math.Max(largest, mark.Value);
            var reach = Size.Highest * largest * Math.Max(Width, 1) / 2 + Stretch * Speed.Highest;
            var room = new Vector3(reach * Math.Max(Extent.X, Extent.Y));
            var bounds = Follows ? swarm.Bounds.Moved(Transform.ToWorld) : swarm.Bounds;
            return new(bounds.Lowest - room, bounds.Highest + room);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        World.Current.Service<Particles>().Add(this);
        Restart();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        World.Current.Service<Particles>().Remove(this);
        swarm.Free();
    }

    /// <summary>Forgets all particles and begins anew.</summary>
    public void Restart()
    {
        start ??= new(this);
        time = -Delay;
        owed = 0;
        isPaused = false;
        isStopped = false;
        swarm.Count = 0;
        lastPlace = Transform.Position;
        if (Loop && StartsFull)
            Simulate(Delay + Seconds + Life.Highest);
    }

    /// <summary>No new ones come; those that are there live on.</summary>
    public void Stop() => isStopped = true;

    public void Pause() => isPaused = true;

    public void Play()
    {
        isPaused = false;
        isStopped = false;
    }

    /// <summary>Jumps ahead by so much of its time.</summary>
    public void Simulate(float seconds)
    {
        const float step = 1 / 30f;
        for (; seconds > 0; seconds -= step)
            Step(Math.Min(seconds, step));
    }

    internal void Advance(float seconds)
    {
        if (!isPaused)
            Step(seconds * Pace);
    }

    void Step(float seconds)
    {
        if (seconds <= 0)
            return;
        if (swarm.Count > 0)
            Move(seconds);
        else
            swarm.Bounds = Bounds.None;
        if (!isStopped && (Loop || time < Seconds))
            Emit(seconds);
    }

    void Move(float seconds)
    {
        var push = Force * seconds - new Vector3(0, Gravity * seconds, 0);
        if (Follows && push != default)
            push = Vector3.Transform(push, Quaternion.Conjugate(Transform.Rotation));
        var kept = Drag == 0 ? 1 : MathF.Exp(-Drag * seconds);
        if (Swirl != 0 || Pull != 0)
            start.Draw(swarm, seconds);
        swarm.Move(seconds, new(push, 0), new(kept, kept, kept, 1));
    }

    void Emit(float seconds)
    {
        var before = time;
        time += seconds;
        var place = Transform.Position;
        if (time > 0)
        {
            owed += Rate * Math.Min(seconds, time) + RatePerUnit * Vector3.Distance(place, lastPlace);
            var count = (int)owed;
            owed -= count;
            for (var i = 0; i < count && swarm.Count < Most; i++)
            {
                // Spread over the frame and the way, or fast ones would come in clouds.
                var ago = (i + 0.5f) / count;
                start.Add(swarm, seconds * ago, Vector3.Lerp(place, lastPlace, ago) - place, -1);
            }
            var round = Math.Max(before, 0); // the time in the present round
            if (Loop)
                round -= MathF.Floor(round / Seconds) * Seconds;
            foreach (var burst in Bursts)
            {
                var at = MomentOf(burst);
                var isDue = round <= at && at < round + Math.Min(seconds, time)
                    || Loop && at < round + seconds - Seconds;
                for (var i = 0; isDue && i < burst.Value && swarm.Count < Most; i++)
                    start.Add(swarm, 0, default, (i + 0.5f) / burst.Value);
            }
        }
        lastPlace = place;
    }

    // ---- For drawing

    internal override Mesh? DrawnMesh
    {
        get
        {
            if (swarm.Count == 0)
                return null;
            return Body is { } body ? Shape.MeshOf(body) : ParticleRows.Quad;
        }
    }

    internal override ReadOnlySpan<Material> DrawnMaterials
    {
        get
        {
            if (base.DrawnMaterials is { Length: > 0 } own)
                return own;
            return Body != null ? Shape.Solid : ParticleRows.Materials[Picture];
        }
    }

    internal override bool IsMirrored => false;

    internal override int Write(Rows rows, View view)
    {
        Span<Vector4> colors = stackalloc Vector4[Swarm.Steps];
        Span<float> sizes = stackalloc float[Swarm.Steps];
        DrawLife(colors, sizes);
        if (Body != null)
            ParticleRows.WriteBodies(this, swarm, colors, sizes, rows);
        else
            ParticleRows.Write(this, swarm, colors, sizes, rows);
        return swarm.Count;
    }

    /// <summary>Colour and size at each step of a life.</summary>
    void DrawLife(Span<Vector4> colors, Span<float> sizes)
    {
        Span<float> fade = stackalloc float[Swarm.Steps];
        Mark.Draw(Grow, sizes);
        Mark.Draw(Fade, fade);
        for (var i = 0; i < Swarm.Steps; i++)
        {
            var mixed = Color.Along(Colors, i / (Swarm.Steps - 1f));
            colors[i] = mixed.AsVector with { W = mixed.A * fade[i] };
        }
    }

    // ---- What content must keep

    [ContentRule]
    static void EndsWhatPlaysOnce(ParticleSystem system, ContentReport report)
    {
        if (system.Loop && system.Transform.Parent?.GameObject.GetAbove<ParticleSystem>() is { Loop: false })
            report.Add("loops although the effect around it plays once, so it would never end");
        if (system is { Loop: false, Rate: > 0, Seconds: > 20 })
            report.Add($"plays for {system.Seconds} seconds; an effect that stays needs Loop");
    }

    [ContentRule]
    static void HasSomethingToShow(ParticleSystem system, ContentReport report)
    {
        if (system.Picture == null && system.Body == null && system.SharedMaterial == null)
            report.Add("shows nothing: it needs a Picture or a Body");
        if (system is { Rate: 0, RatePerUnit: 0, Bursts: [] })
            report.Add("no particle ever comes: it needs a Rate or Bursts");
    }
}
