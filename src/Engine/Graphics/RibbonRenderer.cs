using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics.Particles;

namespace Engine.Graphics;

/// <summary>
/// What trails and lines have in common: how their band looks. Its pieces are drawn as particles are, and with them.
/// </summary>
public abstract class RibbonRenderer : Renderer, IColored
{
    // Beside the kinds of ParticleFacing: a band that turns its flat side to the eye, and one that is given both edges.
    const int Turning = 5, Edged = 6;

    [Content] Color color = Color.White;

    /// <summary>How wide the band is at its beginning.</summary>
    public float Width = 0.2f;

    /// <summary>How wide the band is at its end.</summary>
    public float EndWidth;

    /// <summary>Its colours from the beginning to the end, at equal distances.</summary>
    public Color[] Colors = [Color.White, new(1, 1, 1, 0)];

    /// <summary>1 adds light to what is behind, 0 covers it.</summary>
    public float Shine = 1;

    /// <summary>How white the middle of the band is.</summary>
    public float Core;

    /// <summary>Tints the whole ribbon.</summary>
    public Color Color { get => color; set => color = value; }

    internal override ReadOnlySpan<Material> DrawnMaterials => ParticleRows.Materials[null];

    internal override bool IsPlain => true;

    internal override bool IsMirrored => false;

    internal sealed override int Write(Rows rows, View view)
    {
        var first = rows.Count;
        Lay(rows);
        if (rows.Count > first)
            rows[^2].X = 0; // no piece begins at its end
        return (rows.Count - first) / 4;
    }

    /// <summary>Adds the places of the band, from its beginning to its end.</summary>
    private protected abstract void Lay(Rows rows);

    /// <summary>Adds a place of the band, which turns its flat side to the eye there.</summary>
    /// <param name="along">The way that the band runs.</param>
    /// <param name="share">How much of the band lies before it, from 0 to 1.</param>
    /// <param name="scale">Of its width.</param>
    private protected void Add(Rows rows, Vector3 place, Vector3 along, float share, float scale = 1)
    {
        if (along == default)
            return;
        var width = float.Lerp(Width, EndWidth, share) * scale;
        Put(rows, place, Vector3.Normalize(along) * (width / 2), Turning, share);
    }

    /// <summary>Adds a place of the band by its two edges.</summary>
    private protected void AddEdges(Rows rows, Vector3 edge, Vector3 other, float share) =>
        Put(rows, (edge + other) / 2, (other - edge) / 2, Edged, share);

    void Put(Rows rows, Vector3 middle, Vector3 way, int kind, float share)
    {
        var to = rows.Take(4);
        to[0] = new(middle, 0);
        to[1] = Color.Along(Colors, share).AsVector * color.AsVector;
        to[2] = new(1, 0, 0, ParticleRows.KindOf(kind, Shine, Core));
        to[3] = new(way, 0);
    }
}
