/*
 * Chooses how to show a material by what its shader says it belongs to. "air" becomes a particle
 * mark lying on the ground around a cone, "sky" the sky behind plain bodies, and anything else
 * covers a sphere and a box. The bodies hang below one holder that goes to Turntable.Build; the
 * sky is set up only after that, as it changes objects of the finished stage.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;

namespace Tools.View;

/// <summary>Shows a material where it belongs: on bodies, on the ground, or as the sky.</summary>
static class MaterialView
{
    public static void Build(Material material)
    {
        var holder = new GameObject("Bodies");
        var belongs = material.Shader!.Belongs;
        if (belongs == "air")
        {
            var mark = new GameObject("Mark", holder.Transform).Add<ParticleSystem>();
            mark.Loop = true;
            mark.Seconds = 2;
            mark.Life = 2;
            mark.Bursts = [new(1, 0)];
            mark.Size = 1.8f;
            mark.Facing = ParticleFacing.Ground;
            mark.SharedMaterial = material;
            mark.Color = new(1, 0.3f, 0.25f);
            mark.Shine = 0.15f;
            // Slightly raised, so that the mark doesn't share a plane with a floor at height zero.
            mark.Transform.LocalPosition = new(0, 0.01f, 0);
            // Comes after the settings, so that the system plays with them from its beginning.
            mark.Restart();
            Put(ShapeKind.Cone, new(0, 0.5f, 0), null);
        }
        else
        {
            // A sky material goes to Drawing further down, so the bodies get none of their own.
            Put(ShapeKind.Sphere, new(-0.7f, 0.5f, 0), belongs == "sky" ? null : material);
            Put(ShapeKind.Box, new(0.7f, 0.5f, 0), belongs == "sky" ? null : material);
        }
        Turntable.Build(holder);
        if (belongs != "sky")
            return;
        World.Current.Service<Engine.Graphics.Drawing>().Sky = material;
        // The camera looks up a little, over the floor's edge.
        EngineObject.DestroyNow(GameObject.Find("Floor"));
        GameObject.Find("Arm")!.Transform.LocalAngles = new(-8, 0, 0);

        void Put(ShapeKind kind, Vector3 place, Material? own)
        {
            var shape = new GameObject(kind.ToString(), holder.Transform).Add<Shape>();
            shape.Kind = kind;
            shape.SharedMaterial = own;
            shape.Transform.Position = place;
        }
    }
}
