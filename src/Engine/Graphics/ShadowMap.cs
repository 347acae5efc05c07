using System.Numerics;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>
/// How far the light reaches before something stops it, for the part of the world that a camera sees. It is
/// two squares beside each other: a coarse one for all of that part, and a fine one for what is near, where
/// each of its spots is seen.
/// </summary>
sealed class ShadowMap(Rows rows)
{
    /// <summary>How far before that part a body may stand and still throw its shadow into it.</summary>
    const float Reach = 60;

    const float Step = 0.8f;

    /// <summary>The share of the distances that count as near. Seen from far away, nothing does.</summary>
    const float NearShare = 0.28f;

    static readonly List<Renderer> nothing = [];

    readonly (DrawList Casters, View Light) whole = (new(rows), new()), near = (new(rows), new());
    readonly Material material = new("Depth");

    /// <summary>Chooses what throws shadows into a view, and tells the view how to look them up.</summary>
    /// <param name="depth">Between which distances there is anything to throw them.</param>
    public void Fill(List<Renderer> renderers, Camera camera, View view, Light source, Quality quality,
        (float Nearest, float Farthest) depth)
    {
        var size = quality.ShadowSize;
        // The less it covers, the finer it is; in steps, so that it does not change all the time.
        var from = quality.ShadowDistance;
        var to = quality.ShadowDistance;
        while (to * Step > depth.Farthest && to > camera.Near * 4)
            to *= Step;
        while (from > depth.Nearest * Step && from > camera.Near)
            from *= Step;
        from = Math.Min(from, to * Step);

        var turn = source.Transform.Rotation;
        var wide = SquareUpTo(to);
        var fine = SquareUpTo(float.Lerp(from, to, NearShare));
        // Both measure from the same height, so that a place has one depth.
        var start = wide.At.Z - wide.Radius - Reach;
        var reach = wide.Radius * 2 + Reach;
        Aim(whole, wide);
        var hasNear = from < to * NearShare;
        if (hasNear)
            Aim(near, fine);
        else
            near.Casters.Fill(nothing, near.Light);

        var width = wide.Radius * 2;
        var toMap = Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);
        view.ToShadow = whole.Light.ToPicture * toMap;
        view.NearShadow = !hasNear
            ? new(-1, -1, 1, 0)
            : new((fine.At - wide.At).AsVector2() / width + new Vector2(0.5f), wide.Radius / fine.Radius, 0);
        view.Shadows = (ShadowKind)Math.Min((int)source.Shadows, (int)quality.Shadows);
        view.ShadowInfo = new(1f / size, width / size * source.ShadowBias, source.ShadowStrength, width / reach);

        // It moves by whole spots, or the edges of all shadows would crawl along with the camera.
        (Vector3 At, float Radius) SquareUpTo(float distance)
        {
            var (center, radius) = BallAround(camera, from, distance);
            var spot = radius * 2 / size;
            var at = Vector3.Transform(center, Quaternion.Conjugate(turn));
            return (new(MathF.Round(at.X / spot) * spot, MathF.Round(at.Y / spot) * spot, at.Z), radius);
        }

        void Aim((DrawList Casters, View Light) part, (Vector3 At, float Radius) square)
        {
            var eye = square.At with { Z = start };
            var turnBack = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(turn));
            var toLight = turnBack * Matrix4x4.CreateTranslation(-eye);
            var scale = 1 / square.Radius;
            var flat = new Matrix4x4 { M11 = scale, M22 = scale, M33 = 2 / reach, M43 = -1, M44 = 1 };
            part.Light.Look(Vector3.Transform(eye, turn), toLight * flat, camera.LayerMask);
            part.Casters.Fill(renderers, part.Light, material);
        }
    }

    /// <summary>The ball around what the camera sees between two distances.</summary>
    static (Vector3 Center, float Radius) BallAround(Camera camera, float from, float to)
    {
        var nearSide = SideAt(from);
        var farSide = SideAt(to);
        // Its middle is as far from the near corners as from the far ones, or in the middle of the far end.
        var middle = (to * to + farSide * farSide - from * from - nearSide * nearSide) / (2 * (to - from));
        middle = Math.Min(middle, to);
        return (MiddleAt(middle), MathF.Sqrt((to - middle) * (to - middle) + farSide * farSide));

        Vector3 MiddleAt(float distance) => camera.ViewportToWorld(new(0.5f, 0.5f, distance));

        float SideAt(float distance) =>
            Vector3.Distance(camera.ViewportToWorld(new(1, 1, distance)), MiddleAt(distance));
    }

    /// <param name="into">Twice as wide as high.</param>
    public int Draw(RenderTexture into)
    {
        into.Begin();
        Drawing.Cover(null);
        Rlgl.ColorMask(false, false, false, false); // only the depth is read
        Rlgl.Viewport(0, 0, into.Height, into.Height);
        var calls = whole.Casters.Draw(whole.Light, blended: false);
        Rlgl.Viewport(into.Height, 0, into.Height, into.Height);
        calls += near.Casters.Draw(near.Light, blended: false);
        Rlgl.ColorMask(true, true, true, true);
        return calls;
    }
}
