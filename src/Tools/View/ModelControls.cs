/*
 * Handles mouse and keys for a model on show and writes its state over the picture. OnStart finds
 * the clip player and the named points, registers with the Labels service and starts the effects
 * of the current clip. OnFrame then turns, zooms, changes clips and speed, and keeps the effects
 * in step with the clip. Labels reads the private fields in the Draw phase. Sheet is read only in
 * OnStart, so it must be set before.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Input;
using Game.Render;
using Raylib_cs;
using Camera = Engine.Graphics.Camera;
using Transform = Engine.Core.Transform;

namespace Tools.View;

/// <summary>Lets whoever looks at a model turn it, come nearer, pick a clip, change its speed and see the named points.</summary>
sealed class ModelControls : Component
{
    const float DegreesPerPixel = 0.5f, Fade = 0.15f, Faster = 1.25f, Nearer = 0.9f;
    const string Help = "drag: turn   wheel: nearer   up, down: clip   left, right: speed   space: stop   P: points";

    public Camera? Camera;

    /// <summary>What the tables of effects call the model.</summary>
    public string Sheet = "";

    readonly List<Transform> points = [];
    readonly EffectInfo effects = new();
    ClipPlayer? player;
    float speed = 1;
    bool showsPoints;

    protected override void OnStart()
    {
        player = GameObject.GetBelow<ClipPlayer>();
        foreach (var below in GameObject.GetAllBelow<Transform>())
            if (below.Name.StartsWith("Dum_", StringComparison.Ordinal)
                || below.Name.Contains("Prop")
                || below.Name == "WeaponTrail")
                points.Add(below);
        World.Current.Service<Labels>().Controls = this;
        effects.SetMotionEffectContext(Sheet, GameObject);
        // This clip was begun elsewhere, so its effects have to be started here; later ones get
        // theirs in OnFrame.
        if (player?.Current is { } first)
            effects.PlayMotionEffect(first.Name);
    }

    protected override void OnFrame()
    {
        if (Fingers.Mouse.IsDown)
            Transform.LocalYaw -= Fingers.Mouse.Movement.X * DegreesPerPixel;
        // Comes nearer by narrowing the field of view, not by moving: one notch turns 16 degrees
        // into 14.4. The limits are 2 and 60.
        if (Fingers.Wheel.Y != 0 && Camera)
            Camera.FieldOfView = Math.Clamp(Camera.FieldOfView * MathF.Pow(Nearer, Fingers.Wheel.Y), 2, 60);
        // Stands before the return, so that points can be shown on models without clips too.
        showsPoints ^= Keys.WentDown(Key.P);
        if (player == null || player.Current is not { } current)
            return;
        var step = (Keys.Repeats(Key.Down) ? 1 : 0) - (Keys.Repeats(Key.Up) ? 1 : 0);
        // A clip that has ended is begun again with a step of 0, so even those that don't loop
        // keep playing.
        if (step != 0 || !current.IsPlaying)
        {
            var next = player.Clips.IndexOf(current.Clip) + step;
            effects.StopMotionEffect(current.Name, GameObject);
            // Adding the count wraps both ends: of five clips, one up from 0 is (-1 + 5) % 5 = 4,
            // and one down from 4 is 10 % 5 = 0.
            player.CrossFade(player.Clips[(next + player.ClipCount) % player.ClipCount].Name, Fade);
            // Only after the cross-fade is Current the new clip; the old one's effects were
            // stopped under its own name before.
            effects.PlayMotionEffect(player.Current.Name);
        }
        if (Keys.Repeats(Key.Right))
            speed *= Faster;
        else if (Keys.Repeats(Key.Left))
            speed /= Faster;
        // Going on starts at normal speed, not at the one from before. While stopped, left and
        // right change nothing, since 0 stays 0 when multiplied or divided.
        if (Keys.WentDown(Key.Space))
            speed = speed == 0 ? 1 : 0;
        // Set in each frame, because after a change of clip Current is another state that doesn't
        // have this speed yet.
        player.Current.Speed = speed;
        effects.CheckMotionEffect(player.Current, GameObject, Vector3.One);
    }

    /// <summary>Writes over the finished picture.</summary>
    sealed class Labels : WorldService
    {
        public ModelControls? Controls;

        public override Phase Phase => Phase.Draw;
        public override int Order => 101;

        protected override void Step()
        {
            if (!Controls || !Controls.Camera)
                return;
            var bottom = Raylib.GetRenderHeight();
            Raylib.DrawText(Help, 12, bottom - 30, 20, Raylib_cs.Color.LightGray);
            if (Controls.player?.Current is { } clip)
            {
                // The remainder keeps the time within one round: 3.5 seconds into a clip of 2
                // reads 1.50.
                var time = $"{clip.Time % clip.Length:0.00} of {clip.Length:0.00} s";
                Raylib.DrawText($"{clip.Name}   {time}   x {Controls.speed:0.00}", 12, bottom - 60, 20, Raylib_cs.Color.White);
            }
            if (!Controls.showsPoints)
                return;
            foreach (var point in Controls.points)
            {
                var at = Controls.Camera.WorldToScreen(point.Position);
                // The camera counts from the bottom, the drawing from the top: in a height of 720,
                // 100 becomes 620.
                var place = new Vector2(at.X, bottom - at.Y);
                Raylib.DrawCircleV(place, 4, Raylib_cs.Color.Gold);
                Raylib.DrawText(point.Name, (int)place.X + 8, (int)place.Y - 8, 16, Raylib_cs.Color.Gold);
            }
        }
    }
}
