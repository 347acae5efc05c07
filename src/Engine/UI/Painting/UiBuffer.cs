using Raylib_cs;

namespace Engine.UI.Painting;

/// <summary>The corners of a canvas on the graphics card.</summary>
sealed unsafe class UiBuffer
{
    const int Number = 0x1406, Byte = 0x1401; // GL_FLOAT, GL_UNSIGNED_BYTE

    readonly uint array = Rlgl.LoadVertexArray();
    readonly uint indices;
    uint buffer;
    int size;
    int start;

    public UiBuffer(UiCard card) => indices = card.Indices;

    /// <summary>
    /// Takes all corners, or only those from <paramref name="first"/> to <paramref name="end"/> if the
    /// others lie there already.
    /// </summary>
    public void Write(ReadOnlySpan<UiVertex> all, int first, int end)
    {
        fixed (UiVertex* data = all)
        {
            if (all.Length <= size)
            {
                Rlgl.UpdateVertexBuffer(buffer, data + first, (end - first) * UiVertex.Size, first * UiVertex.Size);
                return;
            }
            Rlgl.EnableVertexArray(array);
            if (buffer != 0)
                Rlgl.UnloadVertexBuffer(buffer);
            size = Math.Max(all.Length, size * 2);
            buffer = Rlgl.LoadVertexBuffer(null, size * UiVertex.Size, true);
            Rlgl.EnableVertexBufferElement(indices);
            for (var i = 0u; i < 4; i++)
                Rlgl.EnableVertexAttribute(i);
            Point(0);
            Rlgl.DisableVertexArray();
            Rlgl.UpdateVertexBuffer(buffer, data, all.Length * UiVertex.Size, 0);
        }
    }

    /// <summary>Gets ready to draw, with the corners counted from one of them.</summary>
    public void Enable(int from)
    {
        Rlgl.EnableVertexArray(array);
        if (from != start)
            Point(from);
    }

    void Point(int from)
    {
        start = from;
        var offset = from * UiVertex.Size;
        Rlgl.EnableVertexBuffer(buffer);
        Rlgl.SetVertexAttribute(0, 3, Number, false, UiVertex.Size, offset);
        Rlgl.SetVertexAttribute(1, 2, Number, false, UiVertex.Size, offset + 12);
        Rlgl.SetVertexAttribute(2, 4, Byte, true, UiVertex.Size, offset + 20);
        Rlgl.SetVertexAttribute(3, 4, Byte, false, UiVertex.Size, offset + 24);
    }

    public void Free()
    {
        Rlgl.UnloadVertexArray(array);
        if (buffer != 0)
            Rlgl.UnloadVertexBuffer(buffer);
    }
}
