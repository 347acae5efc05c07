using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>What holds for all that one picture shows: from where it is seen, and in which light.</summary>
sealed class View
{
    static int lastStamp;

    // The sides of what is seen, with the nearest and the farthest plane.
    readonly Vector4[] planes = new Vector4[6];
    readonly float[] farthest = new float[32];

    /// <summary>Changes with each new setting, so that shaders know what they still have.</summary>
    public int Stamp { get; private set; }

    public Matrix4x4 ToPicture { get; private set; }
    public Vector3 Eye { get; private set; }

    /// <summary>The way to the right of the picture.</summary>
    public Vector3 Right { get; private set; }

    /// <summary>The way up in the picture.</summary>
    public Vector3 Up { get; private set; }

    public uint Layers { get; private set; }

    public Vector3 LightWay = -Vector3.UnitY;
    public Vector4 LightColor, AmbientAbove = Vector4.One, AmbientBelow = Vector4.One;
    public Matrix4x4 ToShadow = Matrix4x4.Identity;

    /// <summary>
    /// The size of a spot of the map, how far off surfaces it is looked up, how dark shadows
    /// are, its width by its depth.
    /// </summary>
    public Vector4 ShadowInfo;

    /// <summary>Where in the whole map the middle of the fine one lies, and how many times finer that is.</summary>
    public Vector4 NearShadow;
    public ShadowKind Shadows;
    public Vector4 SkyColor;
    public float SkySun;
    public Quality Quality = Quality.Best;

    /// <summary>How much of the scene's fog there is.</summary>
    public float Fog = 1;

    /// <summary>
    /// Looks from somewhere else. What is further away than its layer allows is left out; 0 allows everything.
    /// </summary>
    public void Look(Vector3 eye, in Matrix4x4 toPicture, uint layers, ReadOnlySpan<float> distances = default)
    {
        Eye = eye;
        ToPicture = toPicture;
        Layers = layers;
        Stamp = ++lastStamp;
        farthest.AsSpan().Clear();
        distances.CopyTo(farthest);
        var columns = Matrix4x4.Transpose(toPicture);
        Right = Vector3.Normalize(columns.X.AsVector3());
        Up = Vector3.Normalize(columns.Y.AsVector3());
        planes[0] = columns.W + columns.X;
        planes[1] = columns.W - columns.X;
        planes[2] = columns.W + columns.Y;
        planes[3] = columns.W - columns.Y;
        planes[4] = columns.W + columns.Z;
        planes[5] = columns.W - columns.Z;
    }

    public bool Sees(in Bounds bounds, int layer)
    {
        if ((Layers >> layer & 1) == 0)
            return false;
        var center = bounds.Center;
        var half = bounds.Size / 2;
        foreach (ref readonly var plane in planes.AsSpan())
        {
            var way = plane.AsVector3();
            if (Vector3.Dot(way, center) + plane.W < -Vector3.Dot(Vector3.Abs(way), half))
                return false;
        }
        return farthest[layer] == 0 || Vector3.DistanceSquared(center, Eye) < farthest[layer] * farthest[layer];
    }
}
