using System.Numerics;

namespace Tools.Compile.Bodies;

/// <summary>A bone as it stands before it is moved. All axes are then those of the model.</summary>
sealed class Bone(string name, Bone? parent, Vector3 place)
{
    public string Name => name;
    public Bone? Parent => parent;

    /// <summary>Where it begins, in the model.</summary>
    public Vector3 Place { get; set; } = place;

    /// <summary>How many bones lead to it.</summary>
    public int Depth => parent == null ? 0 : parent.Depth + 1;

    /// <summary>Where it ends: at its first child, or as far again as its parent is long.</summary>
    public Vector3 End { get; set; }

    /// <summary>Its place in the skeleton, behind that of its parent.</summary>
    public int Index { get; set; }

    /// <summary>How firmly it keeps its shape, if it swings by itself: 0 hangs like cloth, 1 hardly gives.</summary>
    public float? Soft { get; init; }

    /// <summary>How large what stands on it is while no pose says so, each way; none for bones that keep their size.</summary>
    public Vector3? Stretch { get; init; }

    /// <summary>It stays behind the body, as a cape does.</summary>
    public bool StaysBehind { get; init; }

    /// <summary>What hangs on it stands in these axes; other bones have the model's.</summary>
    public Quaternion Turn { get; set; } = Quaternion.Identity;

    /// <summary>How much larger than in the plan everything is that stands on it.</summary>
    public float Size { get; init; } = 1;

    public Vector3 Way => End - Place;

    /// <summary>
    /// Its own axes, in which shapes stand: y along the bone, z forward (up, where the bone leads forward), x to the right.
    /// </summary>
    public Matrix4x4 Frame
    {
        get
        {
            if (Turn != Quaternion.Identity)
                return Matrix4x4.CreateFromQuaternion(Turn) * Matrix4x4.CreateTranslation(Place);
            var y = Vector3.Normalize(Way);
            var z = MathF.Abs(y.Z) < 0.75f ? Vector3.UnitZ : Vector3.UnitY;
            z = Vector3.Normalize(z - y * Vector3.Dot(y, z));
            var x = Vector3.Cross(y, z);
            x = x.X < 0 ? -x : x;
            x = x * Size;
            y = y * Size;
            z = z * Size;
            return new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, Place.X, Place.Y, Place.Z, 1);
        }
    }
}
