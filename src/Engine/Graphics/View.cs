using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>What holds for all that one picture shows: from where it is seen, and in which light.</summary>
sealed class View
{
    static int lastStamp;

    readonly Vector4[] planes = new Vector4[6];
    readonly float[] farthest = new float[32];

    /// <summary>Changes with each new setting, so that shaders know what they still have.</summary>
    public int Stamp { get; private set; }

    public Matrix4x4 ToPicture { get; private set; }
    public Vector3 Eye { get; private set; }

    /// <summary>The way to the right of the picture, and the way up in it.</summary>
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }
    public uint Layers { get; private set; }

    public Vector3 LightWay = -Vector3.UnitY;
    public Vector4 LightColor, AmbientAbove = Vector4.One, AmbientBelow = Vector4.One;
    public Matrix4x4 ToShadow = Matrix4x4.Identity;

    /// <summary>
    /// The size of a spot of the map, how far off surfaces it is looked up, how dark shadows are, its width by its
    /// depth.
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

    /// <summary>Looks from somewhere else. What is further away than its layer allows is left out; 0 allows everything.</summary>
    public void Look(Vector3 eye, in Matrix4x4 toPicture, uint layers, ReadOnlySpan<float> distances = default)
    {
        (Eye, ToPicture, Layers, Stamp) = (eye, toPicture, layers, ++lastStamp);
        farthest.AsSpan().Clear();
        distances.CopyTo(farthest);
        var m = toPicture;
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42), z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        (Right, Up) = (Vector3.Normalize(x.AsVector3()), Vector3.Normalize(y.AsVector3()));
        (planes[0], planes[1], planes[2], planes[3], planes[4], planes[5]) = (w + x, w - x, w + y, w - y, w + z, w - z);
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
