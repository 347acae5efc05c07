using System.Numerics;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>
/// What one picture shows, in its order: what hides others first, from near to far; then the rest by queue, from far to
/// near. Things with the same mesh and material that follow each other are drawn at once.
/// </summary>
sealed class DrawList(Rows rows)
{
    const int CullFront = 0, CullBack = 1;

    record struct Item(Renderer Renderer, Material Material, float Distance);
    record struct Run(Material Material, Mesh Mesh, int First, int Count, bool IsMirrored, int Queue, float Distance);

    // By these the items are sorted. The queue is in the highest bits; then comes what makes things look alike, or for
    // what does not hide others, how near they are.
    ulong[] keys = new ulong[64];
    Item[] items = new Item[64];
    Run[] runs = new Run[64];
    int count, runCount;

    /// <summary>At which distances there are things that throw shadows. Flat ground does not count.</summary>
    public (float Nearest, float Farthest) Depth { get; private set; }

    /// <summary>Takes in what the view sees, and writes down what the shaders need to know of it.</summary>
    public void Fill(List<Renderer> renderers, View view, Material? instead = null)
    {
        Array.Clear(runs, 0, runCount); // or what a scene has shown would outlive it
        count = runCount = 0;
        Depth = (float.MaxValue, 0);
        for (var i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if (instead == null || renderer.CastsShadow)
                Add(renderer, view, instead);
        }
        Array.Sort(keys, items, 0, count);
        for (var i = 0; i < count; i++)
            Write(items[i], view);
        Array.Clear(items, 0, count);
        if (instead == null)
            PutNearestFirst();
    }

    /// <summary>
    /// Within a queue, what is near comes first: what it hides need not be shaded. Equals keep their order.
    /// </summary>
    void PutNearestFirst()
    {
        for (var i = 1; i < runCount && runs[i].Material.Queue < Shader.FirstBlended; i++)
            for (var j = i; j > 0 && runs[j - 1].Queue == runs[j].Queue && runs[j - 1].Distance > runs[j].Distance; j--)
                (runs[j - 1], runs[j]) = (runs[j], runs[j - 1]);
    }

    void Add(Renderer renderer, View view, Material? instead)
    {
        if (renderer.DrawnMesh is not { } mesh)
            return;
        var bounds = renderer.Bounds;
        if (!view.Sees(bounds, renderer.GameObject.Layer))
            return;
        if (renderer.CastsShadow && bounds.Size is { Y: > 0.01f } size)
        {
            var middle = Vector3.Distance(bounds.Center, view.Eye);
            var radius = size.Length() / 2;
            Depth = (Math.Min(Depth.Nearest, middle - radius), Math.Max(Depth.Farthest, middle + radius));
        }
        renderer.Prepare(rows);
        foreach (var material in renderer.DrawnMaterials)
        {
            if (!material)
                continue;
            var queue = (ulong)Math.Clamp(material.Queue + renderer.Order, 0, ushort.MaxValue) << 48;
            if (material.Queue >= Shader.FirstBlended)
            {
                if (instead != null)
                    return;
                // The bits of a positive number are ordered like the number.
                var distance = Vector3.DistanceSquared(renderer.Transform.Position, view.Eye);
                var depth = BitConverter.SingleToUInt32Bits(distance);
                Add(queue | (ulong)~depth << 16 | (ushort)renderer.Turn, new(renderer, material, 0));
            }
            else
            {
                var drawn = instead ?? material;
                var look = (ulong)(drawn.Look & 0x7fffff) << 25 | (ulong)(mesh.Id & 0xffffff) << 1;
                var side = renderer.IsMirrored ? 1u : 0;
                Add(queue | look | side, new(renderer, drawn, Vector3.Distance(bounds.Center, view.Eye)));
                if (instead != null)
                    return;
            }
        }
    }

    void Add(ulong key, Item item)
    {
        if (count == keys.Length)
        {
            Array.Resize(ref keys, count * 2);
            Array.Resize(ref items, count * 2);
        }
        keys[count] = key;
        items[count] = item;
        count++;
    }

    void Write(Item item, View view)
    {
        var mesh = item.Renderer.DrawnMesh!;
        var isMirrored = item.Renderer.IsMirrored;
        var first = rows.Count;
        var added = item.Renderer.Write(rows, view);
        if (added == 0)
            return;
        if (runCount > 0)
        {
            ref var last = ref runs[runCount - 1];
            if (last.Mesh == mesh && last.IsMirrored == isMirrored && LookAlike(last.Material, item))
            {
                last.Count += added;
                last.Distance = Math.Min(last.Distance, item.Distance);
                return;
            }
        }
        if (runCount == runs.Length)
            Array.Resize(ref runs, runCount * 2);
        var queue = item.Material.Queue + item.Renderer.Order;
        runs[runCount++] = new(item.Material, mesh, first, added, isMirrored, queue, item.Distance);
    }

    static bool LookAlike(Material last, in Item next) =>
        last.LooksLike(next.Material) || next.Renderer.IsPlain && last.Shader == next.Material.Shader;

    /// <summary>
    /// Draws what hides others (<paramref name="blended"/> false) or what does not, and answers with how many calls.
    /// </summary>
    public int Draw(View view, bool blended)
    {
        var calls = 0;
        var veiled = false;
        for (var i = 0; i < runCount; i++)
        {
            ref readonly var run = ref runs[i];
            if (run.Material.Queue >= Shader.FirstBlended != blended)
                continue;
            if (!veiled && run.Material.DrawnShader.Hidden != null)
            {
                // All at once: none of them may cover a part that is drawn already.
                veiled = true;
                for (var j = i; j < runCount; j++)
                    calls += Draw(runs[j], runs[j].Material.DrawnShader.Hidden, view);
            }
            for (var shader = run.Material.DrawnShader; shader != null; shader = shader.Also)
                calls += Draw(run, shader, view);
        }
        return calls;
    }

    static int Draw(in Run run, Shader? shader, View view)
    {
        if (shader == null || Begin(shader, run.Material, view, run.IsMirrored) is not { } program)
            return 0;
        program.SetFirst(run.First);
        run.Mesh.Draw(run.Count);
        return 1;
    }

    /// <summary>Makes a shader the one that draws, and answers its program; none if it doesn't work.</summary>
    public static MaterialProgram? Begin(Shader shader, Material material, View view, bool isMirrored = false)
    {
        var program = shader.ProgramFor(view.Shadows, material);
        if (!program.Works)
            return null;
        shader.Blend.Apply();
        if (shader.ReadsDepth)
            Rlgl.EnableDepthTest();
        else
            Rlgl.DisableDepthTest();
        if (shader.WritesDepth)
            Rlgl.EnableDepthMask();
        else
            Rlgl.DisableDepthMask();
        if (shader.Cull == "none")
            Rlgl.DisableBackfaceCulling();
        else
            Rlgl.EnableBackfaceCulling();
        // A mirrored body is inside out.
        Rlgl.SetCullFace(shader.Cull == "front" != isMirrored ? CullFront : CullBack);
        program.Begin(view, material);
        return program;
    }
}
