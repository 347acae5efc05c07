using System.Numerics;

namespace Engine.Core;

/// <summary>
/// Arrays for what grows while it is switched on, such as particles and trails: hundreds come and go in a fight, and
/// few are there at once. For the main thread.
/// </summary>
static class Spare<T> where T : unmanaged
{
    const int Shortest = 16, MadeAtOnce = 2048;

    // By the power of two that is their length.
    static readonly Stack<T[]>?[] shelves = new Stack<T[]>[32];
    static readonly int[] made = new int[32];

    /// <summary>Puts an array of twice the length in the place of another one. What that holds stays.</summary>
    public static void Grow(ref T[] items)
    {
        var length = Math.Max(Shortest, items.Length * 2);
        var size = BitOperations.Log2((uint)length);
        var shelf = shelves[size] ??= [];
        if (shelf.Count == 0)
        {
            var more = Math.Max(1, MadeAtOnce / length);
            made[size] += more;
            shelf.EnsureCapacity(made[size]); // there is room for all of them to come back
            for (var i = 0; i < more; i++)
                shelf.Push(new T[length]);
        }
        var larger = shelf.Pop();
        items.CopyTo(larger, 0);
        Free(ref items);
        items = larger;
    }

    /// <summary>Takes an array back, and leaves an empty one.</summary>
    public static void Free(ref T[] items)
    {
        if (items.Length > 0)
            shelves[BitOperations.Log2((uint)items.Length)]!.Push(items);
        items = [];
    }
}
