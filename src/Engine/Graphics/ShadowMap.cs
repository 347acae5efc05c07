using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>How far the light reaches before something stops it, for the part of the world that a camera sees.</summary>
sealed class ShadowMap(Rows rows)
{
    /// <summary>How far before that part a body may stand and still throw its shadow into it.</summary>
    const float Reach = 60;

    const float Step = 0.8f;

    readonly DrawList casters = new(rows);
    readonly View light = new();
    readonly Material material = new("Depth");

    /// <summary>Chooses what throws shadows into a view, and tells the view how to look them up.</summary>
    /// <param name="depth">Between which distances there is anything to throw them.</param>
    public void Fill(List<Renderer> renderers, Camera camera, View view, Light source, Quality quality, (float Nearest, float Farthest) depth)
    {
        var size = quality.ShadowSize;
        // The less it covers, the finer it is; in steps, so that it does not change all the time.
        var (from, to) = (quality.ShadowDistance, quality.ShadowDistance);
        while (to * Step > depth.Farthest && to > camera.Near * 4)
            to *= Step;
        while (from > depth.Nearest * Step && from > camera.Near)
            from *= Step;
        var (center, radius) = BallAround(camera, Math.Min(from, to * Step), to);

        // The map moves by whole spots, or the edges of all shadows would crawl along with the camera.
        var turn = source.Transform.Rotation;
        var spot = radius * 2 / size;
        var at = Vector3.Transform(center, Quaternion.Conjugate(turn));
        at = new(MathF.Round(at.X / spot) * spot, MathF.Round(at.Y / spot) * spot, at.Z);

        var reach = radius * 2 + Reach;
        var toLight = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(turn)) * Matrix4x4.CreateTranslation(-at.X, -at.Y, -at.Z + radius + Reach);
        var flat = new Matrix4x4 { M11 = 1 / radius, M22 = 1 / radius, M33 = 2 / reach, M43 = -1, M44 = 1 };
        light.Look(Vector3.Transform(at - new Vector3(0, 0, radius + Reach), turn), toLight * flat, camera.LayerMask);
        casters.Fill(renderers, light, material);

        view.ToShadow = light.ToPicture * (Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f));
        view.Shadows = (ShadowKind)Math.Min((int)source.Shadows, (int)quality.Shadows);
        view.ShadowInfo = new(1f / size, spot * source.ShadowBias, source.ShadowStrength, 0);
    }

    /// <summary>The ball around what the camera sees between two distances.</summary>
    static (Vector3 Center, float Radius) BallAround(Camera camera, float from, float to)
    {
        var (nearSide, farSide) = (SideAt(from), SideAt(to));
        // Its middle is as far from the near corners as from the far ones, or in the middle of the far end.
        var middle = Math.Min((to * to + farSide * farSide - from * from - nearSide * nearSide) / (2 * (to - from)), to);
        return (camera.ViewportToWorld(new(0.5f, 0.5f, middle)), MathF.Sqrt((to - middle) * (to - middle) + farSide * farSide));

        float SideAt(float distance) =>
            Vector3.Distance(camera.ViewportToWorld(new(1, 1, distance)), camera.ViewportToWorld(new(0.5f, 0.5f, distance)));
    }

    public int Draw(RenderTexture into)
    {
        into.Begin();
        Drawing.Cover(Color.White);
        return casters.Draw(light, blended: false);
    }
}
