using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Rules.Fight;

namespace Game.Battle;

/// <summary>Shatters what can be broken into pieces of its own colours.</summary>
public sealed class ObjectBreaker
{
    const int Pieces = 14;

    readonly float m_fForce = 1;

    /// <param name="fExpPosY">The height of the blow: the pieces fly away from there.</param>
    public void ExplodeObject(GameObject goBrokenObject, float fExpPosY)
    {
        var parts = goBrokenObject.GetAllBelow<Renderer>().FindAll(part => part.Enabled && MeshOf(part));
        if (parts.Count == 0)
            return;
        var feet = goBrokenObject.Transform.Position;
        var actor = goBrokenObject.Actor();
        var radius = Math.Max(0.4f, actor?.GetRange() ?? 0);
        var height = Math.Max(0.8f, actor?.GetHeight(true) ?? 0);
        for (var i = 0; i < Pieces; i++)
        {
            var corners = MeshOf(parts[i % parts.Count])!.Vertices;
            var outwards = Vector3.UnitZ.Turned(i * 360f / Pieces) * radius * Dice.Range(0.4f, 1);
            var place = feet + outwards + Vector3.UnitY * height * Dice.Range(0.15f, 0.9f);
            var away = (place - feet with { Y = fExpPosY }).Unit();
            var speed = away * Dice.Range(3f, 6) + Vector3.UnitY * Dice.Range(4f, 8);
            var size = radius * Dice.Range(0.35f, 0.7f);
            var color = corners[Dice.Range(0, corners.Length)].Color;
            Shard.Throw(place, speed * m_fForce, size, color, feet.Y);
        }
        parts.ForEach(part => part.Enabled = false);
    }

    static Mesh? MeshOf(Renderer part) => part switch
    {
        SkinnedMeshRenderer skin => skin.Mesh,
        MeshRenderer solid => solid.Mesh,
        _ => null,
    };

    /// <summary>Flies, bounces, and shrinks away.</summary>
    sealed class Shard : Component
    {
        const float Life = 1.3f, Shrinking = 0.4f, Gravity = 26;

        Vector3 speed, size, spin;
        float floor, age;

        public static void Throw(Vector3 place, Vector3 speed, float size, Color color, float floor)
        {
            var piece = new GameObject(nameof(Shard));
            piece.SetActive(false);
            var shape = piece.Add<Shape>();
            shape.Kind = ShapeKind.Rock;
            shape.Color = color;
            var shard = piece.Add<Shard>();
            shard.speed = speed;
            shard.floor = floor;
            shard.size = new(size, size * 0.4f, size * 1.3f);
            shard.spin = new(Dice.Range(-600f, 600), Dice.Range(-600f, 600), 0);
            piece.Transform.Position = place;
            piece.Transform.LocalScale = shard.size;
            piece.SetActive(true);
            Destroy(piece, Life);
        }

        protected override void OnFrame()
        {
            age += Time.Delta;
            speed.Y -= Gravity * Time.Delta;
            var place = Transform.Position + speed * Time.Delta;
            if (place.Y < floor)
            {
                place.Y = floor;
                speed *= new Vector3(0.5f, -0.3f, 0.5f);
                spin /= 2;
            }
            Transform.Position = place;
            Transform.LocalRotation *= Angles.Rotation(spin * Time.Delta);
            Transform.LocalScale = size * Math.Clamp((Life - age) / Shrinking, 0.01f, 1);
        }
    }
}
