/*
 * Puts a figure on the NavMesh that can be steered by hand or sent somewhere. OnPhysicsStep moves
 * it directly from stick and arrows, while OnFrame reads digits, P and clicks and passes them to
 * the NavAgent. The mask keeps which areas are open, and WalkerText draws it on the screen through
 * ToString.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Input;
using Engine.Space;
using Raylib_cs;
using Color = Engine.Graphics.Color;

namespace Tools.View;

/// <summary>
/// Somebody who walks as the stick or the arrows say, like a hero does, or to where the mouse clicks, like a monster. Digits shut
/// and open the areas for him, and P nails him down.
/// </summary>
sealed class Walker : Component
{
    const float Speed = 6;
    /// <summary>
    /// A mask with only bit 1 set, so area 1 alone is open.
    /// </summary>
    const int Pinned = 2;

    NavAgent agent = null!;
    /// <summary>
    /// All 32 bits are set: every area is open at first.
    /// </summary>
    int mask = -1;

    protected override void OnCreate()
    {
        Put(ShapeKind.Cylinder, new(0.95f, 0.76f, 0.3f), new(0, 0.7f, 0), new(1, 1.4f, 1));
        Put(ShapeKind.Cone, new(0.1f, 0.09f, 0.16f), new(0, 1.5f, 0.35f), new(0.4f, 0.2f, 0.6f));
        agent = GameObject.Add<NavAgent>();
        agent.Speed = Speed;
        // Must be set before the first draw, as WalkerText uses its Walker without asking.
        World.Current.Service<WalkerText>().Walker = this;
    }

    void Put(ShapeKind kind, Color color, Vector3 place, Vector3 size)
    {
        var shape = new GameObject(kind.ToString(), Transform).Add<Shape>();
        shape.Kind = kind;
        shape.Color = color;
        shape.Glow = 0.3f;
        shape.Transform.LocalPosition = place;
        shape.Transform.LocalScale = size;
    }

    protected override void OnPhysicsStep()
    {
        var way = Gamepad.LeftStick + new Vector2(Held(Key.Right) - Held(Key.Left), Held(Key.Up) - Held(Key.Down));
        // Opposite keys cancel out to zero, too. Normalizing that would give NaN and spoil the
        // position.
        if (way == Vector2.Zero)
            return;
        // Steering by hand ends a walk to a clicked place, or the agent would go on pulling.
        agent.Stop();
        way = Vector2.Normalize(way);
        Transform.Rotation = Angles.Towards(new(way.X, 0, way.Y));
        Transform.Position += new Vector3(way.X, 0, way.Y) * (Speed * Time.Delta);
    }

    static float Held(Key key) => Keys.IsDown(key) ? 1 : 0;

    protected override void OnFrame()
    {
        for (var digit = 0; digit < 10; digit++)
            if (Keys.WentDown(Key.Digit0 + digit))
            {
                // Flips one bit: digit 3 turns -1 into -9, which shuts area 3, and a second press
                // opens it again.
                mask ^= 1 << digit;
                StageView.Mark(digit, (mask >> digit & 1) != 0);
            }
        // While he is pinned, digits still change mask, but the agent gets it only when P lets him
        // go.
        if (Keys.WentDown(Key.P))
            agent.AreaMask = agent.AreaMask == Pinned ? mask : Pinned;
        else if (agent.AreaMask != Pinned)
            agent.AreaMask = mask;
        // The height of the camera serves as depth: for one that looks straight down from 20, that
        // is the ground at 0.
        if (Fingers.Mouse.WentDown && Camera.Main is { } camera)
            agent.Destination = camera.ScreenToWorld(new(Fingers.Mouse.Position, camera.Transform.Position.Y));
    }

    public override string ToString()
    {
        var areas = Enumerable.Range(0, 32).Where(a => (NavMesh.Current.Areas >> a & 1) != 0)
            .Select(a => $"{a} {((mask >> a & 1) != 0 ? "open" : "SHUT")}");
        var pin = agent.AreaMask == Pinned ? "PINNED" : "pin";
        return $"arrows or click: walk    P: {pin}    areas: {string.Join("   ", areas)}";
    }

    /// <summary>Writes into the picture what can be done.</summary>
    sealed class WalkerText : WorldService
    {
        public Walker? Walker;

        public override Phase Phase => Phase.Draw;
        public override int Order => 100;

        protected override void Step() =>
            Raylib.DrawText(Walker!.ToString(), 12, Raylib.GetRenderHeight() - 30, 20, Raylib_cs.Color.White);
    }
}
