using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Engine.Space;
using Engine.UI;

namespace Tools.View;

/// <summary>
/// Shows an effect beside a figure as tall as a hero: again and again in a window, as six moments in a picture. It stands
/// where its template puts it, so a hit can be seen at the height of a chest.
/// </summary>
sealed class EffectView(GameObject template)
{
    const float Frame = 1 / 60f;
    const float LoopLength = 2.4f;
    const int CellWidth = 520, CellHeight = 480;

    // Most happens at the beginning.
    static readonly float[] moments = [0.05f, 0.15f, 0.3f, 0.48f, 0.68f, 0.9f];

    /// <summary>What can be walked on is a stage, whatever glows on it.</summary>
    public static bool Fits(GameObject template) =>
        template.GetBelow<ParticleSystem>(inactive: true) && !template.GetBelow<Ground>(inactive: true);

    RectTransform? screen;

    /// <summary>How long it plays, or how much of a loop is worth seeing.</summary>
    float Length
    {
        get
        {
            var length = template.GetAllBelow<ParticleSystem>(inactive: true).Max(s => s.Length);
            return float.IsFinite(length) ? length : LoopLength;
        }
    }

    /// <summary>Writes a picture, or plays until the window is closed.</summary>
    public void Show(World world, Window window, string? shot)
    {
        Build(world);
        if (shot != null)
        {
            Play();
            Strip.Write(window, shot, [.. moments.Select(m => m * Length)], CellWidth, CellHeight);
            return;
        }
        Repeat();
        world.Service<Corner>().Window = window;
        window.Run();
    }

    void Build(World world)
    {
        if (template.Layer == Layers.UI)
        {
            BuildScreen();
            return;
        }
        var (center, radius) = Measure(world);
        var backdrop = new Color(0.43f, 0.47f, 0.58f);
        var camera = new GameObject("Camera").Add<Camera>();
        camera.FieldOfView = 24;
        camera.Background = backdrop;
        var way = Vector3.Normalize(new(0, -0.38f, 1));
        var distance = radius * 0.97f / MathF.Sin(camera.FieldOfView * MathF.PI / 360);
        camera.Transform.Position = center - way * distance;
        camera.Transform.LookAt(center);
        var light = new GameObject("Light").Add<Light>();
        light.Transform.LocalAngles = new(48, 40, 0);
        light.Strength = 0.8f;
        light.Ambient = new(0.5f, 0.54f, 0.68f);
        var fog = light.GameObject.Add<Fog>();
        fog.Color = backdrop;
        fog.Near = distance + 6;
        fog.Far = distance + 40;
        Put(ShapeKind.Plane, new(0.36f, 0.45f, 0.42f), default, new(80));

        var stone = new Color(0.55f, 0.57f, 0.66f);
        Put(ShapeKind.Cone, stone, new(0, 0.75f, 0.5f), new(0.9f, 1.5f, 0.7f));
        Put(ShapeKind.Sphere, stone, new(0, 1.15f, 0.5f), new(0.7f, 0.7f, 0.5f));
        Put(ShapeKind.Sphere, stone, new(0, 1.75f, 0.5f), new(0.62f));
    }

    /// <summary>Effects of screens play on a place for an item.</summary>
    void BuildScreen()
    {
        new GameObject("Camera").Add<Camera>().Background = new(0.1f, 0.13f, 0.24f);
        screen = RectTransform.Create("Screen");
        screen.GameObject.Add<Canvas>();
        var slot = RectTransform.Create("Slot", screen);
        slot.Size = new(88);
        slot.GameObject.Add<Image>().Sprite = Content.Load<Sprite>("UI/UI_Item/Item_icon_Bg_01_Normal");
    }

    /// <summary>What leaves a trail flies in a circle.</summary>
    GameObject Play()
    {
        if (screen is not null)
            return EngineObject.Instantiate(template, screen);
        var shown = EngineObject.Instantiate(template);
        if (!shown.GetBelow<TrailRenderer>(inactive: true))
            return shown;
        var pivot = new GameObject("Pivot").Add<Spin>();
        pivot.DegreesPerSecond = 260;
        shown.Transform.SetParent(pivot.Transform, keepWorld: true);
        shown.Transform.LocalPosition += new Vector3(0, 0, 2.4f);
        shown.Transform.LocalYaw = 90;
        return shown;
    }

    /// <summary>Plays it once unseen, to find out how much room it takes, and the figure with it.</summary>
    (Vector3 Center, float Radius) Measure(World world)
    {
        var bounds = new Bounds(new(-0.9f, 0, -0.9f), new(0.9f, 2.1f, 0.9f));
        var shown = Play();
        var systems = shown.GetAllBelow<Renderer>(inactive: true);
        for (var time = 0f; time < Length; time += Frame * 2)
        {
            world.Step(Frame * 2);
            foreach (var system in systems)
                if (!FliesOff(system))
                    bounds = bounds.With(system.Bounds);
        }
        EngineObject.DestroyNow(shown);
        var side = Math.Max(bounds.Highest.X, -bounds.Lowest.X);
        return (new(0, bounds.Center.Y, 0), Math.Clamp(Math.Max(side, bounds.Size.Y / 2), 1.6f, 12));

        static bool FliesOff(Renderer one) =>
            one is ParticleSystem { Body: not null } or ParticleSystem { Facing: ParticleFacing.Way };
    }

    static void Put(ShapeKind kind, Color color, Vector3 place, Vector3 size)
    {
        var shape = new GameObject(kind.ToString()).Add<Shape>();
        shape.Kind = kind;
        shape.Color = color;
        shape.Transform.Position = place;
        shape.Transform.LocalScale = size;
    }

    void Repeat()
    {
        var again = new GameObject("Again").Add<Again>();
        again.Shown = Play();
        again.Seconds = Length + 0.4f;
    }

    sealed class Again : Component
    {
        public GameObject Shown = null!;
        public float Seconds;
        float time;

        protected override void OnFrame()
        {
            if ((time += Time.Delta) < Seconds)
                return;
            time = 0;
            Shown.SetActive(false);
            Shown.SetActive(true);
        }
    }
}
