using Raylib_cs;

namespace Engine.Graphics;

/// <summary>Triangles that lie on the graphics card.</summary>
sealed unsafe class MeshBuffer
{
    readonly uint array, buffer;
    readonly int count;

    public MeshBuffer(ReadOnlySpan<Vertex> vertices)
    {
        count = vertices.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* first = vertices)
            buffer = Rlgl.LoadVertexBuffer(first, count * sizeof(Vertex), false);
        const int number = 0x1406; // GL_FLOAT
        Rlgl.SetVertexAttribute(0, 3, number, false, sizeof(Vertex), 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.SetVertexAttribute(1, 2, number, false, sizeof(Vertex), 6 * sizeof(float));
        Rlgl.EnableVertexAttribute(1);
        Rlgl.DisableVertexArray();
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, count);
    }

    public void Free()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(buffer);
    }
}
