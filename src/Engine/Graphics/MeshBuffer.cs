/*
 * Copies a mesh into buffers of the graphics card and draws it from there. Draw compares the
 * mesh's version with the one copied last and calls Update when they differ. Buffers of vertices
 * and triangles are made anew only when they have become too small; otherwise they are overwritten
 * in place. The vertex array remembers the layout and the triangle buffer, so it must be bound
 * before either is touched.
 */
using System.Runtime.CompilerServices;
using Engine.Device;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>A mesh as the graphics card holds it.</summary>
sealed unsafe class MeshBuffer
{
    const int Number = 0x1406; // GL_FLOAT
    const int BonesPlace = 4;

    readonly int context = Window.Context;
    readonly uint array = Rlgl.LoadVertexArray();
    uint vertices, weights, triangles;
    /// <summary>
    /// The rooms are what the buffers can hold, while count is how many corners are drawn. Version
    /// -1 matches no mesh, so the first Draw fills the buffers.
    /// </summary>
    int vertexRoom, triangleRoom, count, version = -1;

    ~MeshBuffer()
    {
        // Finalizers run on a thread of their own, where no graphics context is current, so the
        // handles are only put aside here, with the context they belong to.
        Leftovers.Add(context, Rlgl.UnloadVertexArray, array);
        foreach (var buffer in (ReadOnlySpan<uint>)[vertices, weights, triangles])
            Leftovers.Add(context, Rlgl.UnloadVertexBuffer, buffer);
    }

    /// <summary>Whether it belongs to the window that is open.</summary>
    public bool IsValid => context == Window.Context;

    public void Draw(Mesh mesh, int instances)
    {
        Rlgl.EnableVertexArray(array);
        if (version != mesh.Version)
            Update(mesh);
        if (instances == 1)
            Rlgl.DrawVertexArrayElements(0, count, null);
        else
            Rlgl.DrawVertexArrayElementsInstanced(0, count, null, instances);
    }

    void Update(Mesh mesh)
    {
        version = mesh.Version;
        count = mesh.Triangles.Length;
        if (mesh.Vertices.Length > vertexRoom)
        {
            Renew(ref vertices, mesh.Vertices);
            vertexRoom = mesh.Vertices.Length;
            // An attribute takes the buffer that is bound at this moment, so a new buffer has to
            // be described again. Offsets are in bytes: place 2 begins at 12, place 1 at 24 and
            // place 3 at 32.
            Describe(0, 3, 0, sizeof(Vertex));
            Describe(1, 2, 2 * 3 * sizeof(float), sizeof(Vertex));
            Describe(2, 3, 3 * sizeof(float), sizeof(Vertex));
            Describe(3, 4, (2 * 3 + 2) * sizeof(float), sizeof(Vertex));
        }
        else
        {
            fixed (Vertex* first = mesh.Vertices)
                Rlgl.UpdateVertexBuffer(vertices, first, mesh.Vertices.Length * sizeof(Vertex), 0);
        }
        if (mesh.Weights.Length > 0)
        {
            // Weights get a new buffer at each update, even if only vertices changed.
            Renew(ref weights, mesh.Weights);
            Describe(BonesPlace, 4, 0, sizeof(BoneWeights));
            Describe(BonesPlace + 1, 4, 4 * sizeof(float), sizeof(BoneWeights));
        }
        fixed (ushort* first = mesh.Triangles)
            if (count > triangleRoom)
            {
                // With room for 300 corners, 240 are written over the old ones and 301 need a new
                // buffer.
                if (triangles != 0)
                    Rlgl.UnloadVertexBuffer(triangles);
                triangles = Rlgl.LoadVertexBufferElement(first, count * sizeof(ushort), false);
                triangleRoom = count;
            }
            else if (count > 0)
            {
                Rlgl.UpdateVertexBufferElements(triangles, first, count * sizeof(ushort), 0);
            }
    }

    static void Renew<T>(ref uint buffer, ReadOnlySpan<T> with) where T : unmanaged
    {
        if (buffer != 0)
            Rlgl.UnloadVertexBuffer(buffer);
        fixed (T* first = with)
            buffer = Rlgl.LoadVertexBuffer(first, with.Length * Unsafe.SizeOf<T>(), false);
    }

    static void Describe(uint place, int size, int offset, int stride)
    {
        Rlgl.SetVertexAttribute(place, size, Number, false, stride, offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
