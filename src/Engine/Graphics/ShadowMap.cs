using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>How far the light reaches before something stops it, for the part of the world that a camera sees.</summary>
sealed class ShadowMap(Rows rows)
{
    /// <summary>How far before that part a body may stand and still throw its shadow into it.</summary>
    const float Reach = 60;

    readonly DrawList casters = new(rows);
    readonly View light = new();
    readonly Material material = new("Depth");
    RenderTexture? picture;

    public uint Texture => picture ? picture.Depth : 0;

    /// <summary>Chooses what throws shadows into a view, and tells the view how to look them up.</summary>
    public void Fill(List<Renderer> renderers, Camera camera, View view, Light source, Quality quality)
    {
        var size = quality.ShadowSize;
        var (center, radius) = BallAround(camera, quality.ShadowDistance);

        // The map moves by whole spots, or the edges of all shadows would crawl along with the camera.
        var turn = source.Transform.Rotation;
        var spot = radius * 2 / size;
        var at = Vector3.Transform(center, Quaternion.Conjugate(turn));
        at = new(MathF.Round(at.X / spot) * spot, MathF.Round(at.Y / spot) * spot, at.Z);

        var depth = radius * 2 + Reach;
        var toLight = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(turn)) * Matrix4x4.CreateTranslation(-at.X, -at.Y, -at.Z + radius + Reach);
        var flat = new Matrix4x4 { M11 = 1 / radius, M22 = 1 / radius, M33 = 2 / depth, M43 = -1, M44 = 1 };
        light.Look(Vector3.Transform(at - new Vector3(0, 0, radius + Reach), turn), toLight * flat, camera.LayerMask);
        casters.Fill(renderers, light, material);

        view.ToShadow = light.ToPicture * (Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f));
        var isSoft = source.Shadows == ShadowKind.Soft && quality.Shadows == ShadowKind.Soft;
        view.ShadowInfo = new(1f / size, spot * source.ShadowBias, source.ShadowStrength, isSoft ? 1 : 0);
        if (!picture || picture.Width != size || picture.Depth == 0)
            picture = new(size, size);
    }

    /// <summary>The ball around what the camera sees up to a distance.</summary>
    static (Vector3 Center, float Radius) BallAround(Camera camera, float distance)
    {
        distance = Math.Min(distance, camera.Far);
        var corner = camera.ViewportToWorld(new(1, 1, distance));
        var middle = camera.ViewportToWorld(new(0.5f, 0.5f, distance));
        var side = Vector3.Distance(corner, middle);
        // The ball's middle is as far from the eye as from the far corners, or in the middle of the far end.
        var forward = Math.Min((distance * distance + side * side) / (2 * distance), distance);
        var radius = MathF.Sqrt((distance - forward) * (distance - forward) + side * side);
        return (camera.ViewportToWorld(new(0.5f, 0.5f, forward)), MathF.Ceiling(radius));
    }

    public int Draw()
    {
        picture!.Begin();
        Drawing.Cover(Color.White);
        return casters.Draw(light, blended: false);
    }
}
