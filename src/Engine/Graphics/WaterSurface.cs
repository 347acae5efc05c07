using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>
/// A level sheet of water about the object's place, on which waves run outwards from where it is pushed and come back
/// from its edges. Calm water costs nothing. The alpha of its corners falls where it foams.
/// </summary>
public sealed class WaterSurface : Renderer
{
    const int MostSide = 255;
    const float Calm = 0.002f, PushToSpeed = 1.3f;

    // Low waves would hardly be seen: they take the light as if they were steeper.
    const float Steeper = 3;

    /// <summary>How large it is along x and z. It is read once, like <see cref="Fineness"/>.</summary>
    public Vector2 Size = new(10);

    /// <summary>Corners to a unit; fewer on what is very large.</summary>
    public float Fineness = 5;

    /// <summary>How fast waves run, in units a second.</summary>
    public float WaveSpeed = 1.8f;

    /// <summary>The share of its speed that a wave loses in a second, roughly.</summary>
    public float Drag = 0.9f;

    readonly Mesh mesh = new();
    Vertex[] corners = [];
    float[] heights = [], speeds = [], foam = [];
    int columns, lines;
    float cell;
    bool isStale;

    public WaterSurface() => CastsShadow = false;

    public bool IsCalm { get; private set; } = true;

    public override Bounds Bounds => mesh.Bounds.Moved(Transform.ToWorld);

    protected override void OnStart()
    {
        cell = Math.Max(1 / Fineness, Math.Max(Size.X, Size.Y) / MostSide);
        columns = (int)MathF.Round(Size.X / cell) + 1;
        lines = (int)MathF.Round(Size.Y / cell) + 1;
        corners = new Vertex[columns * lines];
        heights = new float[columns * lines];
        speeds = new float[columns * lines];
        foam = new float[corners.Length];
        var triangles = new List<ushort>();
        for (var i = 0; i < corners.Length; i++)
        {
            var x = i % columns;
            var z = i / columns;
            var place = new Vector2(x, z) * cell;
            corners[i] = new(new(place.X - Size.X / 2, 0, place.Y - Size.Y / 2), Vector3.UnitY, place / Size);
            if (x + 1 == columns || z + 1 == lines)
                continue;
            triangles.AddRange((ushort)i, (ushort)(i + 1), (ushort)(i + columns));
            triangles.AddRange((ushort)(i + 1), (ushort)(i + columns + 1), (ushort)(i + columns));
        }
        mesh.SetVertices(corners);
        mesh.SetTriangles([.. triangles]);
        mesh.Bounds = new(corners[0].Position - Vector3.UnitY, corners[^1].Position + Vector3.UnitY);
    }

    /// <summary>Pushes what lies below or above a line in the world: upwards, or with a force below 0 down.</summary>
    public void Splash(Vector3 from, Vector3 to, float radius, float force)
    {
        if (corners.Length == 0)
            return;
        var start = CellAt(from);
        var end = CellAt(to);
        var way = end - start;
        var reach = Math.Max(radius / cell, 1) + 1;
        var low = Vector2.Min(start, end) - new Vector2(reach);
        var high = Vector2.Max(start, end) + new Vector2(reach);
        for (var z = Math.Max((int)low.Y, 1); z <= Math.Min(high.Y, lines - 2); z++)
            for (var x = Math.Max((int)low.X, 1); x <= Math.Min(high.X, columns - 2); x++)
            {
                var off = new Vector2(x, z) - start;
                var along = way == default ? 0 : Math.Clamp(Vector2.Dot(off, way) / way.LengthSquared(), 0, 1);
                var near = 1 - (off - way * along).LengthSquared() / (reach * reach);
                if (near <= 0)
                    continue;
                speeds[z * columns + x] += force * PushToSpeed * near * near;
                foam[z * columns + x] = Math.Min(foam[z * columns + x] + Math.Abs(force) * near, 1);
                IsCalm = false;
            }
    }

    /// <summary>How far above its rest it is at a place of the world; 0 beside it.</summary>
    public float HeightAt(Vector3 place)
    {
        var at = Vector2.Round(CellAt(place));
        var isInside = at.X >= 0 && at.X < columns && at.Y >= 0 && at.Y < lines;
        return isInside ? heights[(int)at.Y * columns + (int)at.X] : 0;
    }

    Vector2 CellAt(Vector3 place)
    {
        Matrix4x4.Invert(Transform.ToWorld, out var back);
        var own = Vector3.Transform(place, back);
        return (new Vector2(own.X, own.Z) + Size / 2) / cell;
    }

    protected override void OnPhysicsStep()
    {
        if (IsCalm)
            return;
        var step = Time.Delta;
        var left = MathF.Exp(-Drag * step);
        // A wave that passed more than half a cell in a step would grow without end.
        var cellsPassed = Math.Min(WaveSpeed * step / cell, 0.5f);
        var pull = cellsPassed * cellsPassed / step;
        for (var z = 1; z < lines - 1; z++)
            for (var i = z * columns + 1; i < (z + 1) * columns - 1; i++)
            {
                var around = heights[i - 1] + heights[i + 1] + heights[i - columns] + heights[i + columns];
                speeds[i] = (speeds[i] + (around - 4 * heights[i]) * pull) * left;
            }
        var most = 0f;
        for (var i = 0; i < heights.Length; i++)
        {
            heights[i] = (heights[i] + speeds[i] * step) * left;
            foam[i] *= left;
            most = Math.Max(Math.Max(most, foam[i]), Math.Max(Math.Abs(heights[i]), Math.Abs(speeds[i])));
        }
        isStale = true;
        IsCalm = most < Calm;
    }

    internal override Mesh? DrawnMesh => corners.Length > 0 ? mesh : null;

    internal override void Prepare(Rows rows)
    {
        if (!isStale)
            return;
        isStale = false;
        for (var z = 1; z < lines - 1; z++)
            for (var i = z * columns + 1; i < (z + 1) * columns - 1; i++)
            {
                ref var corner = ref corners[i];
                corner.Position = corner.Position with { Y = heights[i] };
                corner.Normal = new(
                    heights[i - 1] - heights[i + 1],
                    2 * cell / Steeper,
                    heights[i - columns] - heights[i + columns]);
                corner.Color = Color.White with { A = 1 - Math.Min(foam[i] + Math.Max(-speeds[i], 0), 1) };
            }
        mesh.SetVertices(corners);
    }

    internal override int Write(Rows rows, View view) => WriteBody(rows, Transform.ToWorld, Color.White);
}
