using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// A ribbon of cloth that hangs behind a neck. It streams along the way that its wearer has run, and falls back and sways when
/// he stands. It hangs down its object's own axes.
/// </summary>
[Order(1000)] // when everything has moved
public sealed class TrailMuffler : Component
{
    const int PlainAcross = 3;
    const float FramesPerSecond = 30;

    /// <summary>How far the cloth swells out in the middle.</summary>
    const float Bulge = 0.06f;

    /// <summary>Whoever gets further in one frame was put there, and has left no way behind.</summary>
    const float LongestStep = 4;

    /// <summary>
    /// What it hangs by, from edge to edge: two at least. Without any it hangs at its object, as wide as at rest.
    /// </summary>
    public List<TrailPoint> TrailPoints = [];

    /// <summary>
    /// Cloth that clips move, with a corner for each point of the ribbon, row by row and the neck last. At rest the ribbon
    /// takes its form; without one it sways by itself.
    /// </summary>
    public SkinnedMeshRenderer? MufflerSkinRenderer;

    /// <summary>The cloth of <see cref="MufflerSkinRenderer"/> begins at the neck.</summary>
    public bool InversedVerticalOrder;

    /// <summary>The rows of that cloth run the other way.</summary>
    public bool InversedHorizontalOrder;

    /// <summary>The last two corners of each row of that cloth have changed places.</summary>
    public bool FixInversedHorizontalEnd = true;

    /// <summary>How many rows of points it has.</summary>
    public int PointPairCount = 50;

    /// <summary>Units between two rows while it streams.</summary>
    public float PointPairDivisionLength = 0.1f;

    /// <summary>How late a bend becomes round.</summary>
    public float CurveCorrectionPower = 2.5f;

    /// <summary>It streams above so many units a second.</summary>
    public float TrailModeBaseVelocity = 2;

    /// <summary>How fast it falls while it streams, and while it does not.</summary>
    public float TrailModeBlendPower, MotionModeBlendPower = 2;

    /// <summary>Seconds that it takes at most to come back to its wearer.</summary>
    public float ShrinkTime = 1;

    /// <summary>Rows that come back in a thirtieth of a second.</summary>
    public float ShrinkSpeed = 3;

    /// <summary>It has come back when it is so many times as long as at rest.</summary>
    public float ShrinkStopLengthRatio = 1.5f;

    public float MufflerWidth = 0.2f, MufflerLength = 1.5f;

    /// <summary>The colours of the cloth at the neck and at the end.</summary>
    public Color Color = Color.White, EndColor = Color.White;

    // Places in the world, row by row; the oldest comes first.
    readonly List<Vector3> points = [];
    readonly Mesh trailMesh = new() { Bounds = new(new(-5), new(5)) };
    Mesh? mufflerSkinnedMesh;
    Vector3[] prevLastControlPointPair = [], lastControlPointPair = [], neck = [];
    Vertex[] vertices = [];
    Vector3 prevPosition;
    float remainShrinkTime, shrinkAddElapsedTime, mufflerSineMotionTime;
    bool isTrailMode;

    /// <summary>It follows the way of its wearer; when that ends, it comes back. Each frame sets it by his speed.</summary>
    public bool IsTrailMode
    {
        get => isTrailMode;
        set
        {
            if (isTrailMode && !value)
            {
                shrinkAddElapsedTime = 0;
                remainShrinkTime = ShrinkTime;
            }
            isTrailMode = value;
        }
    }

    /// <summary>Points in a row.</summary>
    int Across => neck.Length;

    /// <summary>How long the cloth is now, along its middle.</summary>
    public float Length
    {
        get
        {
            var length = 0f;
            for (var i = Across + Across / 2; i < points.Count; i += Across)
                length += Vector3.Distance(points[i - Across], points[i]);
            return length;
        }
    }

    protected override void OnCreate()
    {
        var across = TrailPoints.Count > 0 ? TrailPoints.Count : PlainAcross;
        prevLastControlPointPair = new Vector3[across];
        lastControlPointPair = new Vector3[across];
        neck = new Vector3[across];
        var renderer = GameObject.GetOrAdd<MeshRenderer>();
        renderer.Mesh = trailMesh;
        for (var above = Transform; !renderer.SharedMaterial && above; above = above.Parent)
            if (above.GameObject.GetBelow<SkinnedMeshRenderer>(inactive: true) is { } body)
                renderer.SharedMaterial = body.SharedMaterial; // the same cloth as its wearer's
        PointPairCount = Math.Max(PointPairCount, 3);
        vertices = new Vertex[PointPairCount * Across * 2]; // each side of the cloth has its own light
        trailMesh.SetTriangles(Weave(PointPairCount));
    }

    protected override void OnEnable() => ClearTrail();

    /// <summary>After a jump: nothing is left of the way so far.</summary>
    public void ClearTrail()
    {
        points.Clear();
        if (Across < 2)
            return;
        MeasureNeck();
        neck.CopyTo(prevLastControlPointPair, 0);
        neck.CopyTo(lastControlPointPair, 0);
        for (var row = 0; row < PointPairCount; row++)
            for (var j = 0; j < Across; j++)
                points.Add(Resting(row / (PointPairCount - 1f), j));
        prevPosition = Transform.Position;
        isTrailMode = false;
        remainShrinkTime = 0;
        UpdateTrailMesh();
    }

    protected override void OnLateFrame()
    {
        if (Time.Delta <= 0 || Across < 2)
            return;
        if (Vector3.Distance(prevPosition, Transform.Position) > LongestStep)
            ClearTrail();
        IsTrailMode = Vector3.Distance(prevPosition, Transform.Position) / Time.Delta > TrailModeBaseVelocity;
        prevPosition = Transform.Position;
        mufflerSineMotionTime += Time.Delta;
        MeasureNeck();
        if (IsTrailMode)
            AddTrailPointPair();
        else
            UpdateShrink();
        UpdateTrailPairPointMotionBlending();
        UpdateTrailMesh();
    }

    void MeasureNeck()
    {
        for (var j = 0; j < Across; j++)
            neck[j] = TrailPoints.Count > 0
                ? TrailPoints[j].Transform.Position
                : Transform.TransformPoint(new((j / (Across - 1f) - 0.5f) * MufflerWidth, 0, 0));
    }

    /// <summary>The way since the last frame, on a curve through its ends.</summary>
    void AddTrailPointPair()
    {
        var way = Math.Max(Vector3.Distance(lastControlPointPair[0], neck[0]), Vector3.Distance(lastControlPointPair[1], neck[1]));
        var count = Math.Clamp((int)(way / PointPairDivisionLength), 1, PointPairCount);
        for (var k = 1; k <= count; k++)
        {
            var t = k / (float)count;
            var s = t * 0.5f + 0.5f;
            var rest = (1 - MathF.Pow(t, CurveCorrectionPower)) * 0.5f;
            for (var j = 0; j < Across; j++)
            {
                var a = prevLastControlPointPair[j];
                var b = lastControlPointPair[j];
                var c = neck[j];
                points.Add(Vector3.Lerp(Vector3.Lerp(a, b, s), Vector3.Lerp(b, c, s), s) + (b - (a + c) / 2) * rest);
            }
        }
        MoveOn();
    }

    void MoveOn()
    {
        lastControlPointPair.CopyTo(prevLastControlPointPair, 0);
        neck.CopyTo(lastControlPointPair, 0);
        points.RemoveRange(0, points.Count - PointPairCount * Across);
    }

    /// <summary>Draws the far end in, faster and faster.</summary>
    void UpdateShrink()
    {
        var isBack = remainShrinkTime <= 0;
        remainShrinkTime = Math.Max(remainShrinkTime - Time.Delta, 0); // also if it only falls
        if (isBack || ShrinkSpeed <= 0)
        {
            neck.CopyTo(lastControlPointPair, 0);
            neck.CopyTo(prevLastControlPointPair, 0);
            return;
        }
        shrinkAddElapsedTime += Time.Delta;
        var interval = 1 / (ShrinkSpeed * FramesPerSecond);
        if (shrinkAddElapsedTime > interval)
        {
            for (var k = Math.Min((int)(shrinkAddElapsedTime / interval), PointPairCount); k > 0; k--)
                points.AddRange(neck);
            MoveOn();
            shrinkAddElapsedTime -= interval;
        }
        if (Length < MufflerLength * ShrinkStopLengthRatio)
            remainShrinkTime = 0;
    }

    /// <summary>Draws all rows towards where they hang at rest: those at the neck at once, the end slowly.</summary>
    void UpdateTrailPairPointMotionBlending()
    {
        var rate = (IsTrailMode ? TrailModeBlendPower : MotionModeBlendPower) * Time.Delta;
        if (ShrinkTime > 0)
            rate *= (ShrinkTime - remainShrinkTime) / ShrinkTime;
        rate = Math.Clamp(rate, 0, 1);
        if (MufflerSkinRenderer)
            MufflerSkinRenderer.Bake(mufflerSkinnedMesh ??= new());
        for (var row = 0; row < PointPairCount; row++)
        {
            var near = row / (PointPairCount - 1f);
            var share = rate + (IsTrailMode ? 0 : (1 - rate) * MathF.Pow(near, 10));
            for (var j = 0; j < Across; j++)
                if (!MufflerSkinRenderer && row == PointPairCount - 1)
                    points[row * Across + j] = neck[j];
                else if (share > 0 && (MufflerSkinRenderer ? OnCloth(row, j) : Resting(near, j)) is { } rest)
                    points[row * Across + j] = Vector3.Lerp(points[row * Across + j], rest, share);
        }
    }

    /// <summary>Where the moving cloth has a point; nowhere if it has too few corners.</summary>
    Vector3? OnCloth(int row, int j)
    {
        if (FixInversedHorizontalEnd && j >= Across - 2)
            j = 2 * Across - 3 - j;
        var corners = mufflerSkinnedMesh!.Vertices;
        var at = (PointPairCount - 1 - row) * Across + (InversedHorizontalOrder ? j : Across - 1 - j);
        return at < corners.Length
            ? MufflerSkinRenderer!.Transform.TransformPoint(corners[InversedVerticalOrder ? at : corners.Length - 1 - at].Position)
            : null;
    }

    /// <summary>Where a point hangs at rest.</summary>
    /// <param name="near">1 at the neck, 0 at the end.</param>
    Vector3 Resting(float near, int j)
    {
        var side = j / (Across - 1f);
        var time = mufflerSineMotionTime * 10;
        var wave = MathF.Sin(near * 10 + time) + MathF.Sin(side * 3 + time);
        wave *= (1 - near) * 0.25f * Math.Clamp(Transform.Up.Y, 0.1f, 1); // on somebody who lies, it hardly stirs
        return Transform.TransformPoint(new((side - 0.5f) * MufflerWidth, (near - 1) * MufflerLength, wave));
    }

    void UpdateTrailMesh()
    {
        if (!Matrix4x4.Invert(Transform.ToWorld, out var toLocal))
            return;
        for (var i = 0; i < vertices.Length / 2; i++)
        {
            var row = i / Across;
            var j = i % Across;
            var along = points[Math.Min(row + 1, PointPairCount - 1) * Across + j] - points[Math.Max(row - 1, 0) * Across + j];
            var across = points[row * Across + Across - 1] - points[row * Across];
            var normal = Vector3.Cross(across, along);
            normal = normal.LengthSquared() > 1e-12f ? Vector3.Normalize(normal) : Vector3.UnitY;
            var place = points[i] + (j > 0 && j < Across - 1 ? -normal * (Bulge * MufflerWidth) : default);
            var near = row / (PointPairCount - 1f);
            vertices[i] = new(
                Vector3.Transform(place, toLocal),
                Vector3.Normalize(Vector3.TransformNormal(normal, toLocal)),
                new(j / (Across - 1f), near),
                Color.Lerp(EndColor, Color, near));
            vertices[i + vertices.Length / 2] = vertices[i] with { Normal = -vertices[i].Normal };
        }
        trailMesh.SetVertices(vertices);
    }

    /// <summary>Both sides of the cloth.</summary>
    ushort[] Weave(int rows)
    {
        var corners = new List<ushort>();
        var back = rows * Across;
        for (var row = 0; row < rows - 1; row++)
            for (var j = 0; j < Across - 1; j++)
            {
                var a = (ushort)(row * Across + j);
                var c = (ushort)((row + 1) * Across + j);
                var b = (ushort)(a + 1);
                var d = (ushort)(c + 1);
                corners.AddRange([a, c, b, b, c, d]);
                foreach (var corner in (ReadOnlySpan<ushort>)[a, b, c, b, d, c])
                    corners.Add((ushort)(corner + back));
            }
        return [.. corners];
    }
}
