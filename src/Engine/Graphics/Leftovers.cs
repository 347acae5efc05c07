using System.Collections.Concurrent;
using Engine.Device;

namespace Engine.Graphics;

/// <summary>
/// What the graphics card still holds although nobody uses it any more. Finalizers run on a thread of their own, which
/// must not touch OpenGL, so the next frame frees it.
/// </summary>
static class Leftovers
{
    static readonly ConcurrentQueue<(int Context, Action<uint> Free, uint Handle)> dropped = [];

    /// <param name="context">The window that it belongs to; with the window it went by itself.</param>
    public static void Add(int context, Action<uint> free, uint handle)
    {
        if (handle != 0)
            dropped.Enqueue((context, free, handle));
    }

    public static void Free()
    {
        while (dropped.TryDequeue(out var gone))
            if (gone.Context == Window.Context)
                gone.Free(gone.Handle);
    }
}
