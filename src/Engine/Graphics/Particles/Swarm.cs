using System.Numerics;
using Engine.Core;

namespace Engine.Graphics.Particles;

/// <summary>
/// The particles of a system, as arrays. The fourth number of a place is the share of its life that has passed, the
/// fourth of a way how fast that grows.
/// </summary>
sealed class Swarm
{
    /// <summary>Steps into which a life is divided for colours and sizes.</summary>
    public const int Steps = 64;

    public Vector4[] Places = [];
    public Vector4[] Ways = [];

    /// <summary>Size, roll, spin (both in radians), and a number from 0 to 1 by which particles differ.</summary>
    public Vector4[] Looks = [];

    public int Count;

    /// <summary>The box around all places.</summary>
    public Bounds Bounds = Bounds.None;

    /// <summary>The place of a new particle; the caller fills it.</summary>
    public int Add()
    {
        if (Count == Places.Length)
        {
            Spare<Vector4>.Grow(ref Places);
            Spare<Vector4>.Grow(ref Ways);
            Spare<Vector4>.Grow(ref Looks);
        }
        return Count++;
    }

    /// <summary>None is left, and their room is for others.</summary>
    public void Free()
    {
        Count = 0;
        Spare<Vector4>.Free(ref Places);
        Spare<Vector4>.Free(ref Ways);
        Spare<Vector4>.Free(ref Looks);
    }

    /// <summary>
    /// Moves all, and leaves out those whose life is over. The others keep their order, so that nothing jumps in front.
    /// </summary>
    /// <param name="push">What is added to each way; 0 at the end.</param>
    /// <param name="keep">The share of each way that is left; 1 at the end.</param>
    public void Move(float seconds, Vector4 push, Vector4 keep)
    {
        var lowest = new Vector4(float.MaxValue);
        var highest = new Vector4(float.MinValue);
        var kept = 0;
        var places = Places.AsSpan(0, Count);
        var ways = Ways.AsSpan(0, places.Length);
        var looks = Looks.AsSpan(0, places.Length);
        for (var i = 0; i < places.Length; i++)
        {
            var way = ways[i] * keep + push;
            var place = places[i] + way * seconds;
            if (place.W >= 1)
                continue;
            var look = looks[i];
            look.Y += look.Z * seconds;
            places[kept] = place;
            ways[kept] = way;
            looks[kept] = look;
            kept++;
            lowest = Vector4.MinNative(lowest, place);
            highest = Vector4.MaxNative(highest, place);
        }
        Count = kept;
        Bounds = new(lowest.AsVector3(), highest.AsVector3());
    }
}
